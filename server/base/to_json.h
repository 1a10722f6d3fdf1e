// Plain structs to and from JSON, by the names of the members that they list (core/member_list.h).
//
//   struct Slot {
//     int no = 0;
//     DateTime end_time;
//     std::vector<ItemID> items;
//     MemberList<&Slot::no, &Slot::end_time, &Slot::items> members;
//   };
//   ToJson(slot)  // {"no": 1, "end_time": "2024-04-01 12:00:00", "items": [4, 5]}
//
// Members may be numbers, flags, enumerations, texts, dates (DateTime::Min is null), Json, such structs, and optional,
// vector, set and map (keyed by number, enumeration or text) of these.
#pragma once

#include <map>
#include <set>

#include "core/date_time.h"
#include "core/json.h"
#include "core/member_list.h"

namespace Server {

template <class T>
Json ToJson(const T& value);

// What becomes of members that the JSON has and the struct lacks. In tests and walks they throw JsonError
// (base/unknown_members.h).
enum class Unknown {
  Drop,
  Keep,  // in the struct's MemberList; ToJson writes them again
};

// A member that the JSON lacks keeps its value. A value of another kind throws JsonError.
template <class T>
void FromJson(const Json& json, T& value, Unknown unknown = Unknown::Drop);

namespace Reflection {

template <class T>
concept Optional = requires(T value) { value.has_value(); };
template <class T>
concept Map = requires { typename T::mapped_type; };
template <class T>
concept List = requires(T list) { list.begin(); };

Json WriteDate(DateTime date);
DateTime ReadDate(const Json& json);
int ReadKey(std::string_view key);
void AddMembers(Json& object, const Json& others);
std::shared_ptr<const Json> KeepOrDrop(Json others, Unknown unknown, std::string_view type);

template <class T, auto... members>
Json Write(const T& value, const MemberList<members...>& list) {
  static_assert(MemberList<members...>::template IsWholeFor<T>(), "the list has to name all members, in their order");
  Json object = Json::Object();
  (object.Set(MemberName<members>(), ToJson(value.*members)), ...);
  if (list.others) AddMembers(object, *list.others);
  return object;
}

template <auto member>
bool ReadIfNamed(std::string_view name, const Json& json, auto& value, Unknown unknown) {
  if (name != MemberName<member>()) return false;
  FromJson(json, value.*member, unknown);
  return true;
}

template <class T, auto... members>
void Read(const Json& json, T& value, MemberList<members...>& list, Unknown unknown) {
  static_assert(MemberList<members...>::template IsWholeFor<T>(), "the list has to name all members, in their order");
  Json others;
  for (const auto& [name, member] : json.Members())
    if (!(ReadIfNamed<members>(name, member, value, unknown) || ...)) others.Set(name, member);
  if (others.IsObject()) list.others = KeepOrDrop(std::move(others), unknown, TypeName<T>());
}

}  // namespace Reflection

template <class T>
Json ToJson(const T& value) {
  using namespace Reflection;
  if constexpr (std::same_as<T, DateTime>) {
    return WriteDate(value);
  } else if constexpr (std::is_scalar_v<T> || std::same_as<T, std::string> || std::same_as<T, Json>) {
    return value;
  } else if constexpr (Optional<T>) {
    return value ? ToJson(*value) : Json(nullptr);
  } else if constexpr (Map<T>) {
    Json object = Json::Object();
    for (const auto& [key, item] : value) object.Set(Json(key).ToText(), ToJson(item));
    return object;
  } else if constexpr (List<T>) {
    Json list = Json::ItemList();
    for (const typename T::value_type& item : value) list.Add(ToJson(item));
    return list;
  } else {
    return Write(value, value.members);
  }
}

template <class T>
T FromJson(const Json& json, Unknown unknown = Unknown::Drop) {
  T value{};
  FromJson(json, value, unknown);
  return value;
}

template <class T>
void FromJson(const Json& json, T& value, Unknown unknown) {
  using namespace Reflection;
  if constexpr (std::same_as<T, DateTime>) {
    value = ReadDate(json);
  } else if constexpr (std::same_as<T, Json>) {
    value = json;
  } else if constexpr (std::same_as<T, std::string>) {
    value = json.String();
  } else if constexpr (std::same_as<T, bool>) {
    value = json.Bool();
  } else if constexpr (std::is_floating_point_v<T>) {
    value = T(json.Number());
  } else if constexpr (std::same_as<T, int64_t>) {
    value = json.Long();
  } else if constexpr (std::is_scalar_v<T>) {
    value = T(json.Int());
  } else if constexpr (Optional<T>) {
    value = json.IsNull() ? T() : FromJson<typename T::value_type>(json, unknown);
  } else if constexpr (Map<T>) {
    value.clear();
    for (const auto& [key, item] : json.Members()) {
      if constexpr (std::same_as<typename T::key_type, std::string>)
        FromJson(item, value[key], unknown);
      else
        FromJson(item, value[typename T::key_type(ReadKey(key))], unknown);
    }
  } else if constexpr (List<T>) {
    value.clear();
    for (const Json& item : json.Items()) value.insert(value.end(), FromJson<typename T::value_type>(item, unknown));
  } else {
    Read(json, value, value.members, unknown);
  }
}

// Members of nested objects by a path such as "user/params/rank".
const Json* FindAt(const Json& object, std::string_view path);  // null when it isn't there, or is null itself
void SetAt(Json& object, std::string_view path, Json value);    // makes the objects on the way
Json Take(Json& object, std::string_view name);                 // removes and returns that member; null without one

}  // namespace Server
