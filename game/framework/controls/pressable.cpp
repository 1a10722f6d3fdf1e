/*
 * Decides whether a control may be pressed, and animates its scale. TakesPress combines the press
 * lock shared by all buttons, the control's own state and the canvas groups from its object up to
 * the root. Shrink and SpringBack run through ScaleBy with opposite amounts. As these are added to
 * the present scale, each Shrink needs exactly one SpringBack to return to the former size.
 */
#include "framework/controls/pressable.h"

#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/widgets/canvas_group.h"
#include "framework/controls/button_umpire.h"

Image* Pressable::TargetImage() const { return object.Get<Image>(); }

static bool AllowsInteraction(const Object& object) {
  for (const Component* one : object.Components()) {
    const auto* group = dynamic_cast<const CanvasGroup*>(one);
    // Groups on one object are judged in the order of its components, so a locked group before one
    // that ignores its parents still denies the press.
    if (group && !group->IsInteractable()) return false;
    if (group && group->IgnoresParents()) return true;
  }
  return true;
}

// A group that ignores those above it does not shield a button from them.
static bool GroupsAllowInteraction(const Object& object) {
  return AllowsInteraction(object) && (!object.Parent() || GroupsAllowInteraction(*object.Parent()));
}

bool Pressable::TakesPress() const {
  return ButtonUmpire::isEnabled() && !_isPressed && GroupsAllowInteraction(object);
}

// A running animation jumps to its end first, so that the scale never drifts.
Tween Pressable::ScaleBy(float change) {
  scaling.Complete();
  const Sequence sequence(*this);
  // With a width of 0.05, a scale of 1 shrinks to 0.95 and springs back to 1. If the earlier
  // animation were still halfway, at 0.97 say, the way back would end at 1.02.
  const Vec3 scale = object.LocalScale() + Vec3{change, change};
  // For type N the sequence stays empty, and the scale is left as it is.
  if (_type == BUTTON_TYPE::P)
    sequence.Append(ScaleTo(object, scale, ButtonUmpire::releaseSeconds).SetEase(Ease::InOutSine));
  return scaling = sequence.SetUnscaled();
}

std::span<const EnumName<Pressable::BUTTON_TYPE>> NamesOf(Pressable::BUTTON_TYPE) {
  static constexpr EnumName<Pressable::BUTTON_TYPE> names[] = {{"P", Pressable::BUTTON_TYPE::P},
                                                               {"N", Pressable::BUTTON_TYPE::N}};
  return names;
}

void Pressable::Describe(Description& d) {
  d.Field("type", &Pressable::_type);
  d.Field("scaleWidth", &Pressable::_scaleWidth);
}
