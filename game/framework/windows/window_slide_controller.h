// WindowSlideController: turns the pages of a window when it is dragged left or right, once a press.
#pragma once

#include "engine/event.h"
#include "engine/object.h"
#include "util/common_se.h"

class Z8Button;

class WindowSlideController : public Component {
 public:
  // left: shows the previous page; right: shows the next one. Neither is called while its arrow is hidden.
  void SetSlideAction(std::function<void()> left, std::function<void()> right);

  void OnPointerDown(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  static void Describe(Description& d);

 private:
  void Flip(const Ref<Object>& arrow, const Event<>& event);

  float moveThreshold = 0;  // pixels on a phone
  Manager::CommonSE slideSe = Manager::CommonSE::none;
  Ref<Z8Button> z8Button;                           // on the same object; a drag that turns the page does not click it
  Ref<Object> leftArrow, rightArrow;                // shown where there is a page
  Event<> OnPointerDown_Left, OnPointerDown_Right;  // the player turns to the previous page, or to the next

  bool canDrag = false;
};
