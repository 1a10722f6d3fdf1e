// The notices that Home shows when its main screen opens, one after the other.
#pragma once

#include "engine/task.h"

namespace Home {

Task<> ShowOpeningNotices();
Task<> ShowMiniKyaraPartyReleasePopup();  // not one of them

}  // namespace Home
