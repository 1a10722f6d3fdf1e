// ExploreTopPresenter: the screen with the tower's slots. Each slot is a place that a party can explore for some hours.
#pragma once

#include "framework/controls/tap_block.h"
#include "story/talk/presenter.h"

namespace CaulisEvent {
class HidesHomeBars;
}

namespace Home {

class ExploreTopSlotView;

class ExploreTopPresenter : public CaulisEventPresenterBase {
 public:
  void Initialize() override;
  void OnBackButton();
  void OnHomeButton();
  void OnHelpButton();
  // The slots take no taps while the returned object exists.
  TapBlock BlockSlots() const { return TapBlock(_rootCanvasGroup); }
  Object* Windows() const { return windows.Get(); }
  static void Describe(Description& d);

 private:
  Task<> OpenScreen();
  static void CheckCaulisExploreSetting();

  Ref<CaulisEvent::CaulisEventScreenAnimator> _screenAnimator;
  Ref<CaulisEvent::HidesHomeBars> bars;
  Ref<CanvasGroup> _rootCanvasGroup;
  std::vector<Ref<ExploreTopSlotView>> _slotArray;
  Ref<Object> windows;
};

}  // namespace Home
