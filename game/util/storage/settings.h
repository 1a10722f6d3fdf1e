// The local settings: numbers and texts that stay on this device, under the keys of Util::PPKeys.
//
//   const int speed = Util::LoadInt(Util::PPKeys::STORY_TEXT_SPEED, 2);
//
// What is written is read at once, and outlives the program from the next Save on. The game also saves when it goes to
// the background or ends. For lists and dictionaries see util/storage/stored_collections.h.
#pragma once

#include "util/storage/pp_keys.h"

class Json;

namespace Util {

int LoadInt(std::string_view key, int missing);
float LoadFloat(std::string_view key, float missing);
std::string LoadString(std::string_view key, std::string_view missing = "");
void SaveInt(std::string_view key, int value);
void SaveFloat(std::string_view key, float value);
void SaveString(std::string_view key, std::string_view value);
// Leaves a key unset whose value is still the one for a missing key: other screens may have another default.
void SaveChangedInt(std::string_view key, int value, int missing);

bool HasKey(std::string_view key);
void Delete(std::string_view key);
void DeleteSettingsWhere(const std::function<bool(std::string_view key)>& isWanted);
bool TryGetInt(std::string_view key, int& value);  // 0 without one

// True once on this device. Saves at once, so that a crash can't make it true again.
bool IsFirstTime(std::string_view key);

void Save();

std::optional<Json> LoadJson(std::string_view key, std::string_view missing = "");  // nothing if the value isn't JSON
void SaveJson(std::string_view key, std::string_view text);

}  // namespace Util
