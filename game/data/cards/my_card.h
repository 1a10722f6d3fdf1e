// MyCard: the training cards that the player has. Each is known by its row id, since they may have several of a kind.
//
//   const auto card = store->my_card->GetCardInfo(row_id);
//   card->favorite = true;  // changes the player's card itself
//
// Such a pointer may be kept: the object lives on when the player parts with the card.
#pragma once

#include "core/date_time.h"
#include "data/cards/owned_cards.h"
#include "util/ids.h"

namespace Manager {

struct MyCardInfo {
  int row_id = -1;
  CardId card_id{};
  int exp = 0, level = 0, max_level = 0;  // max_level: as the server told it; see MaxLevel
  int limit_break_count = 0;
  std::vector<int> commu_bonus_rates;
  bool lock_ = false, favorite = false;
  DateTime get_time;

  int MaxLevel() const;  // computed from the master data and the limit breaks
  bool IsMaxLevel() const { return level == MaxLevel(); }
};

class MyCard : public OwnedCards<MyCardInfo, 0> {  // sorted by card id
 public:
  using Info = MyCardInfo;

  MyCard() = default;
  explicit MyCard(const Json& reply) { AddCard(reply); }

  Cards GetCharaCardList(CharaId id) const;
  Cards GetMyCardList() const { return GetMyCardList(card_list); }
  static Cards GetMyCardList(const Cards& cards);  // without duplicates: of each kind the card that came first
  std::vector<int> GetHasCard(CardId id) const;    // the row ids of the player's cards of this kind
  int GetMaxLv() const { return max_card_level; }  // the highest level of all cards that were ever added

  void SetForFriend(int rowId);  // lends it to friends
  void SetHomeRowId(int rowId);  // shows it on the home screen

  void AddCard(const Json& reply);
  void UpdateCards(const Json& reply) { SetFlags(reply["card_flags"]); }  // only favourites and locks
  void UpdateCardFull(const Json& reply);                                 // everything about one card
  void UpdateCardAlbum() const;                                           // enters all cards in the album

 private:
  int max_card_level = 1;
};

}  // namespace Manager
