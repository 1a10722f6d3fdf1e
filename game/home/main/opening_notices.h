// The notices that Home's main screen shows when it opens.
#pragma once

#include "engine/task.h"

namespace Home {

Task<> ShowOpeningNotices();              // shows them one after another
Task<> ShowMiniKyaraPartyReleasePopup();  // announces that parties of awakened characters have been unlocked

}  // namespace Home
