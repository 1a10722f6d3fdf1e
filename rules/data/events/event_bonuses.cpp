/*
 * Turns the rows of two sheets, one for events and one for reprints, into lists of bonuses by id,
 * and looks up single bonuses in such lists. Both constructors build their entries through
 * BonusIn, which keeps the column layout in one place; only column 8 is read differently. The two
 * free functions take one such list, pick a row and then choose between its plain and its pass
 * value.
 */
#include "data/events/event_bonuses.h"

#include "data/master/catalogue.h"
#include "data/master/rows.h"
#include "data/shops/event_passes.h"

namespace Manager {

using Bonus = EventEffectiveInfo;

static const SheetOf<&MasterTables::eventEffectiveTable> eventEffectiveSheet(57);
static const SheetOf<&MasterTables::multipleReplayEffectiveTable> replaySheet(89);

static Bonus BonusIn(const Row& row, int pas_value) {
  return {.key_id = row[2], .type = row[3], .value = row[7], .pas_value = pas_value, .effect_type = row[4]};
}

int BonusOf(const EventBonuses& bonuses, int key_id, EventEffectiveType type, ManaShopProductType eventPass) {
  const Bonus& bonus = OrEmpty(FindRow(bonuses, &Bonus::key_id, key_id, &Bonus::type, type));
  return RaisesCardBonuses(eventPass) ? bonus.pas_value : bonus.value;
}

int CharacterBonusOf(const EventBonuses& bonuses, MissionCharaId character, bool isReprint,
                     ManaShopProductType eventPass) {
  constexpr int characterEffect = 11;
  const int id = int(character);
  // Outside reprints the character needs a row of type mini, but the value may come from another
  // row, the one with effect type 11. A mini row of effect type 3 alone gives 0.
  if (!isReprint && !FindRow(bonuses, &Bonus::key_id, id, &Bonus::type, EventEffectiveType::mini)) return 0;
  const Bonus& bonus = OrEmpty(FindRow(bonuses, &Bonus::key_id, id, &Bonus::effect_type, characterEffect));
  return eventPass == ManaShopProductType::EventPassAll ? bonus.pas_value : bonus.value;
}

EventEffectiveTable::EventEffectiveTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows()) dict[row[0]].push_back(BonusIn(row, row[8].Optional()));
}

MultipleReplayEffectiveTable::MultipleReplayEffectiveTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows()) dict[row[0]].push_back(BonusIn(row, row[8].IfPresent()));
}

std::vector<EventId> EventEffectiveTable::GetEventIds(int key_id, EventEffectiveType type) const {
  std::vector<EventId> ids;
  for (const auto& [id, bonuses] : dict)
    for (const Bonus& bonus : bonuses)
      if (bonus.key_id == key_id && bonus.type == type) ids.push_back(id);
  return ids;
}

}  // namespace Manager
