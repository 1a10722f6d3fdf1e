// A player's state on the server. Each feature owns one or more parts of it:
//
//   struct Shop {
//     static constexpr auto savedAs = "shop";
//     std::map<ItemShopSetId, int> bought;
//     MemberList<&Shop::bought> members;
//   };
//   ++call.State<Shop>().bought[id];
#pragma once

#include "core/registry.h"
#include "server/base/to_json.h"

namespace Server {

// How one kind of state is read and written.
struct SavedState {
  using Read = std::shared_ptr<void> (*)(const Json& saved);
  using Write = Json (*)(const void* state);
  SavedState(std::string_view name, Read read, Write write);  // throws if the name is taken

  std::string_view name;
  Read read;
  Write write;
};
const SavedState* FindSavedState(std::string_view name);
const Registry<std::string_view, const SavedState*>& AllSavedStates();  // by name

// Reads a saved state. To read what an earlier build saved in another form, give T a static `Json Renew(const Json&)`.
template <class T>
std::shared_ptr<void> ReadState(const Json& saved) {
  if constexpr (requires { T::Renew(saved); })
    return std::make_shared<T>(FromJson<T>(T::Renew(saved), Unknown::Keep));
  else
    return std::make_shared<T>(FromJson<T>(saved, Unknown::Keep));
}

// Registers the state at start-up. Every file that uses the state compiles its reading and writing again. To do that
// only once for a state that many files use, write `extern template const SavedState savedState<Cards>;` in its header,
// and the same without "extern" in one .cpp.
template <class T>
const SavedState savedState{T::savedAs, ReadState<T>,
                            [](const void* state) { return ToJson(*static_cast<const T*>(state)); }};

class Player {
 public:
  explicit Player(std::string uid = "", std::string did = "", Json saved = Json::Object());
  Player(const Player&) = delete;

  const std::string uid;  // empty for an unknown player
  std::string did;        // the device that may send this player's requests

  // Returns the part T, which is read at its first use in a call and saved after the call. It is T{} if it was never
  // saved. Throws a Refusal if the saved JSON doesn't fit T any more.
  template <class T>
  T& State() {
    return *static_cast<T*>(Open(savedState<T>));
  }

  Json Saved() const;
  void Edit(std::string_view path, Json value);  // for walks: "params/tp/points". Invalidates references to states

 private:
  void* Open(const SavedState& state);

  Json saved_;
  std::vector<std::pair<const SavedState*, std::shared_ptr<void>>> open_;
};

}  // namespace Server
