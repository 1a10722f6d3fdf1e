#pragma once

#include "engine/component.h"
#include "engine/event.h"
#include "engine/field_value.h"

class ScrollBar;

enum class ScrollEnds { Clamped, Elastic };  // at its ends the content stops, or gives way and springs back
std::span<const EnumName<ScrollEnds>> NamesOf(ScrollEnds);

// Shows a part of its content, which the player moves with a finger or the wheel. It glides on when let go.
class ScrollView : public Component {
 public:
  Ref<Object> content;   // a child of the viewport
  Ref<Object> viewport;  // the visible area; if unset, this object
  bool horizontal = false, vertical = true;
  bool inertia = true;
  ScrollEnds ends = ScrollEnds::Elastic;
  Event<Vec2> changed;             // with the position, at most once a frame
  void TellAnew() { told_ = {}; }  // raises `changed` in this frame, even if the content hasn't moved

  Vec2 Position() const;  // 0 to 1: {0, 1} is the upper left end; 0 where there is nothing to scroll
  void SetPosition(Vec2 position);
  float HorizontalPosition() const { return Position().x; }
  void SetHorizontalPosition(float position) { SetPosition({position, Position().y}); }
  float VerticalPosition() const { return Position().y; }  // 1: the top
  void SetVerticalPosition(float position) { SetPosition({Position().x, position}); }

  const Ref<ScrollBar>& HorizontalBar() const { return bars_[0]; }
  void SetHorizontalBar(const Ref<ScrollBar>& bar) { SetBar(0, bar); }
  const Ref<ScrollBar>& VerticalBar() const { return bars_[1]; }
  void SetVerticalBar(const Ref<ScrollBar>& bar) { SetBar(1, bar); }

  Vec2 velocity;  // the content's speed in units per second
  void Stop() { velocity = {}; }

  // Overrides of these hooks must call them.
  void OnLateUpdate() override;
  void OnDisable() override;
  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;
  void OnScroll(PointerEvent& event) override;

  static void Describe(Description& d);

 private:
  struct Seen {  // the content and the area that shows it, both from the viewport's pivot
    Rect content, area;
    bool operator==(const Seen&) const = default;
  };
  const Object& Viewport() const { return viewport ? *viewport : object; }
  bool Scrolls(int axis) const { return axis == 0 ? horizontal : vertical; }
  Seen Look() const;
  Vec2 WayBack() const;  // how far the content has to move to fill the area again
  void SetBar(int axis, const Ref<ScrollBar>& bar);
  void Move(Vec2 way);
  void Glide(int axis, float seconds);
  void SpringBack(int axis, float seconds);
  void Tell();

  Ref<ScrollBar> bars_[2];
  std::optional<Vec2> heldAt_;  // while it is dragged: where the finger holds the content
  int64_t heldBy_ = 0;
  Vec2 left_;     // the content's position after the finger's last move
  Vec2 dragged_;  // how far it moved the content in this frame
  Seen told_;
};
