// The bingo event's screen: the card, and the ways to draw numbers for it.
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
  void RefreshBingoTop();  // as the store has the player's card

  static void Describe(Description& d);

 private:
  void ShowButtons();
  void ShowFeaturedReward();
  bool IsBeforePeriodAndCurrentStageComplete() const;  // its last card is done, and the next stage isn't open yet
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
  void OnForceCard();  // for developers: any card at any time
  void SwitchSelecting(bool isSelecting);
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
  DateTime accessTime;
};

}  // namespace Events
