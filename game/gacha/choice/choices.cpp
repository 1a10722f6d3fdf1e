/*
 * Keeps the card type flags consistent as the player taps them, and applies the whole filter and
 * the sort order to a list of card ids.
 */
#include "gacha/choice/choices.h"

namespace Manager {

bool PickUpGachaFilter::FilterCheck() const {
  return !CountryAll || Filter::AnyChosen(CharacterFilter) || Filter::AnyChosen(CardTypeFilter) || NoneGetCharacter;
}

void PickUpGachaFilter::TapCardType(CardGachaType type, std::span<const CardGachaType> occurring) {
  CardTypeFilter.at(size_t(type) - 1).flip();
  // Only types that occur are counted. With two of them, the first tap turns the filter on and a
  // tap on the other makes 2 of 2, which clears the flags again.
  const auto chosen = std::ranges::count_if(
      occurring, [this](CardGachaType one) { return Filter::Passes(false, CardTypeFilter, one); });
  CardTypeAll = false;
  if (chosen == 0 || chosen == std::ssize(occurring)) TapCardTypeAll();
}

void PickUpGachaFilter::TapCardTypeAll() {
  CardTypeAll = true;
  CardTypeFilter.assign(CardTypeFilter.size(), false);
}

std::vector<CardId> PickUpGachaFilter::SortInfoPickUpGacha(std::vector<CardId> cardList,
                                                           const CharacterCardTable& cards,
                                                           const std::function<bool(CardId)>& isOwned) const {
  // A card needs a matching country or a matching character, not both; the other conditions must
  // all hold.
  std::erase_if(cardList, [&](CardId id) {
    const CharacterCardTable::Info& card = cards.GetInfo(id);
    const bool isOfCast =
        Filter::Passes(CountryAll, CountryFilter, card.kuni) || Filter::Passes(false, CharacterFilter, card.chara_id);
    return !isOfCast || (NoneGetCharacter && isOwned(id)) ||
           !Filter::Passes(CardTypeAll, CardTypeFilter, card.cardType);
  });
  std::ranges::stable_sort(cardList, {}, [&](CardId id) {
    const int key = sort.SortType == PickUpGachaSortType::Character ? int(cards.GetInfo(id).chara_id) : int(id);
    // Negating the key reverses the order, but equal keys stay in ascending id: cards 7 and 9 of
    // one character are listed 7, 9 in both directions.
    return std::pair(sort.JunDirection ? -key : key, id);
  });
  return cardList;
}

}  // namespace Manager
