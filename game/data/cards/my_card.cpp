/*
 * Looks up, changes and updates the player's cards. The lists returned here hold the same shared
 * objects as card_list, so a change made through them reaches the player's card. Choices of the
 * player are noted with MarkChanged for a later request, while values from the server are written
 * straight into the cards. AddCard keeps the list sorted and also brings the store's list of
 * removed cards up to date.
 */
#include "data/cards/my_card.h"

#include <unordered_map>

#include "data/cards/character_card_table.h"
#include "data/cards/removed_card_info.h"
#include "data/cards/user_character_card_album.h"
#include "data/data_manager.h"
#include "data/reply.h"
#include "data/training/user_training_data.h"

namespace Manager {

static const CharacterCardTable::Info& KindOf(CardId id) { return Store().character_card_table->GetInfo(id); }

int MyCardInfo::MaxLevel() const { return KindOf(card_id).LevelCap(limit_break_count); }

// ---- looking

MyCard::Cards MyCard::GetCharaCardList(CharaId id) const {
  Cards cards = card_list;
  std::erase_if(cards, [id](const Card& card) { return KindOf(card->card_id).chara_id != id; });
  return cards;
}

MyCard::Cards MyCard::GetMyCardList(const Cards& cards) {
  std::unordered_map<CardId, int> first;  // the row id of the first copy of each card
  for (const Card& card : cards) {
    // try_emplace leaves an existing entry alone, so the reference is to the lowest row id so far.
    // Copies with row ids 9, 4 and 7 end at 4.
    int& rowId = first.try_emplace(card->card_id, card->row_id).first->second;
    rowId = std::min(rowId, card->row_id);
  }
  Cards kinds = cards;
  // A second pass is needed because the lowest row id is known only after all cards were seen. It
  // keeps the order of the input, and at() finds each card, as the first pass entered them all.
  std::erase_if(kinds, [&](const Card& card) { return first.at(card->card_id) != card->row_id; });
  return kinds;
}

std::vector<int> MyCard::GetHasCard(CardId id) const {
  std::vector<int> rowIds;
  for (const Card& card : card_list)
    if (card->card_id == id) rowIds.push_back(card->row_id);
  return rowIds;
}

// ---- what the player changes

void MyCard::SetForFriend(int rowId) {
  int& lent = Store().user_training_data->lend_card_id;
  // std::exchange stores the new row id and returns the old one, so the card marked here is the
  // one lent until now.
  MarkChanged(std::exchange(lent, rowId));
}

void MyCard::SetHomeRowId(int rowId) {
  UserTrainingData& home = *Store().user_training_data;
  MarkChanged(std::exchange(home.home_card_id, rowId));
  // The special illustration isn't carried over to the newly chosen card; any other status stays.
  if (home.home_card_status == HomeCardStatus::SpecialIllust) home.home_card_status = HomeCardStatus::Layered2d;
}

// ---- what the server changes

void MyCard::AddCard(const Json& reply) {
  const auto& removed = Store().removeCardInfo;
  for (const Json& card : reply["cards"].Items()) {
    if (!card.Has("row_id")) continue;
    card_list.push_back(std::make_shared<Info>(Info{.row_id = card.Int("row_id"),
                                                    .card_id = CardId(card.Int("card_id")),
                                                    .exp = card.Int("exp"),
                                                    .level = card.Int("level"),
                                                    .max_level = card.Int("max_level"),
                                                    .limit_break_count = card.Int("limit_break_count"),
                                                    .commu_bonus_rates = Reply::ToList(card["commu_bonus_rates"]),
                                                    .lock_ = card.Bool("lock"),
                                                    .favorite = card.Bool("favorite"),
                                                    .get_time = Reply::ToDate(card["get_time"])}));
    const Info& added = *card_list.back();
    // This only ever rises: removing a card doesn't lower it.
    max_card_level = std::max(max_card_level, added.level);
    // The player has this kind again, so it may no longer be listed as parted with.
    removed->UpdateRemoveCardInfo(added.card_id);
  }
  // Sorting once after the loop restores the order by card id; copies of one kind stay in the
  // order in which they were added.
  std::ranges::stable_sort(card_list, {}, &Info::card_id);
}

void MyCard::UpdateCardFull(const Json& reply) {
  // For an unknown row id this is a new, empty object, and the values written to it reach no card
  // in the list.
  const Card card = GetCardInfo(reply.Int("row_id"));
  card->favorite = reply.Bool("favorite");
  card->lock_ = reply.Bool("lock");
  card->exp = reply.Int("exp");
  card->level = reply.Int("level");
  max_card_level = std::max(max_card_level, card->level);
  card->max_level = reply.Int("max_level");
  card->limit_break_count = reply.Int("limit_break_count");
  const std::vector<int> rates = Reply::ToList(reply["commu_bonus_rates"]);
  // The number of stored rates never changes. With three stored, a reply of five replaces all
  // three, and a reply of two leaves the third as it was.
  std::copy_n(rates.begin(), std::min(rates.size(), card->commu_bonus_rates.size()), card->commu_bonus_rates.begin());
}

void MyCard::UpdateCardAlbum() const {
  for (const Card& card : card_list) Store().user_card_album->InnerAddKyara(card->card_id);
}

}  // namespace Manager
