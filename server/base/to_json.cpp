#include "server/base/to_json.h"

#include <fmt/ranges.h>

#include "core/log.h"
#include "core/text.h"
#include "server/base/unknown_members.h"

namespace Server {

const Json* FindAt(const Json& object, std::string_view path) {
  const size_t slash = path.find('/');
  const Json* member = object.Members().Find(path.substr(0, slash));
  if (!member || slash == path.npos) return member;
  return member->IsNull() ? nullptr : FindAt(*member, path.substr(slash + 1));
}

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

namespace Reflection {

std::vector<std::string_view> Members::PathTo(std::string_view indent, std::string_view name) {
  while (!open_.empty() && open_.back().first >= indent.size()) open_.pop_back();
  std::vector<std::string_view> path;
  for (const auto& inner : open_) path.push_back(inner.second);
  path.push_back(name);
  return path;
}

void Members::Enter(std::string_view indent, std::string_view name) {
  PathTo(indent, name);
  open_.emplace_back(indent.size(), name);
}

static std::string Joined(const std::vector<std::string_view>& path) { return fmt::format("{}", fmt::join(path, "/")); }

Json Members::Write() const {
  Json object = Json::Object();
  for (const Member& member : members_) {
    if (member.path.size() == 1)
      object.Set(member.path[0], member.write(member.address));
    else
      SetAt(object, Joined(member.path), member.write(member.address));
  }
  return object;
}

static void DropOrRefuse(const std::string& member) {
  if (!dropsUnknownMembers) throw JsonError("unknown member " + member);
  Log::Warning("dropped the member {}, which this build doesn't know", member);
}

void Members::Read(const Json& json) const { ReadObject(json, {}); }

void Members::ReadObject(const Json& json, std::vector<std::string_view> path) const {
  path.emplace_back();
  for (const auto& [name, value] : json.Members()) {
    path.back() = name;
    const auto member = std::ranges::find_if(members_, [&](const Member& candidate) {
      return candidate.path.size() >= path.size() && std::equal(path.begin(), path.end(), candidate.path.begin());
    });
    if (member == members_.end())
      DropOrRefuse(Joined(path));
    else if (member->path.size() > path.size())
      ReadObject(value, path);
    else
      member->read(value, member->address);
  }
}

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
