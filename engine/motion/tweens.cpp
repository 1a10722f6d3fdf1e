// Defines the tweens for properties of objects and visuals.
#include "engine/draw/material.h"
#include "engine/draw/visual.h"
#include "engine/motion/tween.h"

// Moves one coordinate of a vector property, so that other tweens can move the rest.
template <class V>
static Tween TweenPart(Object& object, V (Object::*get)() const, void (Object::*set)(V), float V::* part, float end,
                       double seconds) {
  return TweenTo(
      object, [=](const Object& o) { return (o.*get)().*part; },
      [=](Object& o, float value) {
        // Reads the vector anew at each step. A copy kept from the start would undo what a tween
        // of another coordinate has done since.
        V whole = (o.*get)();
        whole.*part = value;
        (o.*set)(whole);
      },
      end, seconds);
}

Tween MoveTo(Object& object, Vec3 position, double seconds) {
  return TweenTo(object, &Object::LocalPosition, &Object::SetLocalPosition, position, seconds);
}
Tween MoveXTo(Object& object, float x, double seconds) {
  return TweenPart(object, &Object::LocalPosition, &Object::SetLocalPosition, &Vec3::x, x, seconds);
}
Tween MoveYTo(Object& object, float y, double seconds) {
  return TweenPart(object, &Object::LocalPosition, &Object::SetLocalPosition, &Vec3::y, y, seconds);
}
Tween MoveAnchoredTo(Object& object, Vec2 position, double seconds) {
  return TweenTo(object, &Object::AnchoredPosition, &Object::SetAnchoredPosition, position, seconds);
}
Tween MoveAnchoredXTo(Object& object, float x, double seconds) {
  return TweenPart(object, &Object::AnchoredPosition, &Object::SetAnchoredPosition, &Vec2::x, x, seconds);
}
Tween MoveAnchoredYTo(Object& object, float y, double seconds) {
  return TweenPart(object, &Object::AnchoredPosition, &Object::SetAnchoredPosition, &Vec2::y, y, seconds);
}
// Sets the world position at each step, so the object arrives at this point even if its parent
// moves meanwhile.
Tween MoveWorldTo(Object& object, Vec3 position, double seconds) {
  return TweenTo(object, &Object::WorldPosition, &Object::SetWorldPosition, position, seconds);
}

Tween ScaleTo(Object& object, Vec3 scale, double seconds) {
  // SetLocalScale is overloaded, and the template can't choose between the two; the pointer's type
  // picks the one for vectors.
  void (Object::*set)(Vec3) = &Object::SetLocalScale;
  return TweenTo(object, &Object::LocalScale, set, scale, seconds);
}
Tween ScaleTo(Object& object, float scale, double seconds) { return ScaleTo(object, {scale, scale, scale}, seconds); }

Tween ResizeTo(Object& object, Vec2 size, double seconds) {
  return TweenTo(object, &Object::Size, &Object::SetSize, size, seconds);
}

// ---- rotation

namespace {

// Turns an object by its three angles in degrees, each taken as a plain number, so that turns of
// more than 360 degrees are possible.
class Rotation final : public Motion {
 public:
  Rotation(Object& object, Vec3 end, Turn turn, bool isFlat)
      : object_(object), end_(end), turn_(turn), isFlat_(isFlat) {}

  void Begin() override {
    // Read here and not in the constructor, so that a delayed tween, or a part of a sequence,
    // starts from the rotation of that moment.
    start_ = object_.LocalRotation();
    // A flat rotation is given z alone, so x and y end where they start.
    if (isFlat_) end_ = {start_.x, start_.y, end_.z};
    // Keeps the end as given: from 0 to 720 makes two turns.
    if (turn_ == Turn::Full) return;
    for (float Vec3::* axis : {&Vec3::x, &Vec3::y, &Vec3::z}) {
      const float way = end_.*axis - start_.*axis;
      // Takes the shorter way round. From 350 to 10 the way is -340, whose remainder is 20, so the
      // end becomes 370. The object then keeps 370 as its angle, which looks the same as 10.
      if (std::abs(way) > 180) end_.*axis = start_.*axis + std::remainder(way, 360.f);
    }
  }
  void Show(double share) override { object_.SetLocalRotation(Between(start_, end_, share)); }

 private:
  // A bare reference, so the tween must have this same object as its target: TweenState checks
  // that the target isn't gone before it uses the motion.
  Object& object_;
  Vec3 start_, end_;
  Turn turn_;
  bool isFlat_;
};

}  // namespace

Tween RotateTo(Object& object, Vec3 degrees, double seconds, Turn turn) {
  return Tween(object, seconds, std::make_unique<Rotation>(object, degrees, turn, false));
}
// The zeros for x and y are only placeholders, which Begin replaces with the start angles.
Tween RotateTo(Object& object, float degrees, double seconds, Turn turn) {
  return Tween(object, seconds, std::make_unique<Rotation>(object, Vec3{0, 0, degrees}, turn, true));
}

// ---- materials

template <class V>
static Tween TweenMaterial(Visual& visual, std::string_view name, V value, double seconds) {
  // Both functions own a copy of the name, because they outlive this call and the caller's text
  // may not. They ask the visual for its material at each step instead of holding on to one.
  return TweenTo(
      visual, [name = std::string(name)](Visual& of) { return of.OwnMaterial().Get<V>(name); },
      [name = std::string(name)](Visual& of, const V& now) { of.OwnMaterial().Set(name, now); }, value, seconds);
}

Tween MaterialTo(Visual& visual, std::string_view name, float value, double seconds) {
  return TweenMaterial(visual, name, value, seconds);
}
// The type of the value also decides how the property is read, here as a Colour and not as a Vec4.
Tween MaterialTo(Visual& visual, std::string_view name, Colour value, double seconds) {
  return TweenMaterial(visual, name, value, seconds);
}
Tween MaterialTo(Visual& visual, std::string_view name, Vec4 value, double seconds) {
  return TweenMaterial(visual, name, value, seconds);
}
