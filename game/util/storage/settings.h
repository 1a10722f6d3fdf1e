// The local settings: numbers and texts that stay on this device, under the keys of Util::PPKeys.
//
//   const int speed = Util::LoadInt(Util::PPKeys::STORY_TEXT_SPEED, 2);
//
// Saved values can be read at once, but reach the disk with the next Save(), or when the game goes to the background or
// ends. For lists and dictionaries see util/storage/stored_collections.h.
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
// Doesn't store the value `missing` under a key that isn't set yet: other screens may have another default for it.
void SaveChangedInt(std::string_view key, int value, int missing);

bool HasKey(std::string_view key);
void Delete(std::string_view key);
void DeleteSettingsWhere(const std::function<bool(std::string_view key)>& isWanted);
bool TryGetInt(std::string_view key, int& value);  // returns whether the key exists; if not, value becomes 0

// Returns true the first time it is called for a key, until the account's data is deleted. Saves at once, so that a
// crash can't make it true again.
bool IsFirstTime(std::string_view key);

void Save();

// Returns nothing if the value isn't JSON.
std::optional<Json> LoadJson(std::string_view key, std::string_view missing = "");
void SaveJson(std::string_view key, std::string_view text);

}  // namespace Util
