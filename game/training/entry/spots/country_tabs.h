// The vertical strip of country tabs beside the list of spots.
#pragma once

#include "engine/asset.h"
#include "framework/controls/z8_button.h"
#include "training/entry/spots/spot_util.h"

class Image;
class SnappingColumn;
class Text;

class SpotCountryButton : public Z8Button {
 public:
  void Init(Home::CountryTabType type, std::function<void()> callback);
  Home::CountryTabType Tab() const { return tab; }
  void UpdateImage(bool active);
  void UpdateMarks(const Home::SpotIds& resinIds, Manager::ResinId recommendedId);

  static void Describe(Description& d);

 private:
  Ref<Image> emblem;
  Ref<Text> label;
  Ref<Object> chosenRing, recommendMark, eventMark;
  std::array<Asset<Sprite>, 7> countrySprites;  // indexed by tab
  Home::CountryTabType tab = Home::CountryTabType::NotSelected;
};

// Exactly one tab is selected, by a tap or by dragging it to the middle of the strip.
class VerticalTabScrollRectEx : public Component {
 public:
  using Tab = Home::CountryTabType;

  // The event tab gets a button only while an event spot is open to the player.
  void Init(const std::vector<Tab>& buttonOrder, std::function<void(Tab)> callback);
  void Remove(Tab tab);
  const std::vector<Ref<SpotCountryButton>>& Buttons() const { return buttons; }
  bool Has(Tab tab) const { return IndexOf(tab) < int(buttons.size()); }
  void ClickButton(Tab tab);  // does nothing for a tab without a button
  // The neighbours in the strip, which wraps around; null for a tab without a button.
  SpotCountryButton* GetPreviousButton(Tab tab) const { return Neighbour(tab, -1); }
  SpotCountryButton* GetNextButton(Tab tab) const { return Neighbour(tab, 1); }

  static void Describe(Description& d);

 private:
  void LayOut();
  int IndexOf(Tab tab) const;
  SpotCountryButton* Neighbour(Tab tab, int step) const;
  void Select(Tab tab);
  void UpdateButtons(Tab nextTab);

  Ref<SnappingColumn> column;
  std::vector<Ref<SpotCountryButton>> buttons;
  std::function<void(Tab)> onSelected;
  Tab showingTabType = Tab::NotSelected;
};
