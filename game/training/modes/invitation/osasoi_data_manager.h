// OsasoiDataManager: the rules of the invitation mode. Successful interactions find grass that cats like, and with it
// up to three cats. An invitation sends them to partners, who then join the next interaction more often. If it
// succeeds, those who came with a cat earn more card experience at the run's end.
#pragma once

#include "training/modes/invitation/cats.h"
#include "training/modes/invitation/osasoi_constants.h"
#include "training/rules/ikusei_data_manager.h"
#include "training/rules/mode_constants.h"

namespace Ikusei::Invitation {

// What this mode's notices announce: value1 of NoticeType::SpecialCommand; value2 to value4 are the three cats.
enum class OsasoiNoticeType : int32_t { ExecOsasoi };

class OsasoiDataManager : public IkuseiDataManager {
 public:
  static constexpr size_t MaxHaveCatCount = 3;

  int CatItemCount() { return own->catItemCount; }
  bool DuringOsasoi() { return own->duringOsasoi; }  // the cats are out, until the next action
  std::vector<Cat> HaveCats() { return own->haveCats; }
  // The cat that this interaction may find; during an invitation, the partners whom cats lead to it.
  CatType CommuButtonCat(ParamType commu) { return own->commuButtonCat.Get(commu); }
  CatHolders CatHoldersOf(ParamType commu) { return own->duringOsasoiBonusPartner.Get(commu); }
  ParamType GetPartnerParamType(PartnerType partner);
  CatType PartnerAttributeSameCatParam(PartnerType partner);  // the best cat among those held that the partner likes
  // By how many per cent cats have raised the card experience that the partner will earn.
  int SpecialBonus(PartnerType partner) { return own->partnerSpecialBonus.Get(partner); }
  bool IsMaxBonus(PartnerType partner) { return SpecialBonus(partner) >= constant[Max_Bonus]; }
  bool IsFriend(PartnerType partner) const;
  std::vector<PartnerType> RewardedPartners();  // excludes friends' cards, which earn nothing
  Notices ExecOsasoi();

  PartnerShowInfo GetPartnerShowInfo(ParamType param) override;
  StageResult AtStage(ComebackTimingType stage, const std::function<StageResult()>& common) override;
  Notices ExecSpecialCommandProcessOnStartActionSelect() override;
  Notices ExecCommu(ParamType type) override;
  Notices SuccessedCommu(ParamType type) override;
  Notices FailedCommu(ParamType type) override;
  Notices ExecCommuForceRest() override;
  Notices ExecRest() override;
  Manager::IkuseiData::SpecialCommandInfo GetSpecialCommandInfo() override;

 protected:
  void SetUpMode() override;
  void Fields(SaveArchive& a) override;

 private:
  void PrepareChoice();
  void RandomCommuButtonCat();
  void RandomOsasoiBonusPartner();
  bool HasFreeSlot();
  NoticeInfo FindCatOrGrass(ParamType type);
  PartnerType RandomUseCatItemByCatLoveChara(ParamType type);
  void NewCatGet(CatType cat, ParamType param);
  void AddOsasoiBonus(ParamType type);
  void ResetOsasoiBonusPartner();
  Notices EndInvitation(Notices notices);

  const ModeConstants constant{SpecialCommandId::Osasoi};

  struct OsasoiDataStorage {
    int catItemCount = 0;
    OrderedMap<ParamType, CatType> commuButtonCat;
    std::vector<Cat> haveCats;                         // always three; empty slots come last
    OrderedMap<PartnerType, int> partnerSpecialBonus;  // in per cent
    bool duringOsasoi = false;
    OrderedMap<ParamType, CatHolders> duringOsasoiBonusPartner;
    std::vector<Cat> bonusCats;  // the cats of the last invitation
  };
  ModeState<OsasoiDataStorage> own{*this};
};

}  // namespace Ikusei::Invitation
