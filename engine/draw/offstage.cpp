#include "engine/draw/offstage.h"

#include <set>

#include "engine/object.h"

static const KnownComponent<Offstage> knownOffstage;

static std::set<int>& Taken() {
  static std::set<int> slots;
  return slots;
}

Offstage::Offstage() {
  while (!Taken().insert(slot_).second) ++slot_;
}

Offstage::~Offstage() { Taken().erase(slot_); }

void Offstage::OnPose() {
  constexpr int columns = 8;  // places the objects in a grid, which keeps their coordinates small, and so exact
  constexpr float apart = 500;
  const Vec3 above = object.Parent()->WorldScale();
  if (above.x == 0 || above.y == 0) return;
  object.SetLocalScale({1 / above.x, 1 / above.y, 1});
  object.SetWorldPosition(Vec2{float(slot_ % columns - columns / 2), -float(slot_ / columns + 1)} * apart);
}
