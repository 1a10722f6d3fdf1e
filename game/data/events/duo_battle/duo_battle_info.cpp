/*
 * Reads the player's duo level and experience, and what a battle has earned. Building a battle's
 * result also changes the store: it updates the items, then copies the new level and experience
 * into the event's record, which must already exist.
 */
#include "data/events/duo_battle/duo_battle_info.h"

#include "core/json.h"
#include "data/data_manager.h"
#include "data/items/my_item.h"

namespace Manager {

EventDevereruEventInfo::EventDevereruEventInfo(const Json& event_data)
    : devereru_duo_level(event_data.Int("devereru_duo_level", 0)),
      devereru_duo_exp(event_data.Int("devereru_duo_exp", 0)),
      devereru_start_flag(event_data.Bool("devereru_start_flag", false)) {}

EventDevereruResultInfo::EventDevereruResultInfo(const Json& reply) {
  DataManager& store = Store();
  store.my_item->UpdateItemInfo(reply);

  const Json& exp = reply["user_duo_exp"];
  BeforeUserExp = exp.Int("before");
  AfterUserExp = exp.Int("after");
  AfterDuoLevel = reply.Int("user_duo_level_after");
  store.EventDevereruEventInfo->devereru_duo_level = AfterDuoLevel;
  store.EventDevereruEventInfo->devereru_duo_exp = AfterUserExp;

  // Level and experience are already stored by now, so a reply without event points only leaves
  // both point fields at 0.
  if (!reply.Has("user_event_point")) return;
  const Json& points = reply["user_event_point"];
  BeforeUserPoint = points.Int("before");
  AfterUserPoint = points.Int("after");
}

}  // namespace Manager
