// The windows that announce what the server has granted.
#pragma once

#include "popup/windows/popup_window.h"

class Image;
class Text;

// An anniversary has raised how many cards and characters the player can have. A tap anywhere closes it.
class AnnounceHasCharaUpController : public PopupWindow {
 public:
  void Init(Callback<> callback);

  static void Describe(Description& d);

 private:
  Ref<Text> numberText, winTitleText;
  Ref<Text> ikuseiPresentText, kakuseiPresentText, ikuseiUpText, kakuseiUpText;
  Ref<Object> presentBodyTrans, upBodyTrans;  // the slots given, and the raised limits
};

class CaulisTaskReceivedWindow : public PopupWindow {
 public:
  // tab: 1 for a daily task, any other number for an achievement. task_str: the task's description.
  void Init(int tab, std::string_view task_str, std::optional<Manager::RewardGroupId> reward_group_id,
            Callback<> callback);

  static void Describe(Description& d);

 private:
  Ref<Text> titleText, receivedText, rewardNote;
  Ref<RewardDisplay> reward;
};

// Keys and stones that the player got because a rule about the main story has changed.
class MainScenarioCompensationConfirmWindow : public PopupWindow {
 public:
  void Init(int eventKeyNum, int freeManaNum, Callback<> callback);

  static void Describe(Description& d);

 private:
  void AddGift(Manager::ItemID item, std::string_view label, int count);

  Ref<Object> itemListObjectRect;
  Ref<Text> itemDescription;
};

class ShougouGettingWindow : public PopupWindow {
 public:
  void Init(Manager::ShougouId id, Callback<> callback);

  static void Describe(Description& d);

 private:
  Ref<Image> shougouImage;
  Ref<Text> gettingConditionText;
  Ref<RewardDisplay> reward;
};
