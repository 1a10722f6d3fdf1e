/*
 * Splits the popup notices of a reply into entries, chooses which of them the next window shows,
 * and reads the chosen ones into plain values. Entries keep the JSON shape of the reply, so Joined
 * can rebuild what EntriesIn took apart, and StoryGroups reads a single entry as well as joined
 * ones. The caller joins as many entries as a Take function returns, from the front of the first
 * reply, and removes them once shown.
 */
#include "popup/popup_entries.h"

#include "core/contains.h"
#include "data/data_manager.h"
#include "data/reply.h"
#include "data/stories/event_story_tables.h"
#include "data/stories/main_story_tables.h"
#include "resources/story_kinds.h"

using namespace Manager;

namespace PopupEntries {

// ---- splitting replies into notices

static bool HoldsLists(const Json& value) {
  // An empty object passes as well, so EntriesIn makes no entries of {}.
  return value.IsObject() &&
         std::ranges::all_of(value.Members(), [](const auto& member) { return member.second.IsList(); });
}

// {"main":[4,5],"card":[7]} under the name k/story becomes {"main":[4]} as k/story/main/0,
// {"main":[5]} as k/story/main/1 and {"card":[7]} as k/story/card/0.
Entries EntriesIn(const Json& told, const std::string& name) {
  Entries entries;
  if (HoldsLists(told)) {
    for (const auto& [member, list] : told.Members())
      for (Entry& item : EntriesIn(list, name + "/" + member))
        entries.push_back({Json::Object({{member, item.told}}), std::move(item.name)});
  } else if (told.IsList()) {
    for (const Json& item : told.Items())
      entries.push_back({Json::ItemList{item}, fmt::format("{}/{}", name, entries.size())});
  } else {
    entries.push_back({told, name});
  }
  return entries;
}

static Json Join(Json list, const Json& more) {
  for (const Json& item : more.Items()) list.Add(item);
  return list;
}

Json Joined(const Entries& entries) {
  Json joined = nullptr;
  // The first entry sets the shape: [4] and [5] give [4,5], while {"main":[4]}, {"main":[5]} and
  // {"card":[7]} give {"main":[4,5],"card":[7]}.
  for (const Entry& entry : entries) {
    if (joined.IsNull())
      joined = entry.told;
    else if (!HoldsLists(joined))
      joined = Join(joined, entry.told);
    else
      for (const auto& [member, list] : entry.told.Members())
        joined.Set(member, joined.Has(member) ? Join(joined[member], list) : list);
  }
  return joined;
}

// ---- the entries for the next window

static void Merge(std::vector<Entries>& replies) {
  // The caller joins entries from replies[0] only, so those of later replies are appended there,
  // in order of arrival.
  for (size_t i = 1; i < replies.size(); ++i) std::ranges::move(replies[i], std::back_inserter(replies[0]));
  replies.resize(1);
}

size_t TakeOne(std::vector<Entries>&) { return 1; }
size_t TakeAll(std::vector<Entries>& replies) { return replies.front().size(); }

size_t TakeAllReplies(std::vector<Entries>& replies) {
  Merge(replies);
  return TakeAll(replies);
}

size_t TakeByTab(std::vector<Entries>& replies) {
  Merge(replies);
  // Sorted again on each call, so a task that arrives while a window is open still gets its place.
  // Tasks of one tab keep their order.
  std::ranges::stable_sort(replies.front(), {},
                           [](const Entry& task) { return task.told.Items().front().Int("tab", 0); });
  return 1;
}

size_t TakeStories(std::vector<Entries>& replies) {
  Entries& entries = replies.front();
  const std::vector<StoryGroup> groups = StoryGroups(Joined(entries));
  // Without a group to show, all entries are handed over so that they leave the queue; a count of
  // 0 would end the step and keep them.
  if (groups.empty()) return entries.size();
  const auto isInFirst = [&](const Entry& entry) {
    const auto own = StoryGroups(entry.told);
    return !own.empty() && own[0].type == groups[0].type && Contains(groups[0].ids, own[0].ids[0]);
  };
  // The returned range starts behind the matching entries. Of seven different main stories of one
  // part, the first call takes 5 and the next 2.
  return size_t(std::ranges::stable_partition(entries, isInFirst).begin() - entries.begin());
}

bool HasContent(const Json& entry) {
  const std::string text = entry.Write();
  return text != "[]" && text != "{}";
}

// ---- stories

// The event itself announces its first and last stories.
static bool IsSkipCaulisStory(const std::vector<int>& ids) {
  // The first id alone decides the event, and a single first or last chapter among the ids leaves
  // out all of them.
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
    // The test for empty comes first because IsSkipCaulisStory reads the first id.
    if (ids.empty() || (type == Caulis && IsSkipCaulisStory(ids))) continue;
    for (const int id : ids) {
      const StoryGroup* const last = groups.empty() ? nullptr : &groups.back();
      // Only the latest group can grow, which keeps the order of the ids: parts 1, 1, 2, 1 make
      // three groups.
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
    // {"1500":[a,b]} gives 1500 points with reward a; names that aren't numbers and empty lists
    // are passed over.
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
  // The id settles ties, since this sort doesn't keep the order of packs with the same end.
  std::ranges::sort(packs, {}, [](const ManaShopPackInfo::Info& pack) { return std::pair(pack.EndTime, pack.Id); });
  return packs;
}

// ---- votes and tasks

VoteResult VoteResultOf(const Json& entry) {
  VoteResult result{entry.String("vote_theme", ""), entry.Int("event_id", 0), entry.Int("vote_win_team_no", 0), ""};
  const auto& teams = Reply::ItemsOf(entry, "vote_teams");
  const auto winner =
      std::ranges::find(teams, result.win_team_no, [](const Json& team) { return team.Int("team_no", 0); });
  // Without a team of that number, the name stays empty.
  if (winner != teams.end()) result.win_team_name = winner->String("team_name", "");
  return result;
}

}  // namespace PopupEntries
