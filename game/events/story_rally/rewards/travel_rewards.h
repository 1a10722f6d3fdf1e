// StoryRallyRewardView: what each country of the rally gives, and what the player has received already.
#pragma once

#include "data/events/story_rally/rally_info.h"
#include "data/items/rewards.h"
#include "framework/windows/passing_window.h"

class Image;
class ScrollView;
class Text;

namespace StoryRally {

struct TravelReward {  // a row
  std::string name;
  Manager::RewardGroupId rewards{};
  bool isReceived = false;
  int bonus = 0;  // per cent, from tea
};
// First those for the country and its companions, then for each course its first walk, and each one.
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
  // Begins with the selected country; -1: none.
  void Initialize(std::vector<Manager::StoryRallyRewardInfo> groups, int selectedGroup, int selectedCourse, int bonus);
  static void Describe(Description& d);

 private:
  void ScrollTo(const Object& block);

  Ref<Object> contentTransform;
  Ref<ScrollView> scrollRect;
};

}  // namespace StoryRally
