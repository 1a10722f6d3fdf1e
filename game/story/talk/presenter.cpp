/*
 * Fades a screen in and out through the alpha of its canvas group and controls its taps meanwhile.
 * Initialize comes first: it makes the screen transparent and, within a stack, blocks the stack's
 * tap shield until ShowScreenAnimation has finished fading.
 */
#include "story/talk/presenter.h"

#include "engine/widgets/canvas_group.h"

namespace CaulisEvent {

static const KnownComponent<CaulisEventScreenAnimator> knownCaulisEventScreenAnimator;

void CaulisEventScreenAnimator::Initialize() {
  if (const auto* stack = object.GetInParents<Home::CaulisScreenStack>()) opening.emplace(stack->TapShield());
  _canvasGroup->SetTakesTaps(false);
  _canvasGroup->SetAlpha(0);
}

Task<> CaulisEventScreenAnimator::ShowScreenAnimation(bool isHideOtherScreen) {
  _canvasGroup->SetTakesTaps(true);  // from the beginning, since a tap on the screen below would open another one
  {
    const TapBlock untilShown(_canvasGroup);
    co_await FadeTo(*_canvasGroup, 1, FadeTime);
  }
  // Released only after the fade, and before the other screens are hidden. Without a stack there
  // is nothing to release.
  opening.reset();
  auto* const stack = object.GetInParents<Home::CaulisScreenStack>();
  if (isHideOtherScreen && stack) stack->InActiveScreenWithoutForemostViewers();
}

Task<> CaulisEventScreenAnimator::HideScreenAnimation() {
  _canvasGroup->SetTakesTaps(false);
  co_await FadeTo(*_canvasGroup, 0, FadeTime);
}

void CaulisEventScreenAnimator::Describe(Description& d) { d.Members<&CaulisEventScreenAnimator::_canvasGroup>(); }

}  // namespace CaulisEvent
