// The confirmation before a bingo draw, and the window with its rewards.
#pragma once

#include "framework/windows/passing_window.h"
#include "net/event_api.h"

class Text;
class Z8Button;

namespace Events {

class BingoConfirmWindow : public PassingWindow {
 public:
  // Equals the request's own none, so Roll can pass number on unchanged when nothing was chosen.
  static constexpr int noNumber = Manager::EventBingoRollAPI::none;
  // With a selectedNumber, the request omits playCount, but the displayed cost is still multiplied
  // by it.
  void Open(int playCount, int selectedNumber, Callback<Manager::BingoDraw> onPlayAnimation);
  void OnClickConfirm();
  static void Describe(Description& d);

 private:
  Task<> Roll();

  Ref<Text> descriptionText, hasBeforeText, hasAfterText, beforeItemText, afterItemText;
  Ref<Z8Button> okButton;
  int playNum = 0, number = noNumber;
  Callback<Manager::BingoDraw> onPlayAnimation;
};

class BingoGetRewardWindow : public PassingWindow {
 public:
  // If featured is EventBingoInfo::notAcquired, the featured section is hidden.
  void Open(Manager::RewardGroupId featured, const std::vector<Manager::RewardGroupId>& lines,
            Callback<> onClosedByPlayer);
  static void Describe(Description& d);

 private:
  // Calls closeCallBack without a check, so Open must have set it before.
  void OnClosed() override { closeCallBack(); }

  Ref<Object> frame, lineList, featureRewardObj, featureRewardItemIconParent, lineRewardItemIconParent;
  Callback<> closeCallBack;
};

}  // namespace Events
