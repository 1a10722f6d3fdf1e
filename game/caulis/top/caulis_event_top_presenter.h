// The top screen of the Caulis event, and its reduced version for the time after the event.
#pragma once

#include "story/talk/presenter.h"

// Declares the reduced screen as a base class and the full top screen on top of it. The base owns
// the loading sequence and calls two virtual hooks from it, so the full screen adds its content
// without repeating the sequence.
class CommonWebViewButton;
class Image;
class Text;

namespace Home {

class CaulisEventEndPresenter : public CaulisEventPresenterBase {
 public:
  void Initialize() override;

  void OnBackButton();
  void OnCaulisStoryButton();
  void OnRuleButton();
  // Static, so it isn't overridden but hidden: a derived class has to call this one from its own
  // Describe.
  static void Describe(Description& d);

 protected:
  // Called from AfterBind after the resources have loaded; the empty body suits a screen without
  // changing parts.
  virtual void Refresh() {}
  virtual void OpenHelpOnFirstEntry() {}

 private:
  Task<> AfterBind();
  void DeployResources();

  Ref<Image> _storyImage, _logoImage;
  Ref<Text> _holdingPeriodText, _totalEventPointText;
  Ref<CommonWebViewButton> SpecialCardButton;
};

class CaulisEventTopPresenter : public CaulisEventEndPresenter, public IUpdateScreen {
 public:
  void UpdateScreen() override;

  void OnOrdealRoomButton();
  void OnClickGiveUpButton();
  void OnContactButton();
  void OnExploreTowerButton();
  void OnRewardListButton();
  void OnKeyExchangeButton();
  static void Describe(Description& d);

 private:
  void Refresh() override;
  void OpenHelpOnFirstEntry() override;
  void ShowNextRewards();

  Ref<Object> _giveUpObj, _playingDungeonImage;  // shown while the player has an unfinished run
  Ref<Object> _nextRewardCaption, _nextRewardIconParent, _nextSSRCardIconParent, _earnedRewardTextObj;
  Ref<Image> _nextRewardScenarioIcon;
  Ref<Text> _nextSSRCardPointText;
  Ref<Object> _keyExchangeButton, _exploreTowerBadge;
  Ref<Object> _windowParent;
};

}  // namespace Home
