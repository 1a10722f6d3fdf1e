// The bingo event's screen: the player's card, and the buttons that draw numbers for it.
#pragma once

#include "core/date_time.h"
#include "engine/asset.h"
#include "engine/component.h"
#include "net/event_api.h"
#include "util/singleton_component.h"

class CanvasGroup;
class Image;
class InputField;
class Sprite;
class Text;
class Z8Button;

namespace Events {

class BingoAnimationController;
class BingoNumSelectController;

class BingoScreen : public SingletonComponent<BingoScreen> {
 public:
  void Open(const Asset<Sprite>& background);
  void RefreshBingoTop();  // shows the card from the store

  static void Describe(Description& d);

 private:
  void ShowButtons();
  void ShowFeaturedReward();
  // Whether the player has finished the stage's last card, but the next stage opens only later.
  bool IsBeforePeriodAndCurrentStageComplete() const;
  void ReleaseNewStage();
  Task<> RepeatLastStage();

  void OnClickBingoPlay(int playCount);
  void OnClickOne() { OnClickBingoPlay(1); }
  void OnClickMulti();
  void OnClickNumSelect();
  void OnClickConfirmNum();
  void OnClickNumBack();
  void OnClickCardChange();
  void OnClickStageDetail();
  void OnBackButton();
  void OnForceCard();  // for developers: switches to any card
  void SwitchSelecting(bool isSelecting);
  // Plays the animation of a draw, then offers the next one. wasSelected: the player had chosen the number.
  Task<> PlayStart(Manager::BingoDraw draw, bool wasSelected);
  Task<> OfferCardChange();

  Ref<BingoNumSelectController> numSelectController;
  Ref<BingoAnimationController> animationController;
  Ref<Image> background;
  Ref<Text> limitText, costItemText, playCostTextSelect, playCostText, playCostText5, playButtonText5, nokoriText,
      cardButtonText;
  Ref<Object> featuredSheet, specialRewardParent, getStampSpecialReward, completeHeaderObj, clearCardHeaderObj,
      panelSelectObj, debugObj;
  Ref<CanvasGroup> defaultUIGroup, confirmUIGroup;
  Ref<InputField> testStageField, testCardField;
  Ref<Z8Button> bingoPlayButton, bingoPlay5Button, numSelectButton, confirmButton, cardDetailButton, stageDetailButton;
  DateTime accessTime;  // when the screen was opened; decides which stages are open
};

}  // namespace Events
