/*
 * Derives each button's look from the state that Refresh picks out of the beast's points, level
 * and satiety, and turns taps into events. Both Refresh methods end up in SetState, which shows or
 * hides the parts of the button and lowers it when it stops being available. Press and
 * SetActiveDoCommandButton share isRaised, the flag that tells a first tap from a second.
 * SetCommand has to come before a contact button's Refresh, which compares against the stored
 * command's level and cost.
 */
#include "caulis/contact/command_buttons.h"

#include "caulis/contact/countdowns.h"
#include "caulis/contact/reactions.h"
#include "data/caulis/event_tables.h"
#include "data/data_manager.h"
#include "engine/draw/image.h"
#include "engine/text/text.h"
#include "resources/audio_manager.h"
#include "resources/show_sprite.h"

using namespace Manager;

namespace CaulisEvent {

static const KnownComponent<ContactCommandButton> knownContact;
static const KnownComponent<FeedingCommandButton> knownFeeding;

// ---- what all buttons share

void CommandButtonBase::SetCommand(const CaulisBeastInteractionCommandInfo& info) {
  command = info;
  _commandText->SetText(info.command_name);
  SetUseItemCountText(info.cost_point);
}

void CommandButtonBase::SetUseItemCountText(int needItemCount) {
  _costPointText->SetText(fmt::format("-{}", needItemCount));
}

void CommandButtonBase::SetState(State now) {
  // Lowering has to happen while the old state is still stored: SetActiveDoCommandButton does
  // nothing unless the state is Available, so after the assignment a raised button would stay
  // raised.
  if (now != State::Available) SetActiveDoCommandButton(false);
  state = now;
  _nonAvailableTransform->SetActive(state == State::Greyed);
  _normalRectTransform->SetActive(state != State::Locked);
}

void CommandButtonBase::SetActiveDoCommandButton(bool isActive) {
  if (state != State::Available || isActive == isRaised) return;
  isRaised = isActive;
  _selectedRectTransform->SetActive(isRaised);
  _tapToGoImage->SetActive(isRaised);
  // The highlight loops until it is killed, so it must end before the scale and position are
  // reset, or it would go on moving the body.
  _highlightSequence.Kill();
  _normalRectTransform->SetLocalScale(1);
  _normalRectTransform->SetAnchoredPosition({0, 0});
  if (isRaised) PlayHighlight();
}

void CommandButtonBase::PlayHighlight() {
  Object& body = *_normalRectTransform;
  ScaleTo(body, 1.05f, 0.05);
  _highlightSequence = Sequence(*this);
  _highlightSequence.Append(MoveAnchoredYTo(body, 10, 0.4)).Append(MoveAnchoredYTo(body, 0, 0.8)).SetLoops(-1);
}

void CommandButtonBase::Press() {
  using namespace BeastResponseConstantData;
  if (state != State::Available) return;
  // Read before the button is raised, since raising sets isRaised and every tap would then count
  // as the second. On a real second tap the raising call returns early and the highlight runs on
  // undisturbed.
  const bool isSecondTap = isRaised;
  AudioManager::Instance()->PlaySe(isSecondTap ? DoCommandSeFileName : SelectCommandSeFileName);
  SetActiveDoCommandButton(true);
  (isSecondTap ? onConfirmed : onSelected).Raise();
}

void CommandButtonBase::Describe(Description& d) {
  using T = CommandButtonBase;
  d.Members<&T::_commandText, &T::_costPointText, &T::_normalRectTransform, &T::_selectedRectTransform,
            &T::_tapToGoImage, &T::_nonAvailableTransform, &T::Press>();
}

// ---- contacts

void ContactCommandButton::Refresh(int contactPoint, int sympathyLevel) {
  // The lock takes precedence over the cost. With key_level 3 and cost_point 10, level 2 gives
  // Locked whatever the points; at level 3, 9 points give Greyed and 10 give Available.
  const bool isLocked = sympathyLevel < command.key_level;
  _lockedRectTransform->SetActive(isLocked);
  _nonAvailableText->SetText(fmt::format("共鳴度\nLv.{}で\n解放", command.key_level));
  SetState(isLocked ? State::Locked : contactPoint < command.cost_point ? State::Greyed : State::Available);
}

void ContactCommandButton::Describe(Description& d) {
  CommandButtonBase::Describe(d);
  d.Members<&ContactCommandButton::_lockedRectTransform, &ContactCommandButton::_nonAvailableText>();
}

// ---- feeding

void FeedingCommandButton::Refresh(const BeastInteractionData& beast, ItemID food) {
  const int most = Store().caulisGlobalTable->GetSatietyDegreeMax();
  // The feedings still possible, never below 0. With a maximum of 5 and a satiety of 3, room is 2,
  // the gauge fills to 0.4 and the text reads 2.
  const int room = std::max(0, most - beast.satiety_degree);
  const bool isFull = room == 0, hasFood = food != ItemID::none;
  // A missing food doesn't grey the button: it can still be pressed, and a label in place of the
  // cost shows that no food is selected.
  SetState(isFull ? State::Greyed : State::Available);
  ResetSatietyDegreeButton->SetActive(isFull);
  _satietyDegreeGaugeParent->SetActive(!isFull);
  _satietyDegreeGaugeImage->SetFillAmount(float(room) / float(std::max(1, most)));
  _remainFeedingCountText->SetText(std::to_string(room));
  _costPointLabel->SetActive(!isFull && hasFood);
  _notSelectFoodItemLabel->SetActive(!isFull && !hasFood);
  _countdownTextLabel->SetActive(isFull);
  SetUseItemCountText(Store().caulisGlobalTable->GetUseFoodItemCount());
  if (hasFood) ShowSprite(*_costIconImage, Store().GetItemSpriteFileName(food));
  if (const auto left = TimeToNextHunger(); isFull && left) SetRecoveryTimeCountdown(*left);
}

void FeedingCommandButton::SetRecoveryTimeCountdown(TimeSpan span) {
  _countdownText->SetText(fmt::format("{:02}:{:02}:{:02}", span.Hours(), span.Minutes(), span.Seconds()));
}

void FeedingCommandButton::Describe(Description& d) {
  using T = FeedingCommandButton;
  CommandButtonBase::Describe(d);
  d.Members<&T::_costIconImage, &T::_satietyDegreeGaugeImage, &T::_remainFeedingCountText, &T::_countdownText,
            &T::_satietyDegreeGaugeParent, &T::_costPointLabel, &T::_countdownTextLabel, &T::_notSelectFoodItemLabel,
            &T::ResetSatietyDegreeButton>();
}

}  // namespace CaulisEvent
