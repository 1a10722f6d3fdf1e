// The investigation mode's values: sites in the five countries, the partners who travel there, and their chances.
#pragma once

#include "core/ordered_map.h"
#include "data/training/run_values.h"
#include "training/rules/mode_constants.h"

namespace Ikusei {
class SaveArchive;
}

namespace Ikusei::Investigation {

using Manager::KuniType;

enum Constant {
  consumeStamina,  // of an inspection, as the next two
  getParamMin,
  getParamMax,
  getEnMin,  // for each inspection, which the server pays
  getEnMax,
  getProbability,
  partnerGetParam,
  partnerGetEnMin,  // for each success, which the server pays
  partnerGetEnMax,
  lotteryRate1,  // and eight more: one to three turns, with one to three parameters each
  successProbabilityNorth = 18,
  successProbabilityMiddle,
  successProbabilitySouth,
  successProbabilityOneParam,
  successProbabilityTwoParams,
  successProbabilityLeaderAtHome,
  successProbabilityMemberAtHome,
  successProbabilityLeaderAbroad,
  successProbabilityMemberAbroad,
  getResearchSuccess,
  getResearchDispatch,
  getResearchMember,
  getResearchShisatsu,
};
constexpr int siteKinds = 9;

// A site to which nobody has gone yet.
struct ChousakouhoInfo {
  KuniType kuni{};
  int turnNum = 0;
  bool isNew = false;  // the map shows it as new
  std::vector<ParamType> getParamList;
  void Fields(SaveArchive& a);
};
ChousakouhoInfo SiteOf(KuniType kuni, int kind);  // kinds count from 0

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

// In per cent, for a leader, if anybody leads yet, and others from these countries.
int GetSuccessProb(const ModeConstants& constant, KuniType country, size_t bonusParams,
                   std::optional<KuniType> leadersHome, const std::vector<KuniType>& othersHomes);

}  // namespace Ikusei::Investigation
