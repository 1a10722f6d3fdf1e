// Collects what a run needs from the client's store.
#pragma once

#include "caulis/dungeon/rules/dungeon_run.h"

namespace CaulisEvent {

RunTables TablesOfStore();
RunSetting SettingOfStore();  // with the party and the room that the player has chosen

}  // namespace CaulisEvent
