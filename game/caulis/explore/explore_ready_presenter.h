// ExploreReadyPresenter: where a slot is prepared: who goes, for how long, and whether MP make it worth more.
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
  void Open(int slotId, Callback<> onStarted);  // onStarted: they have left, and the screen has closed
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
  bool EventTimeUp(int minutes) const;  // they would be back too late
  bool IsPartySet() const;
  std::string MissingCharacter() const;  // none of those who may go is the player's; empty when somebody is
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
