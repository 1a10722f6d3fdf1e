/*
 * Turns a number into the places of a handle and a fill, and a finger's place on the track back
 * into a number. The wanted value is stored as given; Value limits and rounds it when it is read,
 * and PlaceParts has to follow each change that affects the share or the handle's length.
 */
#include "engine/widgets/slider.h"

#include "engine/description.h"
#include "engine/draw/visual.h"
#include "engine/input/pointer.h"

static const KnownComponent<Slider> knownSlider;
static const KnownComponent<ScrollBar> knownBar;

float Slider::Value() const {
  // The inner max keeps the limits in order: with min 5 set while max is still 1, the value is 5.
  const float value = std::clamp(wanted_, min_, std::max(min_, max_));
  return isWhole_ ? std::round(value) : value;
}

void Slider::SetValue(float value) {
  const float before = Value();
  SetQuietly(value);
  // Compares limited values: with limits 0 and 1, going from 1 to 3 raises nothing.
  if (Value() != before) changed.Raise(Value());
}

void Slider::SetQuietly(float value) {
  wanted_ = value;
  PlaceParts();
}

float Slider::Share() const { return max_ > min_ ? (Value() - min_) / (max_ - min_) : 0; }

// Anchors the part to a section of its parent's area.
static void Tie(Object& part, int axis, float from, float to) {
  Object::Anchors anchors = part.GetAnchors();
  Vec2 size = part.SizeDelta(), position = part.AnchoredPosition();
  anchors.min[axis] = from;
  anchors.max[axis] = to;
  position[axis] = 0;
  // A stretched part fills its section exactly. Where both anchors meet, the part needs its own
  // size.
  if (from != to) size[axis] = 0;
  part.SetAnchors(anchors);
  part.SetSizeDelta(size);
  part.SetAnchoredPosition(position);
}

void Slider::PlaceParts() {
  // A handle of length 0.2 at share 0.5 reaches from 0.4 to 0.6, and at share 1 it ends at 1.
  const float share = Share(), begin = share * (1 - handleLength_);
  if (handle) Tie(*handle, isVertical_, begin, begin + handleLength_);
  if (fill) Tie(*fill, isVertical_, 0, share);
}

// Returns the finger's position on the track, as if it held the middle of the handle.
float Slider::ShareAt(const PointerEvent& event) const {
  const Object& track = handle && handle->Parent() ? *handle->Parent() : object;
  const Rect rect = track.LocalRect();
  const float length = rect.Size()[isVertical_];
  // A handle as long as the track has no way to go, and the division below would be by 0.
  if (length <= 0 || handleLength_ >= 1) return 0;
  const float along = (Pointer::PointOn(track, event.position) - rect.Min())[isVertical_] / length;
  // A finger at 0.7 with a handle of 0.2 gives 0.6 / 0.8 = 0.75. Results outside 0 to 1 are
  // limited by Value.
  return (along - handleLength_ / 2) / (1 - handleLength_);
}

void Slider::OnPointerDown(PointerEvent& event) {
  event.dragsAtOnce = true;
  const bool isOnHandle = handle && event.under && event.under->IsAtOrBelow(*handle);
  // Keeps a grabbed handle from jumping; a press beside it brings its middle to the finger.
  grabbedAt_ = isOnHandle ? ShareAt(event) - Share() : 0;
  if (!isOnHandle) OnDrag(event);
}

void Slider::OnDrag(PointerEvent& event) {
  if (object.InGroups().interactable) SetValue(min_ + (ShareAt(event) - grabbedAt_) * (max_ - min_));
}

void Slider::Describe(Description& d) {
  using T = Slider;
  d.OptionalMembers<&T::handle, &T::fill>();
  d.Property("vertical", &T::IsVertical, &T::SetVertical);
  d.Property("min", &T::Min, &T::SetMin);
  d.Property("max", &T::Max, &T::SetMax);
  d.Property("whole", &T::IsWhole, &T::SetWhole);
  d.Property("value", &T::Value, &T::SetQuietly);
  d.Members<&T::changed>();
}

void ScrollBar::SetLength(float share) {
  handleLength_ = std::clamp(share, 0.05f, 1.f);
  if (handle) handle->SetActive(share < 1);
  if (auto* track = object.Get<Visual>()) track->SetOn(share < 1);
  PlaceParts();
}
