/*
 * Decides which cards the phonograph offers, which file and text a card plays, and how changed
 * favourites and the filter's years are worked out. The functions keep no state of their own: they
 * read the tables and the player's cards through Store(), or change the filter they are given.
 */
#include "room/phonograph/phonograph_rules.h"

#include "core/text.h"
#include "data/characters/character_info_table.h"
#include "data/data_manager.h"
#include "data/voices/phonograph.h"
#include "data/voices/voice_tables.h"

using namespace Manager;

namespace Phonograph {

// ---- cards

const CharacterCardTable::Info& CardOfRow(int rowId) {
  return Store().character_card_table->GetInfo(Store().my_card->GetCardInfo(rowId)->card_id);
}

MyCard::Cards PhonographCards() {
  MyCard::Cards cards = Store().my_card->GetMyCardList();
  std::erase_if(cards,
                [](const auto& card) { return !CharacterInfoTable::IsMainChara(CardOfRow(card->row_id).chara_id); });
  return cards;
}

int AutomaticRow() {
  const MyCard::Cards cards = PhonographCards();
  if (cards.empty()) return 0;
  // A later card replaces the chosen one only if both its rarity and its id are higher. With ids
  // 5, 3, 8 and rarities 2, 4, 3, card 3 is passed over for its lower id, and card 8 wins.
  auto chosen = cards.front();
  Rarity toBeat{};  // starts below all rarities, so that any newer card replaces the first one
  for (const auto& card : cards) {
    const Rarity rarity = CardOfRow(card->row_id).rarity;
    if (rarity <= toBeat || card->card_id <= chosen->card_id) continue;
    chosen = card;
    toBeat = rarity;
  }
  return chosen->row_id;
}

// ---- voices

static Line DefaultLineOf(const CharacterCardTable::Info& card) {
  const auto& own = Store().card_voice_text_table->GetInfo(card.id, CardVoiceType::home);
  // The id in the row tells whether the table has a line for this very card. If not, or below sr,
  // the character's usual line is used.
  if (card.rarity >= Rarity::sr && own.id == card.id)
    return {fmt::format("card_voice_{}_{}_{}", int(card.id), int(own.type), own.num), own.text};
  const auto& usual = Store().phonographDefaultVoiceTable->GetInfo(card.chara_id);
  return {usual.voice_name, Store().character_voice_table->GetInfo(card.chara_id, usual.type, usual.num, false).text};
}

Line LineOf(const CharacterCardTable::Info& card, PhonographId selected) {
  if (int(selected) < 1 || card.adult_flag) return DefaultLineOf(card);
  const auto& line = Store().character_voice_table->GetInfo(selected);
  // The selected voice can belong to another character. Its row's id is the speaker, so a mismatch
  // leads to the default line.
  if (line.id != card.chara_id) return DefaultLineOf(card);
  return {fmt::format("voice_{}_{}_{}", int(line.id), int(line.type), line.num), line.text};
}

std::string GetVoiceText(PhonographId id) {
  constexpr size_t longest = 10;
  if (int(id) < 1) return "";
  // Line breaks go before the length is measured. A text of length 10 stays whole, and one of 11
  // becomes its first 10 and an ellipsis.
  const std::string line = Strings::Replace(Store().character_voice_table->GetInfo(id).text, "\n", "");
  return Strings::Length(line) <= longest ? line : Strings::Cut(line, 0, longest) + "…";
}

Changes FavoriteChanges(const Favorites& saved, const Favorites& edited) {
  // With saved {1: no, 2: yes, 3: yes} and edited {1: yes, 2: no, 3: yes, 4: yes}, added is {1}
  // and deleted is {2}. Voice 4 is left out because the saved dictionary doesn't have it.
  Changes changes;
  for (const auto& [id, isFavorite] : edited)
    if (saved.contains(id) && saved.Get(id) != isFavorite)
      (isFavorite ? changes.added : changes.deleted).push_back(int(id));
  return changes;
}

// ---- the filter's years

void ChooseAllYears(PhonographShibori& filter) {
  for (auto& [year, isChosen] : filter.year_shibori) isChosen = false;
  filter.year_subete = true;
}

void ToggleYear(PhonographShibori& filter, int year) {
  const bool isChosen = filter.year_shibori[year] = !filter.year_shibori.Get(year);
  filter.year_subete = false;
  // With years 1 and 2 both off, turning on 1 selects just that year. Turning on 2 as well makes
  // all entries equal, so both are cleared and "all" is set instead.
  if (std::ranges::all_of(filter.year_shibori, [&](const auto& entry) { return entry.second == isChosen; }))
    ChooseAllYears(filter);
}

}  // namespace Phonograph
