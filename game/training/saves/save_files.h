// The two files of a run. "/comeback" is the save that survives a crash or a power cut: it continues at the last stage.
// "/safety" is a working copy that is deleted with the scene.
#pragma once

#include "core/formats/bytes.h"

namespace Ikusei {

struct IkuseiSaveData;

namespace IkuseiUtil {

std::string comebackDataPath();
std::string safetyDataPath();

// These also cancel a save that waits to be written.
void DeleteComebackFile();
void DeleteSafetyFile();
void DeleteSaveFile();  // deletes both

// Whether the record is unchanged since it was written, and the server lists its items for the run.
bool IsSafe(const IkuseiSaveData& record);
// Whether there is a safe save. One that can't be read is discarded, and BadSave is thrown.
bool CheckComeBackFile();

}  // namespace IkuseiUtil

// For the data manager's saving. Failures throw BadSave.
namespace SaveFiles {

IkuseiSaveData ReadComeback();
void QueueComeback(Bytes record);  // replaces an earlier save that hasn't been written yet
void FlushComeback();              // if it fails, the last good file stays

// Whether "/safety" is written. The first save of a scene calls KeepSafety; deleting the file resets it.
void KeepSafety();
bool KeepsSafety();
void WriteSafety(std::string_view record);

// For a save that can't be read: deletes both files, and shows a dialog that leads to the title.
void Discard(const std::exception& reason);

}  // namespace SaveFiles

}  // namespace Ikusei
