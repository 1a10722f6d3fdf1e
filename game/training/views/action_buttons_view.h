// ActionButtonsView: the buttons with which the player chooses the action of a turn.
#pragma once

#include "engine/component.h"
#include "engine/event.h"
#include "training/rules/run_values.h"

class Z8Button;

namespace Ikusei {

class ActionButtonsView : public Component {
 public:
  Event<> onClickCommuButton, onClickRestButton, onClickSageBookButton, onClickSpecialInfoButton,
      onClickItemDirectButton;
  Event<> onClickDisasterAppearingButton, onClickDisasterCancelSettingButton;
  Event<> onAskInterruption, onInterruption;  // before the back key's dialog, and when the player has agreed

  void Initialize(bool /*existItemDirectButton*/) {}
  void Show(bool /*isDisasterAppearing*/, bool /*isShowDisasterCancelSetting*/, bool /*isAnimate*/) {}
  void Hide(bool /*isAnimate*/, std::function<void()> onFinish) { onFinish(); }
  void SetEnableButton(const std::vector<CommandType>&) {}
  void SetUnUseItemNum(int) {}
  void SetActiveSpecialInfoButton(bool) {}
  void SetSpecialButton(Z8Button&) {}
  Object& GetTransform() { return object; }  // the parent of a mode's button, which places itself
};

}  // namespace Ikusei
