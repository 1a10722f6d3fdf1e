// TutorialSpotDataManager: the rules of a run in the courtyard, towards one of its goals. It counts what the goals'
// conditions and texts need.
#pragma once

#include "training/modes/plain/magical_house_garden_presenter.h"
#include "training/tutorial/goals/goal_rules.h"

namespace Ikusei {

class TutorialSpotDataManager : public MagicalHouseGardenDataManager {
 public:
  static const Goal& GetGoalInfo();  // empty if the server names no goal
  GoalProgress Progress() { return GoalProgress::Of(GetGoalInfo(), Facts()); }
  int GetOccurrenceEpiCount();                // doesn't count the episodes of rests
  Manager::RewardGroupId GetRewardGroupId();  // `none` unless the reward is due

  // These two draw by lot.
  std::string GetAdviceText();
  std::string GetResultText();
  CharaId GetAdviceCharacterIconId() { return tutorialSPotStorage->adviceTextCharacterId; }

  void SetCondition(ConditionType value) override;
  Notices SuccessedCommu(ParamType type) override;
  std::vector<SkillCutInInfo> CheckSkillCutin() override;
  Manager::IkuseiData::SpecialCommandInfo GetSpecialCommandInfo() override;

 protected:
  void SetUpMode() override;
  void Fields(SaveArchive& a) override;

 private:
  struct TutorialSpotDataStorage {
    int commuSuccessNum = 0;
    OrderedMap<ConditionType, int> conditionCountDic;
    int activetedSkillNum = 0;
    CharaId adviceTextCharacterId{};
  };
  GoalFacts Facts();
  void GenerateAdviceTextCharacterIconId();

  ModeState<TutorialSpotDataStorage> tutorialSPotStorage{*this};
};

}  // namespace Ikusei
