/*
 * Turns the log-in reply into the bonuses that the home screen presents. The constructor reads
 * each kind under its own key, looks up reward group ids in the store's reward_group_table, which
 * has to be filled by then, and lists the kinds that it found. That sorted list drives the
 * presentation: HasBonus opens it, and GetNextLoginBonusType leads from one kind to the next.
 * Which stories have been read is kept in the store and on the device, not in this object.
 */
#include "data/home/login_bonus_info.h"

#include "core/text.h"
#include "data/data_manager.h"
#include "data/master/lookups.h"
#include "data/reply.h"
#include "resources/error_manager.h"
#include "util/json_extension.h"
#include "util/storage/stored_collections.h"

namespace Manager {

constexpr int runningBonus = 5, selectBonus = 16;  // the server's numbers for two kinds of bonus

// ---- reading

static const std::vector<RewardInfo>& RewardsOf(int group) {
  return Store().reward_group_table->GetInfo(RewardGroupId(group)).info;
}

// An empty group gives a default RewardInfo, so callers needn't check for one.
static RewardInfo FirstRewardOf(int group) {
  const auto& rewards = RewardsOf(group);
  return rewards.empty() ? RewardInfo() : rewards[0];
}

// Returns the rewards of a group. If an id above 0 has none, developers are told.
static const std::vector<RewardInfo>& ExpectedRewardsOf(int group, std::string_view kindOfId) {
  const auto& rewards = RewardsOf(group);
  if (group > 0 && rewards.empty())
    ErrorManager::Instance()->DisplayLog(fmt::format("{}{}が存在しないか何も設定されていない", group, kindOfId), 1);
  return rewards;
}

// With a start date the names are dates: three days from 30 January give 1/30, 1/31 and 2/1.
// Without one they are numbered from 1.
static std::vector<std::string> DayNames(int days, std::optional<DateTime> start = {}) {
  std::vector<std::string> names;
  for (int day = 0; day < days; ++day)
    names.push_back(start ? start->AddDays(day).ToText("M/d") : fmt::format("{}日目", day + 1));
  return names;
}

// The reply's member names are the day numbers as text. Without the key the map stays empty.
static OrderedMap<int, Rarity> BoxRaritiesIn(const Json& bonus) {
  OrderedMap<int, Rarity> rarities;
  if (bonus.Has("present_box_rarities"))
    for (const auto& [day, rarity] : bonus["present_box_rarities"].Members())
      rarities[Reply::ToId<int>(day)] = Rarity(JsonExtension::GetInt(rarity));
  return rarities;
}

// Reads a bonus that gives one group of rewards each day.
static EventLoginBonusInfo RunIn(const Json& bonus, int id, int day) {
  EventLoginBonusInfo info{.login_bonus_type = runningBonus, .login_bonus_id = id};
  for (const int group : Reply::ToList(bonus["reward_group_ids"]))
    info.event_login_reward_info.push_back(RewardsOf(group));
  info.max_day = int(info.event_login_reward_info.size());
  info.day_name = DayNames(info.max_day);
  info.event_present_box_rarity = BoxRaritiesIn(bonus);
  info.event_login_day = info.current_event_day = day;
  // Today counts as taken: on day 3 of 5 the flags are 1, 1, 1, 0, 0. A day past the end marks
  // them all.
  for (int i = 0; i < info.max_day; ++i) info.get_reward_flags.push_back(i < day ? 1 : 0);
  return info;
}

static EventLoginBonusInfo EventIn(const Json& event) {
  // Bounds the lists that are sized from the reply's max_day: 1000 becomes 366, and a negative
  // number 0, which also keeps the cast to size_t below from wrapping round.
  constexpr int longest = 366;
  EventLoginBonusInfo info{.login_bonus_type = event.Int("type"),
                           .login_bonus_id = event.Int("login_bonus_id"),
                           .max_day = std::clamp(event.Int("max_day"), 0, longest)};
  const size_t days = size_t(info.max_day);
  info.day_name =
      DayNames(info.max_day, event.Has("start_day") ? std::optional(Reply::ToDate(event["start_day"])) : std::nullopt);
  // A select bonus has a single set of rewards, however many days it runs; other kinds have one a
  // day.
  info.event_login_reward_info.resize(info.login_bonus_type == selectBonus ? 1 : days);
  const std::vector<int> groups = Reply::ToList(event["reward_group_ids"]);
  // Surplus groups are ignored, and days without a group keep an empty reward list.
  for (size_t i = 0; i < std::min(groups.size(), info.event_login_reward_info.size()); ++i)
    info.event_login_reward_info[i] = RewardsOf(groups[i]);
  info.event_present_box_rarity = BoxRaritiesIn(event);
  info.event_login_day = event.Int("event_login_day", 0);
  // A running bonus starts over after its last day: with max_day 5, day 5 stays 5, day 6 becomes 1
  // and day 12 becomes 2. Day 0 is left alone, and the test of max_day prevents a division by
  // zero.
  if (info.login_bonus_type == runningBonus && info.event_login_day != 0 && info.max_day > 0)
    info.event_login_day = (info.event_login_day - 1) % info.max_day + 1;
  info.current_event_day = event.Int("current_event_day", 0);
  if (event.Has("get_reward_flags")) info.get_reward_flags = Reply::ToList(event["get_reward_flags"]);
  // Ensures one flag a day: missing ones become 0, surplus ones are dropped.
  info.get_reward_flags.resize(days);
  info.image_type = event.Int("image_type", 0);
  return info;
}

// Also sets actual_day, which the start dash bonus uses as its day.
void LoginBonusInfo::ReadDaily(const Json& daily) {
  actual_day = daily.Int("new_login_day");
  const auto& groups = daily["reward_group_ids"].Items();
  for (size_t i = 0; i < 3; ++i) {
    const auto& rewards = ExpectedRewardsOf(groups.at(i).Int(), "reward group id ");
    // A group without rewards still takes its place, so that the three positions keep their
    // meaning.
    normal_login_reward_info.push_back(rewards.empty() ? RewardInfo() : rewards[0]);
  }
}

void LoginBonusInfo::ReadEvents(const Json& events) {
  for (const Json& event : events.Items()) {
    EventLoginBonusInfo info = EventIn(event);
    const bool isSelect = info.login_bonus_type == selectBonus;
    Show(isSelect ? LoginBonusType::Select : LoginBonusType::Event);
    // There is room for one select bonus, so a later one replaces it; events add up in the order
    // of the reply.
    if (isSelect)
      select_login_bonus_info = std::move(info);
    else if (info.login_bonus_type > 0)
      event_login_bonus_info.push_back(std::move(info));
  }
}

void LoginBonusInfo::ReadComebackMore(const Json& comeback) {
  constexpr int days = 8;
  // Goes through text, so a number sent as a string is read too; what can't be read as one becomes
  // 0.
  const auto lenient = [&](const char* key) { return Strings::ToInt(comeback[key].ToText()).value_or(0); };
  // The reference is bound to the member itself, so the changes below reach the stored bonus.
  EventLoginBonusInfo& info = comeback_more_login_bonus_info =
      RunIn(comeback, lenient("login_bonus_id"), lenient("login_day"));
  if (info.max_day != days)
    Debug::LogErrorFormat("comeback_moreのreward_group_idsの数が{}ではありません。(event_reward_group_id.Length:{})",
                          days, info.max_day);
  info.max_day = days;
  info.day_name = DayNames(days);
  // RunIn filled these from the day. Here the list stays empty, so it must not be indexed by day.
  info.get_reward_flags.clear();
}

void LoginBonusInfo::ReadPasses(const Json& passes) {
  for (const Json& pass : passes.Items()) {
    const std::string name = Strings::Replace(pass.String("mana_shop_name"), "<br>", "\n");
    const auto& rewards = ExpectedRewardsOf(pass.Int("reward_group_id"), "pass_daily_reward_group_id ");
    // A pass without rewards is still added, with an empty name, which keeps the indexes in step
    // with the reply.
    pass_daily_login_bonus_info.push_back(
        {.product_name = rewards.empty() ? "" : name, .reward_info = rewards, .notice = pass.String("notice", "")});
  }
}

// Lists a kind once, so several events share one Event entry. GetNextLoginBonusType relies on
// this: it searches for the first match and would loop on a duplicate.
void LoginBonusInfo::Show(LoginBonusType type) {
  if (!IsShowLoginBonusType(type)) show_login_type_list.push_back(type);
}

// Forgets which stories were read, except for those that are offered today.
static void ForgetOtherStories(const std::vector<int>& offered) {
  // A reference, so the load and the removal below change the store's own list before it is saved.
  std::vector<int>& read = Store().readLoginStoryIds;
  read = Util::LoadList<int>(Util::PPKeys::LOGIN_STORIES_READ);
  std::erase_if(read, [&](int id) { return std::ranges::count(offered, id) == 0; });
  Util::SaveList(Util::PPKeys::LOGIN_STORIES_READ, read);
  Util::Save();
}

LoginBonusInfo::LoginBonusInfo(const Json& json) {
  using enum LoginBonusType;
  // Leaves the object empty and the record of read stories as it was.
  if (json.IsNull()) return;
  // Besides testing for the key, this adds the kind to the list to show.
  const auto has = [&](const char* key, LoginBonusType type) {
    if (json.Has(key)) Show(type);
    return json.Has(key);
  };
  const auto groupOf = [&](const char* key) { return json[key].Int("reward_group_id"); };

  if (has("daily", Dairy)) ReadDaily(json["daily"]);
  if (json.Has("event")) ReadEvents(json["event"]);
  if (has("birthday", Birthday)) birthday_login_reward_group_id = RewardGroupId(groupOf("birthday"));
  if (has("special", Special)) special_login_reward_info = FirstRewardOf(groupOf("special"));
  // Needs actual_day, so the daily bonus has to be read first; without a daily bonus the day is 0
  // and no reward counts as taken.
  if (has("start_dash", StartDash)) start_dash_login_bonus_info = RunIn(json["start_dash"], 8, actual_day);
  if (has("comeback", Comeback))
    comeback_login_bonus_info = RunIn(json["comeback"], 9, json["comeback"].Int("login_day"));
  // Must follow both RunIn calls, whose results replace the whole struct and would clear the flag.
  start_dash_login_bonus_info.is_start_dash = comeback_login_bonus_info.is_start_dash = true;
  if (has("welcome", Welcome)) welcome_login_reward_info = RewardsOf(groupOf("welcome"));
  if (json.Has("login_story_ids")) login_story_ids = Reply::ToList(json["login_story_ids"]);
  // Runs even if the reply offers no stories; the record of read ones is then emptied.
  ForgetOtherStories(login_story_ids);
  if (json.Has("limited_pass")) ReadPasses(json["limited_pass"]);
  if (has("comeback_more", ComebackMore)) ReadComebackMore(json["comeback_more"]);
  if (has("voice", Voice)) loginBonusAssetsInfo.push_back({Voice, json["voice"]});
  // Puts the kinds in the order of the enum, whatever the order of reading: Dairy and then
  // Comeback becomes Comeback, Dairy.
  std::ranges::sort(show_login_type_list);
}

// ---- the presentation

bool LoginBonusInfo::HasBonus() { return !std::exchange(already_check, true) && IsShowLoginBonus(); }

LoginBonusType LoginBonusInfo::GetShowLoginBonusType(int index) const {
  // A negative index turns into a huge size_t and so gives None, like one past the end.
  return size_t(index) < show_login_type_list.size() ? show_login_type_list[size_t(index)] : LoginBonusType::None;
}

// A type that isn't listed leads to the first entry, and the last entry leads to None. With Dairy
// and Event listed, None gives Dairy, Dairy gives Event, and Event gives None.
LoginBonusType LoginBonusInfo::GetNextLoginBonusType(LoginBonusType type) const {
  const auto found = std::ranges::find(show_login_type_list, type);
  const bool isShown = found != show_login_type_list.end();
  return GetShowLoginBonusType(isShown ? int(found - show_login_type_list.begin()) + 1 : 0);
}

const RewardGroup& LoginBonusInfo::GetBirthdayLoginBonusRewardGroup() const {
  return Store().reward_group_table->GetInfo(birthday_login_reward_group_id);
}

RewardInfo LoginBonusInfo::GetBirthdayLoginBonusRewardInfo() const {
  return FirstRewardOf(int(birthday_login_reward_group_id));
}

const std::vector<RewardInfo>* LoginBonusInfo::GetPassDailyLoginBonusRewardInfo(int index) const {
  // The pointer leads into this object's list, so it lasts no longer than that; null means that
  // there is no such pass.
  return size_t(index) < pass_daily_login_bonus_info.size() ? &pass_daily_login_bonus_info[size_t(index)].reward_info
                                                            : nullptr;
}

LoginBonusAssetsInfo LoginBonusInfo::GetLoginBonusAssetsInfo(LoginBonusType type) const {
  return FirstWith(loginBonusAssetsInfo, &LoginBonusAssetsInfo::Type, type);
}

// ---- stories

std::vector<int> LoginBonusInfo::HasUnreadLoginStories() const {
  const std::vector<int>& read = Store().readLoginStoryIds;
  std::vector<int> unread;
  // Skips ids below 1 and repeats, and keeps the server's order: 7, 7, 0, 9 with 9 already read
  // gives just 7.
  for (const int id : login_story_ids)
    if (id > 0 && std::ranges::count(read, id) == 0 && std::ranges::count(unread, id) == 0) unread.push_back(id);
  return unread;
}

void LoginBonusInfo::SetLoginStoryReadS(int id) {
  std::vector<int>& read = Store().readLoginStoryIds;
  // Avoids a duplicate entry and a needless write to the device.
  if (std::ranges::count(read, id) > 0) return;
  read.push_back(id);
  Util::SaveList(Util::PPKeys::LOGIN_STORIES_READ, read);
  Util::Save();
}

}  // namespace Manager
