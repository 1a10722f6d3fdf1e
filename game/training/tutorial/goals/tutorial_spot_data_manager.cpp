/*
 * Counts what happens in a run and derives the goal's progress, texts and reward from it. The
 * overrides for conditions, interactions and skills add to stored counters and leave the rest to
 * the base class. Facts combines these counters with the run's current state anew on each call, so
 * progress and texts follow the latest state without a cache to refresh. Fields passes the
 * counters through the save archive, so that a resumed run goes on from them.
 */
#include "training/tutorial/goals/tutorial_spot_data_manager.h"

#include "core/random.h"
#include "data/training/part_result_info.h"
#include "data/training/tutorial_spot_info.h"
#include "data/training/user_training_data.h"
#include "training/rules/rules.h"
#include "training/saves/save_archive.h"

namespace Ikusei {

void TutorialSpotDataManager::SetUpMode() {
  // A resumed run keeps the twin from its save. A new draw could change the adviser in the middle
  // of a run.
  if (!IsComeback) GenerateAdviceTextCharacterIconId();
}

void TutorialSpotDataManager::Fields(SaveArchive& a) {
  a(215, tutorialSPotStorage->commuSuccessNum);
  a(216, tutorialSPotStorage->conditionCountDic);
  a(217, tutorialSPotStorage->activetedSkillNum);
  a(218, tutorialSPotStorage->adviceTextCharacterId);
}

// One of the twins, but never the character who is being trained.
void TutorialSpotDataManager::GenerateAdviceTextCharacterIconId() {
  // The list can't become empty, since at most one of two different ids is erased. If the main
  // character is 5, only 6 is left to draw; if it is neither, both stay in.
  std::vector<CharaId> twins{CharaId(5), CharaId(6)};
  std::erase(twins, MainCharacterCharaId);
  tutorialSPotStorage->adviceTextCharacterId = twins[size_t(Random::Shared().Int(0, int(twins.size())))];
}

// ---- counting

void TutorialSpotDataManager::SetCondition(ConditionType value) {
  // Counts each call, even one that sets the condition already in force. The first call for a
  // condition creates its entry, and Facts relies on these keys to tell which conditions have
  // occurred.
  ++tutorialSPotStorage->conditionCountDic[value];
  IkuseiDataManager::SetCondition(value);
}

Notices TutorialSpotDataManager::SuccessedCommu(ParamType type) {
  ++tutorialSPotStorage->commuSuccessNum;
  return IkuseiDataManager::SuccessedCommu(type);
}

std::vector<SkillCutInInfo> TutorialSpotDataManager::CheckSkillCutin() {
  std::vector<SkillCutInInfo> cutIns = IkuseiDataManager::CheckSkillCutin();
  // Adds the number of skills, not of checks: a check that yields three cut-ins adds 3, an empty
  // one nothing.
  tutorialSPotStorage->activetedSkillNum += int(cutIns.size());
  return cutIns;
}

int TutorialSpotDataManager::GetOccurrenceEpiCount() {
  // Sums occurrences, not different episodes. One episode seen twice, another seen once and a rest
  // seen three times give 3.
  int count = 0;
  for (const auto& [id, times] : State().occurrenceEpiIdDic)
    if (Store().iku_epi_table->GetInfo(id).type != EpisodeType::Rest) count += times;
  return count;
}

GoalFacts TutorialSpotDataManager::Facts() {
  GoalFacts facts{.params = GetCurrentParam(),
                  .score = GetTotalScore(),
                  .episodes = GetOccurrenceEpiCount(),
                  .successes = tutorialSPotStorage->commuSuccessNum,
                  .characteristics = int(State().possessCharacteristicList.size()),
                  .activatedSkills = tutorialSPotStorage->activetedSkillNum,
                  .stamina = Stamina(),
                  .condition = Condition()};
  for (const auto& [condition, times] : tutorialSPotStorage->conditionCountDic)
    facts.conditionsSoFar.push_back(condition);
  // A limit of 0 means that the skill can be used without end. With a limit of 2, a skill is
  // listed after one activation and left out after two.
  for (const auto& [key, skill] : State().skillInfoDic)
    if (skill.data.limit == 0 || skill.activationCount < skill.data.limit)
      facts.usableSkills.push_back(int(skill.data.id));
  // Without partners there is nothing to average, so averageLove keeps its default.
  if (!Partners().empty()) facts.averageLove = GetPartnerCharacterLoveAverageValue();
  return facts;
}

// ---- the goal

const Goal& TutorialSpotDataManager::GetGoalInfo() {
  return Store().training_tutorial_goal_table->GetData(Store().user_training_data->tutorial_goal_id);
}

std::string TutorialSpotDataManager::GetAdviceText() {
  // The qualifier is needed because this method hides the free function of the same name.
  return Ikusei::GetAdviceText(
      Store().tutorial_spot_advice_text_table->GetList(GetGoalInfo().id, CurrentPartNo(), CurrentTurnNo()), Facts());
}

std::string TutorialSpotDataManager::GetResultText() {
  return Ikusei::GetResultText(Store().tutorial_spot_result_text_table->GetList(GetGoalInfo().id), Facts(),
                               Progress().IsComplete());
}

Manager::RewardGroupId TutorialSpotDataManager::GetRewardGroupId() {
  const auto* status = Store().tutorial_goal_status->FindById(GetGoalInfo().id);
  // A goal without a status entry counts as not yet rewarded. The reward is withheld if the goal
  // is missed or the flag is already set.
  const bool isDue = Progress().IsComplete() && !(status && status->get_reward_flag);
  return isDue ? GetGoalInfo().reward_group_id : Manager::RewardGroupId{};
}

Manager::IkuseiData::SpecialCommandInfo TutorialSpotDataManager::GetSpecialCommandInfo() {
  Manager::IkuseiData::SpecialCommandInfo info;
  info.achieved_tutorial_goal_flag = Progress().IsComplete();
  info.achieved_tutorial_goal_rate = Progress().GetAchiveGoalRateIntPercent();
  return info;
}

}  // namespace Ikusei
