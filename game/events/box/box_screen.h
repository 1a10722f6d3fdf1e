// The screen of an event's box draw, and its windows. A box contains a fixed set of prizes, which the player draws
// until it is empty or reset.
#pragma once

#include "core/date_time.h"
#include "data/events/box_gacha.h"
#include "engine/asset.h"
#include "engine/motion/tween.h"
#include "events/box/box_stock.h"
#include "framework/windows/passing_window.h"
#include "util/singleton_component.h"

class CanvasGroup;
class Image;
class Outline;
class Sprite;
class Text;
class Z8Button;

namespace Events {

// One prize of a box, with the number left.
class BoxPrizeRow : public Component {
 public:
  // isOfFormerBox: greys the row, because that box can't be drawn from any more.
  void Show(const BoxGacha::Prize& prize, bool isOfFormerBox = false);
  static void Describe(Description& d);

 private:
  Ref<Object> parent, bannerImage, grayOut;
  Ref<Text> itemNameAndCount, resultCount;
};

void ShowPrizes(Object& parent, const BoxGacha::Stock& stock, bool isOfFormerBox = false);

class BoxScreen : public SingletonComponent<BoxScreen> {
 public:
  void Open();     // shows the current box from the store
  void Refresh();  // call it after a draw or a reset
  // Asks for confirmation, then calls `draw`, which must make the draw.
  void OpenConfirmWindow(int count, Callback<int> draw);
  static int DrawsAtOnce();           // the number of draws that the player can pay and that the box still holds
  static bool IsClosed();             // if the box draw is over, shows a notice that leads Home, and returns true
  static Task<bool> Roll(int count);  // asks the server for a draw; returns false if there was none

  static void Describe(Description& d);

 private:
  void OnOneGachaButton();
  void OnMultiGachaButton();
  void OnResetButton() { StartTask(Reset()); }
  void OnConfirmationButton();
  void OnBackButton();
  Task<> Reset();
  Task<> Draw(int count);
  void TellOfAutomaticReset();

  Ref<Text> piecePossessionText, limitTimeText, BoxTitleText, remainingCountText, gachaCountText, onePriceText,
      multiPriceText;
  Ref<Object> itemParent;
  Ref<Z8Button> oneButton, multiButton, resetButton;
};

class BoxGachaConfirmationWindow : public PassingWindow {
 public:
  void Open(int count, Callback<int> onOk);
  void OnOkButton();
  static void Describe(Description& d);

 private:
  Ref<Text> DescriptionText, beforeTitleText, afterTitleText, beforeCountText, afterCountText;
  Callback<int> okCallback;
  int gacha_count = 0;
};

class BoxGachaResultItemController : public Component {
 public:
  void Init(Manager::RewardGroupId rewards, bool isFeatured);
  Sequence GetAnimation();
  static void Describe(Description& d);

 private:
  Ref<Object> parent, bannerImage, normalParticle, rareParticle;
  bool isBanner = false;
};

class BoxGachaResultWindow : public PassingWindow {
 public:
  void Open(int drawn);  // shows the prizes of the last draw
  void OnTouchScreen();  // shows all prizes at once
  void OneMoreButton();
  static void Describe(Description& d);

 private:
  void Show(int drawn);
  Task<> DrawAgain(int count);
  void OnClosed() override;

  Ref<Object> touchScreen, content;
  Ref<Text> myPieceCountText, gachaCountText, pieceCountText;
  Ref<Z8Button> moreButton;
  Ref<Image> bgImage;
  Sequence sequence;
  int nextCount = 0;  // how many prizes moreButton draws
};

// Shows the contents of the event's boxes, one box at a time.
class BoxGachaContentConfirmationWindow : public PassingWindow {
 public:
  void Open();
  void OnArrowButton(int step);
  static void Describe(Description& d);

 private:
  void ShowBox();

  Ref<CanvasGroup> windowCanvasGroup;
  Ref<Object> itemParent, previousArrow, nextArrow;
  Ref<Text> allBoxCounttext, BoxTitleText, remainingCountText, positionText;
  Ref<Outline> remainingCountOutline;
  Tween fade;
  int nowBoxCount = 0;  // counted from 1
};

const Manager::EventBoxGachaInfo& PlayedBoxes();

}  // namespace Events
