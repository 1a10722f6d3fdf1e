// The duo battle that the player can fight now: the running event's, or that of the former event which a reprint plays
// again. A reprint has rates, stages and levels of its own.
#pragma once

#include "data/events/duo_battle/duo_battle_tables.h"

namespace DuoBattle::DuoBattleEventInfo {

Manager::EventId GetEventId();  // of the running event: it names what is saved on the device
bool GetIsReprintEvent();
Manager::EventId GetDuoBattleEventId();           // whose pair, lines, pictures and music it uses
Manager::DevereruDataTable::Info GetEventInfo();  // the pair's row, with the item that a battle costs now
int GetItemCost();                                // of a battle at the rate 1
const Manager::DevereruCostRateTable& GetCostRateTable();
const Manager::DevereruDuoLevelTable& GetDuoLevelTable();
const Manager::DevereruGameStageTable& GetGameStageTable();
std::string GetActualEventBgmName();

bool IsEventOpen();  // false: a dialog says so and leads home
void ShowEventEnd();

}  // namespace DuoBattle::DuoBattleEventInfo
