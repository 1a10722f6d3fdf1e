// What a run takes from the client's store.
#pragma once

#include "caulis/dungeon/rules/dungeon_run.h"

namespace CaulisEvent {

RunTables TablesOfStore();
RunSetting SettingOfStore();  // the party and room that the player has prepared

}  // namespace CaulisEvent
