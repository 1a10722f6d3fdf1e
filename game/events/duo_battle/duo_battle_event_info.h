// The duo battle that the player can fight now. It belongs to the running event, or to a former event if the running
// one is a reprint. A reprint has its own costs, stages and levels.
#pragma once

#include "data/events/duo_battle/duo_battle_tables.h"

namespace DuoBattle::DuoBattleEventInfo {

Manager::EventId GetEventId();  // the running event; saves on the device are marked with it
bool GetIsReprintEvent();
Manager::EventId GetDuoBattleEventId();           // the event whose characters, dialogues, pictures and music are used
Manager::DevereruDataTable::Info GetEventInfo();  // with the item that a battle costs now
int GetItemCost();                                // the cost of a battle at rate 1
const Manager::DevereruCostRateTable& GetCostRateTable();
const Manager::DevereruDuoLevelTable& GetDuoLevelTable();
const Manager::DevereruGameStageTable& GetGameStageTable();
std::string GetActualEventBgmName();  // the music of GetDuoBattleEventId()

bool IsEventOpen();  // if the event is over, shows a dialog that leads Home, and returns false
void ShowEventEnd();

}  // namespace DuoBattle::DuoBattleEventInfo
