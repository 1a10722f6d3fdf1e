/*
 * Builds reward steps from the tables of the current event or of a reprint, and draws them as rows
 * of a list. Both builders share PointStep for the common fields and differ in how they decide
 * that a step is obtained. StepList::ShowSteps fills the list and scrolls, and StepRow::Show draws
 * one step. ShowRewards fills the icons of a row and also works for pages that have no steps.
 */
#include "events/rewards/reward_steps.h"

#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "data/events/multiple_replay_tables.h"
#include "data/events/owned_steps.h"
#include "data/stories/event_story_tables.h"
#include "engine/text/text.h"
#include "framework/lists/present_item.h"
#include "framework/objects.h"
#include "shell/daily_parts.h"
#include "util/text.h"

using namespace Manager;

namespace EventRewards {

static const KnownComponent<StepList> knownStepList;

int NextStep(const std::vector<Step>& steps) {
  const auto next = std::ranges::find(steps, false, &Step::isObtained);
  return next == steps.end() ? -1 : int(next - steps.begin());
}

// ---- the steps of events

static int NumberInChapter(EventId event, int story) {
  // Positions count from 1, which leaves 0 for a story that the list doesn't contain.
  const auto& stories = Store().event_scenario_table->GetScenarioChapterList(event);
  for (size_t i = 0; i < stories.size(); ++i)
    if (stories[i].id == story) return int(i) + 1;
  return 0;
}

static Step PointStep(EventId event, int points, RewardGroupId rewards, int story) {
  return {.threshold = double(points),
          .heading = "ポイント報酬",
          .unit = "pt",
          .rewards = rewards,
          .story = story,
          .storyNumber = NumberInChapter(event, story)};
}

std::vector<Step> StepsOfCurrentEvent() {
  const EventInfo& events = *Store().event_info;
  const EventTopInfo& top = events.GetEventTopInfo(events.GetEventId());
  std::vector<Step> steps;
  for (size_t i = 0; i < top.reward.size(); ++i) {
    // Index i joins the parallel lists of the table: points, rewards and story of one step. The
    // table is looked up by the event's own id, but the story's number by the replay id.
    Step step = PointStep(events.GetReplayEventId(), top.reward_point[i], top.reward[i], top.event_scenario_id[i]);
    // Points alone are enough here, even if the reward isn't owned yet: with 500 points, a step at
    // 500 is obtained.
    step.isObtained = top.reward_point[i] <= EventTopInfo::actual_point() || IsOwned(step.rewards, step.story);
    steps.push_back(step);
  }
  return steps;
}

std::vector<Step> StepsOfReprint(MultipleReplayEventId id, int finishedReprints) {
  const auto& rows = Store().multipleReplayPointRewardTable->GetRewardInfos(id);
  const EventId event = Store().multipleReplayDataTable->GetReplayEventId(id);
  std::vector<Step> steps;
  for (size_t i = 0; i < rows.reward.size(); ++i) {
    // A skipped row makes the list of steps shorter than the table, so i is an index into the
    // table and not the position of the step.
    if (rows.IsWithheld(i, finishedReprints, *Store().reward_group_table)) continue;
    Step step = PointStep(event, rows.reward_point[i], rows.reward[i], rows.event_scenario_id[i]);
    // Ownership alone decides for a reprint; no points are compared.
    step.isObtained = IsOwned(step.rewards, step.story);
    steps.push_back(step);
  }
  return steps;
}

// ---- their rows

struct RewardCell : Component {  // at least as wide as its name, so that names don't overlap
  Ref<Text> text;
  static void Describe(Description& d) { d.Members<&RewardCell::text>(); }
};

static Object* AddCell(Object& parent, const std::string& name) {
  auto& cell = Instantiate<RewardCell>(&parent);
  cell.text->SetText(name);
  const Vec2 usual = cell.object.Size();
  // The cell can grow but not shrink: with a usual width of 100, a name of 130 gives 130 and a
  // name of 60 leaves 100.
  cell.object.SetSize({std::max(usual.x, cell.text->PreferredSize().x), usual.y});
  return &cell.object;
}

void ShowRewards(Object& parent, RewardGroupId rewards, int story, int storyNumber) {
  DestroyChildren(parent);
  for (const RewardInfo& reward : Store().reward_group_table->GetInfo(rewards).info)
    Store().GetSingleRewardItem(reward, AddCell(parent, Home::NameOf(reward)), {});
  if (story <= 0) return;
  const std::string name = storyNumber > 0 ? fmt::format("イベントストーリー{}話", storyNumber) : "イベントストーリー";
  Store().GetEventScenarioReward(AddCell(parent, name));
}

void StepRow::Show(const Step& step) {
  headingText->SetText(std::string(step.heading));
  thresholdText->SetText(fmt::format("{} <size=24>{}</size>", Util::Get3DigitSring(step.threshold), step.unit));
  ShowRewards(*itemParent, step.rewards, step.story, step.storyNumber);
  maskObject->SetActive(step.isObtained);
  stampText->SetText(std::string(step.obtained));
}

void StepRow::Describe(Description& d) {
  using T = StepRow;
  d.Members<&T::headingText, &T::thresholdText, &T::stampText, &T::itemParent, &T::maskObject>();
}

void StepList::ShowSteps(std::vector<Step> steps) {
  // Both numbers are read before the steps are moved into the list. If the first two of five steps
  // are obtained, next is 2; if all five are, NextStep gives -1 and the list scrolls to last,
  // which is 4.
  const int next = NextStep(steps), last = int(steps.size()) - 1;
  if (contentClones.empty())
    Init(std::move(steps));
  else
    RefreshInfoList(std::move(steps));
  if (next != 0) ScrollTo(next > 0 ? next : last);
}

}  // namespace EventRewards
