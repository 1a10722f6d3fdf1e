/*
 * Passes taps on the buttons on as events of the view, and controls which buttons can be seen and
 * used. Initialize connects them and settles the layout. A mode then hands over its own button
 * with SetSpecialButton, and from then on GetButton finds it for the methods that enable or grey
 * out a command. The back key replaces the panel with a dialog, whose answer either brings the
 * panel back or raises onInterruption.
 */
#include "training/views/panels/action_buttons_view.h"

#include "data/player/tutorial_util.h"
#include "framework/controls/z8_button.h"
#include "framework/reading_time.h"
#include "training/views/ikusei_view_util.h"
#include "training/views/windows/run_dialogs.h"

namespace Ikusei {

void BasicActionButton::Initialize(Callback<> onClick) { specialButton->OnClick.Add(std::move(onClick)); }
Z8Button& BasicActionButton::GetSpecialButton() { return *specialButton; }
void BasicActionButton::Describe(Description& d) { d.Members<&BasicActionButton::specialButton>(); }
static const KnownComponent<BasicActionButton> knownBasic;

// Places a button opposite its counterpart, so that the row is balanced.
static void Mirror(Object& button, const Object& counterpart) {
  // Only x changes sign, so a counterpart at (-200, 30) puts the button at (200, 30). These are
  // local positions: both need parents with the same centre.
  const Vec3 place = counterpart.LocalPosition();
  button.SetLocalPosition({-place.x, place.y, 0});
}

void ActionButtonsView::Initialize(bool existItemDirectButton) {
  Forward(commuButton->OnClick, onClickCommuButton);
  Forward(restButton->OnClick, onClickRestButton);
  Forward(seeButton->OnClick, onClickSageBookButton);
  Forward(specialInfoButton->OnClick, onClickSpecialInfoButton);
  Forward(itemDirectButton->OnClick, onClickItemDirectButton);
  Forward(disasterAppearingButton->OnClick, onClickDisasterAppearingButton);
  Forward(disasterCancelSettingButton->OnClick, onClickDisasterCancelSettingButton);
  itemDirectButton->object.SetActive(existItemDirectButton);
  // Without the item button, the book's button moves opposite the rest button to fill the gap.
  if (!existItemDirectButton) Mirror(seeButton->object, restButton->object);
}

void ActionButtonsView::SetDisasterButtons(bool isDisasterAppearing, bool isShowDisasterCancelSetting) {
  disasterAppearingButton->object.SetActive(isDisasterAppearing);
  disasterCancelSettingButton->object.SetActive(isShowDisasterCancelSetting);
}

void ActionButtonsView::Show(bool isAnimate) {
  // Checked at each Show, so the back key returns with the first Show after the tutorial has moved
  // on.
  backKeyObj->SetActive(TutorialUtil::TutorialValue() != TutorialUtil::flag_ikusei);
  panel->Show(isAnimate);
  NoteEndOfReading();
}

void ActionButtonsView::OnBackKey() {
  onAskInterruption.Raise();
  // Declining shows the panel directly, without the tutorial check in Show. After agreement the
  // panel stays hidden, and the listeners of onInterruption take over.
  AskInterruption({*this, [this] { panel->Show(); }}, {*this, [this] { onInterruption.Raise(); }});
  panel->Hide();
}

Z8Button* ActionButtonsView::GetButton(CommandType command) const {
  // The order must follow the values of CommandType, which start at 1 here: command 2 gives index
  // 1, the mode's button.
  const std::array buttons{commuButton, specialButton, restButton, seeButton};
  // A command of 0 wraps round to the largest size_t, fails the range check below and gives null.
  const size_t index = size_t(command) - 1;
  return index < buttons.size() && buttons[index] ? &*buttons[index] : nullptr;
}

void ActionButtonsView::SetEnableButton(const std::vector<CommandType>& actions) {
  using enum CommandType;
  // Visits all four commands, so one that is missing from the list is greyed out rather than left
  // as it was. Commands without a button are skipped.
  for (const CommandType command : {Commu, Special, Rest, SageBook})
    if (Z8Button* button = GetButton(command))
      IkuseiUtil::SetEnabledGrayscaleButton(*button, std::ranges::count(actions, command) > 0);
}

void ActionButtonsView::SetUnableButton(CommandType command) {
  if (Z8Button* button = GetButton(command)) IkuseiUtil::SetEnabledGrayscaleButton(*button, false);
}

void ActionButtonsView::SetActionButtonEnabledInTutorial(CommandType command, bool isEnabled) {
  if (Z8Button* button = GetButton(command)) button->SetOn(isEnabled);
}

void ActionButtonsView::SetUnUseItemNum(int num) {
  unUseItemNum->SetActive(num != 0);
  unUseItemNumText->SetText(std::to_string(num));
}

// The mode's button and that of the interactions share the middle.
void ActionButtonsView::SetSpecialButton(Z8Button& button) {
  // Until this is set, GetButton returns null for the mode's command and the interactions' button
  // keeps its own place.
  specialButton = &button;
  Mirror(commuButton->object, *specialSlot);
}

void ActionButtonsView::SetActiveSpecialInfoButton(bool isActive) { specialInfoButton->object.SetActive(isActive); }
// Turns off input only. Whether the button can be seen is up to SetActiveSpecialInfoButton, which
// doesn't turn it on again.
void ActionButtonsView::SetUnableSpecialInfoButton() { specialInfoButton->SetOn(false); }

void ActionButtonsView::Describe(Description& d) {
  using T = ActionButtonsView;
  d.Members<&T::panel, &T::commuButton, &T::restButton, &T::seeButton, &T::specialInfoButton, &T::itemDirectButton,
            &T::disasterAppearingButton, &T::disasterCancelSettingButton, &T::specialSlot, &T::backKeyObj,
            &T::unUseItemNum, &T::unUseItemNumText, &T::OnBackKey>();
}
static const KnownComponent<ActionButtonsView> knownActionButtonsView;

}  // namespace Ikusei
