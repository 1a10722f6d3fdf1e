// What other features need of duo battles.
#pragma once

#include "framework/windows/error_win_info.h"

namespace DevereruUtil {

void DeleteLocalSaveData();
ErrorWinInfo DevereruStatusErrorInfo();  // the battle could not be completed; deletes what is saved of it

}  // namespace DevereruUtil
