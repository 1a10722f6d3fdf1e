// Manages the things that a stage controller shows, by name, and those that are still fading out.
#pragma once

#include <map>

#include "engine/object.h"

namespace story {

// Tells developers that a script has shown two things with one name. what: the message; displaySeconds: how long it is
// on the screen, 0 for only in the log.
void ReportDuplicate(std::string_view what, std::string_view name, float displaySeconds);

template <class T>
class Shown {
 public:
  T* Find(const std::string& name) const {
    const auto found = dict.find(name);
    return found == dict.end() ? nullptr : found->second.Get();
  }

  // Destroys the previous thing with this name. Returns whether there was one.
  bool Replace(const std::string& name, T& thing) {
    T* const former = Find(name);
    if (former) Destroy(ObjectOf(*former));
    dict[name] = thing;
    return former;
  }

  void Rename(const std::string& name, const std::string& newName) {
    dict[newName] = dict.at(name);
    dict.erase(name);
  }

  // Frees the name and returns its thing. The caller must destroy it once it has faded out; Clear also does that.
  T* Close(const std::string& name) {
    T* const thing = Find(name);
    dict.erase(name);
    std::erase_if(closing, [](const Ref<T>& one) { return !one; });
    if (thing) closing.emplace_back(*thing);
    return thing;
  }

  std::vector<std::string> Names() const {
    std::vector<std::string> names;
    for (const auto& [name, thing] : dict)
      if (thing) names.push_back(name);
    return names;
  }

  void Forget() { dict.clear(); }

  void Clear() {
    for (const std::string& name : Names()) Close(name);
    for (const Ref<T>& thing : std::exchange(closing, {}))
      if (thing) Destroy(ObjectOf(*thing));
  }

 private:
  static Object& ObjectOf(Object& thing) { return thing; }
  static Object& ObjectOf(Component& thing) { return thing.object; }

  std::map<std::string, Ref<T>> dict;
  std::vector<Ref<T>> closing;
};

}  // namespace story
