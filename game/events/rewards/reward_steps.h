// The list of reward steps that all events and campaigns use. A step is a threshold, such as a number of points, with
// its rewards.
#pragma once

#include "data/items/rewards.h"
#include "framework/lists/content_loop_vertical.h"

class Image;
class Text;

namespace EventRewards {

struct Step {
  double threshold = 0;
  std::string_view heading, unit;  // for example "ポイント報酬" and "pt"
  std::string_view obtained = "獲得済み";
  Manager::RewardGroupId rewards{};
  int story = 0, storyNumber = 0;  // the event story that the step unlocks, and its position in its chapter; 0: none
  bool isObtained = false;
  bool operator==(const Step&) const = default;
};

// The first step with a reward that the player hasn't received; -1 if there is none.
int NextStep(const std::vector<Step>& steps);

// The steps of the current event, and of a reprint: a former event that the player can choose to play again.
std::vector<Step> StepsOfCurrentEvent();
// finishedReprints: how many reprints the player has finished before. Some rewards are only given the first times.
std::vector<Step> StepsOfReprint(Manager::MultipleReplayEventId id, int finishedReprints);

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
  void ShowSteps(std::vector<Step> steps);  // scrolls to the next step that the player can earn, or to the last one
};

// Shows the icons of the rewards, and of the unlocked story, side by side with their names below.
void ShowRewards(Object& parent, Manager::RewardGroupId rewards, int story, int storyNumber);

}  // namespace EventRewards
