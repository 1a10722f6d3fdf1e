// The thresholds of events and campaigns with what each earns, as one list for all of them.
#pragma once

#include "data/items/rewards.h"
#include "framework/lists/content_loop_vertical.h"

class Image;
class Text;

namespace EventRewards {

struct Step {
  double threshold = 0;
  std::string_view heading, unit;  // "ポイント報酬", "pt"
  std::string_view obtained = "獲得済み";
  Manager::RewardGroupId rewards{};
  int story = 0, storyNumber = 0;  // the event story that opens, and its place in its chapter; 0: none
  bool isObtained = false;
  bool operator==(const Step&) const = default;
};

// The first step that still has something for the player; -1 when there is none.
int NextStep(const std::vector<Step>& steps);

// Of the current event, or of a former one that can be chosen again.
std::vector<Step> StepsOfCurrentEvent();
std::vector<Step> StepsOfReprint(Manager::MultipleReplayEventId id, int finishedReprints);  // finished before it

class StepRow : public LoopContentBase<Step> {
 public:
  void Show(const Step& step);
  static void Describe(Description& d);

 private:
  Ref<Text> headingText, thresholdText, stampText;
  Ref<Object> itemParent, maskObject;
};

class StepList : public ContentLoopVertical<Step, StepRow> {
 public:
  void ShowSteps(std::vector<Step> steps);  // from the next one that can be earned, or the last
};

// The icons of a group's rewards, and of a story, side by side with their names below.
void ShowRewards(Object& parent, Manager::RewardGroupId rewards, int story, int storyNumber);

}  // namespace EventRewards
