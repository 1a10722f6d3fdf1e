// What the player selects in the windows before a draw (a gacha), and the filter of the card list there.
#pragma once

#include "data/cards/character_card_table.h"
#include "data/characters/character_info_table.h"
#include "data/filters/flags.h"

namespace Manager {

// Several selected items up to a limit. They are numbered in the order in which the player has selected them.
template <class Id>
class OrderedChoice {
 public:
  explicit OrderedChoice(int limit = 0) : limit(limit) {}

  void Toggle(Id id) {
    if (std::erase(chosen, id) == 0 && !IsFull()) chosen.push_back(id);
  }
  void Clear() { chosen.clear(); }

  const std::vector<Id>& Chosen() const { return chosen; }
  int Count() const { return int(chosen.size()); }
  int Limit() const { return limit; }
  bool IsFull() const { return Count() >= limit; }
  int NumberOf(Id id) const {  // returns the position, from 1; 0 if it isn't selected
    const auto found = std::ranges::find(chosen, id);
    return found == chosen.end() ? 0 : int(found - chosen.begin()) + 1;
  }
  // Whether the limit prevents the player from selecting this item.
  bool IsShutOut(Id id) const { return IsFull() && NumberOf(id) == 0; }

 private:
  int limit;
  std::vector<Id> chosen;
};

enum class PickUpGachaSortType : int32_t { ZukanNum, Character };

struct PickUpGachaFilter {
  struct Sort {
    bool JunDirection = true;  // descending order
    PickUpGachaSortType SortType = PickUpGachaSortType::ZukanNum;
  } sort;

  bool NoneGetCharacter = false;  // lists only cards that the player doesn't own
  bool CountryAll = true;
  Filter::Flags CountryFilter = Filter::Flags(5, true), CharacterFilter = Filter::Flags(Manager::mainCharaCount);
  bool CardTypeAll = true;
  Filter::Flags CardTypeFilter = Filter::Flags(5);  // indexed by card type, starting at 1

  void ResetFilter() { *this = {.sort = sort}; }
  void ResetSort() { sort = {}; }
  bool FilterCheck() const;  // whether the filter excludes anything
  // `occurring`: the card types in the list. If the player selects all of them or none, the filter by card type is off.
  void TapCardType(CardGachaType type, std::span<const CardGachaType> occurring);
  void TapCardTypeAll();

  // Returns the cards that pass the filter, in the chosen order.
  std::vector<CardId> SortInfoPickUpGacha(std::vector<CardId> cardList, const CharacterCardTable& cards,
                                          const std::function<bool(CardId)>& isOwned) const;
};

}  // namespace Manager
