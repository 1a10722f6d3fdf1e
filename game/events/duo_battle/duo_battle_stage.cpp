/*
 * Combines the saved lottery with the tables of the current event into the full description of a
 * battle. The lottery supplies only ids and indexes; rules, backgrounds, characters and dialogues
 * are looked up anew each time.
 */
#include "events/duo_battle/duo_battle_stage.h"

#include "data/data_manager.h"
#include "data/events/duo_battle/duo_battle_info.h"
#include "events/duo_battle/duo_battle_event_info.h"

using namespace Manager;

namespace DuoBattle {

// Depends on the pair's level at the moment of the call; the group isn't part of the save.
int DialogueGroup() {
  return DuoBattleEventInfo::GetDuoLevelTable().GetDuoDialogueGroupId(
      Store().EventDevereruEventInfo->devereru_duo_level);
}

DuoBattleStageInfo DescribeBattle(const DuoBattleLottery& lottery) {
  const EventId event = DuoBattleEventInfo::GetDuoBattleEventId();
  const DevereruDataTable::Info row = DuoBattleEventInfo::GetEventInfo();
  const std::string backgrounds[] = {row.background_image_1, row.background_image_2, row.background_image_3};
  // Placed before the loop, because the dialogue lines of each stage depend on the first
  // character.
  DuoBattleStageInfo battle{.pair =
                                DuoDialogue::PlaceInOrder({row.mission_character_id_1, row.mission_character_id_2})};
  // Stage 1 uses index 0. stageCount must not exceed the three backgrounds, whose access is
  // unchecked.
  for (int number = 1; number <= stageCount; ++number) {
    const size_t index = size_t(number - 1);
    battle.stages.push_back({.number = number,
                             .rules = DuoBattleEventInfo::GetGameStageTable().GetInfos().at(index),
                             .background = backgrounds[index],
                             .disaster = lottery.DisasterOf(number),
                             .bar = lottery.BarOf(number),
                             .lines = DuoDialogue::DevereruLines(event, DialogueGroup(), lottery.dialogueSetId, number,
                                                                 battle.pair.at(0).CharaId)});
  }
  return battle;
}

// Call it only for a paid battle: -1 is no id of a rate.
int CostRateOf(const DuoBattleResultInfo& battle) {
  return DuoBattleEventInfo::GetCostRateTable().GetInfo(battle.CostRateId).cost_rate;
}

}  // namespace DuoBattle
