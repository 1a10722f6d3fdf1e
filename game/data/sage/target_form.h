// The awakened form that the player wants to reach in training. The sage's book sets it, and this device stores it.
#pragma once

#include "util/ids.h"

namespace SageBookMissionCharacter {

Manager::MissionCharaId SelectedMissionCharaId();  // MissionCharaId 0 if there is none
void SetSelectedMissionCharaId(Manager::MissionCharaId id);

}  // namespace SageBookMissionCharacter
