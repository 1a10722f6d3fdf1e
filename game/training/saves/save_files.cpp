/*
 * Moves a run's two records between memory and disk. A comeback record waits in pendingComeback
 * until FlushComeback writes it, so deleting the file must drop the waiting one too. The flag
 * keepsSafety tells callers whether the working copy may be written. Failed reads and writes
 * become BadSave through OrThrow, while a failed deletion is only logged.
 */
#include "training/saves/save_files.h"

#include "core/files.h"
#include "data/data_manager.h"
#include "data/training/ikusei_util.h"
#include "data/training/user_training_data.h"
#include "resources/error_manager.h"
#include "training/saves/ikusei_save_data.h"
#include "util/debug.h"
#include "util/storage/files.h"
#include "util/storage/of_account.h"

namespace Ikusei {

static Util::OfAccount<std::optional<Bytes>> pendingComeback;
static Util::OfAccount<bool> keepsSafety;

namespace SaveFiles {

IkuseiSaveData ReadComeback() {
  return IkuseiSaveData::GetRootAsIkuseiSaveData(OrThrow(Files::Read(IkuseiUtil::comebackDataPath())));
}

void QueueComeback(Bytes record) { pendingComeback = std::move(record); }

void FlushComeback() {
  // The queue is emptied before the write, so a record whose write fails isn't tried again by a
  // later flush.
  if (const auto record = std::exchange(*pendingComeback, {}))
    OrThrow(Files::Write(IkuseiUtil::comebackDataPath(), *record));
}

void KeepSafety() { keepsSafety = true; }
bool KeepsSafety() { return keepsSafety; }

// Removes the old file first: some file systems flush a file that replaces another, which is slow.
void WriteSafety(std::string_view record) {
  std::remove(IkuseiUtil::safetyDataPath().c_str());
  OrThrow(Files::WriteUnflushed(IkuseiUtil::safetyDataPath(), record));
}

void Discard(const std::exception& reason) {
  Debug::LogError(reason.what());
  IkuseiUtil::DisplayLogIfDebugOrEditor("育成保存データ形式が変更されました\n保存データを削除します", 5);
  IkuseiUtil::DeleteSaveFile();
  Manager::ErrorManager::Instance()->FatalError(
      "9874", "育成データを読み込めませんでした。\n読み込めなかったデータは削除されます。", false);
}

}  // namespace SaveFiles

namespace IkuseiUtil {

std::string comebackDataPath() { return Util::DataPath() + "/comeback"; }
std::string safetyDataPath() { return Util::DataPath() + "/safety"; }

static void Delete(const std::string& path) {
  if (const auto deleted = Files::Delete(path); !deleted) Debug::LogError(deleted.error());
}

void DeleteComebackFile() {
  // Otherwise the next flush would bring the deleted file back.
  pendingComeback->reset();
  Delete(comebackDataPath());
}

void DeleteSafetyFile() {
  // Until a save calls KeepSafety again, SaveSafetyFile won't recreate the file.
  keepsSafety = false;
  Delete(safetyDataPath());
}

void DeleteSaveFile() {
  DeleteComebackFile();
  DeleteSafetyFile();
}

bool IsSafe(const IkuseiSaveData& record) {
  const std::vector<int> check = CountValue(record), &stored = record.data_ckeck_list;
  // The stored counts may be longer, but must begin with the fresh ones: for a fresh {3, 5}, a
  // stored {3, 5, 9} passes and {3} fails.
  if (stored.size() < check.size() || !std::equal(check.begin(), check.end(), stored.begin())) return false;
  for (const auto& [key, item] : record.state.itemInfoDic) {
    if (std::ranges::count(Manager::Store().user_training_data->use_items, item.data.id) > 0) continue;
    Debug::LogFormat("saveItemId : {}(ItemIdが一致しません)", int(item.data.id));
    DisplayLogIfDebugOrEditor(fmt::format("ItemIdが一致しません \n ItemID : {}", int(item.data.id)), 5);
    return false;
  }
  return true;
}

bool CheckComeBackFile() {
  if (!Files::Exists(comebackDataPath())) return false;
  try {
    return IsSafe(SaveFiles::ReadComeback());
  } catch (const BadSave& error) {
    SaveFiles::Discard(error);
    // The files are already deleted here; rethrowing keeps the caller from taking this for a plain
    // "no save".
    throw;
  }
}

}  // namespace IkuseiUtil

}  // namespace Ikusei
