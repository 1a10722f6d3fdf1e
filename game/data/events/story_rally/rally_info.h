// The player's progress and record book in the story rally. The server may send numbers and flags as texts. Lookups
// return the first match, or null. An "effective selection" is the character whom the player picks as companion.
#pragma once

#include "core/ordered_map.h"
#include "util/ids.h"

class Json;

namespace Manager {

struct StoryRallyUnlockedCourseInfo {
  int CourseId = 0;
  int PlayCount = 0;
  std::vector<int> ReadablePeekIds;  // ids of the short extra stories that the course has unlocked
};

struct StoryRallyFirstRewardInfo {
  int TargetId = 0;  // id of the course or of the companion; 0 for a whole group
  Manager::RewardGroupId RewardGroupId{};
  bool IsReceived = false;
};

// The first-time rewards of a story group.
struct StoryRallyRewardInfo {
  int StoryGroupId = 0;
  std::optional<StoryRallyFirstRewardInfo> FirstStoryGroupReward;
  std::vector<StoryRallyFirstRewardInfo> FirstCourseRewards, FirstEffectiveSelectRewards;

  const StoryRallyFirstRewardInfo* GetFirstCourseReward(int courseId) const;
  const StoryRallyFirstRewardInfo* GetFirstEffectiveSelectReward(int effectiveSelectId) const;
};

// The player's progress in a story rally. It isn't in the store: the rally's scenes pass it on.
struct EventStoryRallyInfo {
  EventStoryRallyInfo() = default;
  explicit EventStoryRallyInfo(const Json& apiData);
  void UpdateUnlockedCourseInfo(const Json& apiData);

  const StoryRallyUnlockedCourseInfo* GetUnlockedCourseInfo(int courseId) const;
  bool IsCourseUnlocked(int courseId) const { return GetUnlockedCourseInfo(courseId); }
  const StoryRallyRewardInfo* GetRewardInfo(int storyGroupId) const;
  bool IsFoodOpen(int foodId) const;

  std::vector<StoryRallyUnlockedCourseInfo> UnlockedCourseInfos;
  std::vector<StoryRallyRewardInfo> RewardInfos;
  std::vector<int> OpenFoodIds;
  bool IsProloguePlayed = false;
};

// The player's record book of one rally.
struct StoryRallySageBookInfo {
  struct CoursePlayInfo {
    int story_group_id = 0, course_id = 0;
    int count = 0;
  };
  struct ItemInfo {
    int item_id = 0;
    bool get_flag = false;
  };
  struct FoodInfo {
    int food_id = 0;
    int count = 0;                           // how often it was served
    OrderedMap<int, int> selected_comments;  // comment ids by their place on the food's page

    void UpdateSelectedComment(int selectAreaNo, int commentId) { selected_comments[selectAreaNo] = commentId; }
  };
  struct CookingInfo {
    int sum_count = 0;
    std::optional<int> top_cooking_character_id, top_cooking_character_count;  // the guest who was served most often
    std::vector<FoodInfo> food_info;
  };

  StoryRallySageBookInfo() = default;
  explicit StoryRallySageBookInfo(const Json& data);

  std::vector<CoursePlayInfo> play_info;
  std::optional<int> top_effective_select_id, top_effective_select_count;  // the companion who was chosen most often
  std::vector<ItemInfo> item_info;                                         // the collected items
  CookingInfo cooking_info;
};

}  // namespace Manager
