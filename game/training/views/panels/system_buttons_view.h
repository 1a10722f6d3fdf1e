// SystemButtonsView: log, skip, auto and menu.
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

  // A button whose function is on is pink.
  void SetLog(bool isOpen);
  void SetSkip(bool isSkip);
  void SetAuto(bool isOn);
  void SetEnabled(bool enabled);
  void SetEnabledAutoButton(bool enabled);
  void Disable();  // all four, which turn grey

  Ref<Z8Button> autoButton;
  void OnCreate() override;
  static void Describe(Description& d);

 private:
  Ref<FadingPanel> panel;
  Ref<Z8Button> logButton, skipButton, menuButton;
  Ref<Object> lockedNote;  // tells when they can be used
  bool isAuto = false;
};

}  // namespace Ikusei
