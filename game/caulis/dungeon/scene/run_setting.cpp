/*
 * Copies the client's global state into the two plain structures that a dungeon run works with, so
 * the rules needn't ask the store themselves. TablesOfStore supplies the master tables, and
 * SettingOfStore supplies the player's progress and party, built member by member through
 * MemberOf. The store's pointers are dereferenced directly, so the data must be loaded before
 * either is called.
 */
#include "caulis/dungeon/scene/run_setting.h"

#include "data/caulis/beast_tables.h"
#include "data/caulis/disaster_tables.h"
#include "data/caulis/drop_tables.h"
#include "data/caulis/event_caulis_event_info.h"
#include "data/caulis/event_tables.h"
#include "data/characters/character_info_table.h"
#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "data/mission/characteristic_table.h"
#include "data/mission/mission_character_table.h"
#include "data/mission/my_mini.h"

using namespace Manager;

namespace CaulisEvent {

// Designated initializers have to follow the order in which RunTables declares its fields, so a
// new table goes in the same position in both places.
RunTables TablesOfStore() {
  const DataManager& store = Store();
  return {.constants = *store.caulisGlobalTable,
          .events = *store.caulisEventDataTable,
          .dungeons = *store.caulisDungeonData,
          .battles = *store.caulis_dungeon_disaster,
          .disasterGroups = *store.caulis_disaster_group,
          .disasters = *store.caulis_disaster,
          .disasterRanks = *store.caulis_disaster_rank,
          .traitGroups = *store.caulis_characteristic_group,
          .traits = *store.characteristic_table,
          .dungeonDrops = *store.caulis_event_dungeon_drop_group,
          .dropGroups = *store.caulis_drop_group,
          .skills = *store.caulis_quest_skill,
          .meetings = *store.caulis_quest_beast_interaction,
          .sympathy = *store.caulisSympathyTable,
          .blessings = *store.caulis_beast_blessing_bonus};
}

// Two keys are in play: rowId finds the player's own card, and the card's card_id finds the
// character behind it. Power and maximum HP are calculated from rowId, because they belong to this
// card and not to the character in general. rowId must name a card that my_mini can find, as the
// result is used right away.
static RunMember MemberOf(int rowId) {
  const auto card = Store().my_mini->GetCardInfo(rowId);
  const CharaId chara = Store().mission_character_table->AllRows().Get(card->card_id).chara_id;
  return {.rowId = rowId,
          .form = card->card_id,
          .charaId = chara,
          .name = Store().chara_info_table->GetCharaInfo(chara).chara_name,
          .power = EventCaulisEventInfo::CalcBasePower(rowId),
          .maxHp = EventCaulisEventInfo::GetBasicHpOfMissionChara(rowId),
          .traits = card->tokusei};
}

RunSetting SettingOfStore() {
  const CaulisInfo& player = *Store().caulis_info;
  const EventId event = Store().event_info->GetEventId();
  // The beast follows from the current event and not from the player's data, so all beast fields
  // below change with the event.
  const BeastId beast = Store().caulisEventDataTable->GetBeastId(event);
  // partnerName looks up a character by the beast's number, which relies on a beast and its
  // character sharing the same id. The held blessing and its clear count come from the player's
  // dungeon data, whereas sympathy comes from the common data.
  RunSetting setting{.event = event,
                     .dungeon = player.playDungeonId,
                     .hasBeast = player.dungeon_data.beast_flag,
                     .sympathyLevel = player.caulis_common.sympathy_level,
                     .beastName = Store().caulisBeastTable->GetBeastName(beast),
                     .partnerName = Store().chara_info_table->GetCharaInfo(CharaId(int(beast))).chara_name,
                     .heldBlessing = player.dungeon_data.beast_blessing_type,
                     .heldClears = player.dungeon_data.beast_blessing_clear_count,
                     .totalClears = player.GetTotalClearCount()};
  // Members are added in the order of the stored party list, so a member's index in the setting
  // equals its index there.
  for (const int row : Store().EventCaulisEventInfo->caulis_dungeon_party.PartyRowIdList())
    setting.party.push_back(MemberOf(row));
  return setting;
}

}  // namespace CaulisEvent
