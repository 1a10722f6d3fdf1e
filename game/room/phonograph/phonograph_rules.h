// The rules for what the phonograph shows and plays.
#pragma once

#include "data/cards/character_card_table.h"
#include "data/cards/my_card.h"
#include "data/filters/phonograph_shibori.h"

namespace Phonograph {

using Manager::PhonographId;
using Ids = std::vector<PhonographId>;
using Favorites = Manager::PhonographShibori::Favorites;

// ---- cards

// Returns an empty row if the player doesn't own the card.
const Manager::CharacterCardTable::Info& CardOfRow(int rowId);
Manager::MyCard::Cards PhonographCards();  // one card of each kind, and only of the main characters
int AutomaticRow();                        // the card for a player who hasn't chosen one: a rare, new one

// ---- voices

struct Line {
  std::string file, text;
};
// Without a selected voice, returns the card's default line.
Line LineOf(const Manager::CharacterCardTable::Info& card, PhonographId selected);
std::string GetVoiceText(PhonographId id);  // the beginning of the voice's text

struct Changes {
  std::vector<int> added, deleted;
};
Changes FavoriteChanges(const Favorites& saved, const Favorites& edited);

// ---- the years in the filter; selecting none or all of them selects "all"

void ChooseAllYears(Manager::PhonographShibori& filter);
void ToggleYear(Manager::PhonographShibori& filter, int year);

}  // namespace Phonograph
