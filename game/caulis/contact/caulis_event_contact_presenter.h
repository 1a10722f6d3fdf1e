// CaulisEventContactPresenter: the screen on which the player looks after the event's magic beast. In a contact, the
// player picks a command, the beast reacts to it, and the reward appears; each tap leads to the next of these steps.
#pragma once

#include "data/caulis/caulis_info.h"
#include "engine/answer.h"
#include "engine/motion/tween.h"
#include "story/talk/presenter.h"

class Image;
class Text;
class Z8MiniKyara;

namespace CaulisEvent {
class BeastResponseAnimationView;
class ContactCommandButton;
class DebugBeastResponseAnimationView;
class FeedingCommandButton;
class HidesHomeBars;
class SelectFoodItemView;
}  // namespace CaulisEvent

namespace Home {

class CaulisEventSympathyPresenter;

class CaulisEventContactPresenter : public CaulisEventPresenterBase, public IUpdateScreen {
 public:
  void Initialize() override;
  void UpdateScreen() override;

  void OnBackButton();
  void OnHomeButton();
  void OnHelpButton();
  void OnContactPointRecoveryButton();
  void OnResetSatietyDegreeButton();
  void OnTouchPanel();
  void OnUiOff() { StartTask(SwitchDisplayUI(false)); }
  void OnUiOn() { StartTask(SwitchDisplayUI(true)); }
  void OnMiniChara() { StartTask(PlayMiniChara()); }
  void OnMiniBeast() { StartTask(PlayMiniBeast()); }
  static void Describe(Description& d);

 private:
  // ---- opening
  Task<> Open();
  Task<> SetMiniCharacters();
  void SetBeastShadow(const Z8MiniKyara& beast);
  void SetUpCommands();
  static Task<> OpenHelpWindowOnFirstPlay();

  // ---- a contact
  Task<> DoCommand(int commandId, Manager::ItemID food);
  Task<> ShowResponse(int beastResponseId);
  Task<> React(std::string motion);
  Task<> ShowReward(Manager::CaulisBeastInteractionDoCommandInfo reply);
  Task<> ShowSelectCommand();
  Task<> ForTap();
  void Feed();
  void ShowGainItem(const Manager::CaulisBeastInteractionDoCommandInfo::PresentItem& present);

  // ---- the interface
  void TryReaction(const std::string& motion);
  void Deselect(const Component* except);
  void RefreshCommands();
  void EverySecond();
  void ShowPoints();
  Task<> SwitchDisplayUI(bool isShown);
  // isSelecting: the player may choose a command and tap the figures; false during a contact.
  void SetSelecting(bool isSelecting);
  Task<> PlayMiniChara();
  Task<> PlayMiniBeast();

  Ref<CaulisEvent::CaulisEventScreenAnimator> _screenAnimator;
  Ref<CaulisEvent::HidesHomeBars> bars;
  Ref<Image> _background;
  Ref<Object> _miniCharaParent, _miniBeastParent, _miniBeastShadowTransform;
  Ref<Object> _playMiniCharaAnimationButton, _playMiniBeastAnimationButton;
  Ref<CaulisEvent::BeastResponseAnimationView> reaction;
  Ref<CaulisEventSympathyPresenter> sympathy;

  Ref<Image> _pointBarImage, _pointBarOverflowImage;
  Ref<Text> _pointText, _recoveryTimeText;
  Ref<Object> _recoveryTimeLabelObject;

  Ref<CanvasGroup> _commandsCanvasGroup, _selectFoodItemPanelCanvasGroup, _textBoxCanvasGroup, _gainTextBoxCanvasGroup;
  Ref<CanvasGroup> _uiOffCanvasGroup;  // holds everything that the player can hide
  Ref<Object> _uiOnPanelButton, _touchPanelButton;
  std::vector<Ref<CaulisEvent::ContactCommandButton>> _commandButtons;
  Ref<CaulisEvent::FeedingCommandButton> FeedingCommandButton;
  Ref<CaulisEvent::SelectFoodItemView> food;
  Ref<Text> _textBoxText, _gainTextBoxText, _gainItemCountText;
  Ref<Object> _gainItem, windows;
  Ref<Image> _gainItemImage;
  Ref<CaulisEvent::DebugBeastResponseAnimationView> debugReactions;

  Ref<Z8MiniKyara> _miniChara, _miniBeast;
  Signal touched;
  bool isFilling = false;  // the sympathy gauge is filling up, and a tap skips to its final value
};

}  // namespace Home
