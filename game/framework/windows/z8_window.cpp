/*
 * Moves a window between hidden and shown by animating scale and alpha together, one sequence at a
 * time. Open and Close complete the running animation, set the starting state and call Animate,
 * whose end callback sets the final state and runs the caller's action. Open records the scale
 * that Close puts back.
 */
#include "framework/windows/z8_window.h"

#include "engine/description.h"
#include "engine/time.h"
#include "engine/widgets/canvas_group.h"
#include "engine/widgets/dropdown.h"
#include "framework/controls/back_key_manager.h"
#include "framework/controls/control_sound.h"

static const KnownComponent<Z8Window> knownZ8Window;

constexpr float hiddenScale = 0.3f;

void Z8Window::Open(std::function<void()> finishAction) {
  Dropdown::CloseOpenList();  // the list would stay in front of the window
  // This must come before LocalScale is read: completing a close restores originalScale and hides
  // the object. Otherwise the small scale of the animation would be recorded as the original, and
  // the late callback would hide the reopened window.
  animation.Complete();
  openedAt = Time::UnscaledNow();
  SetTakesTaps(false);
  Object& window = WindowObject();
  originalScale = window.LocalScale();
  window.SetLocalScale({hiddenScale, hiddenScale, originalScale.z});
  WindowCanvasGroup().SetAlpha(0);
  object.SetActive(true);
  Animate({1, 1, isKeepZScale ? originalScale.z : 0}, 1, Ease::Default, [this, finishAction] {
    SetTakesTaps(true);
    if (finishAction) finishAction();
  });
  BackKeyManager::WaitFor(WindowCanvasGroup());
  PlayControlSound(openSE);
}

// Until the window is hidden it keeps catching taps, so that none reaches what lies behind.
void Z8Window::Close(std::function<void()> finishAction) {
  animation.Complete();
  SetTakesTaps(true);
  Animate({hiddenScale, hiddenScale, WindowObject().LocalScale().z}, 0, Ease::InQuad, [this, finishAction] {
    object.SetActive(false);
    SetTakesTaps(false);
    // Once hidden, the window gets its full alpha and scale back, so the next Open records the
    // true scale and not hiddenScale.
    WindowCanvasGroup().SetAlpha(1);
    WindowObject().SetLocalScale(originalScale);
    if (finishAction) finishAction();
  });
}

void Z8Window::Animate(Vec3 scale, float alpha, Ease ease, std::function<void()> then) {
  const Sequence sequence(*this);
  sequence.Join(ScaleTo(WindowObject(), scale, openDuration).SetEase(ease));
  sequence.Join(FadeTo(WindowCanvasGroup(), alpha, openDuration));
  animation = sequence.SetUnscaled().OnComplete(std::move(then));
}

CanvasGroup& Z8Window::WindowCanvasGroup() {
  if (!_canvas) _canvas = object.Get<CanvasGroup>();
  if (!_canvas) _canvas = object.Add<CanvasGroup>();
  return *_canvas;
}

void Z8Window::SetTakesTaps(bool takes) {
  WindowCanvasGroup().SetInteractable(takes);
  WindowCanvasGroup().SetTakesTaps(takes);
}

void Z8Window::Describe(Description& d) {
  d.OptionalField("windowObject", &Z8Window::_windowObject);
  d.OptionalField("canvas", &Z8Window::_canvas);
  d.Members<&Z8Window::openSE, &Z8Window::isKeepZScale>();
}
