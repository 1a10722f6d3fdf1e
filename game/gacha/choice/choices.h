// What the player has chosen in the windows that prepare a draw, and how they narrow the list.
#pragma once

#include "data/cards/character_card_table.h"
#include "data/characters/character_info_table.h"
#include "data/filters/flags.h"

namespace Manager {

// Up to a limit, numbered in the order of choosing.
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
  int NumberOf(Id id) const {  // from 1; 0 when it isn't chosen
    const auto found = std::ranges::find(chosen, id);
    return found == chosen.end() ? 0 : int(found - chosen.begin()) + 1;
  }
  bool IsShutOut(Id id) const { return IsFull() && NumberOf(id) == 0; }

 private:
  int limit;
  std::vector<Id> chosen;
};

enum class PickUpGachaSortType : int32_t { ZukanNum, Character };

struct PickUpGachaFilter {
  struct Sort {
    bool JunDirection = true;  // descending
    PickUpGachaSortType SortType = PickUpGachaSortType::ZukanNum;
  } sort;

  bool NoneGetCharacter = false;  // only cards that the player doesn't own
  bool CountryAll = true;
  Filter::Flags CountryFilter = Filter::Flags(5, true), CharacterFilter = Filter::Flags(Manager::mainCharaCount);
  bool CardTypeAll = true;
  Filter::Flags CardTypeFilter = Filter::Flags(5);  // by card type, from 1

  void ResetFilter() { *this = {.sort = sort}; }
  void ResetSort() { sort = {}; }
  bool FilterCheck() const;  // it narrows the list
  // Choosing none of the types that occur, or all of them, lifts the restriction.
  void TapCardType(CardGachaType type, std::span<const CardGachaType> occurring);
  void TapCardTypeAll();

  std::vector<CardId> SortInfoPickUpGacha(std::vector<CardId> cardList, const CharacterCardTable& cards,
                                          const std::function<bool(CardId)>& isOwned) const;
};

}  // namespace Manager
