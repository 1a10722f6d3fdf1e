/*
 * Splits texts that hold several values joined by "#", and reads members of JSON objects with a
 * value to fall back on. The list functions share Divide and differ in how they read a part.
 */
#include "core/json.h"
#include "core/text.h"
#include "data/data_manager.h"

namespace Manager {

template <class Read>
static auto Divide(std::string_view text, Read read) {
  std::vector<decltype(read(text))> parts;
  // An empty text gives an empty list without any call of read, so it is no error even for
  // DivideCSVData.
  if (text.empty()) return parts;
  for (const std::string_view part : Strings::Split(text, "#")) parts.push_back(read(part));
  return parts;
}

std::vector<int> DataManager::DivideCSVData(std::string_view text) {
  return Divide(text, [](std::string_view part) {
    const auto number = Strings::ToInt(part);
    return number ? *number : throw std::invalid_argument(fmt::format("\"{}\" is no integer", part));
  });
}

std::vector<int> DataManager::DivideCSVDataSafe(std::string_view text) {
  // A part that is no integer still keeps its place, so the positions of the others don't shift:
  // "3#x#5" gives {3, 0, 5}.
  return Divide(text, [](std::string_view part) { return Strings::ToInt(part).value_or(0); });
}

std::vector<std::string> DataManager::DivideCSVDataString(std::string_view text) {
  return Divide(text, [](std::string_view part) { return std::string(part); });
}

int DataManager::GetIntFromJsonData(const Json& data, std::string_view key, int defaultValue) {
  return data.Int(key, defaultValue);
}

bool DataManager::GetBoolFromJsonData(const Json& data, std::string_view key) { return data.Bool(key, false); }

std::string DataManager::GetStringFromJsonData(const Json& data, std::string_view key) { return data.String(key, ""); }

DateTime DataManager::GetDateTimeFromJsonData(const Json& data, std::string_view key, DateTime defaultValue) {
  return DateTime::Parse(data.String(key, "")).value_or(defaultValue);
}

// IsNull is asked first, so Has is never called on null data.
bool DataManager::NullCheck(const Json& data, std::string_view str) { return !data.IsNull() && data.Has(str); }

}  // namespace Manager
