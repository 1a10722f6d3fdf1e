// A player's state on the server. Each feature owns one or more parts of it:
//
//   struct Shop {
//     static constexpr auto savedAs = "shop";
//     std::map<ItemShopSetId, int> bought;
//   };
//   ++call.State<Shop>().bought[id];
#pragma once

#include <typeinfo>

#include "server/base/to_json.h"

namespace Server {

class Player {
 public:
  explicit Player(std::string uid = "", std::string did = "", Json saved = Json::Object());
  Player(const Player&) = delete;

  const std::string uid;  // empty for somebody unknown
  std::string did;        // the device that may speak for them

  // Read at its first use in a call and saved after it. A part that was never saved is T{}; one that doesn't fit T any
  // more refuses the call.
  template <class T>
  T& State() {
    static constexpr PartType type{
        T::savedAs, &typeid(T),
        [](const Json& json) -> std::shared_ptr<void> { return std::make_shared<T>(FromJson<T>(json)); },
        [](const void* part) { return ToJson(*static_cast<const T*>(part)); }};
    return *static_cast<T*>(Open(type));
  }

  Json Saved() const;
  void Edit(std::string_view path, Json value);  // for walks: "params/tp/points". Ends all references to states

 private:
  struct PartType {
    std::string_view name;
    const std::type_info* id;
    std::shared_ptr<void> (*read)(const Json&);
    Json (*write)(const void*);
  };
  void* Open(const PartType& type);

  Json saved_;
  std::vector<std::pair<const PartType*, std::shared_ptr<void>>> open_;
};

}  // namespace Server
