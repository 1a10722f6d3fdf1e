// Z8::Debug_MemoedLastTime: stores the developers' clock (see TimeMachineController), so that it survives a restart.
#pragma once

#include "core/date_time.h"

namespace Z8::Debug_MemoedLastTime {

constexpr std::string_view LastSetTimeKey = "DevLastSetTime";  // the setting with DateTime::Ticks() as decimal text

DateTime GetDevLastSetTime();  // DateTime::Min if none is stored
bool GetIsDevLastSetTime();    // whether a time is stored
void SaveDevLastSetTime(DateTime timeToSave);
void DeleteDevLastSetTime();
void DebugSetLastTimeMachine();  // sets the developers' clock to the stored time, if there is one

}  // namespace Z8::Debug_MemoedLastTime
