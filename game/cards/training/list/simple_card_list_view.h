// SimpleCardListView: a panel with the player's training cards, which they can filter and sort. The screen that embeds
// it calls LibraryShiboriInfo::SetView first, and says what the cells show.
#pragma once

#include "cards/training/list/ikusei_card_content.h"
#include "data/filters/library_shibori_info.h"
#include "figures/filters/filter_window.h"
#include "framework/controls/z8_button.h"

class CountryChooser;

// What a screen knows about a card, by its row id. Each may be left out.
struct CardQuestions {
  using Is = std::function<bool(int rowId)>;
  Is isUnTouchable, isTrainingMember, isPartyMember, isMask, isBan, isSingleSelect, isEventMask;
  std::function<std::pair<bool, int>(int rowId)> isMultiSelect;  // and its number
  std::function<std::array<bool, 5>(int rowId)> rightIcon;
  Is isInUse;  // it is framed; by default the partner of Home
  std::function<int(int rowId)> limitBreakCount;
  std::function<Manager::SortBonus()> sortBonus;  // the figure on a cell; none: the level
};

class SimpleCardListContentLoopVertical : public ContentLoopVertical<party::IkuseiCardInfo, party::IkuseiCardContent> {
 public:
  CardQuestions questions;
  void ContentSetInfo(party::IkuseiCardContent& cell, const party::IkuseiCardInfo& info) override;
};

// Opens the details of a card as it is when new, whatever the player has made of theirs.
void ShowNewCard(Manager::CardId card);

// It edits a copy of the store's library_shibori_info: rarity, country and character, and the order.
class LibraryShiboriWin : public FilterWindow {
 public:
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
    std::vector<Manager::SortType> sortType;  // the orders on offer
    bool isOtherChara = false;                // the filter offers the characters beside the main cast
    bool filtersCharacters = true;            // false: the filter offers only rarities
    CardQuestions questions;
    std::function<std::vector<party::IkuseiCardInfo>()> getDisplayCardList;
    std::function<std::string()> getDisplayCardCount;
    SimpleCardListContentLoopVertical::FuncList actions;  // a tap, a long press
    Ref<Object> windowParent;                             // of the filter window
  };
  void Init(Setup setup);
  void RefreshInfoList(bool needRefresh);  // false: only redraws the cells where they are
  void ForceSetShowCardActive(bool isActive);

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
