// SystemButtonsView: log, skip, auto and menu.
#pragma once

#include "engine/component.h"
#include "engine/event.h"
#include "training/rules/run_values.h"

namespace Ikusei {

class SystemButtonsView : public Component {
 public:
  Event<> onClickLogButton, onClickSkipButton, onClickAutoButton, onClickMenuButton;
  Event<> onLongClickSkipButton, onLongClickAutoButton;

  void Show(bool /*isAnimate*/) {}
  void Hide(bool /*isAnimate*/) {}
  void SetLog(bool /*isOpen*/) {}
  void SetSkip(bool) {}
  void SetAuto(bool) {}
  void SetEnabled(bool) {}
  void SetEnabledAutoButton(bool) {}
};

}  // namespace Ikusei
