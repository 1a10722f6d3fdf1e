// Filters and sorts the player's training cards, for the card lists and for the choosers of a character.

#include "data/cards/card_abilities.h"
#include "data/characters/character_info_table.h"
#include "data/data_manager.h"
#include "data/events/event_effective.h"
#include "data/filters/card_keys.h"
#include "data/filters/library_shibori_info.h"
#include "data/mission/characteristic_table.h"
#include "data/training/skill_tables.h"

using namespace Filter;
using namespace Manager;
using Sorter::descending;

static const CharacterCardTable::Info& MasterOf(CardId id) { return Store().character_card_table->GetInfo(id); }

int64_t CardKey::Rarity(const MyCard::Card& card) { return int(MasterOf(card->card_id).rarity); }
int64_t CardKey::Character(const MyCard::Card& card) { return int(MasterOf(card->card_id).chara_id); }
std::function<int64_t(const MyCard::Card&)> CardKey::Rate(SortBonus bonus) {
  // The bonus is captured by value, because the returned function is called after this one has
  // ended.
  return [bonus](const MyCard::Card& card) { return BonusRateOf(*card, bonus); };
}

bool Filter::PassesCast(bool all, const Flags& countries, const Flags& characters, CardId card) {
  // While `all` is set, the chosen characters don't matter either.
  if (all) return true;
  const auto& master = MasterOf(card);
  const bool isOther = Store().chara_info_table->AllRows().Get(master.chara_id).sub_chara_flg;
  // Countries are numbered from 1 but their flags from 0, so country 3 is looked up at flag 2. A
  // character beside the main cast uses the flag otherCharacters instead, whatever country its row
  // names. One match, by group or by character, is enough.
  return IsChosen(countries, isOther ? otherCharacters : int(master.kuni) - 1) ||
         Passes(false, characters, master.chara_id);
}

// ---- the card lists

// The chosen type and the search word may be matched by different skills of the card.
static bool PassesSkills(const ShiboriInfo& filter, const MyCardInfo& card) {
  if (filter.skill_subete) return true;
  // Skills are taken at the card's present level, so copies of one card at different levels can
  // differ in the result.
  const std::vector<CardSkill> skills = SkillsAt(card.card_id, card.level);
  const bool hasType = std::ranges::any_of(skills, [&](CardSkill skill) {
    const auto& row = Store().training_skill_data_table->GetSkillinfoByLevelt(skill.id, skill.level);
    return Passes(false, filter.skill_shibori, row.type);
  });
  if (filter.free_word_shibori.empty()) return hasType;
  // If no type is chosen, the word alone decides; without this exception a search by word only
  // would depend on a type match that nobody asked for. If a type is chosen, both tests must
  // succeed.
  return (hasType || !filter.IsSkillTypeShibori()) && std::ranges::any_of(skills, [&](CardSkill skill) {
           return HasWord(SkillDescription(skill), filter.free_word_shibori);
         });
}

static bool PassesCharacteristics(const ShiboriInfo& filter, const MyCardInfo& card) {
  return filter.tokusei_subete ||
         std::ranges::any_of(CharacteristicsAt(card.card_id, card.level), [&](const CardCharacteristic& given) {
           // One characteristic is enough, chosen either by its own id or through its type. A card
           // that has none at its level fails.
           return filter.tokusei_shibori.Get(given.id) ||
                  Passes(false, filter.tokusei_type_subete, Store().characteristic_table->GetInfo(given.id).type);
         });
}

// Checks all criteria that depend only on a card's kind and level.
static bool KindPasses(const ShiboriInfo& filter, const MyCardInfo& card) {
  // The tests on skills and characteristics come last, because they build lists for the card; the
  // chain stops at the first failure and spares that work.
  const auto& master = MasterOf(card.card_id);
  return Passes(filter.rarity_subete, filter.rarity_shibori, master.rarity) &&
         Passes(filter.attribute_subete, filter.attribute_shibori, master.attribute) &&
         PassesCast(filter.kuni_subete, filter.kuni_shibori, filter.chara_shibori, card.card_id) &&
         PassesPair(filter.tokkou_shibori, Store().eventEffective->IsCardEventStarted(int(card.card_id))) &&
         PassesSkills(filter, card) && PassesCharacteristics(filter, card);
}

static Sorter::Order<MyCard::Card> OrderOf(const ShiboriInfo& filter) {
  using namespace CardKey;
  const bool way = filter.jun_direction;
  const Sorter::Key<MyCard::Card> rarest{CardKey::Rarity, descending}, highest{Level, descending},
      newest{GetTime, descending}, number{Id, way};
  // A chosen bonus overrides type_sort. The keys after the first break ties, and those with a
  // fixed `descending` keep their direction when the player reverses the list.
  if (filter.bonus_sort != SortBonus::none) return {{Rate(filter.bonus_sort), way}, rarest, number, highest, newest};
  switch (filter.type_sort) {
    case SortType::rearity:
      return {{CardKey::Rarity, way}, number, highest, newest};
    case SortType::kyara:
      return {{Character, way}, rarest, number, highest, newest};
    case SortType::zukan_num:
      return {number, highest, newest};
    case SortType::get_time:
      // Cards received at the same moment are ordered by row_id. Both keys follow `way`, so
      // reversing the list reverses these ties too.
      return {{GetTime, way}, {Row, way}};
    case SortType::level:
      return {{Level, way}, rarest, number, newest};
    case SortType::limit_count:
      return {{LimitBreaks, way}, rarest, highest, number, newest};
    default:
      return {};
  }
}

bool ShiboriInfo::shibori_check() const {
  // Tells whether SortInfo has to filter at all. A new criterion must also be added here, or it
  // has no effect when it is the only one set.
  return AnyChosen(rarity_shibori) || !kuni_subete || AnyChosen(favorite_shibori) || AnyChosen(skill_shibori) ||
         AnyChosen(chara_shibori) || AnyChosen(attribute_shibori) || !tokusei_subete || !free_word_shibori.empty() ||
         AnyChosen(tokkou_shibori);
}

bool ShiboriInfo::IsSkillTypeShibori() const { return AnyChosen(skill_shibori); }

MyCard::Cards ShiboriInfo::SortInfo(MyCard::Cards cards) const {
  // A large collection consists mostly of copies of the same cards, so results are cached.
  std::map<std::pair<CardId, int>, bool> verdicts;
  const auto passes = [&](const MyCard::Card& card) {
    // The key is the card's kind and level, all that KindPasses depends on: 50 copies at level 60
    // need one full check. isNew separates an entry just created, whose false means nothing yet,
    // from a stored refusal. The map lives for one call, so a changed filter never meets old
    // verdicts.
    const auto [verdict, isNew] = verdicts.try_emplace({card->card_id, card->level});
    if (isNew) verdict->second = KindPasses(*this, *card);
    // The favourite mark belongs to the single copy, so it must stay outside the cached verdict.
    return verdict->second && PassesPair(favorite_shibori, card->favorite);
  };
  // Filtering comes before sorting, so only the remaining cards are compared.
  if (shibori_check()) std::erase_if(cards, std::not_fn(passes));
  Sorter::SortBy(cards, OrderOf(*this));
  return cards;
}

// ---- the choosers of a character

static Sorter::Order<MyCard::Card> OrderOf(const LibraryShiboriInfo& filter) {
  using namespace CardKey;
  const bool way = filter.jun_direction;
  const Sorter::Key<MyCard::Card> newest{GetTime, descending}, number{Id, way};
  switch (filter.type_sort) {
    case SortType::rearity:
      return {{CardKey::Rarity, way}, number, newest};
    case SortType::kyara:
      return {{Character, way}, {CardKey::Rarity, descending}, number, newest};
    case SortType::zukan_num:
      // The vector type is spelled out because a conditional expression can't choose between two
      // braced lists.
      return way ? std::vector{number} : std::vector{number, newest};
    case SortType::get_time:
      return {{Row, way}};
    default:
      return {};
  }
}

bool LibraryShiboriInfo::shibori_check() const {
  // The country criterion counts as set as soon as kuni_subete is off, even if no country is
  // chosen.
  return AnyChosen(rarity_shibori) || !kuni_subete || AnyChosen(chara_shibori);
}

MyCard::Cards LibraryShiboriInfo::SortInfo(MyCard::Cards cards) const {
  const auto passes = [&](const MyCard::Card& card) {
    // Only card_id matters here, so all copies of a card pass or fail together, whatever their
    // level.
    return Passes(rarity_subete, rarity_shibori, MasterOf(card->card_id).rarity) &&
           PassesCast(kuni_subete, kuni_shibori, chara_shibori, card->card_id);
  };
  if (shibori_check()) std::erase_if(cards, std::not_fn(passes));
  Sorter::SortBy(cards, OrderOf(*this));
  return cards;
}
