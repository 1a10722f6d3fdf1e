// SwipeMoveButton: follows the finger that pressed it, and reports where the drag began and ended.
#pragma once

#include "core/geometry.h"
#include "engine/component.h"

class SwipeMoveButton : public Component {
 public:
  using Callback = std::function<void(Vec2 position)>;  // the position of the button's object, from its parent's pivot
  void Initialize(Callback onTouch, Callback onRelease);

  void OnPointerDown(PointerEvent&) override;
  void OnPointerClick(PointerEvent&) override;
  void OnUpdate() override;
  void OnDisable() override { isHold = false; }  // if it is hidden while it is held, onRelease isn't called

 private:
  void Follow();
  void Release();

  Callback onTouch, onRelease;
  bool isHold = false, isCalledOnTouch = false;
  Vec2 lastPos;
  double lastHeld = 0;
};
