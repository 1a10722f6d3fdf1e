/*
 * Builds a column of tab buttons and keeps one of them lit as the selected one. A tap enters
 * through ClickButton and a drag through the column's callback; both end in Select, which tells
 * the owner first and then repaints the buttons. The column knows cells by index alone, so a
 * change to the buttons must be followed by LayOut.
 */
#include "training/entry/spots/country_tabs.h"

#include "data/master/rows.h"
#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "framework/lists/snapping_column.h"
#include "framework/pictures.h"
#include "resources/audio_manager.h"

using namespace Home;

static const BuiltInPictures pictures("spots");
static const KnownComponent<VerticalTabScrollRectEx> knownVerticalTabScrollRectEx;

// The tab's value indexes both the names and countrySprites, so their order must match
// CountryTabType.
void SpotCountryButton::Init(CountryTabType type, std::function<void()> callback) {
  constexpr std::pair<const char*, const char*> names[] = {{"Central", "中央"},  {"North", "北"}, {"East", "東"},
                                                           {"West", "西"},       {"South", "南"}, {"Event", "イベント"},
                                                           {"Courtyard", "中庭"}};
  tab = type;
  object.SetName(names[size_t(type)].first);
  label->SetText(names[size_t(type)].second);
  emblem->SetSprite(countrySprites[size_t(type)]);
  UpdateImage(false);
  OnClick.Add(*this, std::move(callback));
}

void SpotCountryButton::UpdateImage(bool active) {
  constexpr float ActiveScale = 0.93f, InactiveScale = 0.78f;
  chosenRing->SetActive(active);
  emblem->SetColour(active ? Colour{1, 1, 1} : Colour{0.8f, 0.8f, 0.88f});
  object.SetLocalScale(active ? ActiveScale : InactiveScale);
}

void SpotCountryButton::UpdateMarks(const SpotIds& resinIds, Manager::ResinId recommendedId) {
  const auto isOpenEvent = [](Manager::ResinId id) { return IsOfRunningEvent(id) && IsOpen(SpotOf(id)); };
  eventMark->SetActive(std::ranges::any_of(resinIds, isOpenEvent));
  recommendMark->SetActive(Contains(resinIds, recommendedId));
}

void SpotCountryButton::Describe(Description& d) {
  using T = SpotCountryButton;
  Z8Button::Describe(d);
  d.Members<&T::emblem, &T::label, &T::chosenRing, &T::recommendMark, &T::eventMark, &T::countrySprites>();
}

// ---- the strip

void VerticalTabScrollRectEx::Init(const std::vector<Tab>& buttonOrder, std::function<void(Tab)> callback) {
  onSelected = std::move(callback);
  for (const Tab tab : buttonOrder) {
    // A repeated tab is skipped because IndexOf finds just the first button of a tab.
    if (Has(tab) || (tab == Tab::Event && !EventIsAvailable())) continue;
    auto& button = Instantiate<SpotCountryButton>(&column->Content());
    // Captures the tab, not its index, since Remove shifts the indexes of later buttons.
    button.Init(tab, [this, tab] { ClickButton(tab); });
    buttons.emplace_back(button);
  }
  LayOut();
}

// Leaves showingTabType alone, so a caller that removes the selected tab must select another.
void VerticalTabScrollRectEx::Remove(Tab tab) {
  if (!Has(tab)) return;
  Destroy(buttons[size_t(IndexOf(tab))]->object);
  buttons.erase(buttons.begin() + IndexOf(tab));
  LayOut();
}

void VerticalTabScrollRectEx::LayOut() {
  std::vector<Ref<Object>> cells;
  for (const auto& button : buttons) cells.emplace_back(button->object);
  column->Init(cells, [this](int index) { Select(buttons[size_t(index)]->Tab()); });

  // Two tabs fit on either side of the selected one; beyond that, an arrow is shown.
  const auto count = float(buttons.size());
  // With 7 tabs a step is 1/6, so up is 0.67, the third tab's position, and down is 0.33, the
  // fifth's. With three tabs or fewer, up isn't positive and 0.05 takes its place.
  const float scrollValue = 1 / std::max(count - 1, 1.f), up = 1 - 2 * scrollValue,
              down = 1 - scrollValue * (count - 3);
  column->SetArrowLimits(up > 0 ? up : 0.05f, down > 0 ? down : 0.95f);
}

// Gives the number of buttons if the tab has none; Has relies on this, so check it before using
// the index.
int VerticalTabScrollRectEx::IndexOf(Tab tab) const {
  return int(std::ranges::find_if(buttons, [tab](const auto& one) { return one->Tab() == tab; }) - buttons.begin());
}

// Adding count keeps the remainder from going negative: index 0 with step -1 among 7 gives 6.
SpotCountryButton* VerticalTabScrollRectEx::Neighbour(Tab tab, int step) const {
  const auto count = int(buttons.size());
  return Has(tab) ? buttons[size_t((IndexOf(tab) + step + count) % count)].Get() : nullptr;
}

void VerticalTabScrollRectEx::ClickButton(Tab tab) {
  if (!Has(tab)) return;
  Select(tab);
  column->ScrollTo(IndexOf(tab));
}

// The callback runs even for the tab already selected, so it has to bear repeats.
void VerticalTabScrollRectEx::Select(Tab tab) {
  onSelected(tab);
  UpdateButtons(tab);
}

void VerticalTabScrollRectEx::UpdateButtons(Tab nextTab) {
  if (nextTab == showingTabType) return;
  for (const auto& button : buttons) button->UpdateImage(button->Tab() == nextTab);
  // Silent for the first selection, which the window makes itself when it opens.
  if (showingTabType != Tab::NotSelected) Manager::AudioManager::Instance()->PlaySe("story_select_se");
  showingTabType = nextTab;
}

void VerticalTabScrollRectEx::Describe(Description& d) { d.Members<&VerticalTabScrollRectEx::column>(); }
