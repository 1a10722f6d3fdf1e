// Plain structs to and from JSON, by their members' own names; nothing has to be listed.
//
//   struct Slot { int no = 0; DateTime end_time; std::vector<ItemID> items; };
//   ToJson(slot)  // {"no": 1, "end_time": "2024-04-01 12:00:00", "items": [4, 5]}
//
// Members may be numbers, flags, enumerations, texts, dates (DateTime::Min is null), Json, such structs, and optional,
// vector, set and map (keyed by number, enumeration or text) of these.
#pragma once

#include <map>
#include <set>

#include "core/date_time.h"
#include "core/json.h"

namespace Server {

template <class T>
Json ToJson(const T& value);

// A member that the JSON lacks keeps its value. One that the struct lacks, or a value of another kind, throws
// JsonError.
template <class T>
void FromJson(const Json& json, T& value);

namespace Reflection {

struct Member {
  std::vector<std::string_view> path;  // through the structs that hold it
  void* address;
  Json (*write)(const void*);
  void (*read)(const Json&, void*);
};

// The callback of clang's __builtin_dump_struct, which passes a format, an indent, and each member's type, name and
// value.
class Members {
 public:
  void operator()(const char*, auto&&...) {}
  void operator()(const char*, const char* indent, const char*, const char* name) { Enter(indent, name); }
  template <class T>
  void operator()(const char*, const char* indent, const char*, const char* name, T&& value) {
    if constexpr (std::is_pointer_v<T>)
      Add(indent, name, value);
    else
      Add(indent, name, &value);
  }

  Json Write() const;
  void Read(const Json& json) const;

 private:
  void Enter(std::string_view indent, std::string_view name);
  std::vector<std::string_view> PathTo(std::string_view indent, std::string_view name);
  template <class T>
  void Add(const char* indent, const char* name, T* address) {
    members_.push_back({PathTo(indent, name), address,
                        [](const void* at) { return ToJson(*static_cast<const T*>(at)); },
                        [](const Json& json, void* at) { FromJson(json, *static_cast<T*>(at)); }});
  }
  void ReadObject(const Json& json, std::vector<std::string_view> path) const;

  std::vector<Member> members_;
  std::vector<std::pair<size_t, std::string_view>>
      open_;  // indent and name of the inner structs around the next member
};

template <class T>
Members MembersOf(const T& value) {
  static_assert(std::is_aggregate_v<T>, "only plain structs have a JSON form");
  Members members;
  __builtin_dump_struct(const_cast<T*>(&value), members);
  return members;
}

template <class T>
concept Optional = requires(T value) { value.has_value(); };
template <class T>
concept Map = requires { typename T::mapped_type; };
template <class T>
concept List = requires(T list) { list.begin(); };

Json WriteDate(DateTime date);
DateTime ReadDate(const Json& json);
int ReadKey(std::string_view key);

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
    return MembersOf(value).Write();
  }
}

template <class T>
T FromJson(const Json& json) {
  T value{};
  FromJson(json, value);
  return value;
}

template <class T>
void FromJson(const Json& json, T& value) {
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
    value = json.IsNull() ? T() : FromJson<typename T::value_type>(json);
  } else if constexpr (Map<T>) {
    value.clear();
    for (const auto& [key, item] : json.Members()) {
      if constexpr (std::same_as<typename T::key_type, std::string>)
        FromJson(item, value[key]);
      else
        FromJson(item, value[typename T::key_type(ReadKey(key))]);
    }
  } else if constexpr (List<T>) {
    value.clear();
    for (const Json& item : json.Items()) value.insert(value.end(), FromJson<typename T::value_type>(item));
  } else {
    MembersOf(value).Read(json);
  }
}

// Members of nested objects by a path such as "user/params/rank".
const Json* FindAt(const Json& object, std::string_view path);  // null when it isn't there
void SetAt(Json& object, std::string_view path, Json value);    // makes the objects on the way

}  // namespace Server
