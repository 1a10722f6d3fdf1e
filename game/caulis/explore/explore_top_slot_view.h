// ExploreTopSlotView: one slot of the tower: free, being explored, or finished, with rewards to collect.
#pragma once

#include "engine/component.h"

class PresentItem;
class Text;

namespace Explore {
class ExploreScenery;
}

namespace Home {

class ExploreTopPresenter;

class ExploreTopSlotView : public Component {
 public:
  void Initialize(int slotId, ExploreTopPresenter& screen);
  void ResetSlot();  // updates the slot from the store
  void OnReadyButton();
  void OnDetailButton();
  void OnCompleteButton();
  void OnSkipButton() { isSkipped = true; }
  static void Describe(Description& d);

 private:
  void ShowRewards();
  void ShowFree();
  Task<> CountDown();
  Task<> Depart();
  Task<> Collect();
  Task<> PlayBanner(Ref<Object> banner, std::string sound);
  void SetCharaSe() const;  // plays the voice of a party member who says that they are back

  Ref<Explore::ExploreScenery> scenery;
  Ref<Text> slotNameText, timeLeftText, limitCountText;
  Ref<Object> beastMark, freePlace, timeObj, _timeLeft, _clearTime, limitCountTextObj, limitCountObj;
  Ref<Object> detailButton, preparationObj, completionObj;
  Ref<Object> startObj, clearObj;  // banners that appear briefly; a tap hides them earlier
  Ref<PresentItem> _rewardCaulisKey;
  Ref<Object> _rewardRankExp, _rewardKyoumei;

  Ref<ExploreTopPresenter> screen;
  int slotId = 0;
  bool isSkipped = false;
  Work counting;
};

}  // namespace Home
