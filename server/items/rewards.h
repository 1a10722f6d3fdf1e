// The player's possessions except for cards and characters, and the present box. Call::Pay and Call::Grant change all
// of it.
#pragma once

#include "data/items/item_tables.h"
#include "data/items/rewards.h"
#include "server/base/call.h"

namespace Server {

constexpr ItemID en = ItemIds::en, freeStones = ItemIds::freeManaIshi, paidStones = ItemIds::paidManaIshi;

struct Items {
  static constexpr auto savedAs = "items";
  std::map<ItemID, int> counts;
  MemberList<&Items::counts> members;

  int Count(ItemID id) const { return ValueAt(counts, id); }
};
extern template const SavedState savedState<Items>;

struct Collections {
  static constexpr auto savedAs = "collections";
  std::set<int> backgrounds{1}, music{1}, titles, illustrations;
  std::map<int, bool> phonographVoices, specialVoices;  // true for a favourite
  MemberList<&Collections::backgrounds, &Collections::music, &Collections::titles, &Collections::illustrations,
             &Collections::phonographVoices, &Collections::specialVoices>
      members;
};
extern template const SavedState savedState<Collections>;

void ReplyAllItems(Call& call, std::string_view where);  // where: the path that they follow, such as "user/"
Json PhonographVoicesReply(const Call& call);            // the list of all owned voices
Json SpecialVoicesReply(const Call& call);
void MarkFavorites(const Call& call, std::map<int, bool>& owned);  // applies "voices_to_add" and "voices_to_delete"

struct Present {
  int id = 0;
  std::string title, body;
  std::optional<RewardInfo> item;  // none in a mere message
  DateTime post_time, end_time;
  bool received = false;
  DateTime received_time;
  MemberList<&Present::id, &Present::title, &Present::body, &Present::item, &Present::post_time, &Present::end_time,
             &Present::received, &Present::received_time>
      members;
};

struct PresentBox {
  static constexpr auto savedAs = "presents";
  std::vector<Present> presents;  // the oldest first
  int lastId = 0;
  MemberList<&PresentBox::presents, &PresentBox::lastId> members;
};
extern template const SavedState savedState<PresentBox>;

// Returns the presents' JSON, and replies it as "sent_presents", so that the client's box has them at once. When the
// box is full the oldest that were received leave it, which is replied as "deleted_present_ids".
Json SendPresent(Call& call, std::optional<RewardInfo> reward, std::string_view title, std::string_view body = "");
Json SendPresents(Call& call, RewardGroupId group, std::string_view title, std::string_view body = "");  // a list

const std::vector<RewardInfo>& RewardsOf(const Call& call, RewardGroupId group);  // refuses an unknown group
void SumReceivedItems(Call& call);  // merges the reply's received items, so that each kind appears once
int RoomFor(const Call& call, const RewardInfo& reward);      // how many more of its kind the player can hold
bool IsReleased(const Call& call, const RewardInfo& reward);  // whether this content has it, and its first day has come

// Grants as many as the player lacks of this count. A guide that uses items up calls this whenever it begins: the
// player may have left it halfway, and spent the items that it gave.
void GrantUpTo(Call& call, ItemID item, int count);

}  // namespace Server
