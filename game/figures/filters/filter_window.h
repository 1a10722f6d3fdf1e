// The pieces that filter windows and list headers are built from; filter_window.ui has their styles.
// PartnerShiboriWin (cards/training/list/) is the example: it edits a copy of its record, to which it binds the pieces.
#pragma once

#include "engine/component.h"
#include "figures/filters/choices.h"

class Image;
class Sprite;
class Text;
class Z8Button;
class Z8TabButton;
class Z8Window;

// The base of a window with a filter tab and a sort tab; its template is of the style "filter.window".
class FilterWindow : public Component {
 public:
  static constexpr int filterTab = 0, sortTab = 1;

  void OpenTab(int tab);
  void ResetShiborikomi();  // resets the open tab
  void Close();             // applies the choices
  void Cancel();
  static void Describe(Description& d);

 protected:
  void Open(Callback<> end_callback, int tab_id);  // call it when the pieces are bound
  virtual void ResetFilters() = 0;
  virtual void ResetSort() = 0;
  virtual void Apply() = 0;  // stores the edited copy of the filter's record
  virtual void Refresh();    // redraws every piece below it; an override must call this

  Ref<Z8Window> this_window, main_win;

 private:
  std::vector<Ref<Z8TabButton>> tab;
  std::vector<Ref<Object>> tab_content;
  int actual_tab = filterTab;
  Callback<> end_callback;
};

// A control that shows some fields of a filter record.
class FilterPiece : public Component {
 public:
  virtual void Refresh() = 0;
};

// Chips: small buttons that choose a value each. A group handles all chips below its object, in tree order. Bind it in
// one of these ways.
class ChipGroup : public FilterPiece {
 public:
  void Bind(Filter::FlagGroup group);  // the first chip is "all"
  void BindPair(Filter::Flags& pair);  // two chips, of which at most one is chosen
  void Bind(std::function<bool(int chip)> isChosen, std::function<void(int chip)> tap);

  void ShowChip(int chip, bool isShown);
  void Refresh() override;

 private:
  std::vector<Z8TabButton*> Chips() const;
  std::function<bool(int)> isChosen;
};

// A window that takes the main panel's place for a while; its template is of the style "filter.sub".
class FilterSubWindow : public Component {
 public:
  // restore runs when the player cancels, refresh whenever it closes. mainPanel may be empty.
  void Open(Ref<Z8Window> mainPanel, Callback<> restore, Callback<> refresh);
  void Confirm();
  void Cancel();
  static void Describe(Description& d);

 private:
  Ref<Z8Window> window, mainPanel;
  Callback<> restore, refresh;
};

// Above a list: the filter button, the name of the sort order and its direction. Template "SortBar", 440 x 60.
class SortBar : public Component {
 public:
  // openTab gets the tab of the FilterWindow that shall open.
  void Init(Callback<int> openTab, Callback<> flipDirection);
  void Show(bool isFiltered, std::string_view sortName, bool descends);
  void OpenTab(int tab) { openTab(tab); }
  void Flip() { flipDirection(); }
  static void Describe(Description& d);

 private:
  Ref<Z8TabButton> refineButton;
  Ref<Text> sortButtonText;
  Ref<Image> sortDirectionIcon;
  std::array<Asset<Sprite>, 2> sortSprite;  // descending, ascending
  Callback<int> openTab;
  Callback<> flipDirection;
};
