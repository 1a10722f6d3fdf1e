/*
 * Reads single members of a reply with a fallback, so that a missing member does not end the
 * reading of the reply.
 */
#include "core/json.h"
#include "data/data_manager.h"

namespace Manager {

int DataManager::GetIntFromJsonData(const Json& data, std::string_view key, int defaultValue) {
  return data.Int(key, defaultValue);
}

bool DataManager::GetBoolFromJsonData(const Json& data, std::string_view key) { return data.Bool(key, false); }

std::string DataManager::GetStringFromJsonData(const Json& data, std::string_view key) { return data.String(key, ""); }

// Text that DateTime cannot parse gives defaultValue rather than an error.
DateTime DataManager::GetDateTimeFromJsonData(const Json& data, std::string_view key, DateTime defaultValue) {
  return DateTime::Parse(data.String(key, "")).value_or(defaultValue);
}

// True means that the member is there; a null value is ruled out before Has is asked.
bool DataManager::NullCheck(const Json& data, std::string_view str) { return !data.IsNull() && data.Has(str); }

}  // namespace Manager
