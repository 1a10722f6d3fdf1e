// From what a reply has left in the popup queue to the values of its windows.
#pragma once

#include "core/json.h"
#include "data/items/rewards.h"
#include "data/shops/mana_shop.h"
#include "data/stories/story_to_read_info.h"

namespace PopupEntries {

// What one reply tells under a type, notice by notice.
struct Entry {
  Json told;         // shaped as in the reply, but of a list only one item: [4] or {"main":[5]}
  std::string name;  // among the notices that have been seen
};
using Entries = std::vector<Entry>;
Entries EntriesIn(const Json& told, const std::string& name);
Json Joined(const Entries& entries);  // as the reply tells them; null without any

// These move the entries of the next window to the front of the first reply, and count them.
size_t TakeOne(std::vector<Entries>& replies);
size_t TakeAll(std::vector<Entries>& replies);  // of that reply
size_t TakeAllReplies(std::vector<Entries>& replies);
size_t TakeStories(std::vector<Entries>& replies);  // up to five of one kind and part
size_t TakeByTab(std::vector<Entries>& replies);    // one, of all replies

bool HasContent(const Json& entry);  // members or items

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
  Manager::RewardInfo reward;  // the first of those that it brings
  bool operator==(const HighScore&) const = default;
};
std::vector<HighScore> HighScores(const Json& entry);

struct Exchange {
  int beforeItemCount = 0, afterItemCount = 0;
  Manager::ItemID beforeItemId{}, afterItemId{};
  bool isSendToPresentBox = false;
};
std::vector<Exchange> Exchanges(const Json& entry);

// Those that end first come first.
std::vector<Manager::ManaShopPackInfo::Info> PacksInOrder(std::vector<Manager::ManaShopPackInfo::Info> packs);

// ---- votes and tasks

struct VoteResult {
  std::string theme;
  int event_id = 0, win_team_no = 0;
  std::string win_team_name;
};
VoteResult VoteResultOf(const Json& entry);

}  // namespace PopupEntries
