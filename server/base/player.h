// A player's state on the server. Each feature owns one or more parts of it:
//
//   struct Shop {
//     static constexpr auto savedAs = "shop";
//     std::map<ItemShopSetId, int> bought;
//     MemberList<&Shop::bought> members;
//   };
//   ++call.State<Shop>().bought[id];
#pragma once

#include "server/base/to_json.h"

namespace Server {

// How one kind of state is read and written.
struct SavedState {
  using Read = std::shared_ptr<void> (*)(const Json& saved);
  using Write = Json (*)(const void* state);
  SavedState(std::string_view name, Read read, Write write);  // a second of one name throws

  std::string_view name;
  Read read;
  Write write;
};
const SavedState* FindSavedState(std::string_view name);
const std::vector<const SavedState*>& AllSavedStates();

// As an earlier build saved it, when T has a static `Json Renew(const Json& saved)` for that.
template <class T>
std::shared_ptr<void> ReadState(const Json& saved) {
  if constexpr (requires { T::Renew(saved); })
    return std::make_shared<T>(FromJson<T>(T::Renew(saved), Unknown::Keep));
  else
    return std::make_shared<T>(FromJson<T>(saved, Unknown::Keep));
}

// Registered at start-up wherever the state is used, which also compiles its reading and writing there. So what many
// files use does this once: its header says `extern template const SavedState savedState<Cards>;`, and one .cpp the
// same without "extern".
template <class T>
const SavedState savedState{T::savedAs, ReadState<T>,
                            [](const void* state) { return ToJson(*static_cast<const T*>(state)); }};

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
    return *static_cast<T*>(Open(savedState<T>));
  }

  Json Saved() const;
  void Edit(std::string_view path, Json value);  // for walks: "params/tp/points". Ends all references to states

 private:
  void* Open(const SavedState& state);

  Json saved_;
  std::vector<std::pair<const SavedState*, std::shared_ptr<void>>> open_;
};

}  // namespace Server
