// VerticalTabScrollRect: a column of tabs that may be longer than the screen has room for. A tap on a tab chooses it
// and brings it to the top; arrows show where more tabs are.
#pragma once

#include "core/geometry.h"
#include "engine/component.h"

class ScrollView;
class Z8Button;

class VerticalTabScrollRect : public Component {
 public:
  void Init(std::function<void(float)> callback);  // it gets the index of each tab that is chosen

  const std::vector<Ref<Z8Button>>& TabButtons() const { return tabButtons; }
  void SelectTabButton(int index);
  void ScrollToButton(int index);
  // Shows or hides a tab. One that was hidden during Init can be tapped later, but GetNextButton and GetPreviousButton
  // leave it out.
  void SetActiveButton(int index, bool condition);
  void SetButtonScale(int activeIndex);      // the others become smaller
  Z8Button* GetNextButton(int index) const;  // the first tab follows the last
  Z8Button* GetPreviousButton(int index) const;

  void UpdateTabCount();  // call it if tabs were shown or hidden without SetActiveButton
  void UpdateArrows(Vec2 position);
  void TryPlaySE(Vec2 position);  // a tick for each half of the way that the player drags
  void UpdateLastVerticalPosition();

  static void Describe(Description& d);

 private:
  int PlaceOf(int index) const;  // the tab's position among the visible ones; -1 if it isn't visible

  Ref<ScrollView> scrollRect;
  Ref<Object> content;  // holds the tabs
  Ref<Object> upArrow, downArrow;
  std::vector<Ref<Z8Button>> tabButtons;
  float inactiveScale = 0.78f;

  std::function<void(float)> updateCallback;
  std::vector<Ref<Z8Button>> buttonsInDisplayOrder;
  int tabCount = 0;       // the number of tabs that are shown
  float scrollValue = 0;  // the scroll distance from one tab to the next; the whole way is 1
  float upSwitchValue = 0, downSwitchValue = 0;
  float lastVerticalPosition = 1;  // the scroll position at the last tick
};
