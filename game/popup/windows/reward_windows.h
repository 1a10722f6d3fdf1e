// The windows that announce rewards and points.
#pragma once

#include "data/items/rewards.h"
#include "engine/task.h"
#include "framework/controls/z8_button.h"
#include "framework/windows/z8_window.h"
#include "popup/windows/popup_window.h"

class Image;
class RankGainPanel;
class Text;

// What Caulis explorations and ordeals have brought together, when their event is over.
class ReceivingTowerRewardsPopup : public PopupWindow {
 public:
  void Initialized(int userRankExp, int caulisKeyCount, Manager::ItemID exchangeItemId, int exchangeItemCount,
                   std::vector<Manager::RewardInfo> rewardList, Callback<> closeAction);

  static void Describe(Description& d);

 private:
  void ShowRewards(std::vector<Manager::RewardInfo> rewards);

  Ref<RankGainPanel> rank;
  Ref<Text> _exchangeItemName;
  Ref<Object> items, _rewardItemParent, exchange;
  Ref<PresentItem> _exchangeItemBefter, _exchangeItemAfter;
};

class ResinHighScoreRewardWindow : public PopupWindow {
 public:
  void Init(int point, const Manager::RewardInfo& rewardInfo, Callback<> callback);

  static void Describe(Description& d);

 private:
  Ref<Text> rewardInfoText;
  Ref<RewardDisplay> reward;
};

class CollectItemCpGetRewardController : public PopupWindow {
 public:
  // count: how many items of the campaign the player has collected in all.
  void Init(double count, const Manager::RewardGroup& rewardGroup, Callback<> closeCallback);
  void OnCpPageButton();

  static void Describe(Description& d);

 private:
  Ref<Text> descriptionText;
  Ref<Object> itemParent, closeButton, cpPageButton;
};

// Tells that the server has exchanged items that the player can't use any more. Calls back at the tap or, if some of
// the new items went to the present box, after the dialog that says so.
class ExchangeItemWindow : public PopupWindow {
 public:
  void Init(int beforeItemCount, int afterItemCount, Manager::ItemID beforeItemId, Manager::ItemID afterItemId,
            bool isSendToPresentBox, Callback<> callback);

  static void Describe(Description& d);

 private:
  Ref<PresentItem> beforeItem, afterItem;
  Ref<Text> beforeItemNameText, afterItemNameText;
};

// ---- parts of events' results, which open and close them

class EventPointGetWindow : public Component {
 public:
  void Initialize();  // hides it
  // Only fills the window; actualEventPoint is the new total. Shows one bonus among the gained points: buffBonusPoint
  // if it isn't 0, otherwise tokkouEventPoint.
  void Open(int actualEventPoint, int beforeEventPoint, int tokkouEventPoint, std::string_view eventPointFileName,
            std::string_view titleName, int buffBonusPoint);
  void SetCloseAction(Callback<> action);

  Z8Window& GetEventPointGetWindow() const { return *eventPointGetWindow; }
  Z8Button& GetEventPointGetCloseButton() const { return *eventPointGetCloseButton; }

  static void Describe(Description& d);

 private:
  Ref<Z8Window> eventPointGetWindow;
  Ref<Z8Button> eventPointGetCloseButton, curtainButton;
  Ref<Text> eventPointTitleText, eventPointText, eventPointPlusText, tokkouBonusText;
  Ref<Object> tokkouBonusObj;
  Ref<Image> eventItemImage;
};

// A reward for an event's score. Callers fill it, or use ShowScoreReward.
struct EventScoreRewardWindow : Component {
  Ref<Z8Window> window;
  Ref<Z8Button> button, curtainButton;
  Ref<Text> titleText, rewardText, rewardExplainText, rewardVoiceText;
  Ref<Object> itemBase;

  static void Describe(Description& d);
};

struct ScoreReward {
  std::string title, text;
  Manager::RewardGroup rewards;
  std::string note;       // none is shown when it is empty
  bool hasStory = false;  // an event story opens with the rewards
};
// Announces rewards that the server has granted already. Ends when the player closes the window.
Task<> ShowScoreReward(Ref<Object> parent, ScoreReward reward);
