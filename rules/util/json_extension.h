// Lenient reading of replies: a value counts by its text, so that 12, 12.0 and "12" are the same integer. For strict
// reading use Json's own functions.
//
// Get... throws JsonError for a missing, null or wrong value. TryGet... returns false for it; the result is then empty,
// whatever it was before.
#pragma once

#include "core/date_time.h"
#include "core/json.h"
#include "core/text.h"

namespace Util {
inline bool IsJsonDataNotNull(const Json& data, std::string_view key) { return data.Has(key); }
}  // namespace Util

namespace JsonExtension {

bool TryGetJsonData(const Json& json, std::string_view key, Json& result);

std::string GetString(const Json& json, std::string_view key);
int GetInt(const Json& json, std::string_view key);
int GetInt(const Json& json);
float GetFloat(const Json& json, std::string_view key);
float GetFloat(const Json& json);
bool GetBool(const Json& json, std::string_view key);
bool GetBool(const Json& json);

bool TryGetString(const Json& json, std::string_view key, std::string& result);
bool TryGetInt(const Json& json, std::string_view key, int& result);
bool TryGetFloat(const Json& json, std::string_view key, float& result);
bool TryGetBool(const Json& json, std::string_view key, bool& result);
// If it returns false, `result` is the time now for a missing value, and DateTime::Min for a wrong one.
bool TryGetDateTime(const Json& json, std::string_view key, DateTime& result);

// A single wrong element makes these return false.
bool TryGetStringArray(const Json& json, std::string_view key, std::vector<std::string>& result);
bool TryGetIntArray(const Json& json, std::string_view key, std::vector<int>& result);
bool TryGetFloatArray(const Json& json, std::string_view key, std::vector<float>& result);
bool TryGetBoolArray(const Json& json, std::string_view key, std::vector<bool>& result);

std::string ToReadableJsonString(const Json& jsonData);  // one value a line, for logs

// ---- enumerations: by number, whether it has a name or not, or by a name that NamesOf gives

template <class E>
E GetEnum(const Json& json) {
  const std::string text = json.ToText();
  if (const auto number = Strings::ToInt(text)) return E(*number);
  if constexpr (requires { NamesOf(E{}); })
    for (const auto& one : NamesOf(E{}))
      if (one.name == text) return one.value;
  throw JsonError("no such name: " + text);
}
template <class E>
E GetEnum(const Json& json, std::string_view key) {
  return GetEnum<E>(json[key]);
}

template <class T, class Get>
bool TryGet(const Json& json, std::string_view key, T& result, Get get) {
  result = {};
  try {
    if (!json.Has(key)) return false;
    result = get(json[key]);
    return true;
  } catch (const JsonError&) {
    return false;
  }
}
template <class T, class Get>
bool TryGetArray(const Json& json, std::string_view key, std::vector<T>& result, Get get) {
  return TryGet(json, key, result, [&](const Json& array) {
    std::vector<T> values;
    for (const Json& item : array.Items()) values.push_back(get(item));
    return values;
  });
}
template <class E>
bool TryGetEnum(const Json& json, std::string_view key, E& result) {
  return TryGet(json, key, result, [](const Json& value) { return GetEnum<E>(value); });
}
template <class E>
bool TryGetEnumArray(const Json& json, std::string_view key, std::vector<E>& result) {
  return TryGetArray(json, key, result, [](const Json& value) { return GetEnum<E>(value); });
}

}  // namespace JsonExtension
