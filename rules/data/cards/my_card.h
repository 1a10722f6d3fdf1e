// MyCard: the training cards that the player has. Each is known by its row id, since they may have several of a kind.
//
//   const auto card = store->my_card->GetCardInfo(row_id);
//   card->favorite = true;  // the record itself; it may be kept, and lives on when the card is gone
#pragma once

#include "core/date_time.h"
#include "data/cards/owned_cards.h"
#include "util/ids.h"

namespace Manager {

struct MyCardInfo {
  int row_id = -1;
  CardId card_id{};
  int exp = 0, level = 0, max_level = 0;
  int limit_break_count = 0;
  std::vector<int> commu_bonus_rates;
  bool lock_ = false, favorite = false;
  DateTime get_time;

  int MaxLevel() const;  // by the master data
  bool IsMaxLevel() const { return level == MaxLevel(); }
};

class MyCard : public OwnedCards<MyCardInfo, 0> {  // in the order of the cards' ids
 public:
  using Info = MyCardInfo;

  MyCard() = default;
  explicit MyCard(const Json& reply) { AddCard(reply); }

  Cards GetCharaCardList(CharaId id) const;
  Cards GetMyCardList() const { return GetMyCardList(card_list); }
  static Cards GetMyCardList(const Cards& cards);  // of each kind the one that came first
  std::vector<int> GetHasCard(CardId id) const;    // their row ids
  int GetMaxLv() const { return max_card_level; }  // of all that were ever added

  void SetForFriend(int rowId);  // lends it to friends
  void SetHomeRowId(int rowId);  // shows it on the home screen

  void AddCard(const Json& reply);
  void UpdateCards(const Json& reply) { SetFlags(reply["card_flags"]); }
  void UpdateCardFull(const Json& reply);
  void UpdateCardAlbum() const;  // enters all of them

 private:
  int max_card_level = 1;
};

}  // namespace Manager
