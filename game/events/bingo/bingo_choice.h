// The cards that the player may take next, and all stages with what opens them.
#pragma once

#include "core/date_time.h"
#include "data/events/bingo.h"
#include "framework/windows/passing_window.h"

class Text;
class Z8Button;
class Z8TabButton;

namespace Events {

class BingoNumSelectController;

// Shows cards while the current one is being played, and lets one be chosen once that has won its featured reward.
class BingoCardDetailWindow : public PassingWindow {
 public:
  void Open(DateTime accessTime, Callback<> onChanged);
  void OnClickStageTab(int tab);  // 0: the current stage, 1: the next
  void OnClickCursor(int step);
  void OnClickConfirm() { StartTask(Choose()); }
  static void Describe(Description& d);

 private:
  using CardRow = Manager::EventBingoCardTable::Info;
  void ShowCard();
  Task<> Choose();

  std::vector<Ref<Z8TabButton>> tabs;
  Ref<BingoNumSelectController> cardView;
  Ref<Object> mainReward, mainRewardParent, leftArrow, rightArrow;
  Ref<Text> windowTitleText, infoText, positionText;
  Ref<Z8Button> okButton;
  Callback<> onChanged;
  std::vector<CardRow> cards;  // of the chosen tab
  int nowStage = 0, nowCardIndex = 0;
};

class BingoCardItem : public Component {
 public:
  void Init(const Manager::EventBingoCardTable::Info& card, bool isPassed);
  static void Describe(Description& d);

 private:
  Ref<Text> stageName, rewardName, stampText;
  Ref<Object> rewardParent, grayOutObj;
};

class BingoStageDetailWindow : public PassingWindow {
 public:
  void Open(DateTime accessTime);
  void OnClickCursor(int step);
  static void Describe(Description& d);

 private:
  void ShowStage();

  Ref<BingoNumSelectController> lastCard;  // the last stage has but one
  Ref<Object> cards, leftArrow, rightArrow, cover;
  Ref<Text> titleText, conditionsText, clearText, positionText, coverText;
  DateTime accessTime;
  int nowShowStageId = 0;
};

}  // namespace Events
