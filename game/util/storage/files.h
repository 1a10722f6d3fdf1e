// The player's files. All are in one folder, of which every user of this machine has their own.
#pragma once

#include "core/formats/bytes.h"

namespace Util {

const std::string& DataPath();  // the folder, without a slash at its end
void SetDataPath(std::string path);

// Returns nothing when there is no such file.
std::optional<Bytes> LoadByte(const std::string& path);
std::optional<std::string> LoadText(const std::string& path);

// These create missing folders, and throw std::runtime_error if the file can't be written.
void SaveBytes(const std::string& path, std::string_view data);
void SaveText(const std::string& path, std::string_view text);
void TrySaveText(const std::string& path, std::string_view text);  // logs a failure instead of throwing

void DeleteFile(const std::string& path);
void DeleteDirectory(const std::string& path);  // with everything in it

constexpr uint8_t BoolToByte(bool value) { return value ? 1 : 0; }
constexpr bool ByteToBool(uint8_t value) { return value == 1; }

}  // namespace Util
