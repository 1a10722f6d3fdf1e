/*
 * Scrolls a column of tabs to the one that is chosen, shows arrows by the scroll position and
 * plays a tick as the player drags. Distances derive from the number of active tabs, so
 * UpdateTabCount has to run before anything reads scrollValue or the arrow limits. Each change of
 * the scroll position passes through UpdateArrows and TryPlaySE. Init adds handlers and fills the
 * display order, so it must run just once.
 */
#include "framework/lists/vertical_tab_scroll_rect.h"

#include "engine/description.h"
#include "engine/motion/tween.h"
#include "engine/widgets/scroll_view.h"
#include "framework/controls/z8_button.h"
#include "resources/audio_manager.h"

static const KnownComponent<VerticalTabScrollRect> knownVerticalTabScrollRect;

constexpr double scrollSeconds = 0.3;
constexpr float sePlayThreshold = 0.5f;
constexpr float tabsBelow = 3.5f, tabsAbove = 2.5f;  // how many tabs must be out of sight for an arrow to appear

void VerticalTabScrollRect::Init(std::function<void(float)> callback) {
  updateCallback = std::move(callback);
  UpdateTabCount();
  scrollRect->changed.Add(*this, [this](Vec2 position) {
    UpdateArrows(position);
    TryPlaySE(position);
  });
  scrollRect->SetVerticalPosition(1);
  // The arrows have to be right from the start, even if setting the position reported no change.
  UpdateArrows({0, 1});
  // Each handler keeps its index into tabButtons, which may differ from the tab's place in the
  // display order.
  for (int i = 0; i < int(tabButtons.size()); ++i)
    if (tabButtons[i]) tabButtons[i]->OnClick.Add(*this, [this, i] { SelectTabButton(i); });
  for (Z8Button* button : content->GetAllInChildren<Z8Button>(false)) buttonsInDisplayOrder.push_back(button);
}

// ---- choosing

void VerticalTabScrollRect::SelectTabButton(int index) {
  if (updateCallback) updateCallback(float(index));
  ScrollToButton(index);
}

void VerticalTabScrollRect::ScrollToButton(int index) {
  // Position 1 is the top. With 9 active tabs scrollValue is 0.125, so the tab at place 2 is
  // reached at 0.75.
  const float from = scrollRect->VerticalPosition(), to = 1 - scrollValue * float(PlaceOf(index));
  TweenValue(*this, from, to, scrollSeconds, [this](float position) {
    scrollRect->SetVerticalPosition(position);
    // The tick's reference point follows the glide, so its steps don't add up to a tick as those
    // of a drag do.
    UpdateLastVerticalPosition();
  });
}

int VerticalTabScrollRect::PlaceOf(int index) const {
  const auto place = std::ranges::find(buttonsInDisplayOrder, tabButtons.at(index));
  return place == buttonsInDisplayOrder.end() ? -1 : int(place - buttonsInDisplayOrder.begin());
}

Z8Button* VerticalTabScrollRect::GetNextButton(int index) const {
  const int place = PlaceOf(index), last = int(buttonsInDisplayOrder.size()) - 1;
  // A tab that isn't listed has place -1, so the first button follows it; GetPreviousButton gives
  // the last one for it. The list must not be empty, or at() throws.
  return buttonsInDisplayOrder.at(place < last ? place + 1 : 0).Get();
}

Z8Button* VerticalTabScrollRect::GetPreviousButton(int index) const {
  const int place = PlaceOf(index), last = int(buttonsInDisplayOrder.size()) - 1;
  return buttonsInDisplayOrder.at(place > 0 ? place - 1 : last).Get();
}

// ---- looks

void VerticalTabScrollRect::SetActiveButton(int index, bool condition) {
  if (index >= 0 && index < int(tabButtons.size()) && tabButtons[index]) tabButtons[index]->object.SetActive(condition);
  // This renews only the distances and limits; the arrows themselves change at the next
  // UpdateArrows.
  UpdateTabCount();
}

void VerticalTabScrollRect::SetButtonScale(int activeIndex) {
  for (int i = 0; i < int(tabButtons.size()); ++i)
    if (tabButtons[i]) tabButtons[i]->object.SetLocalScale(i == activeIndex ? 1 : inactiveScale);
}

void VerticalTabScrollRect::UpdateTabCount() {
  tabCount = int(std::ranges::count_if(tabButtons, [](const auto& tab) { return tab && tab->object.IsActiveSelf(); }));
  // With one tab or none, the divisor stays 1.
  scrollValue = 1 / float(std::max(tabCount - 1, 1));
  const float below = scrollValue * (float(tabCount) - tabsBelow), above = scrollValue * tabsAbove;
  // With 9 tabs, below is 0.6875 and above 0.3125, so the down arrow shows from 0.3125 up and the
  // up arrow until 0.6875. With 3 tabs neither distance fits into the scroll range, and the limits
  // 0.05 and 0.95 hide an arrow only near its own end.
  downSwitchValue = below > 0 ? 1 - below : 0.05f;
  upSwitchValue = above < 1 ? 1 - above : 0.95f;
}

void VerticalTabScrollRect::UpdateArrows(Vec2 position) {
  const bool allSeen = content->Size().y <= scrollRect->object.Size().y;
  upArrow->SetActive(!allSeen && position.y <= upSwitchValue);
  downArrow->SetActive(!allSeen && position.y >= downSwitchValue);
}

void VerticalTabScrollRect::TryPlaySE(Vec2 position) {
  // Measured from the last tick, in either direction: a drag down from 1 ticks at 0.5 and again at
  // 0.
  if (std::abs(position.y - lastVerticalPosition) < sePlayThreshold) return;
  Manager::AudioManager::Instance()->PlaySe("story_select_se");
  UpdateLastVerticalPosition();
}

void VerticalTabScrollRect::UpdateLastVerticalPosition() { lastVerticalPosition = scrollRect->VerticalPosition(); }

void VerticalTabScrollRect::Describe(Description& d) {
  using T = VerticalTabScrollRect;
  d.Members<&T::scrollRect, &T::content, &T::upArrow, &T::downArrow, &T::inactiveScale>();
  d.OptionalMembers<&T::tabButtons>();
}
