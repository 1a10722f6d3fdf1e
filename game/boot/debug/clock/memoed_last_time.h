// Z8::Debug_MemoedLastTime: keeps the developers' clock across restarts.
#pragma once

#include "core/date_time.h"

namespace Z8::Debug_MemoedLastTime {

constexpr std::string_view LastSetTimeKey = "DevLastSetTime";  // holds the ticks as decimal text

DateTime GetDevLastSetTime();  // Min without a readable memo
bool GetIsDevLastSetTime();
void SaveDevLastSetTime(DateTime timeToSave);
void DeleteDevLastSetTime();
void DebugSetLastTimeMachine();  // sets the developers' clock from the memo, if there is one

}  // namespace Z8::Debug_MemoedLastTime
