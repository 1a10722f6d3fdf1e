// SystemButtonsView: the buttons for log, skip, auto and menu.
#pragma once

#include "training/views/fading_panel.h"
#include "training/views/marks.h"

class Z8Button;

namespace Ikusei {

class SystemButtonsView : public Component {
 public:
  Event<> onClickLogButton, onClickSkipButton, onClickAutoButton, onClickMenuButton;
  Event<> onLongClickSkipButton, onLongClickAutoButton;

  void Show(bool isAnimate) { panel->Show(isAnimate); }
  void Hide(bool isAnimate) { panel->Hide(isAnimate); }

  // These colour a button pink while its function is on.
  void SetLog(bool isOpen);
  void SetSkip(bool isSkip);
  void SetAuto(bool isOn);
  void SetEnabled(bool enabled);  // whether the buttons take taps; doesn't change how they look
  void SetEnabledAutoButton(bool enabled);
  void Disable();  // greys out all four buttons, and says when they can be used again

  Ref<Z8Button> autoButton;
  void OnCreate() override;
  static void Describe(Description& d);

 private:
  Ref<FadingPanel> panel;
  Ref<Z8Button> logButton, skipButton, menuButton;
  Ref<Object> lockedNote;  // says when the buttons can be used again
  bool isAuto = false;
};

}  // namespace Ikusei
