// Turns the notices that replies have left in the popup queue into what the windows show.
#pragma once

#include "core/json.h"
#include "data/items/rewards.h"
#include "data/shops/mana_shop.h"
#include "data/stories/story_to_read_info.h"

namespace PopupEntries {

// A single notice from a reply.
struct Entry {
  Json told;         // in the reply's JSON shape, but with one list item only: [4] or {"main":[5]}
  std::string name;  // identifies the notice in SeenReplies
};
using Entries = std::vector<Entry>;
// Splits the notices of one type in a reply. name: the start of the entries' names.
Entries EntriesIn(const Json& told, const std::string& name);
Json Joined(const Entries& entries);  // back in the reply's JSON shape; null without any entries

// These choose the entries that the next window shows. They move these to the front of replies[0], and return how many
// they are.
size_t TakeOne(std::vector<Entries>& replies);
size_t TakeAll(std::vector<Entries>& replies);         // everything from the first reply
size_t TakeAllReplies(std::vector<Entries>& replies);  // everything from all replies
size_t TakeStories(std::vector<Entries>& replies);     // up to five stories of one kind and part
size_t TakeByTab(std::vector<Entries>& replies);       // one task, in the order of the tabs, from all replies

bool HasContent(const Json& entry);  // whether it has any members or items

// ---- stories

struct StoryGroup {  // the stories of one window
  Manager::StoryType type{};
  std::vector<int> ids;
  bool operator==(const StoryGroup&) const = default;
};
std::vector<StoryGroup> StoryGroups(const Json& entry);

// ---- rewards

struct HighScore {
  int point = 0;
  Manager::RewardInfo reward;  // the first reward that the score brings
  bool operator==(const HighScore&) const = default;
};
std::vector<HighScore> HighScores(const Json& entry);

struct Exchange {
  int beforeItemCount = 0, afterItemCount = 0;
  Manager::ItemID beforeItemId{}, afterItemId{};
  bool isSendToPresentBox = false;
};
std::vector<Exchange> Exchanges(const Json& entry);

// Sorts the packs by their end, the earliest first.
std::vector<Manager::ManaShopPackInfo::Info> PacksInOrder(std::vector<Manager::ManaShopPackInfo::Info> packs);

// ---- votes and tasks

struct VoteResult {
  std::string theme;
  int event_id = 0, win_team_no = 0;
  std::string win_team_name;
};
VoteResult VoteResultOf(const Json& entry);

}  // namespace PopupEntries
