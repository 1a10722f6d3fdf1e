/*
 * Moves content behind a viewport and brings it back when it leaves its ends. Drags, the wheel and
 * SetPosition shift the content at once. OnLateUpdate then turns the frame's drag into velocity,
 * or lets the content glide or spring back on the axes that scroll, and at last tells the bars and
 * listeners if the picture has changed. All of them measure in the viewport's space through Look,
 * and WayBack gives the correction at the ends.
 */
#include "engine/widgets/scroll_view.h"

#include "engine/description.h"
#include "engine/input/hits.h"
#include "engine/input/pointer.h"
#include "engine/object.h"
#include "engine/time.h"
#include "engine/widgets/glide.h"
#include "engine/widgets/layout.h"
#include "engine/widgets/slider.h"

static const KnownComponent<ScrollView> knownScrollView;

constexpr float springSpeed = 20;

std::span<const EnumName<ScrollEnds>> NamesOf(ScrollEnds) {
  static constexpr EnumName<ScrollEnds> names[] = {{"clamped", ScrollEnds::Clamped}, {"elastic", ScrollEnds::Elastic}};
  return names;
}

void ScrollView::SetBar(int axis, const Ref<ScrollBar>& bar) {
  bars_[axis] = bar;
  // Makes the next Tell see a difference, so that a new bar gets its length and value even while
  // the content rests.
  told_ = {};
  if (!bar) return;
  bar->changed.Add(*this, [this, axis, bar](float value) {
    Vec2 position = Position();
    position[axis] = value;
    // SetBar leaves this listener on a bar that it replaces, so the listener checks that its bar
    // is still in use.
    if (bars_[axis] == bar) SetPosition(position);
  });
}

void ScrollView::OnDisable() {
  heldAt_.reset();
  Stop();
}

// ---- where the content is

ScrollView::Seen ScrollView::Look() const {
  const Rect rect = content->LocalRect();
  const Vec2 position = content->LocalPosition().Flat(), scale = content->LocalScale().Flat();
  const Vec2 corner = position + rect.Min() * scale, size = rect.Size() * scale;
  return {{corner.x, corner.y, size.x, size.y}, Viewport().LocalRect()};
}

Vec2 ScrollView::Position() const {
  if (!content) return {};
  const auto [shown, area] = Look();
  // Content 300 high in an area 100 high hides 200. With its lower edge 50 below the area's, the
  // position is 50 / 200 = 0.25.
  const Vec2 hidden = shown.Size() - area.Size(), before = area.Min() - shown.Min();
  return {hidden.x > 0 ? before.x / hidden.x : 0, hidden.y > 0 ? before.y / hidden.y : 0};
}

void ScrollView::SetPosition(Vec2 position) {
  if (!content) return;
  LayoutNow();
  const auto [shown, area] = Look();
  const Vec2 hidden = shown.Size() - area.Size();
  // Position solved for the way. Where nothing is hidden a position has no meaning, and WayBack
  // places the content instead.
  Vec2 way = area.Min() - hidden * position - shown.Min();
  for (int axis : {0, 1})
    if (hidden[axis] <= 0) way[axis] = WayBack()[axis];
  Move(way);
  Stop();
}

Vec2 ScrollView::WayBack() const {
  const auto [shown, area] = Look();
  Vec2 way;
  for (int axis : {0, 1}) {
    // The ways that would bring the lower and the upper edges together. For long content a
    // negative low or a positive high is a gap: with the area from 0 to 100 and the content from
    // 20 to 320, low is -20, high is -220 and the way is -20.
    const float low = area.Min()[axis] - shown.Min()[axis], high = area.Max()[axis] - shown.Max()[axis];
    if (high > low)  // content that is shorter than the area is placed in it by its pivot
      way[axis] = low + (high - low) * content->Pivot()[axis];
    else
      way[axis] = std::min(low, 0.f) + std::max(high, 0.f);
    // Tiny remainders of rounding count as being in place, or they would start the spring again.
    if (!Scrolls(axis) || std::abs(way[axis]) < 0.01f) way[axis] = 0;
  }
  return way;
}

void ScrollView::Move(Vec2 way) { content->SetAnchoredPosition(content->AnchoredPosition() + way); }

// ---- the finger and the wheel

void ScrollView::OnBeginDrag(PointerEvent& event) {
  // While one finger holds the content, a second one can't take it over.
  if (!content || heldAt_) return;
  Stop();
  heldBy_ = event.finger;
  left_ = content->LocalPosition().Flat();
  heldAt_ = Pointer::PointOn(Viewport(), event.position) - left_;
  dragged_ = {};
}

// Returns how far the content follows a finger that pulls it past its end.
static float Give(float way, float length) {
  // A pull of 200 in a view 400 long gives 110 * 400 / 510, about 86. However long the pull, the
  // result stays below the view's length.
  const float pulled = std::abs(way) * 0.55f;
  return length > 0 ? std::copysign(pulled * length / (pulled + length), way) : 0;
}

void ScrollView::OnDrag(PointerEvent& event) {
  if (!content || !heldAt_ || event.finger != heldBy_) return;
  const Vec2 from = content->LocalPosition().Flat();
  *heldAt_ += left_ - from;  // code may have moved the content
  const Vec2 way = Pointer::PointOn(Viewport(), event.position) - *heldAt_ - from;
  Move({horizontal ? way.x : 0, vertical ? way.y : 0});
  const Vec2 back = WayBack(), size = Viewport().Size();
  // The content has followed the finger in full; this takes back what lies past the end, less what
  // Give allows. The next call measures from the finger again, so the give doesn't add up.
  Move(ends == ScrollEnds::Elastic ? back - Vec2{Give(back.x, size.x), Give(back.y, size.y)} : back);
  left_ = content->LocalPosition().Flat();
  // Several moves can fall into one frame, so their ways are summed until OnLateUpdate takes them.
  dragged_ += left_ - from;
}

void ScrollView::OnEndDrag(PointerEvent& event) {
  if (event.finger == heldBy_) heldAt_.reset();
}

void ScrollView::OnScroll(PointerEvent& event) {
  if (!content) return;
  const Vec2 turns = event.delta;
  Stop();
  // A view that scrolls only sideways also follows the ordinary wheel.
  Move(vertical ? Vec2{0, -turns.y * wheelStep} : Vec2{(turns.x + turns.y) * wheelStep, 0});
  Move(WayBack());
}

// ---- each frame

void ScrollView::OnLateUpdate() {
  if (!content) return;
  LayoutNow();
  const float seconds = Time::UnscaledDelta();
  const bool isCaught = velocity != Vec2{} && Pointer::WentDown();
  if (Object* touched = isCaught ? TopmostAt(Pointer::Position()) : nullptr; touched && touched->IsAtOrBelow(object))
    Stop();
  // Emptying the sum makes a finger that rests count as a way of 0 in the next frame.
  if (heldAt_) velocity = SpeedInDrag(velocity, std::exchange(dragged_, {}), seconds);
  for (int axis : {0, 1})
    if (!heldAt_ && Scrolls(axis)) Glide(axis, seconds);
  Tell();
}

void ScrollView::Glide(int axis, float seconds) {
  const float back = WayBack()[axis];
  if (back != 0 && ends == ScrollEnds::Elastic) return SpringBack(axis, seconds);
  float& speed = velocity[axis];
  speed = inertia ? SpeedInGlide(speed, seconds) : 0;
  if (speed == 0 && back == 0) return;
  Vec2 way;
  way[axis] = speed * seconds;
  Move(way);
  // Elastic content may run past its end here; SpringBack takes over in the next frame.
  if (ends == ScrollEnds::Elastic) return;
  way[axis] = WayBack()[axis];
  if (way[axis] != 0) speed = 0;
  Move(way);
}

// Moves the content back like a spring that comes to rest without swinging, however long a frame is.
void ScrollView::SpringBack(int axis, float seconds) {
  float& speed = velocity[axis];
  // The exact solution for a critically damped spring, not a step of a simulation. From 100 at
  // rest, after 0.05 seconds: pull is 2000, left is 0.368, and 73.6 remain.
  const float from = -WayBack()[axis], pull = speed + springSpeed * from, left = std::exp(-springSpeed * seconds);
  float to = (from + pull * seconds) * left;
  speed = (speed - springSpeed * pull * seconds) * left;
  // The curve only approaches 0, so the last bit is cut off.
  if (std::abs(to) < 0.1f) to = speed = 0;
  Vec2 way;
  way[axis] = to - from;
  Move(way);
}

void ScrollView::Tell() {
  const Seen seen = Look();
  if (seen == told_) return;
  // Set before the event, so that a listener's TellAnew still counts in the next frame.
  told_ = seen;
  const Vec2 position = Position(), size = seen.content.Size(), area = seen.area.Size();
  for (int axis : {0, 1}) {
    if (!bars_[axis]) continue;
    bars_[axis]->SetLength(size[axis] > 0 ? area[axis] / size[axis] : 1);
    // With its event, the bar would call SetPosition, which stops the glide.
    bars_[axis]->SetQuietly(position[axis]);
  }
  changed.Raise(position);
}

void ScrollView::Describe(Description& d) {
  using T = ScrollView;
  d.Members<&T::content>();
  d.OptionalMembers<&T::viewport>();
  d.Property("horizontalBar", &T::HorizontalBar, &T::SetHorizontalBar);
  d.Property("verticalBar", &T::VerticalBar, &T::SetVerticalBar);
  d.Members<&T::horizontal, &T::vertical, &T::inertia, &T::ends, &T::changed>();
}
