/*
 * Keeps the save of a run as one text in the device's settings. A missing text and one that
 * ReadSave refuses look the same to the caller: both give no save.
 */
#include "caulis/dungeon/rules/dungeon_save.h"
#include "core/json.h"
#include "data/data_manager.h"
#include "util/debug.h"
#include "util/storage/settings.h"

using namespace Manager;

namespace CaulisEvent {

void CaulisDungeonSaveController::Save(const DungeonSaveData& save) {
  Util::SaveString(Util::PPKeys::CaulisDungeonSaveData, WriteSave(save));
  Util::Save();
}

std::optional<DungeonSaveData> CaulisDungeonSaveController::GetSaveData() {
  const std::string text = Util::LoadString(Util::PPKeys::CaulisDungeonSaveData);
  if (text.empty()) return std::nullopt;
  try {
    return ReadSave(text);
  } catch (const JsonError& error) {
    Debug::LogWarning(std::string("savedata 読み込み失敗") + error.what());
    return std::nullopt;
  }
}

std::optional<DungeonSaveData> CaulisDungeonSaveController::Load() {
  auto save = GetSaveData();
  // Without a usable save, the choice that is already in the store stays untouched.
  if (!save) return std::nullopt;
  Store().caulis_info->playDungeonId = DungeonId(save->playDungeonId);
  Store().caulis_info->useKeyId = save->useKeyRate;
  return save;
}

}  // namespace CaulisEvent
