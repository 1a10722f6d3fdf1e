/*
 * Passes button taps on to the view's events, and paints each button from two facts: whether it is
 * on, and whether its function is running. The second fact comes from the caller at each call,
 * except for auto: isAuto remembers it, so that the button can be repainted when it is merely
 * enabled or disabled. The locked note appears when all buttons are disabled together, and goes
 * when auto is enabled again.
 */
#include "training/views/panels/system_buttons_view.h"

#include "framework/controls/usable.h"
#include "framework/controls/z8_button.h"

namespace Ikusei {

static void ShowState(Z8Button& button, bool isOn) {
  // Otherwise the night picture would stay dark.
  button.TargetImage()->SetSprite(ViewSprite(!button.IsOn() ? "run_plate"
                                             : isOn         ? "run_plate_pink"
                                                            : "run_plate_night"));
  Dim(*button.TargetImage(), !button.IsOn());
}

void SystemButtonsView::OnCreate() {
  Forward(logButton->OnClick, onClickLogButton);
  Forward(skipButton->OnClick, onClickSkipButton);
  Forward(autoButton->OnClick, onClickAutoButton);
  Forward(menuButton->OnClick, onClickMenuButton);
  Forward(skipButton->OnLongClick, onLongClickSkipButton);
  Forward(autoButton->OnLongClick, onLongClickAutoButton);
}

void SystemButtonsView::SetLog(bool isOpen) { ShowState(*logButton, isOpen); }
void SystemButtonsView::SetSkip(bool isSkip) { ShowState(*skipButton, isSkip); }

void SystemButtonsView::SetAuto(bool isOn) {
  isAuto = isOn;
  ShowState(*autoButton, isAuto);
}

void SystemButtonsView::SetEnabled(bool enabled) { panel->object.Get<CanvasGroup>()->SetTakesTaps(enabled); }

// SetOn must come before ShowState, which reads IsOn to choose the picture. Disable leaves isAuto
// alone, so a button that was pink before it turns pink again here.
void SystemButtonsView::SetEnabledAutoButton(bool enabled) {
  autoButton->SetOn(enabled);
  ShowState(*autoButton, isAuto);
  if (enabled) lockedNote->SetActive(false);
}

void SystemButtonsView::Disable() {
  for (const Ref<Z8Button>& button : {logButton, skipButton, autoButton, menuButton}) {
    button->SetOn(false);
    ShowState(*button, false);
  }
  lockedNote->SetActive(true);
}

void SystemButtonsView::Describe(Description& d) {
  using T = SystemButtonsView;
  d.Members<&T::panel, &T::logButton, &T::skipButton, &T::autoButton, &T::menuButton, &T::lockedNote>();
}
static const KnownComponent<SystemButtonsView> knownSystemButtonsView;

}  // namespace Ikusei
