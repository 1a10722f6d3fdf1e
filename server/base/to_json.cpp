/*
 * Holds the parts of the JSON conversion that need no template. Read, Write, ToJson and FromJson
 * call the Reflection helpers for dates, map keys and members that a struct doesn't list; FindAt
 * and SetAt walk nested objects by recursion, one name of the path at a time.
 */
#include "server/base/to_json.h"

#include "core/log.h"
#include "core/text.h"
#include "server/base/unknown_members.h"

namespace Server {

const Json* FindAt(const Json& object, std::string_view path) {
  const size_t slash = path.find('/');
  const Json* member = object.Members().Find(path.substr(0, slash));
  if (!member || member->IsNull()) return nullptr;
  return slash == path.npos ? member : FindAt(*member, path.substr(slash + 1));
}

// For "a/b" and an empty object, this makes an inner object, sets b in it, and then sets the inner
// object as a. The other members of an existing inner object stay.
void SetAt(Json& object, std::string_view path, Json value) {
  const size_t slash = path.find('/');
  const std::string_view name = path.substr(0, slash);
  if (slash != path.npos) {
    Json inner = object.Has(name) ? object[name] : Json::Object();
    object.Set(name, nullptr);  // leaves inner the only owner, which then changes without a copy
    SetAt(inner, path.substr(slash + 1), std::move(value));
    value = std::move(inner);
  }
  object.Set(name, std::move(value));
}

Json Take(Json& object, std::string_view name) {
  Json::MemberMap members = object.Members();
  const Json* found = members.Find(name);
  if (!found) return nullptr;
  Json taken = *found;
  members.erase(name);
  object = Json::Object(std::move(members));
  return taken;
}

namespace Reflection {

void AddMembers(Json& object, const Json& others) {
  for (const auto& [name, member] : others.Members()) object.Set(name, member);
}

// `others` needs at least one member, as the first is named in the messages; Read calls this only
// after it has set one. The check for tests and walks comes first, so there even Keep throws.
std::shared_ptr<const Json> KeepOrDrop(Json others, Unknown unknown, std::string_view type) {
  const std::string& first = others.Members().begin()->first;
  if (!allowsUnknownMembers) throw JsonError(fmt::format("{} has no member {}", type, first));
  if (unknown == Unknown::Keep) return std::make_shared<const Json>(std::move(others));
  Log::Warning("dropped {} of {}, which this build doesn't know", first, type);
  return nullptr;
}

// Min stands for "no date": it is written as null, which ReadDate turns into Min again.
Json WriteDate(DateTime date) { return date == DateTime::Min ? Json(nullptr) : date.ToText("yyyy-MM-dd HH:mm:ss"); }

DateTime ReadDate(const Json& json) {
  if (json.IsNull()) return DateTime::Min;
  const std::optional<DateTime> date = DateTime::Parse(json.String());
  return date ? *date : throw JsonError(fmt::format("{} is no date", json.Write()));
}

int ReadKey(std::string_view key) {
  const std::optional<int> number = Strings::ToInt(key);
  return number ? *number : throw JsonError(fmt::format("the key \"{}\" is no integer", key));
}

}  // namespace Reflection

}  // namespace Server
