// ExploreResultPresent: shows what an exploration has brought. Once it is open, the slot is free again.
#pragma once

#include "engine/motion/tween.h"
#include "framework/windows/passing_window.h"
#include "util/ids.h"

class CanvasGroup;
class RankGainPanel;
class Image;
class Text;

namespace Home {

class CaulisEventSympathyPresenter;

// ExploreTopSlotView::Collect opens this window once the call that ends the exploration has
// succeeded. It then waits for the closed callback before it clears the scenery and resets the
// slot.
class ExploreResultPresent : public PassingWindow {
 public:
  void Open(int slotId, Callback<> closed);
  void SkipAnimation();
  static void Describe(Description& d);

 private:
  void SetBoostValue(int slotId, int timeNo);
  void ShowSympathy();
  void SetDropItems();
  void SetDropItem(Manager::ItemID id, int count);
  void FadeInDropItems();
  void OnClosing() override;
  // Hands control back to whoever called Open. In the slot view this gives the signal that Collect
  // awaits, so without it the slots would go on refusing taps.
  void OnClosed() override { closed(); }

  Ref<RankGainPanel> rank;
  Ref<CaulisEventSympathyPresenter> SympathyPresenter;
  Ref<Object> _beastObject, boostObj, _rewardItemParent, _skipButton;
  Ref<Image> _beastIcon;
  Ref<Text> _plusSympathyExp, boostExpText, boostSympathyText, boostKeyText;
  std::vector<Ref<CanvasGroup>> itemCanvasGroups;
  Sequence resultSeq;
  Callback<> closed;
  bool isSkipped = false;
};

}  // namespace Home
