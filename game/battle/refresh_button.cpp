/*
 * Locks the button and spins the icon while one request is out, then restores both.
 */
#include "battle/refresh_button.h"

#include "engine/motion/tween.h"
#include "framework/controls/usable.h"
#include "framework/controls/z8_button.h"
#include "net/post_and_wait.h"

Task<bool> PostRefresh(Manager::ApiRecord request, Ref<Z8Button> button, Ref<Object> icon) {
  SetUsable(*button, false);
  // Two whole turns per loop at constant speed, so no restart shows a jump.
  const Tween turning = RotateTo(*icon, -720, 1.8, Turn::Full).SetEase(Ease::Linear).SetLoops(-1, Loop::Restart);
  const bool isAnswered = co_await Manager::PostAndWait(std::move(request));
  turning.Kill();
  icon->SetLocalRotation({});
  SetUsable(*button, true);
  co_return isAnswered;
}
