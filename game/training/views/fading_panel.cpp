/*
 * Runs the fades of a panel through a single tween, whose completion callback carries the final
 * step, so that a fade cut short ends in the same state as one that ran its course.
 */
#include "training/views/fading_panel.h"

#include "engine/widgets/canvas_group.h"

namespace Ikusei {

static const KnownComponent<FadingPanel> knownFadingPanel;

CanvasGroup& FadingPanel::Group() { return *object.Get<CanvasGroup>(); }

void FadingPanel::Show(bool isAnimate, Callback<> onFinish) {
  fadeTweener.Complete();
  if (std::exchange(isShown, true)) return onFinish();
  object.SetActive(true);
  const Tween fade = fadeTweener = FadeTo(Group(), 1, fadeTime).OnComplete([this, onFinish] {
    Group().SetInteractable(true);
    onFinish();
  });
  // Completing the tween runs its callback, so the controls are enabled here too.
  if (!isAnimate) fade.Complete();
}

void FadingPanel::Hide(bool isAnimate, Callback<> onFinish) {
  fadeTweener.Complete();
  if (!std::exchange(isShown, false)) return onFinish();
  Group().SetInteractable(false);
  const Tween fade = fadeTweener = FadeTo(Group(), 0, fadeTime).OnComplete([this, onFinish] {
    object.SetActive(false);
    onFinish();
  });
  if (!isAnimate) fade.Complete();
}

void FadingPanel::OnPointerEnter(PointerEvent&) {
  // A fade-out isn't hurried, because isShown is already false by then.
  if (isShown) fadeTweener.Complete();
}

Task<> FadingPanel::FadeOut(bool isAnimate) {
  Hide(isAnimate);
  if (fadeTweener.IsPlaying()) co_await fadeTweener;
}

}  // namespace Ikusei
