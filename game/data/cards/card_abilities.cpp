/*
 * Works out what a card can do at a given level by combining its master row with the rows of its
 * growth table. Skills are merged by id, while characteristics are simply collected. The same
 * tables serve to tell whether a range of levels brings anything new, and to fill in a record for
 * a card of which little more than its experience is known.
 */
#include "data/cards/card_abilities.h"

#include <numeric>

#include "data/cards/my_card.h"
#include "data/data_manager.h"
#include "data/training/commu_tables.h"
#include "data/training/skill_tables.h"

namespace Manager {

std::vector<CardSkill> SkillsAt(CardId id, int level) {
  std::vector<CardSkill> skills;
  for (const IkuseiData::IkuSkillId skill : Store().character_card_table->GetInfo(id).skill_id)
    skills.push_back({skill});
  // A growth row either replaces a skill that the card has or adds a new one. If skill 5 is there
  // from the start and a row at level 20 gives it value 2, the card has it at level 1 up to card
  // level 19, and at 2 from 20 on. Of several rows for one skill, the last in table order wins.
  for (const auto& row : Store().card_grown_list_table->GetAllInfo(id)) {
    if (row.type != CardGrownType::skill || row.level > level) continue;
    const CardSkill gained{IkuseiData::IkuSkillId(row.type_id), int(row.value)};
    if (const auto known = std::ranges::find(skills, gained.id, &CardSkill::id); known != skills.end())
      *known = gained;
    else
      skills.push_back(gained);
  }
  return skills;
}

std::string SkillDescription(CardSkill skill) {
  const auto& row = Store().training_skill_data_table->GetSkillinfoByLevelt(skill.id, skill.level);
  const auto& effects = Store().training_skill_effect_table->GetSkillinfoByLevelt(skill.id, skill.level);
  return IkuseiData::TrainingSkillEffectTable::GetValueReplacedDescription(row.description, effects, false);
}

std::vector<CardCharacteristic> CharacteristicsAt(CardId id, int level) {
  std::vector<CardCharacteristic> given;
  for (const auto& row : Store().card_give_characteristic_table->GetInfo(id))
    given.push_back({row.tokusei_id, row.probability});
  auto rows = Store().card_grown_list_table->GetInfo(id, level);
  // The starting characteristics stay in front, and unlocked ones follow by level; the stable sort
  // keeps table order within a level.
  std::ranges::stable_sort(rows, {}, &CardGrownListTable::Info::level);
  for (const auto& row : rows)
    if (row.type == CardGrownType::commu_characteristic) given.push_back({CharacteristicId(row.type_id), row.value});
  return given;
}

bool UnlocksBetween(CardId id, int seenLevel, int level) {
  return std::ranges::any_of(Store().card_grown_list_table->GetAllInfo(id), [&](const auto& row) {
    // This relies on the order of the enumerators: a type counts if it lies from commu_bairitsu to
    // skill, both included.
    const bool isKnown = row.type >= CardGrownType::commu_bairitsu && row.type <= CardGrownType::skill;
    // With seenLevel 10 and level 20, a row at 10 is old, and rows at 11 to 20 are new.
    return isKnown && row.level > seenLevel && row.level <= level;
  });
}

int BonusRateOf(const MyCardInfo& card, SortBonus bonus) {
  const std::vector<int>& rates = card.commu_bonus_rates;
  // The sum has to be handled first, since other values of `bonus` serve as an index into the
  // rates. An index past their end gives 0.
  if (bonus == SortBonus::all) return std::accumulate(rates.begin(), rates.end(), 0);
  return size_t(bonus) < rates.size() ? rates[size_t(bonus)] : 0;
}

MyCardInfo ForeignCard(int rowId, CardId id, int exp, int limitBreakCount) {
  const auto& master = Store().character_card_table->GetInfo(id);
  const int level = Store().card_level_table->GetInfoByExp(exp, int(master.rarity)).level;
  return {.row_id = rowId,
          .card_id = id,
          .exp = exp,
          .level = level,
          .max_level = master.max_level,
          .limit_break_count = limitBreakCount,
          .commu_bonus_rates = Store().card_grown_list_table->BonusRatesAt(level, id, master.bonus_rate)};
}

}  // namespace Manager
