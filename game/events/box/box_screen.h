// The box draw's screen, and the windows that it opens.
#pragma once

#include "core/date_time.h"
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

// A prize of a box: what it is and how many are left.
class BoxPrizeRow : public Component {
 public:
  void Show(const BoxGacha::Prize& prize, bool isOfFormerBox = false);
  static void Describe(Description& d);

 private:
  Ref<Object> parent, bannerImage, grayOut;
  Ref<Text> itemNameAndCount, resultCount;
};

void ShowPrizes(Object& parent, const BoxGacha::Stock& stock, bool isOfFormerBox = false);

class BoxScreen : public SingletonComponent<BoxScreen> {
 public:
  void Open();     // the current box, as the store has it
  void Refresh();  // after a draw or a reset
  // Asks before the draw, which the action makes.
  void OpenConfirmWindow(int count, Callback<int> draw);
  static int DrawsAtOnce();  // that the player can pay, and the box still holds
  static bool IsClosed();    // true, after a notice that leads to Home
  static Task<bool> Roll(int count);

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
  void Open(int drawn);  // what the last draw has brought
  void OnTouchScreen();  // shows all at once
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
  int nextCount = 0;
};

// All boxes of the event, one at a time.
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
  int nowBoxCount = 0;  // from 1
};

const Manager::EventBoxGachaInfo& PlayedBoxes();

}  // namespace Events
