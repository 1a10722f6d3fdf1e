#include "training/views/fading_panel.h"

#include "engine/widgets/canvas_group.h"

namespace Ikusei {

static const KnownComponent<FadingPanel> known;

CanvasGroup& FadingPanel::Group() { return *object.Get<CanvasGroup>(); }
bool FadingPanel::IsShown() const { return object.IsActiveSelf(); }

void FadingPanel::Show(bool isAnimate, std::function<void()> onFinish) {
  fadeTweener.Complete();
  if (IsShown()) return onFinish ? onFinish() : void();
  object.SetActive(true);
  const Tween fade = fadeTweener = FadeTo(Group(), 1, fadeTime).OnComplete([this, onFinish] {
    Group().SetInteractable(true);
    if (onFinish) onFinish();
  });
  if (!isAnimate) fade.Complete();
}

void FadingPanel::Hide(bool isAnimate, std::function<void()> onFinish) {
  fadeTweener.Complete();
  if (!IsShown()) return onFinish ? onFinish() : void();
  Group().SetInteractable(false);
  const Tween fade = fadeTweener = FadeTo(Group(), 0, fadeTime).OnComplete([this, onFinish] {
    object.SetActive(false);
    if (onFinish) onFinish();
  });
  if (!isAnimate) fade.Complete();
}

Task<> FadingPanel::FadeOut() {
  Hide();
  if (IsShown()) co_await fadeTweener;
}

}  // namespace Ikusei
