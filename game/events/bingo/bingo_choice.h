// The windows that show the cards the player may take next, and all stages with their conditions.
#pragma once

#include "core/date_time.h"
#include "data/events/bingo.h"
#include "framework/windows/passing_window.h"

class Text;
class Z8Button;
class Z8TabButton;

namespace Events {

class BingoNumSelectController;

// Shows the available cards. The player can change to another card once they have won the featured reward of the
// current one.
class BingoCardDetailWindow : public PassingWindow {
 public:
  // accessTime: when the player opened the bingo screen, which decides which stages are open.
  void Open(DateTime accessTime, Callback<> onChanged);
  void OnClickStageTab(int tab);  // 0: the current stage, 1: the next one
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
  std::vector<CardRow> cards;  // those of the selected tab
  int nowStage = 0, nowCardIndex = 0;
};

class BingoCardItem : public Component {
 public:
  // isPassed: the card's stage is over; the card is then shown without a stamp.
  void Init(const Manager::EventBingoCardTable::Info& card, bool isPassed);
  static void Describe(Description& d);

 private:
  Ref<Text> stageName, rewardName, stampText;
  Ref<Object> rewardParent, grayOutObj;
};

class BingoStageDetailWindow : public PassingWindow {
 public:
  void Open(DateTime accessTime);  // accessTime: when the player opened the bingo screen
  void OnClickCursor(int step);
  static void Describe(Description& d);

 private:
  void ShowStage();

  Ref<BingoNumSelectController> lastCard;  // shows the only card of the last stage
  Ref<Object> cards, leftArrow, rightArrow, cover;
  Ref<Text> titleText, conditionsText, clearText, positionText, coverText;
  DateTime accessTime;
  int nowShowStageId = 0;
};

}  // namespace Events
