// ChousaDataManager: the rules of the investigation mode. Successful interactions find sites in the five countries.
// Partners who are sent there are away for some turns, and bring parameters and perhaps a characteristic. In between
// the trained character may inspect, which raises a parameter and always leads to an episode of their own.
// Investigations and inspections fill a gauge; each hundred brings characteristics of higher ranks.
#pragma once

#include "training/modes/investigation/chousa_rules.h"
#include "training/rules/ikusei_data_manager.h"

namespace Ikusei::Investigation {

// What this mode's notices announce: value1 of NoticeType::SpecialCommand.
enum class ChosuaNoticeType : int32_t { ChousaGauge = 1, Discovery, StartCutIn, SuccessCutIn, FailedCutIn };

// No site has been found there; one has; partners are there.
enum class ChousaCountryType : int32_t { NoDiscoverd = 1, Chousakouho, Chousachuu };
struct ChousaCountryInfo {
  ChousaCountryType type{};
  int turnNum = 0;     // the number of turns that the site takes, or until the partners return
  bool isNew = false;  // the player hasn't seen the site on the map yet
};

class ChousaDataManager : public IkuseiDataManager {
 public:
  static constexpr int maxGauge = 300;

  ChousaSelection selection;  // the player's choices for the country that is shown. Not saved

  int ChousaGauge() { return own->chousaGauge; }
  // The countries as the map shows them. The next action clears their marks for news.
  OrderedMap<KuniType, ChousaCountryInfo> GetCountrySelectInfoDic();
  std::optional<ChousakouhoInfo> FindSite(KuniType kuni);
  std::optional<ChousachuuInfo> FindInvestigation(KuniType kuni);
  std::vector<PartnerType> GetChousachuuPartner();  // all partners who are away
  static KuniType HomeOf(CharaId chara);

  void SetShownCountry(KuniType kuni);  // also resets the choice of partners
  bool CanChousa() const { return selection.selectLeader != PartnerType::None; }
  int GetSuccessProb();
  Notices ExecChousa();

  ParamType ShisatsuBonusParam() { return own->shisatsuBonusParam; }
  bool ExistsCharaSubEpi();  // whether this turn has an episode to which an inspection can lead
  int ShisatsuCost() const { return constant[consumeStamina]; }
  bool CanShisatsu() { return Stamina() >= ShisatsuCost(); }
  Notices ExecShisatsu();

  Notices ExecSpecialCommandProcessOnStartActionSelect() override;
  Notices ExecCommu(ParamType type) override;
  Notices SuccessedCommu(ParamType type) override;
  Notices ExecRest() override;
  bool IsForceOutCommuSpecialCommandData(PartnerType partner) override;
  int CharaSubEpiProb() override;
  int SpotSubEpiProb() override;
  void ChangeEpisodeProbBySkill(int& charaProb, int& spotProb) override;
  void ChangeSubEpiProbByItem(int& charaProb, int& spotProb) override;
  Manager::IkuseiData::SpecialCommandInfo GetSpecialCommandInfo() override;

 protected:
  void SetUpMode() override;
  void Fields(SaveArchive& a) override;

 private:
  NoticeInfo RaiseGauge(int amount);
  NoticeInfo Discover();
  CharacteristicId GetChousaSuccessCharacteristicId(PartnerType leader, int chousaLevel);
  Notices NextTurn();
  Notices Return(const ChousachuuInfo& investigation);
  void ClearNew();

  const ModeConstants constant{SpecialCommandId::Chousa};

  struct ChousaDataStorage {  // each country is in one of the three lists
    int chousaGauge = 0;
    std::vector<KuniType> notDiscoverdContryList;
    std::vector<ChousakouhoInfo> chousakouhoInfoList;
    std::vector<ChousachuuInfo> chousachuuInfoList;
    ParamType shisatsuBonusParam{};
    bool isShisatsuchokugo = false;  // the turn's inspection has just taken place
    bool isClearNew = false;         // the map has been shown, so the next action resets isNew
    int chousaSuccessNum = 0, shisatsuNum = 0;
  };
  ModeState<ChousaDataStorage> own{*this};
};

}  // namespace Ikusei::Investigation
