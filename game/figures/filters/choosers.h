// Two sections of filter windows, each with a window of its own for the single choices. In a template:
//
//   Country  use:CountryChooser  -> country
#pragma once

#include "figures/filters/filter_window.h"

class CountryChooser : public FilterPiece {
 public:
  // The window of single characters opens in place of mainPanel, as its sibling in the tree.
  void Bind(Filter::CountryChoice choice, Z8Window& mainPanel);
  void OpenKyaraWin();
  void Refresh() override;
  static void Describe(Description& d);

 private:
  Ref<ChipGroup> chips;  // for all, for six groups, and the one that opens the window of single characters
  Ref<Z8Window> mainPanel;
  std::optional<Filter::CountryChoice> choice;
};

class CharacteristicChooser : public FilterPiece {
 public:
  void Bind(Filter::CharacteristicChoice choice, Z8Window& mainPanel);
  void OpenTokuseiWin(int type);
  void Refresh() override;
  static void Describe(Description& d);

 private:
  Ref<ChipGroup> chips;  // for all, then two for each type: one chooses all of it, one opens its window
  Ref<Z8Window> mainPanel;
  std::optional<Filter::CharacteristicChoice> choice;
};

// Opens the window of single characters, sorted by country. It changes the choice as the player taps, and restores it
// if they cancel. The choice's record must outlive it. While it is open, it replaces mainPanel, which may be empty.
void OpenCharacterChoice(Filter::CountryChoice choice, Object& parent, Ref<Z8Window> mainPanel, Callback<> onClosed);
