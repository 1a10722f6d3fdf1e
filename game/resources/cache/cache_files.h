// The files that this device keeps from the content network: all in one folder, each under its own name.
#pragma once

#include "core/formats/bytes.h"
#include "engine/task.h"

namespace Manager {

// Returns whether a name from the network is safe as a file name: without path traversal, and without characters that
// would break a list of names.
bool IsFileName(std::string_view name);

// Writes the whole file, or returns false and leaves the former one.
bool TryToWrite(std::string_view filename, std::string_view data);

// Writes the file, and asks the player to make room until that succeeds. Returns false if they give up.
// errNum: the error number that the dialog shows.
Task<bool> WriteWithMoreRoom(std::string filename, std::shared_ptr<const Bytes> data, std::string errNum = "9873");

}  // namespace Manager
