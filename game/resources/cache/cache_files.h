// The files that this device keeps from the content network: all in one folder, each under its own name.
#pragma once

#include "core/formats/bytes.h"
#include "engine/task.h"

namespace Manager {

// Names come from the network: refuses path traversal, and characters that would break a list of names.
bool IsFileName(std::string_view name);

bool TryToWrite(std::string_view filename, std::string_view data);  // whole or not at all

// Asks the player to make room, until the file can be written. False: they gave up.
Task<bool> WriteWithMoreRoom(std::string filename, std::shared_ptr<const Bytes> data, std::string errNum = "9873");

}  // namespace Manager
