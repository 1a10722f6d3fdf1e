// The form that the player aims at in training, as the book of the sage notes it on the device.
#pragma once

#include "util/ids.h"

namespace SageBookMissionCharacter {

Manager::MissionCharaId SelectedMissionCharaId();  // 0: none
void SetSelectedMissionCharaId(Manager::MissionCharaId id);

}  // namespace SageBookMissionCharacter
