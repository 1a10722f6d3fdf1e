#include "engine/input/hits.h"

#include "engine/draw/visual.h"
#include "engine/input/pointer.h"
#include "engine/widgets/canvas.h"
#include "engine/world.h"

static bool IsInOverlay(const Object& object) { return object.IsAtOrBelow(World::Current().Overlay()); }

// The point of the object's own plane that is seen at that place of the world; none when it is seen edge-on.
static std::optional<Vec2> PointOn(const Object& object, Vec2 seen) {
  const Affine& world = object.ToWorld();
  const Vec2 x = world.xAxis.Flat(), y = world.yAxis.Flat(), way = seen - world.origin.Flat();
  const float area = x.x * y.y - x.y * y.x;
  if (area == 0) return std::nullopt;
  return Vec2{way.x * y.y - way.y * y.x, way.y * x.x - way.x * x.y} / area;
}

static bool IsHit(const Visual& visual, Vec2 seen) {
  if (!visual.TakesTaps() || !visual.object.InGroups().takesTaps || visual.object.IsEnding()) return false;
  const std::optional<Vec2> point = PointOn(visual.object, seen);
  if (!point || !visual.IsHitAt(*point)) return false;
  const auto* canvas = visual.object.GetInParents<Canvas>();
  return !canvas || canvas->TakesTaps();
}

// Calls found for what is hit, front to back, until it returns true.
template <class Found>
static void Search(Vec2 point, Found found) {
  World& world = World::Current();
  const Vec2 seen = (point - screen / 2) * (10 / screen.y);
  const std::pair<Object*, Vec2> roots[] = {{&world.Overlay(), point}, {&world.Kept(), seen}, {&world.Scene(), seen}};
  for (const auto& [root, at] : roots) {
    const auto visuals = root->GetAllInChildren<Visual>(false);
    for (size_t i = visuals.size(); i-- > 0;)
      if (visuals[i]->IsRunning() && IsHit(*visuals[i], at) && found(visuals[i]->object)) return;
  }
}

Object* TopmostAt(Vec2 point) {
  Object* topmost = nullptr;
  Search(point, [&](Object& object) { return topmost = &object; });
  return topmost;
}

bool Handles(const Object& object, Hook hook) {
  return std::ranges::any_of(object.Components(),
                             [&](const Component* one) { return one->IsRunning() && one->Type().Has(hook); });
}

float DragStart() { return 10; }

namespace Pointer {

std::vector<Object*> WidgetsAt(Vec2 point) {
  std::vector<Object*> widgets;
  Search(point, [&](Object& object) {
    widgets.push_back(&object);
    return false;
  });
  return widgets;
}

Object* FindHandler(Hook hook, Object* from) {
  while (from && !Handles(*from, hook)) from = from->Parent();
  return from;
}

Vec2 ScreenPoint(const Object& object) {
  const Vec2 middle = (object.ToWorld() * Vec3(object.LocalRect().Centre())).Flat();
  return middle * (screen.y / 10) + screen / 2;
}

}  // namespace Pointer
