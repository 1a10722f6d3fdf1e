// StoryRallyRewardView: lists the rewards of each country of the story rally, and marks those that the player has
// received.
#pragma once

#include "data/events/story_rally/rally_info.h"
#include "data/items/rewards.h"
#include "framework/windows/passing_window.h"

class Image;
class ScrollView;
class Text;

namespace StoryRally {

struct TravelReward {  // one row of the list
  std::string name;
  Manager::RewardGroupId rewards{};
  bool isReceived = false;
  int bonus = 0;  // the bonus from the tea minigame, in per cent
};
// First the rewards for the country and its companions. Then for each course, the reward for the first walk and the one
// for every walk. `bonus` belongs to the reward for every walk of selectedCourse; -1: no course.
std::vector<TravelReward> TravelRewardsOf(const Manager::StoryRallyRewardInfo& group, int selectedCourse, int bonus);

class StoryRallyRewardList : public Component {
 public:
  void Initialize(const TravelReward& reward, Colour frame);
  static void Describe(Description& d);

 private:
  Ref<Text> rewardNameText, fukidashiText;
  Ref<Object> rewardIconParent, receivedIcon, fukidashi;
  Ref<Image> nationFrame;
};

class StoryRallyRewardContent : public Component {
 public:
  void Initialize(const Manager::StoryRallyRewardInfo& group, int selectedCourse, int bonus);
  static void Describe(Description& d);

 private:
  Ref<Image> nationIcon, nationFrame;
  Ref<Text> nationName;
};

class StoryRallyRewardView : public PassingWindow {
 public:
  // Scrolls to the selected country; -1: none.
  void Initialize(std::vector<Manager::StoryRallyRewardInfo> groups, int selectedGroup, int selectedCourse, int bonus);
  static void Describe(Description& d);

 private:
  void ScrollTo(const Object& block);

  Ref<Object> contentTransform;
  Ref<ScrollView> scrollRect;
};

}  // namespace StoryRally
