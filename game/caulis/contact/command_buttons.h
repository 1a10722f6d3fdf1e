// The buttons with what the player can do with the beast. The first tap selects and raises a button, the second one
// carries out its command.
#pragma once

#include "data/caulis/beast_tables.h"
#include "data/caulis/caulis_info.h"
#include "engine/event.h"
#include "engine/motion/tween.h"

class Image;
class Text;

namespace CaulisEvent {

class CommandButtonBase : public Component {
 public:
  enum class State { Available, Greyed, Locked };

  void SetCommand(const Manager::CaulisBeastInteractionCommandInfo& info);
  int CommandId() const { return command.id; }
  void SetActiveDoCommandButton(bool isActive);  // raises or lowers the button, unless it is greyed or locked
  void Press();
  static void Describe(Description& d);

  Event<> onSelected, onConfirmed;

 protected:
  void SetState(State now);
  void SetUseItemCountText(int needItemCount);

  Manager::CaulisBeastInteractionCommandInfo command;

 private:
  void PlayHighlight();

  Ref<Text> _commandText, _costPointText;
  Ref<Object> _normalRectTransform;  // the part of the button that moves when it is raised
  Ref<Object> _selectedRectTransform, _tapToGoImage, _nonAvailableTransform;
  State state = State::Available;
  bool isRaised = false;
  Sequence _highlightSequence;
};

class ContactCommandButton : public CommandButtonBase {
 public:
  void Refresh(int contactPoint, int sympathyLevel);
  static void Describe(Description& d);

 private:
  Ref<Object> _lockedRectTransform;
  Ref<Text> _nonAvailableText;  // names the sympathy level that unlocks the command
};

// The command that feeds the beast: shows how hungry the beast is and which food it will get.
class FeedingCommandButton : public CommandButtonBase {
 public:
  void Refresh(const BeastInteractionData& beast, Manager::ItemID food);
  void SetRecoveryTimeCountdown(TimeSpan span);
  static void Describe(Description& d);

 private:
  Ref<Image> _costIconImage, _satietyDegreeGaugeImage;
  Ref<Text> _remainFeedingCountText, _countdownText;
  Ref<Object> _satietyDegreeGaugeParent, _costPointLabel, _countdownTextLabel, _notSelectFoodItemLabel;
  Ref<Object> ResetSatietyDegreeButton;
};

}  // namespace CaulisEvent
