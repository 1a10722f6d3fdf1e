// The rules of the investigation mode ("chousa"), in which the player sends partners to sites in the five countries.
#pragma once

#include "core/ordered_map.h"
#include "data/training/run_values.h"
#include "training/modes/investigation/chousa_constants.h"
#include "training/rules/mode_constants.h"

namespace Ikusei {
class SaveArchive;
}

namespace Ikusei::Investigation {

using Manager::KuniType;

constexpr int siteKinds = 9;

// A site to which nobody has gone yet.
struct ChousakouhoInfo {
  KuniType kuni{};
  int turnNum = 0;
  bool isNew = false;  // the map shows it as new
  std::vector<ParamType> getParamList;
  void Fields(SaveArchive& a);
};
ChousakouhoInfo SiteOf(KuniType kuni, int kind);  // kind: 0 to siteKinds - 1, in the order of the lottery rates

// The partners who are travelling.
struct ChousachuuInfo {
  KuniType kuni{};
  bool isSuccess = false;  // decided when they left
  int remainingTurnNum = 0, totalTurnNum = 0;
  std::vector<ParamType> getParamList;
  CharacteristicId getCharacteristic{};
  std::vector<PartnerType> joinPartner;  // the leader first
  void Fields(SaveArchive& a);
};

// The partners who are chosen for a country.
class ChousaSelection {
 public:
  KuniType selectCountry{};
  PartnerType selectLeader{};

  ChousaSelection() = default;
  ChousaSelection(KuniType country, const std::vector<PartnerType>& free);
  // The first partner to be chosen leads. When the leader is taken back, the next partner to be chosen leads.
  void ChangePartnerSelected(PartnerType partner);
  bool IsSelected(PartnerType partner) const { return isSelectDic.Get(partner); }
  std::vector<PartnerType> Members() const;  // the leader first

 private:
  OrderedMap<PartnerType, bool> isSelectDic;
};

// The chance of success in per cent. leadersHome: the leader's country, none without a leader; othersHomes: those of
// the other members.
int GetSuccessProb(const ModeConstants& constant, KuniType country, size_t bonusParams,
                   std::optional<KuniType> leadersHome, const std::vector<KuniType>& othersHomes);

}  // namespace Ikusei::Investigation
