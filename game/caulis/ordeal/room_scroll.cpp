#include "caulis/ordeal/room_scroll.h"

#include "engine/input/pointer.h"

using Scroll = CaulisEventRoomScroll;

static const KnownComponent<Scroll> knownScroll;

static constexpr float SwitchingDistance = 403;  // the distance between two doors

void SwingDoors(std::span<const Ref<Object>> doors, float offset) {
  constexpr Vec2 middle{0, 30}, side{SwitchingDistance, -5};
  constexpr float middleScale = 0.43f, sideScale = 0.28f;
  for (size_t i = 0; i < doors.size(); ++i) {
    const float place = float(i) + offset - 1, reach = std::clamp(place, -1.f, 1.f);
    const float arc = std::clamp(1 - std::sqrt(1 - reach * reach), 0.f, 1.f);
    doors[i]->SetLocalScale(std::lerp(middleScale, sideScale, arc));
    doors[i]->SetAnchoredPosition({place * side.x, std::lerp(middle.y, side.y, arc)});
  }
}

void Scroll::Dispose() {
  inertia.Stop();
  slide.Kill();
}

void Scroll::OnBeginDrag(PointerEvent&) { Dispose(); }

float Scroll::DoorsIn(const PointerEvent& event) const {
  const Vec2 before = event.position - event.delta;
  return (Pointer::PointOn(object, event.position).x - Pointer::PointOn(object, before).x) / SwitchingDistance;
}

void Scroll::OnDrag(PointerEvent& event) {
  offset += DoorsIn(event);
  Snap();
}

// Takes the speed from the last movement: a finger that rested before it lets go doesn't throw the doors.
void Scroll::OnEndDrag(PointerEvent& event) {
  speed = DoorsIn(event);
  inertia = StartRoutine(MoveUpdateAtInertiaSpeed());
}

// When the offset passes half a door, counts it as the next door. At most one door per frame.
void Scroll::Snap() {
  if (std::abs(offset) > 0.5f) {
    const int step = offset > 0 ? 1 : -1;
    offset -= float(step);
    ValueChangeCallbackForIndex(step);
  }
  ValueChangeCallbackForScroll(offset);
}

// Moves the doors like a damped spring, until one rests in the middle.
Task<> Scroll::MoveUpdateAtInertiaSpeed() {
  constexpr float maxSpeed = 0.1f, togglePowerLimit = 0.005f, togglePower = 0.05f, brakePower = 0.4f;
  while (std::abs(speed) > 0.000001f || std::abs(offset) > 0.00001f) {
    offset += speed;
    const float pull = std::clamp(offset * togglePower + speed * brakePower, -togglePowerLimit, togglePowerLimit);
    speed = std::clamp(speed - pull, -maxSpeed, maxSpeed);
    Snap();
    co_await NextFrame();
  }
  offset = speed = 0;
  Snap();
}

Task<> Scroll::PlayScrollAnimation(ScrollDirection scrollDirection, double animationTime) {
  Dispose();
  if (scrollDirection == ScrollDirection::None) co_return;
  const float target = scrollDirection == ScrollDirection::Left ? -0.5f : 0.5f;
  const auto show = [this](float value) { ValueChangeCallbackForScroll(offset = value); };
  const auto pass = [this, target] {
    ValueChangeCallbackForIndex(target > 0 ? 1 : -1);
    ValueChangeCallbackForScroll(offset = -target);
  };
  const double first = animationTime * 0.5 * std::abs(target - offset / target);
  slide = Sequence(*this)
              .Append(TweenValue(*this, offset, target, first, show))
              .Call(pass)
              .Append(TweenValue(*this, -target, 0.f, animationTime * 0.5, show));
  co_await slide;
  offset = speed = 0;
}
