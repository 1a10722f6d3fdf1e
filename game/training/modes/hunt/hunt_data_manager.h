// HuntDataManager: the rules of the hunt mode. A hunt at the flea market finds trinkets. Each hunt makes treasure boxes
// more likely. The more kinds of trinkets of one metal the player has, the better interactions get, and each trinket
// brings money at the end. A part with ten finds empties the market: it closes for the next part, and reopens with more
// brooches.
#pragma once

#include "training/modes/hunt/hunt_constants.h"
#include "training/rules/ikusei_data_manager.h"
#include "training/rules/mode_constants.h"

namespace Ikusei::Hunt {

// What this mode's notices announce: value1 of NoticeType::SpecialCommand.
enum class HuntNoticeType : int32_t { GetItem = 1, Hide };

std::string GetHuntItemName(HuntItemType type);

class HuntDataManager : public IkuseiDataManager {
 public:
  OrderedMap<HuntItemType, int> HuntItemPossessionDic() { return own->huntItemPossessionDic; }
  int GetHuntItemNumCurrentPart() { return own->huntItemNumEachPart.Get(CurrentPartNo()); }
  bool IsClosedHunt() { return WasEmptied(CurrentPartNo() - 1); }
  bool IsRestartHunt() { return WasEmptied(CurrentPartNo() - 2); }
  int ConsumeStamina();
  bool IsEnabledHunt() { return Stamina() >= ConsumeStamina() && !IsClosedHunt(); }
  bool IsConsumeTurn() const { return constant[consumeTurn] == 1; }
  std::string GetHuntItemEffect(Metal metal);             // empty if the player has no trinkets of this metal
  std::pair<int, int> GetResultBonus(HuntItemType type);  // the number of trinkets, and the money for them
  Notices ExecHunt();

  int GetPartnerCharacterCommuBonus(ParamType commu, PartnerType partner) override;
  int GetConsumeStaminaAtCommuBaseValue(ParamType type) override;
  int GetCommuGreatSuccessProb(ParamType type) override;
  bool JudgeDropR() override;
  bool JudgeDropN() override;
  int GetAPISendDropNum(DropItemType type) override;
  std::vector<DropItemType> GetDropItemShownScenarioResult() override;
  Manager::IkuseiData::SpecialCommandInfo GetSpecialCommandInfo() override;

 protected:
  void SetUpMode() override;
  void Fields(SaveArchive& a) override;

 private:
  bool WasEmptied(int partNo);
  int GetAddLotteryRateBroochHunt();
  HuntItemType LotteryDropHuntItem();
  NoticeInfo FindItem();
  int KindsOf(Metal metal);
  float Coefficient(Metal metal);
  int CountOf(Trinket trinket);

  const ModeConstants constant{SpecialCommandId::Hunt};

  struct HuntDataStorage {
    int huntNum = 0;
    OrderedMap<HuntItemType, int> huntItemPossessionDic;  // contains all nine types
    OrderedMap<int, int> huntItemNumEachPart;             // contains only parts in which something was found
  };
  ModeState<HuntDataStorage> own{*this};
};

}  // namespace Ikusei::Hunt
