// ActionButtonsView: the buttons with which the player chooses the action of a turn.
#pragma once

#include "engine/event.h"
#include "training/views/fading_panel.h"
#include "training/views/marks.h"

class Z8Button;

namespace Ikusei {

// An action button without any display, for modes that need no more.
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
  Event<> onAskInterruption, onInterruption;  // raised before the back key's dialog, and when the player has agreed

  // existItemDirectButton: there is a button that opens the items directly.
  void Initialize(bool existItemDirectButton);
  void Show(bool isAnimate);
  void SetDisasterButtons(bool isDisasterAppearing, bool isShowDisasterCancelSetting);

  Z8Button* GetButton(CommandType command) const;                 // null if the mode has no such button
  void SetEnableButton(const std::vector<CommandType>& actions);  // enables these, and greys out the others
  void SetUnableButton(CommandType command);
  void SetActionButtonEnabledInTutorial(CommandType command, bool isEnabled);  // doesn't change how the button looks
  void SetUnUseItemNum(int num);  // the number of unused items on their button; 0 hides it

  // ---- a mode's button
  Object& GetTransform() { return *specialSlot; }  // the parent of the mode's button
  void SetSpecialButton(Z8Button& button);
  void SetActiveSpecialInfoButton(bool isActive);  // the button that explains the mode
  void SetUnableSpecialInfoButton();

  Ref<FadingPanel> panel;  // tutorials highlight it, or its objects "CommuButton", "RestButton" and "SeeButton"
  static void Describe(Description& d);

 private:
  void OnBackKey();

  Ref<Z8Button> commuButton, restButton, seeButton, specialButton, specialInfoButton, itemDirectButton;
  Ref<Z8Button> disasterAppearingButton, disasterCancelSettingButton;
  Ref<Object> specialSlot, backKeyObj, unUseItemNum;
  Ref<Text> unUseItemNumText;
};

}  // namespace Ikusei
