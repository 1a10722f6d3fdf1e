// The common base of the player's training cards and mission characters.
#pragma once

#include "core/json.h"
#include "core/random.h"

namespace Manager {

// idOfNone: the id that random choices return when there are no cards.
template <class Info, int idOfNone>
class OwnedCards {
 public:
  using Id = decltype(Info::card_id);
  using Card = std::shared_ptr<Info>;
  using Cards = std::vector<Card>;

  const Cards& GetAll() const { return card_list; }
  int GetCardCount() const { return int(card_list.size()); }
  bool CheckHasCard(Id id) const {
    return std::ranges::any_of(card_list, [id](const Card& card) { return card->card_id == id; });
  }
  Card GetCardInfo(int rowId) const {  // an empty card if the player doesn't have it
    const auto found = Find(rowId);
    return found == card_list.end() ? std::make_shared<Info>() : *found;
  }
  Id GetFavoriteCard() const {  // a random favourite; without favourites, any random card
    Cards favorites = card_list;
    std::erase_if(favorites, [](const Card& card) { return !card->favorite; });
    return OneOf(favorites.empty() ? card_list : favorites);
  }
  Id GetRandomCardId() const { return OneOf(card_list); }

  // ---- favourites and locks. The next request that saves parties sends the cards of changed_card_rowids
  std::vector<int> changed_card_rowids;
  void UpdateFavoriteLock(int rowId, bool favorite, bool lock) {
    const auto found = Find(rowId);
    if (found == card_list.end()) return;
    (*found)->favorite = favorite;
    (*found)->lock_ = lock;
    MarkChanged(rowId);
  }
  // For a card that the player no longer has: its change isn't sent.
  void WakareChangedCard(int rowId) { std::erase(changed_card_rowids, rowId); }

  void DeleteCards(std::span<const int> rowIds) {
    for (const int rowId : rowIds)
      if (const auto found = Find(rowId); found != card_list.end()) card_list.erase(found);
  }

 protected:
  auto Find(int rowId) const {
    return std::ranges::find_if(card_list, [rowId](const Card& card) { return card->row_id == rowId; });
  }
  bool IsChanged(int rowId) const { return std::ranges::find(changed_card_rowids, rowId) != changed_card_rowids.end(); }
  void MarkChanged(int rowId) {
    if (!IsChanged(rowId)) changed_card_rowids.push_back(rowId);
  }
  void SetFlags(const Json& flags) {  // applies the server's flags, except to cards with unsent changes
    for (const Json& one : flags.Items())
      for (const Card& card : card_list)
        if (card->row_id == one.Int("row_id") && !IsChanged(card->row_id)) {
          card->favorite = one.Bool("favorite");
          card->lock_ = one.Bool("lock");
        }
  }

  Cards card_list;

 private:
  static Id OneOf(const Cards& cards) {
    return cards.empty() ? Id(idOfNone) : cards[size_t(Random::Shared().Int(0, int(cards.size())))]->card_id;
  }
};

}  // namespace Manager
