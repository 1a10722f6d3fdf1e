/*
 * Works out which event's data applies now, reading the store on each call and keeping no state.
 * The choice between the usual tables and those of a reprint rests on MultipleReplay, whose value
 * is also the key to the reprint's row. IsEventOpen is more than a query: when it fails, it
 * deletes the saves and shows the end window, so a caller only has to give up.
 */
#include "events/duo_battle/duo_battle_event_info.h"

#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "data/events/event_tables.h"
#include "data/master/server_now.h"
#include "resources/event_end_window.h"
#include "util/storage/settings.h"

using namespace Manager;

namespace DuoBattle::DuoBattleEventInfo {

static MultipleReplayEventId MultipleReplay() {
  const EventInfo& events = *Store().event_info;
  return events.GetEventType() == EventType::multipleReplayEvent ? events.GetMultipleReplayId()
                                                                 : MultipleReplayEventId::none;
}

EventId GetEventId() { return Store().event_info->GetEventId(); }
EventId GetDuoBattleEventId() { return Store().event_info->GetReplayEventId(); }
bool GetIsReprintEvent() { return MultipleReplay() != MultipleReplayEventId::none; }

DevereruDataTable::Info GetEventInfo() {
  // Starts from the row of the event that is replayed. If there is a row for a reprint, only the
  // cost item is taken from it; the id, for example, stays that of the replayed event.
  DevereruDataTable::Info info = Store().devereruDataTable->GetEventInfo(GetDuoBattleEventId());
  if (const auto* reprint = Store().multipleReplayDevereruDataTable->GetEventInfo(MultipleReplay()))
    info.cost_item_id = reprint->cost_item_id;
  return info;
}

int GetItemCost() {
  const DevereruGlobalTable& constants = *Store().devereruGlobalTable;
  return GetIsReprintEvent() ? constants.ReprintItemCost() : constants.ItemCost();
}

const DevereruCostRateTable& GetCostRateTable() {
  return GetIsReprintEvent() ? *Store().multipleReplayDevereruCostRateTable : *Store().devereruCostRateTable;
}
const DevereruDuoLevelTable& GetDuoLevelTable() {
  return GetIsReprintEvent() ? *Store().multipleReplayDevereruDuoLevelTable : *Store().devereruDuoLevelTable;
}
const DevereruGameStageTable& GetGameStageTable() {
  return GetIsReprintEvent() ? *Store().multipleReplayDevereruGameStageTable : *Store().devereruGameStageTable;
}

std::string GetActualEventBgmName() { return fmt::format("event_bgm_{}", int(GetDuoBattleEventId())); }

// ---- the end of the event

static void DeleteAllSaves() {
  using namespace Util::PPKeys;
  for (const std::string_view key :
       {DuoBattleFirstSetting, DuoBattleCostAdded, DuoBattleLotterySaveData, DuoBattleSaveData})
    Util::Delete(key);
  Util::Save();
}

void ShowEventEnd() {
  DeleteAllSaves();
  EventEndWindow::Show();
}

bool IsEventOpen() {
  // A usual event counts as present if the replayed event is the running one. The comparison with
  // none keeps two missing ids from passing as a match.
  const bool isThere = GetIsReprintEvent()
                           ? Store().multipleReplayDevereruDataTable->GetEventInfo(MultipleReplay()) != nullptr
                           : GetEventInfo().id == GetEventId() && GetEventId() != EventId::none;
  // The end time itself still belongs to the event.
  if (isThere && ServerNow() <= Store().eventTable->GetEventEnd(GetEventId())) return true;
  ShowEventEnd();
  return false;
}

}  // namespace DuoBattle::DuoBattleEventInfo
