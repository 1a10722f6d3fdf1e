/*
 * Reads JSON values through their text and lays out JSON for logs. The Get functions convert or
 * throw JsonError; most TryGet functions hand a reader to the TryGet and TryGetArray templates,
 * which catch that error and return false. Dates are handled apart, because their fallback values
 * differ.
 */
#include "util/json_extension.h"

namespace JsonExtension {

template <class T>
static T Parse(const Json& json, std::optional<T> (*parse)(std::string_view)) {
  const std::string text = json.ToText();
  const std::optional<T> value = parse(text);
  // The offending text goes into the error, which makes a wrong reply easier to trace.
  return value ? *value : throw JsonError(fmt::format("\"{}\" is no such value", text));
}

std::string GetString(const Json& json, std::string_view key) { return json[key].ToText(); }
int GetInt(const Json& json) { return Parse(json, Strings::ToInt); }
int GetInt(const Json& json, std::string_view key) { return GetInt(json[key]); }
float GetFloat(const Json& json) { return Parse(json, Strings::ToFloat); }
float GetFloat(const Json& json, std::string_view key) { return GetFloat(json[key]); }
bool GetBool(const Json& json) { return Parse(json, Strings::ToBool); }
bool GetBool(const Json& json, std::string_view key) { return GetBool(json[key]); }

// GetInt, GetFloat and GetBool are overloaded, so their bare names can't be passed to a template;
// these wrappers settle which overload is meant.
constexpr auto readText = [](const Json& json) { return json.ToText(); };
constexpr auto readInt = [](const Json& json) { return GetInt(json); };
constexpr auto readFloat = [](const Json& json) { return GetFloat(json); };
constexpr auto readBool = [](const Json& json) { return GetBool(json); };

bool TryGetJsonData(const Json& json, std::string_view key, Json& result) {
  return TryGet(json, key, result, std::identity());
}
bool TryGetString(const Json& json, std::string_view key, std::string& result) {
  return TryGet(json, key, result, readText);
}
bool TryGetInt(const Json& json, std::string_view key, int& result) { return TryGet(json, key, result, readInt); }
bool TryGetFloat(const Json& json, std::string_view key, float& result) { return TryGet(json, key, result, readFloat); }
bool TryGetBool(const Json& json, std::string_view key, bool& result) { return TryGet(json, key, result, readBool); }

bool TryGetDateTime(const Json& json, std::string_view key, DateTime& result) {
  // Set before the check for the key, so that a missing date leaves the present time. A date that
  // can't be parsed replaces it with DateTime::Min.
  result = DateTime::Now();
  if (!json.Has(key)) return false;
  const std::optional<DateTime> date = DateTime::Parse(json[key].ToText());
  result = date.value_or(DateTime::Min);
  return date.has_value();
}

bool TryGetStringArray(const Json& json, std::string_view key, std::vector<std::string>& result) {
  // The list is assigned only once each element has been read, so a wrong third element leaves an
  // empty result, not the first two.
  return TryGetArray(json, key, result, readText);
}
bool TryGetIntArray(const Json& json, std::string_view key, std::vector<int>& result) {
  return TryGetArray(json, key, result, readInt);
}
bool TryGetFloatArray(const Json& json, std::string_view key, std::vector<float>& result) {
  return TryGetArray(json, key, result, readFloat);
}
bool TryGetBoolArray(const Json& json, std::string_view key, std::vector<bool>& result) {
  return TryGetArray(json, key, result, readBool);
}

std::string ToReadableJsonString(const Json& jsonData) {
  const std::string compact = jsonData.Write();
  std::string readable;
  bool inText = false;
  size_t depth = 0;
  // Reads `depth` when called, so the depth must be changed before the call. At depth 2 the new
  // line starts with four spaces.
  const auto breakLine = [&] { readable.append("\n").append(2 * depth, ' '); };
  for (size_t i = 0; i < compact.size(); ++i) {
    const char letter = compact[i];
    if (letter == '"') inText = !inText;
    // A closing bracket goes on a line of its own, one level further out, so the break comes
    // before the letter; for opening brackets and commas it comes after.
    if (!inText && (letter == '}' || letter == ']')) --depth, breakLine();
    readable += letter;
    // Copies the letter after a backslash unexamined. Otherwise the quote in \" would seem to end
    // the text, and brackets or commas after it would break lines.
    if (inText && letter == '\\') readable += compact[++i];
    if (!inText && (letter == '{' || letter == '[')) ++depth, breakLine();
    if (!inText && letter == ',') breakLine();
  }
  return readable;
}

}  // namespace JsonExtension
