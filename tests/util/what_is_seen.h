// What a player sees of a screen, as texts that can be compared: where its figures stand, and all pictures and texts.
// Effects and the figures' limbs never rest, so they are left out.
#pragma once

#include <set>

#include "engine/draw/visual.h"
#include "engine/particles/particles.h"

inline void CollectSeen(const Object& object, const std::string& path, std::set<std::string>& seen) {
  const auto place = [&object] {
    const Vec3 at = object.WorldPosition() * 100;
    return fmt::format("{:.0f},{:.0f}", at.x, at.y);
  };
  if (!object.IsActiveSelf() || dynamic_cast<const Particles*>(object.Get<Visual>())) return;
  if (object.Name() == "MiniKyara") return void(seen.insert(path + " " + place()));
  for (Component* part : object.Components()) {
    const auto* visual = dynamic_cast<const Visual*>(part);
    if (visual && visual->Alpha() * object.InGroups().alpha > 0.01f) seen.insert(path + " " + place());
  }
  for (const Object* child : object.Children()) CollectSeen(*child, path + "/" + child->Name(), seen);
}

inline std::set<std::string> SeenBelow(const Object& root) {
  std::set<std::string> seen;
  CollectSeen(root, "", seen);
  return seen;
}
