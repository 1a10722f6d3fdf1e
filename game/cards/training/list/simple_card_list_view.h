// SimpleCardListView: a panel with the player's training cards, which they can filter and sort. The screen that embeds
// it calls LibraryShiboriInfo::SetView first, and defines what the cells show.
#pragma once

#include "cards/training/list/ikusei_card_content.h"
#include "data/filters/library_shibori_info.h"
#include "figures/filters/filter_window.h"
#include "framework/controls/z8_button.h"

class CountryChooser;

// How a screen answers the list's questions about a card, named by its row id. Each may be left out.
struct CardQuestions {
  using Is = std::function<bool(int rowId)>;
  // isEventMask: the card's event bonus doesn't count, and is greyed out.
  Is isUnTouchable, isTrainingMember, isPartyMember, isMask, isBan, isSingleSelect, isEventMask;
  // The second value is the card's number in the selection.
  std::function<std::pair<bool, int>(int rowId)> isMultiSelect;
  std::function<std::array<bool, 5>(int rowId)> rightIcon;  // the marks for IkuseiCardContent::ShowGuardMarks
  Is isInUse;                                               // frames the card; by default the partner of Home
  std::function<int(int rowId)> limitBreakCount;
  std::function<Manager::SortBonus()> sortBonus;  // the bonus that cells show; none: the level
};

class SimpleCardListContentLoopVertical : public ContentLoopVertical<party::IkuseiCardInfo, party::IkuseiCardContent> {
 public:
  CardQuestions questions;
  void ContentSetInfo(party::IkuseiCardContent& cell, const party::IkuseiCardInfo& info) override;
};

// Opens the details of a card in its initial state, even if the player owns and has grown one.
void ShowNewCard(Manager::CardId card);

// The window for filter and sort order. It edits a copy of the store's library_shibori_info: rarity, country and
// character, and the order.
class LibraryShiboriWin : public FilterWindow {
 public:
  // Opens at the tab filterTab or sortTab. end_callback runs when the new choices are in the store. isOtherChara:
  // offers the characters beside the main cast.
  void Init(Callback<> end_callback, int tab_id, const std::vector<Manager::SortType>& sort_type, bool isOtherChara);
  void HideCharacters();
  static void Describe(Description& d);

 private:
  void ResetFilters() override { cache_shibori_info.ShiboriKomiReset(); }
  void ResetSort() override { cache_shibori_info.SetDefaultValue(); }
  void Apply() override;

  Manager::LibraryShiboriInfo cache_shibori_info;
  Ref<ChipGroup> rarity, sort_type_tab;
  Ref<CountryChooser> kuni;
};

class SimpleCardListView : public Component {
 public:
  struct Setup {
    std::vector<Manager::SortType> sortType;  // the sort orders that are offered
    bool isOtherChara = false;                // the filter offers the characters beside the main cast
    bool filtersCharacters = true;            // false: the filter offers only rarities
    CardQuestions questions;
    std::function<std::vector<party::IkuseiCardInfo>()> getDisplayCardList;
    std::function<std::string()> getDisplayCardCount;
    SimpleCardListContentLoopVertical::FuncList actions;  // for a tap and a long press
    Ref<Object> windowParent;                             // the parent of the filter window
  };
  void Init(Setup setup);
  void RefreshInfoList(bool needRefresh);      // false: only redraws the cells that are shown
  void ForceSetShowCardActive(bool isActive);  // shows or hides both texts that stand in an empty list

  static void Describe(Description& d);

 private:
  void OpenRefineAndSortWindow(int tab);
  void ChangeSortJun();
  void ApplyFilter();
  void ShowSortBar();

  Setup setup;
  Ref<SimpleCardListContentLoopVertical> cardContentLoopVertical;
  Ref<SortBar> sortBar;
  Ref<Text> characterCountText;
  Ref<Object> noRefinedCharaTextObj, noHaveCharaTextObj;
};
