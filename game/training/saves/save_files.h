// The two files of a run. "/comeback" is the player's run: it holds the last stage, and survives a crash or a power
// cut. "/safety" is a working copy that never outlives the scene.
#pragma once

#include "core/formats/bytes.h"

namespace Ikusei {

struct IkuseiSaveData;

namespace IkuseiUtil {

std::string comebackDataPath();
std::string safetyDataPath();
std::string partResultDataPath();

// These also cancel a save that hasn't been written yet.
void DeleteComebackFile();
void DeleteSafetyFile();
void DeleteSaveFile();  // both

// The record is as it was written, and the server lists its items for the run.
bool IsSafe(const IkuseiSaveData& record);
// There is a save, and it is safe. One that can't be read is discarded, and BadSave is thrown.
bool CheckComeBackFile();

}  // namespace IkuseiUtil

// What the data manager's cycle does with the files. Failures throw BadSave.
namespace SaveFiles {

IkuseiSaveData ReadComeback();
void QueueComeback(Bytes record);  // in place of an earlier one that still waits
void FlushComeback();              // a failure leaves the last good file

// From the first save of a scene until the file is deleted.
void KeepSafety();
bool KeepsSafety();
void WriteSafety(std::string_view record);

void Discard(const std::exception& reason);  // a save can't be read: deletes both; a dialog leads to the title

}  // namespace SaveFiles

}  // namespace Ikusei
