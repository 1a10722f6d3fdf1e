// What the phonograph shows and plays.
#pragma once

#include "data/cards/character_card_table.h"
#include "data/cards/my_card.h"
#include "data/filters/phonograph_shibori.h"

namespace Phonograph {

using Manager::PhonographId;
using Ids = std::vector<PhonographId>;
using Favorites = Manager::PhonographShibori::Favorites;

// ---- cards

const Manager::CharacterCardTable::Info& CardOfRow(int rowId);  // an empty row for a card that isn't owned
Manager::MyCard::Cards PhonographCards();                       // one of each kind, of the main cast
int AutomaticRow();                                             // for a player who hasn't chosen: a rare, new one

// ---- voices

struct Line {
  std::string file, text;
};
Line LineOf(const Manager::CharacterCardTable::Info& card, PhonographId selected);  // none: the card's default line
std::string GetVoiceText(PhonographId id);                                          // its first words

struct Changes {
  std::vector<int> added, deleted;
};
Changes FavoriteChanges(const Favorites& saved, const Favorites& edited);

// ---- the filter's years. Choosing none or all of them becomes "all"

void ChooseAllYears(Manager::PhonographShibori& filter);
void ToggleYear(Manager::PhonographShibori& filter, int year);

}  // namespace Phonograph
