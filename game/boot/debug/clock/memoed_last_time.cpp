/*
 * Keeps one time as text in the settings and can hand it to ApiManager as the developers' clock.
 * Each change is saved at once, so it isn't lost if the game is stopped.
 */
#include "boot/debug/clock/memoed_last_time.h"

#include "core/text.h"
#include "data/game_data.h"
#include "net/api_manager.h"
#include "util/storage/settings.h"

namespace Z8::Debug_MemoedLastTime {

DateTime GetDevLastSetTime() {
  const int64_t ticks = Strings::ToLong(Util::LoadString(LastSetTimeKey)).value_or(0);
  // Text that is missing or no number has become 0 above. A number that DateTime can't hold
  // unchanged also counts as no stored time.
  return DateTime(ticks).Ticks() == ticks ? DateTime(ticks) : DateTime::Min;
}

bool GetIsDevLastSetTime() { return GetDevLastSetTime() != DateTime::Min; }

void SaveDevLastSetTime(DateTime timeToSave) {
  Util::SaveString(LastSetTimeKey, std::to_string(timeToSave.Ticks()));
  Util::Save();
}

void DeleteDevLastSetTime() {
  Util::Delete(LastSetTimeKey);
  Util::Save();
}

void DebugSetLastTimeMachine() {
  if (!GetIsDevLastSetTime()) return;
  Manager::ApiManager::Instance()->SetDevSetTime(GetDevLastSetTime());
  // Follows the change of clock, so that the last check isn't measured against the former time.
  Manager::GameData::ResetLastCheckTime();
}

}  // namespace Z8::Debug_MemoedLastTime
