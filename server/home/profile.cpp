// "game/profileUpdate": stores what is sent. A choice must be something that the player owns.
#include "server/boot/profile.h"

#include "server/cards/cards.h"
#include "server/endpoint.h"
#include "server/items/rewards.h"
#include "server/shops/mana_shop.h"

namespace Server {

namespace {

// Changes the player's profile from one request that may hold any part of it. The helpers leave a
// member as it is when the request lacks its name; they differ in what they check: nothing, the
// length of a changed text, or that a choice is owned. The endpoint runs them one after another on
// the saved state, then replies with the whole profile.
template <class T>
void Take(const Call& call, std::string_view name, T& member) {
  if (call.body.Has(name)) member = call.Body<T>(name);
}

// Checks a text only if it has changed: the client always sends all of them, and some are older than the limits.
void TakeText(const Call& call, std::string_view name, size_t longest, std::string& member) {
  // Take overwrites the member, so only this copy can show whether the text has changed.
  const std::string former = member;
  Take(call, name, member);
  if (member != former) RequireLine(member, longest);
}

// 0 stands for none, or for the usual one.
template <class Id, class Member, class Owned>
void TakeOwned(const Call& call, std::string_view name, Member& member, const Owned& owned) {
  if (!call.body.Has(name)) return;
  const Id id = call.Body<Id>(name);
  // The present choice passes even if it isn't among the owned ones. With 7 chosen and only 3
  // owned, 0, 3 and 7 pass, but 5 is refused.
  Require(int(id) == 0 || member == id || owned.contains(int(id)), "it isn't owned");
  member = id;
}

// A card is chosen by its row, not by its card_id. The set gives TakeOwned the contains() that it
// needs.
std::set<int> RowsOf(const Cards& cards) {
  std::set<int> rows;
  for (const Card& card : cards.owned) rows.insert(card.row_id);
  return rows;
}

const Endpoint update("game/profileUpdate", By::Player, [](Call& call) {
  Profile& profile = call.State<Profile>();
  const Collections& owned = call.State<Collections>();
  TakeText(call, "first_name", longestName, profile.first_name);
  TakeText(call, "last_name", longestName, profile.last_name);
  TakeText(call, "player_name", longestNickname, profile.player_name);
  TakeText(call, "comment", longestComment, profile.comment);
  Take(call, "gender_id", profile.gender_id);
  Take(call, "card_auto_lock", profile.card_auto_lock);
  Take(call, "card_auto_lock_new", profile.card_auto_lock_new);
  Take(call, "card_auto_lock_rarity", profile.card_auto_lock_rarity);
  // This tests the stored value, so it also holds for requests that don't send the rarity.
  Require(profile.card_auto_lock_rarity == Rarity::sr || profile.card_auto_lock_rarity == Rarity::ssr, "no such choice",
          WrongInput);
  TakeOwned<ShougouId>(call, "title_id", profile.title_id, owned.titles);
  TakeOwned<ShougouId>(call, "title_id2", profile.title_id2, owned.titles);
  TakeOwned<BackgroundId>(call, "background_id", profile.background_id, owned.backgrounds);
  TakeOwned<BgmId>(call, "bgm_id", profile.bgm_id, owned.music);
  // TakeOwned lets 0 through, which Home can't use. The phonograph's background below has no such
  // check and may be 0.
  Require(profile.background_id != BackgroundId{}, "Home needs a background");

  TakeOwned<BackgroundId>(call, "phonograph_background_id", profile.phonograph_background_id, owned.backgrounds);
  TakeOwned<PhonographId>(call, "phonograph_voice_id", profile.phonograph_voice_id, owned.phonographVoices);
  TakeOwned<int>(call, "phonograph_card_row_id", profile.phonograph_card_row_id, RowsOf(call.State<Cards>()));
  if (call.body.Has("purchase_birthdate")) SetPurchaseBirthdate(call, call.Body<std::string>("purchase_birthdate"));
  call.Reply("user_data", ToJson(profile));
});

}  // namespace

}  // namespace Server
