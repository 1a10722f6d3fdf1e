#include "popup/popup_entries.h"

#include "data/data_manager.h"
#include "data/reply.h"
#include "data/stories/event_story_tables.h"
#include "data/stories/main_story_tables.h"
#include "resources/story_kinds.h"

using namespace Manager;

namespace PopupEntries {

bool HasContent(const Json& entry) {
  const std::string text = entry.Write();
  return text != "[]" && text != "{}";
}

// ---- stories

// The event itself announces its first and its last story.
static bool IsSkipCaulisStory(const std::vector<int>& ids) {
  const auto& table = *Store().caulis_scenario_table;
  const auto chapters = table.GetCaulisScenarioChapterList(table.GetSingleCaulisScenarioEventId(ids.front()));
  return !chapters.empty() &&
         std::ranges::any_of(ids, [&](int id) { return id == chapters.front().id || id == chapters.back().id; });
}

std::vector<StoryGroup> StoryGroups(const Json& entry) {
  using enum StoryType;
  constexpr std::pair<std::string_view, StoryType> kinds[] = {
      {"main", MainStory}, {"card", Kyara}, {"mission_character_manga", Manga}, {"event", Event}, {"caulis", Caulis}};
  constexpr size_t mostInGroup = 5;

  std::vector<StoryGroup> groups;
  for (const auto& [key, type] : kinds) {
    const std::vector<int> ids = Reply::IdsOf(entry, key);
    if (ids.empty() || (type == Caulis && IsSkipCaulisStory(ids))) continue;
    for (const int id : ids) {
      const StoryGroup* const last = groups.empty() ? nullptr : &groups.back();
      const bool fits = last && last->type == type && last->ids.size() < mostInGroup &&
                        story::PartOf(last->ids.front()) == story::PartOf(id);
      if (!fits) groups.push_back({type, {}});
      groups.back().ids.push_back(id);
    }
  }
  return groups;
}

// ---- rewards

std::vector<HighScore> HighScores(const Json& entry) {
  std::vector<HighScore> scores;
  for (const auto& [name, rewards] : entry.Members()) {
    const auto point = Strings::ToInt(name);
    if (!point || rewards.IsNull() || rewards.Items().empty()) continue;
    scores.push_back({*point, DataManager::ParseRewardInfo(rewards.Items().front())});
  }
  return scores;
}

std::vector<Exchange> Exchanges(const Json& entry) {
  std::vector<Exchange> exchanges;
  for (const Json& item : entry.Items()) {
    const Exchange exchange{.beforeItemCount = item.Int("before_item_count", 0),
                            .afterItemCount = item.Int("after_item_count", 0),
                            .beforeItemId = ItemID(item.Int("before_item_id", 0)),
                            .afterItemId = ItemID(item.Int("after_item_id", 0)),
                            .isSendToPresentBox = item.Bool("send_to_present_box", false)};
    if (exchange.beforeItemCount != 0 && exchange.afterItemCount != 0) exchanges.push_back(exchange);
  }
  return exchanges;
}

std::vector<ManaShopPackInfo::Info> PacksInOrder(std::vector<ManaShopPackInfo::Info> packs) {
  std::ranges::sort(packs, {}, [](const ManaShopPackInfo::Info& pack) { return std::pair(pack.EndTime, pack.Id); });
  return packs;
}

// ---- votes and tasks

VoteResult VoteResultOf(const Json& entry) {
  VoteResult result{entry.String("vote_theme", ""), entry.Int("event_id", 0), entry.Int("vote_win_team_no", 0), ""};
  const auto& teams = Reply::ItemsOf(entry, "vote_teams");
  const auto winner =
      std::ranges::find(teams, result.win_team_no, [](const Json& team) { return team.Int("team_no", 0); });
  if (winner != teams.end()) result.win_team_name = winner->String("team_name", "");
  return result;
}

Json Joined(const std::vector<Json>& lists) {
  Json::ItemList items;
  for (const Json& list : lists) std::ranges::copy(list.Items(), std::back_inserter(items));
  return items.empty() ? Json(nullptr) : Json(std::move(items));
}

}  // namespace PopupEntries
