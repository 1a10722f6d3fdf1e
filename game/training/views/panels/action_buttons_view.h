// ActionButtonsView: the buttons with which the player chooses the action of a turn.
#pragma once

#include "engine/event.h"
#include "training/views/fading_panel.h"
#include "training/views/marks.h"

class Z8Button;

namespace Ikusei {

// For a mode whose button needs no more than a press.
class BasicActionButton : public Component {
 public:
  void Initialize(Callback<> onClick);
  Z8Button& GetSpecialButton();
  static void Describe(Description& d);

 private:
  Ref<Z8Button> specialButton;
};

class ActionButtonsView : public Component {
 public:
  Event<> onClickCommuButton, onClickRestButton, onClickSageBookButton, onClickSpecialInfoButton,
      onClickItemDirectButton;
  Event<> onClickDisasterAppearingButton, onClickDisasterCancelSettingButton;
  Event<> onAskInterruption, onInterruption;  // before the back key's dialog, and when the player has agreed

  void Initialize(bool existItemDirectButton);
  void Show(bool isAnimate);
  void SetDisasterButtons(bool isDisasterAppearing, bool isShowDisasterCancelSetting);

  Z8Button* GetButton(CommandType command) const;                 // null for a mode without a button
  void SetEnableButton(const std::vector<CommandType>& actions);  // the others turn grey
  void SetUnableButton(CommandType command);
  void SetActionButtonEnabledInTutorial(CommandType command, bool isEnabled);  // its look stays
  void SetUnUseItemNum(int num);

  // ---- a mode's button
  Object& GetTransform() { return *specialSlot; }  // its parent
  void SetSpecialButton(Z8Button& button);
  void SetActiveSpecialInfoButton(bool isActive);
  void SetUnableSpecialInfoButton();

  Ref<FadingPanel> panel;  // tutorials lift it, or its "CommuButton", "RestButton" and "SeeButton"
  static void Describe(Description& d);

 private:
  void OnBackKey();

  Ref<Z8Button> commuButton, restButton, seeButton, specialButton, specialInfoButton, itemDirectButton;
  Ref<Z8Button> disasterAppearingButton, disasterCancelSettingButton;
  Ref<Object> specialSlot, backKeyObj, unUseItemNum;
  Ref<Text> unUseItemNumText;
};

}  // namespace Ikusei
