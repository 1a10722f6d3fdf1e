/*
 * Finds what lies under a point of the screen by walking the current draw order from its end, so
 * that an object drawn later is found before one drawn earlier. Search tests the overlay's items
 * with the screen point as it is, then the world's items through the cameras on the screen; its
 * callback decides whether one hit is enough. SeenWidgets keeps copies of such areas, so that a
 * point can later be compared with what stood there when Note was called.
 */
#include "engine/input/hits.h"

#include "engine/draw/mask.h"
#include "engine/draw/renderer.h"
#include "engine/draw/screen.h"
#include "engine/draw/visual.h"
#include "engine/input/pointer.h"
#include "engine/widgets/canvas.h"
#include "engine/world.h"

static bool IsInOverlay(const Object& object) { return object.IsAtOrBelow(World::Current().Overlay()); }

// Returns the point in an object's own plane that is visible at `seen` in the world; none if the plane is seen edge-on.
static std::optional<Vec2> PointOn(const Affine& world, Vec2 seen) {
  // Solves origin + a * x + b * y = seen for a and b. With x = (2, 0), y = (0, 4), origin (1, 1)
  // and seen (5, 9), way is (4, 8) and area is 8, which gives (16, 16) / 8 = (2, 2). An area of 0
  // has no solution and must be caught before the division.
  const Vec2 x = world.xAxis.Flat(), y = world.yAxis.Flat(), way = seen - world.origin.Flat();
  const float area = x.x * y.y - x.y * y.x;
  if (area == 0) return std::nullopt;
  return Vec2{way.x * y.y - way.y * y.x, way.y * x.x - way.x * x.y} / area;
}
static std::optional<Vec2> PointOn(const Object& object, Vec2 seen) { return PointOn(object.ToWorld(), seen); }

static bool IsInside(const Clipping* clip, Vec2 seen) {
  // The point must lie within each clipping up the chain. No clipping at all counts as inside; a
  // mask seen edge-on hides everything. A clipping without a rect must have a picture.
  for (; clip; clip = clip->outer) {
    const std::optional<Vec2> point = PointOn(clip->rect ? clip->rect->object : clip->picture->object, seen);
    if (!point || !(clip->rect ? clip->rect->LocalRect().Contains(*point) : clip->picture->IsHitAt(*point)))
      return false;
  }
  return true;
}

static bool TakesTaps(const Visual& visual) { return visual.TakesTaps() && visual.object.InGroups().takesTaps; }

static bool IsHit(const DrawOrder::Item& item, Vec2 seen) {
  const Visual& visual = *item.visual;
  if (!TakesTaps(visual)) return false;
  const std::optional<Vec2> point = PointOn(visual.object, seen);
  if (!point || !visual.IsHitAt(*point) || !IsInside(item.clip, seen)) return false;
  const auto* canvas = visual.object.GetInParents<Canvas>();
  return !canvas || canvas->TakesTaps();
}

static std::vector<Camera*> CamerasOnScreen() {  // in the order in which they draw
  auto cameras = World::Current().renderer->cameras;
  // This works on a copy, so the renderer's own list stays as it is. Cameras that draw into a
  // target are left out, because their picture isn't directly on the screen.
  std::erase_if(cameras, [](const Camera* camera) { return bool(camera->Target()); });
  if (cameras.empty()) cameras.push_back(&Camera::Main());
  std::ranges::stable_sort(cameras, {}, &Camera::Priority);
  return cameras;
}

// Calls `found` for each object that is hit, front to back, until it returns true.
static void Search(Vec2 point, const std::function<bool(Object&)>& found) {
  const DrawOrder& order = World::Current().renderer->list.Order();
  const auto search = [&](std::span<const DrawOrder::Item> items, Vec2 seen) {
    for (size_t i = items.size(); i-- > 0;)
      if (IsHit(items[i], seen) && found(items[i].visual->object)) return true;
    return false;
  };
  if (search(order.Found().subspan(order.OverlayBegin()), point)) return;
  const auto cameras = CamerasOnScreen();
  // Backwards, since the camera that draws last covers the others. An object that is hit through
  // two cameras is passed to `found` twice.
  for (size_t i = cameras.size(); i-- > 0;)
    if (search(order.Found().first(order.OverlayBegin()), cameras[i]->ScreenToWorld(point).Flat())) return;
}

Object* TopmostAt(Vec2 point) {
  Object* topmost = nullptr;
  // The assignment yields the object's address, which counts as true and so ends the search at the
  // first hit.
  Search(point, [&](Object& object) { return topmost = &object; });
  return topmost;
}

void SeenWidgets::Note() {
  const DrawOrder& order = World::Current().renderer->list.Order();
  const auto note = [](std::vector<Area>& areas, std::span<const DrawOrder::Item> items) {
    areas.clear();
    for (const DrawOrder::Item& item : items) {
      if (!TakesTaps(*item.visual)) continue;
      const Object& object = item.visual->object;
      areas.emplace_back(object.Id(), object.ToWorld(), object.LocalRect());
      // The masks follow their widget with id 0. A picture mask is stored as its whole rectangle,
      // without the finer test of IsHitAt.
      for (const Clipping* clip = item.clip; clip; clip = clip->outer) {
        const Object& mask = clip->rect ? clip->rect->object : clip->picture->object;
        areas.emplace_back(0, mask.ToWorld(), clip->rect ? clip->rect->LocalRect() : mask.LocalRect());
      }
    }
  };
  note(ofWorld_, order.Found().first(order.OverlayBegin()));
  note(ofOverlay_, order.Found().subspan(order.OverlayBegin()));
}

bool SeenWidgets::HadThereWhatIsHit(Vec2 point) const {
  const Object* const hit = TopmostAt(point);
  if (!hit) return false;
  const auto topmost = [](const std::vector<Area>& areas, Vec2 seen) {
    bool isWithin = true;  // whether the point is inside the masks of the next widget
    // Going backwards meets the masks before the widget they belong to. With A, mask, mask, B
    // stored, B is judged alone, then both masks narrow isWithin for A.
    for (size_t i = areas.size(); i-- > 0;) {
      const Area& area = areas[i];
      const std::optional<Vec2> on = PointOn(area.toWorld, seen);
      isWithin = isWithin && on && area.rect.Contains(*on);
      if (area.widget == 0) continue;
      if (isWithin) return area.widget;
      isWithin = true;
    }
    return 0;
  };
  const int32_t above = topmost(ofOverlay_, point);
  // The overlay's answer wins; 0 means that it had no widget there.
  return hit->Id() == (above ? above : topmost(ofWorld_, Camera::Main().ScreenToWorld(point).Flat()));
}

bool Handles(const Object& object, Hook hook) {
  return std::ranges::any_of(object.Components(),
                             [&](const Component* one) { return one->IsRunning() && one->Type().Has(hook); });
}

// With a screen 2000 pixels high and a canvas of 1000 units this is 2, so a drag starts after 20
// pixels.
static float PixelsPerUnit() { return Screen::Size().y / Screen::CanvasSize().y; }
float DragStart() { return 10 * PixelsPerUnit(); }
float FingerWidth() { return 60 * PixelsPerUnit(); }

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
  const Vec3 middle = object.ToWorld() * Vec3(object.LocalRect().Centre());
  return IsInOverlay(object) ? middle.Flat() : Camera::Main().WorldToScreen(middle);
}

Vec2 PointOn(const Object& object, Vec2 point) {
  const Vec2 seen = IsInOverlay(object) ? point : Camera::Main().ScreenToWorld(point).Flat();
  // The leading :: picks the static function above, which may return none, instead of this one.
  return ::PointOn(object, seen).value_or(Vec2{});
}

}  // namespace Pointer
