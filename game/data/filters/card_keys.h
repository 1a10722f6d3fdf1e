// The keys by which lists of owned training cards are sorted, for Sorter::SortBy.
#pragma once

#include "data/cards/my_card.h"
#include "data/filters/flags.h"
#include "data/filters/sorter.h"

namespace Manager::CardKey {

int64_t Rarity(const MyCard::Card& card);
int64_t Character(const MyCard::Card& card);
inline int64_t Id(const MyCard::Card& card) { return int(card->card_id); }
inline int64_t Row(const MyCard::Card& card) { return card->row_id; }
inline int64_t Level(const MyCard::Card& card) { return card->level; }
inline int64_t LimitBreaks(const MyCard::Card& card) { return card->limit_break_count; }
inline int64_t GetTime(const MyCard::Card& card) { return card->get_time.Ticks(); }
std::function<int64_t(const MyCard::Card&)> Rate(SortBonus bonus);

}  // namespace Manager::CardKey

namespace Filter {

// Returns whether a filter's countries or characters include the card's character, or `all` is set. Characters beside
// the main cast belong to a group of their own, not to a country.
bool PassesCast(bool all, const Flags& countries, const Flags& characters, Manager::CardId card);

}  // namespace Filter
