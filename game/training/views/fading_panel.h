// FadingPanel: a part of the training screen that fades in and out, and is inactive while hidden. Its controls work
// only when it is fully shown. A finger on the panel completes the fade, so that a player who knows where a button
// appears can tap it at once. Templates use the style "ikusei.panel", which starts hidden.
#pragma once

#include "engine/component.h"
#include "engine/motion/tween.h"

class CanvasGroup;

namespace Ikusei {

class FadingPanel : public Component {
 public:
  static constexpr double fadeTime = 0.1;

  // These first complete a running fade. onFinish always runs: before the call returns if there is nothing to fade.
  void Show(bool isAnimate = true, Callback<> onFinish = {});
  void Hide(bool isAnimate = true, Callback<> onFinish = {});
  Task<> FadeOut(bool isAnimate = true);
  bool IsShown() const { return isShown; }  // also true while it fades in

  void OnPointerEnter(PointerEvent&) override;

 private:
  CanvasGroup& Group();
  Tween fadeTweener;
  bool isShown = false;
};

}  // namespace Ikusei
