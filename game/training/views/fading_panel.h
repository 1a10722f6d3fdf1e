// FadingPanel: a part of the training screen that fades in and out, and is inactive while it is hidden. Its controls
// work only when it is fully shown, which a finger on it speeds up: whoever knows where a button will be taps it at
// once. The style "ikusei.panel" is one, and starts hidden.
#pragma once

#include "engine/component.h"
#include "engine/motion/tween.h"

class CanvasGroup;

namespace Ikusei {

class FadingPanel : public Component {
 public:
  static constexpr double fadeTime = 0.1;

  // Each completes a running fade first. onFinish always runs: inside the call when there is nothing to fade.
  void Show(bool isAnimate = true, Callback<> onFinish = {});
  void Hide(bool isAnimate = true, Callback<> onFinish = {});
  Task<> FadeOut(bool isAnimate = true);
  bool IsShown() const { return isShown; }  // or fading in

  void OnPointerEnter(PointerEvent&) override;

 private:
  CanvasGroup& Group();
  Tween fadeTweener;
  bool isShown = false;
};

}  // namespace Ikusei
