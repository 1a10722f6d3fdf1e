/*
 * Gives typed access to one shared SettingsFile. Values are read through Load, which turns a
 * missing key or a wrong type into the caller's default. JSON is kept as text in a string setting
 * and parsed anew on each load. Save flushes the file, and IsFirstTime does so by itself.
 */
#include "util/storage/settings.h"

#include "util/debug.h"
#include "util/storage/settings_file.h"

namespace Util {

static SettingsFile settings("settings.json");

// Returns `missing` if there is no value, or one of another type.
template <class T>
static T Load(std::string_view key, T (Json::*read)() const, T missing) {
  const Json* value = settings.Find(key);
  try {
    return value ? (value->*read)() : missing;
  } catch (const JsonError&) {
    return missing;
  }
}

int LoadInt(std::string_view key, int missing) { return Load(key, &Json::Int, missing); }
float LoadFloat(std::string_view key, float missing) { return float(Load<double>(key, &Json::Number, missing)); }
std::string LoadString(std::string_view key, std::string_view missing) {
  return Load(key, &Json::String, std::string(missing));
}

void SaveInt(std::string_view key, int value) { settings.Set(key, value); }
void SaveFloat(std::string_view key, float value) { settings.Set(key, value); }
void SaveString(std::string_view key, std::string_view value) { settings.Set(key, value); }
// An absent key counts as holding `missing`: with 0 for both, nothing is written and HasKey stays
// false.
void SaveChangedInt(std::string_view key, int value, int missing) {
  if (value != LoadInt(key, missing)) SaveInt(key, value);
}

bool HasKey(std::string_view key) { return settings.Find(key); }
void Delete(std::string_view key) { settings.Delete(key); }
void DeleteSettingsWhere(const std::function<bool(std::string_view key)>& isWanted) { settings.DeleteWhere(isWanted); }

bool IsFirstTime(std::string_view key) {
  if (LoadInt(key, 0) != 0) return false;
  SaveInt(key, 1);
  Save();
  return true;
}

// A value of another type gives 0 but still returns true, as only the key's presence counts.
bool TryGetInt(std::string_view key, int& value) {
  value = LoadInt(key, 0);
  return HasKey(key);
}

void Save() { settings.Flush(); }

std::optional<Json> LoadJson(std::string_view key, std::string_view missing) {
  const std::string text = LoadString(key, missing);
  // Empty text counts as no value, so it isn't logged as an error.
  if (text.empty()) return {};
  OrError<Json> json = Json::Parse(text);
  if (json) return std::move(*json);
  Debug::LogErrorFormat("Jsonデータが正しくありません: {}, {}", json.error(), text);
  return {};
}

// Text that doesn't parse is logged but stored all the same; LoadJson then returns nothing for it.
void SaveJson(std::string_view key, std::string_view text) {
  if (const auto json = Json::Parse(text); !json)
    Debug::LogErrorFormat("保存したいJsonデータが正しくありません: {}, {}", json.error(), text);
  SaveString(key, text);
}

}  // namespace Util
