// ExploreReadyPresenter: the screen that prepares the exploration of a slot: who goes, for how long, and whether the
// player spends MP for better rewards.
#pragma once

#include "engine/callback.h"
#include "engine/component.h"

class MpMeter;
class Text;
class Z8Button;
class Z8TabButton;

namespace Explore {
class ExploreReadyTpBarController;
class ExploreRewards;
class PartyMiniCharacterView;
}  // namespace Explore

namespace Home {

class ExploreReadyPresenter : public Component {
 public:
  // onStarted runs when the exploration has started and this screen has closed.
  void Open(int slotId, Callback<> onStarted);
  void OnTimeButton(int index);
  void OnBoostButton();
  void OnStartButton();
  void OpenPartySelectScreen(int place);
  void OnHelpButton();
  void OnBackButton();
  static void Describe(Description& d);

 private:
  void SetUpTimes();
  void SetMiniCharacter();
  void Refresh();
  bool EventTimeUp(int minutes) const;  // an exploration of this length would end after the event
  bool IsPartySet() const;
  // Names a required character that the player doesn't have; empty if nobody is missing.
  std::string MissingCharacter() const;
  void RecoverFirst(int tp, int mp);

  Ref<Text> _slotNameText, _beastNameText, boostText, boostValueText, _limitText, _exploreTPText;
  Ref<Object> _defaultPartyObj, _beastPartyObj, _limitObj, _updateTimeObj, _startButtonMask, windows;
  Ref<class Image> _beastCharaIcon;
  std::vector<Ref<Explore::PartyMiniCharacterView>> _miniCharaButtons;
  Ref<Explore::PartyMiniCharacterView> _beastCharaButton;
  std::vector<Ref<Z8TabButton>> _timeButton;
  std::vector<Ref<Text>> timeTexts, tpTexts;
  Ref<Explore::ExploreReadyTpBarController> _tpBar;
  Ref<Z8Button> _boostButton;
  Ref<MpMeter> _boostBar;
  Ref<Explore::ExploreRewards> rewards;

  Callback<> onStarted;
  int slotId = 0, timeNo = 1;
  bool isBoosted = false, isAllTimeUp = false;
};

}  // namespace Home
