// What other features need from duo battles ("devereru").
#pragma once

#include "framework/windows/error_win_info.h"

namespace DevereruUtil {

void DeleteLocalSaveData();
ErrorWinInfo DevereruStatusErrorInfo();  // the notice for a battle that can't be finished; also deletes its save

}  // namespace DevereruUtil
