// Z8Window: the pop-in window of nearly every screen. It grows and fades in, takes taps when it is open, and fades out.
#pragma once

#include "core/geometry.h"
#include "engine/motion/tween.h"
#include "engine/object.h"
#include "util/common_se.h"

class CanvasGroup;

class Z8Window : public Component {
 public:
  // The action runs when the window is open and takes taps, or when it is closed and hidden. Opening during the closing
  // animation, or the reverse, completes that animation first.
  void Open(std::function<void()> finishAction = {});
  void Close(std::function<void()> finishAction = {});
  CanvasGroup& WindowCanvasGroup();
  double OpenedAt() const { return openedAt; }  // when it last began to open, in unscaled time

  static void Describe(Description& d);

 private:
  Object& WindowObject() { return _windowObject ? *_windowObject : object; }
  void SetTakesTaps(bool takes);
  void Animate(Vec3 scale, float alpha, Ease ease, std::function<void()> then);

  static constexpr double openDuration = 0.1;

  Ref<Object> _windowObject;  // the object that grows; by default the window. Not a canvas, whose scale fits the screen
  Ref<CanvasGroup> _canvas;   // the group that fades; by default the one on the window's own object
  Manager::CommonSE openSE = Manager::CommonSE::none;
  bool isKeepZScale = false;
  Vec3 originalScale{0, 0, 0};
  double openedAt = -1;
  Tween animation;
};
