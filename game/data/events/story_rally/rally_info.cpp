/*
 * Parses the server's data on the story rally into plain structures, in two parts: the player's
 * progress and the record book. Small readers at the top replace missing members by 0, false or an
 * empty list, and the parsers build on them. Progress can be refreshed later through
 * UpdateUnlockedCourseInfo, which touches the courses only. The lookups then search the parsed
 * lists linearly.
 */
#include "data/events/story_rally/rally_info.h"

#include "data/master/rows.h"
#include "data/reply.h"
#include "util/json_extension.h"

namespace Manager {

using JsonExtension::GetBool;
using JsonExtension::GetInt;

// ---- members that may be missing or null, of objects that may be null

static bool Has(const Json& data, std::string_view key) { return !data.IsNull() && data.Has(key); }

// Keeps "missing" apart from a real 0, which IntOf merges. The record book needs the difference
// for its top entries.
static std::optional<int> OptionalInt(const Json& data, std::string_view key) {
  return Has(data, key) ? std::optional(GetInt(data, key)) : std::nullopt;
}
static int IntOf(const Json& data, std::string_view key) { return OptionalInt(data, key).value_or(0); }
static bool FlagOf(const Json& data, std::string_view key) { return Has(data, key) && GetBool(data, key); }

static auto ListOf(const Json& data, std::string_view key, auto read) {
  // A missing member gives an empty list, so `read` is never called for it.
  return Reply::ToList(Has(data, key) ? data[key].Items() : Json::ItemList(), read);
}
static std::vector<int> IntsOf(const Json& data, std::string_view key) {
  // A null element becomes 0 instead of being dropped, so the other elements keep their positions.
  return ListOf(data, key, [](const Json& item) { return item.IsNull() ? 0 : GetInt(item); });
}

// ---- progress

static StoryRallyFirstRewardInfo ParseFirstReward(const Json& data, int targetId) {
  // The caller passes the target id, because its key differs: "course_id", "effective_select_id",
  // or no key at all for a whole group.
  return {targetId, RewardGroupId(IntOf(data, "reward_group_id")), FlagOf(data, "get_flag")};
}

static std::vector<StoryRallyFirstRewardInfo> ParseFirstRewards(const Json& group, std::string_view key,
                                                                std::string_view idKey) {
  std::vector<StoryRallyFirstRewardInfo> rewards;
  // Null entries are skipped here. As default entries they would have TargetId 0 and could be
  // found by a lookup for 0.
  for (const Json& reward : Reply::ItemsOf(group, key))
    if (!reward.IsNull()) rewards.push_back(ParseFirstReward(reward, IntOf(reward, idKey)));
  return rewards;
}

static StoryRallyRewardInfo ParseRewardInfo(const Json& group) {
  // A null group still yields an element, with StoryGroupId 0 and no rewards.
  if (group.IsNull()) return {};
  constexpr std::string_view own = "first_story_group_reward";
  return {
      .StoryGroupId = IntOf(group, "story_group_id"),
      .FirstStoryGroupReward = group.Has(own) ? std::optional(ParseFirstReward(group[own], 0)) : std::nullopt,
      .FirstCourseRewards = ParseFirstRewards(group, "first_course_reward", "course_id"),
      .FirstEffectiveSelectRewards = ParseFirstRewards(group, "first_effective_select_reward", "effective_select_id")};
}

EventStoryRallyInfo::EventStoryRallyInfo(const Json& apiData)
    : RewardInfos(ListOf(apiData, "reward_info", ParseRewardInfo)),
      OpenFoodIds(IntsOf(apiData, "open_food_ids")),
      IsProloguePlayed(FlagOf(apiData, "prologue_get_flag")) {
  // Parsed by the same method that serves later refreshes, so both read the courses alike.
  UpdateUnlockedCourseInfo(apiData);
}

// Replaces the whole list instead of merging: a reply without "unlocked_course_info" leaves no
// course unlocked. Pointers obtained from GetUnlockedCourseInfo before the call must not be used
// after it.
void EventStoryRallyInfo::UpdateUnlockedCourseInfo(const Json& apiData) {
  UnlockedCourseInfos = ListOf(apiData, "unlocked_course_info", [](const Json& course) {
    return StoryRallyUnlockedCourseInfo{IntOf(course, "course_id"), IntOf(course, "play_count"),
                                        IntsOf(course, "readable_peek_ids")};
  });
}

const StoryRallyUnlockedCourseInfo* EventStoryRallyInfo::GetUnlockedCourseInfo(int courseId) const {
  return FindRow(UnlockedCourseInfos, &StoryRallyUnlockedCourseInfo::CourseId, courseId);
}

const StoryRallyRewardInfo* EventStoryRallyInfo::GetRewardInfo(int storyGroupId) const {
  return FindRow(RewardInfos, &StoryRallyRewardInfo::StoryGroupId, storyGroupId);
}

bool EventStoryRallyInfo::IsFoodOpen(int foodId) const { return Contains(OpenFoodIds, foodId); }

const StoryRallyFirstRewardInfo* StoryRallyRewardInfo::GetFirstCourseReward(int courseId) const {
  return FindRow(FirstCourseRewards, &StoryRallyFirstRewardInfo::TargetId, courseId);
}

const StoryRallyFirstRewardInfo* StoryRallyRewardInfo::GetFirstEffectiveSelectReward(int effectiveSelectId) const {
  return FindRow(FirstEffectiveSelectRewards, &StoryRallyFirstRewardInfo::TargetId, effectiveSelectId);
}

// ---- the record book

using Book = StoryRallySageBookInfo;

// Returns an empty map if the member is missing or isn't an object.
static const Json::MemberMap& MembersOf(const Json& data, std::string_view key) {
  // The result refers to the map inside `data`, so `data` must outlive its use.
  return OrEmpty(data.Has(key) && data[key].IsObject() ? &data[key].Members() : nullptr);
}

// The server writes a list of courses for each story group, or just one course.
static std::vector<Book::CoursePlayInfo> ParsePlayInfo(const Json& data) {
  std::vector<Book::CoursePlayInfo> plays;
  // A single course is wrapped in a list of one, so the inner loop handles both forms. For
  // example, {"2":{"course_id":5,"count":3}} and {"2":[{"course_id":5,"count":3}]} both give the
  // entry {2, 5, 3}.
  for (const auto& [group, courses] : MembersOf(data, "play_info"))
    for (const Json& course : courses.IsObject() ? Json::ItemList{courses} : courses.Items())
      plays.push_back({Reply::ToId<int>(group), GetInt(course, "course_id"), GetInt(course, "count")});
  return plays;
}

static Book::FoodInfo ParseFood(const Json& data) {
  Book::FoodInfo food{GetInt(data, "food_id"), GetInt(data, "count")};
  // The member names are the area numbers written as text: {"1":40} stores comment 40 under area
  // 1.
  for (const auto& [area, comment] : MembersOf(data, "selected_comments"))
    food.UpdateSelectedComment(Reply::ToId<int>(area), GetInt(comment));
  return food;
}

static Book::CookingInfo ParseCooking(const Json& data) {
  // The two top values stay empty if they are missing, so that no guest isn't mistaken for a guest
  // with id 0.
  return {GetInt(data, "sum_count"), OptionalInt(data, "top_cooking_character_id"),
          OptionalInt(data, "top_cooking_character_count"), ListOf(data, "food_info", ParseFood)};
}

// Without "cooking_info" the default stays: a sum of 0, no top guest and no food.
Book::StoryRallySageBookInfo(const Json& data)
    : play_info(ParsePlayInfo(data)),
      top_effective_select_id(OptionalInt(data, "top_effective_select_id")),
      top_effective_select_count(OptionalInt(data, "top_effective_select_count")),
      item_info(ListOf(data, "item_info",
                       [](const Json& item) { return ItemInfo{GetInt(item, "item_id"), GetBool(item, "get_flag")}; })),
      cooking_info(data.Has("cooking_info") ? ParseCooking(data["cooking_info"]) : CookingInfo()) {}

}  // namespace Manager
