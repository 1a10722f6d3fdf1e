// TalkDataManager: the rules of the talk mode. Partners who join successful interactions fill a gauge; when it is full,
// the player may talk with one of them. The levels of the interactions come from the partners' love, not from
// experience.
#pragma once

#include "training/modes/talk/talk_constants.h"
#include "training/rules/ikusei_data_manager.h"
#include "training/rules/mode_constants.h"

namespace Ikusei::Talk {

// The levels that love adds to an interaction: one for each threshold that it reaches.
struct LoveLevels {
  std::array<int, 9> thresholds{};

  int GetCommuLevelUpNum(int loveValue) const;
  int GetCommuGaugePercent(int loveValue) const;  // the progress to the next threshold; 0 below the first
};

class TalkDataManager : public IkuseiDataManager {
 public:
  int FriendValue() { return own->friendValue; }
  bool CanExecSpecialButton() const { return !Partners().empty(); }
  bool CanTalk() { return FriendValue() == constant[maxGeugeNum]; }
  int MissingMarks() { return constant[maxGeugeNum] - FriendValue(); }
  bool IsConsumeTurn() const { return constant[consumeTurn] == 1; }
  Notices ExecTalk(PartnerType partner);

  ParamType GetPartnerCardAttribute(PartnerType partner) const { return partnerCardAttributeDic.Get(partner); }
  int GetCommuPercent(ParamType param) { return levels.GetCommuGaugePercent(GetPartnerLoveValueTotal(param)); }
  // The level and the progress that the partner's interaction would have after a talk with them.
  int GetChangedCommuLevel(PartnerType partner);
  int GetChangedCommuGaugePercent(PartnerType partner);

  Notices SuccessedCommu(ParamType type) override;
  int GetCommuLevel(ParamType param) override;
  int MaxCommuLevel() override { return 99999; }
  NoticeInfo AddCommuExp(ParamType) override { return {}; }
  Manager::IkuseiData::SpecialCommandInfo GetSpecialCommandInfo() override;

 protected:
  void SetUpMode() override;
  void Fields(SaveArchive& a) override;

 private:
  int GetPartnerLoveValueTotal(ParamType param);  // sums up the partners whose card has this attribute
  int GetPartnerLoveValueTotalIfPlus(PartnerType partner);
  NoticeInfo DrawFullJoinBonus();

  const ModeConstants constant{SpecialCommandId::Talk};
  LoveLevels levels;
  ParamType mainCardAttribute{};
  OrderedMap<PartnerType, ParamType> partnerCardAttributeDic;

  struct TalkDataStorage {
    int friendValue = 0;
  };
  ModeState<TalkDataStorage> own{*this};
};

}  // namespace Ikusei::Talk
