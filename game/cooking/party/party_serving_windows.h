// The windows for serving a dish from party cooking: the choice of guests, their growing affection, and its rewards.
#pragma once

#include "data/characters/love_tables.h"
#include "data/cooking/party_mode_info.h"
#include "framework/windows/passing_window.h"

// Declares the chain of windows that opens when a party dish is served. PartyCookingResultWindow
// leads the chain and owns the selection; the other windows get what they need through Init and
// report back through a callback. The selection window reports when OK is pressed, whereas the
// affection and reward windows report when they are closed. The callbacks must be set before the
// windows open.
class Image;
class Text;

namespace Cooking {

class CharacterGrid;
class CookingFamiliarityGaugeController;

using Guests = std::vector<Manager::CharaId>;

Manager::PartyModeCookingInfo& PartyMode();  // the state of the cauldron and its dish

class PartyCookingResultWindow : public PassingWindow {
 public:
  void Init(Callback<> onServed);  // onServed runs when the player has seen all rewards
  static void Describe(Description& d);

 private:
  void UpdateUi(Guests guests);
  void OnCharaSelectButton();
  void OnBehaveButton();
  Task<> Serve();

  Ref<Image> foodstuffImage, iconBgImage, behaveButton;
  std::vector<Ref<Image>> charaIconImage;
  Ref<Text> nameText, infoText, foodCountText, charaSelectButtonText;
  Ref<Object> charaSelectText;
  // Kept in descending order by UpdateUi, and sent to the server by Serve.
  Guests saveCharaIdList;
  Callback<> callBack;
  // The task of Serve, kept so that OnBehaveButton can tell whether it is still running.
  Work serving;
};

class PartyCookingCharacterSelectWindow : public PassingWindow {
 public:
  void Init(Guests guests, Callback<Guests> onOk);
  static void Describe(Description& d);

 private:
  void OnCharaIcon(Manager::CharaId chara);
  void ShowChosen();
  void OnOkButton();

  Ref<CharacterGrid> characters;
  Ref<Text> countText;
  // A working copy: taps change it, and the result window learns of it only on OK.
  Guests saveCharaIdList;
  Callback<Guests> closeCallback;
};

class PartyCookingLoveLevelConfirmWindow : public PassingWindow {
 public:
  void Init(Callback<> onClosed);
  static void Describe(Description& d);

 private:
  Task<> PlayUpGauge();
  void SkipUpGauge();
  // Wakes Serve, which waits for this before it shows the rewards.
  void OnClosed() override { callback(); }

  Ref<Object> guestsParent, skipButton;
  // Filled by PlayUpGauge so that SkipUpGauge can reach every gauge.
  std::vector<Ref<CookingFamiliarityGaugeController>> familiarityList;
  Callback<> callback;
};

class PartyCookingRewardContent : public Component {
 public:
  void SetItemInfo(const Manager::LoveRewardTable::Info& reward);
  static void Describe(Description& d);

 private:
  Ref<Object> iconParent;
  Ref<Text> infoText;
};

class PartyCookingRewardWindow : public PassingWindow {
 public:
  void Init(const std::vector<Manager::LoveRewardTable::Info>& rewards, Callback<> onClosed);
  static void Describe(Description& d);

 private:
  void OnClosed() override { callBack(); }
  Ref<Object> frame, content;
  Callback<> callBack;
};

}  // namespace Cooking
