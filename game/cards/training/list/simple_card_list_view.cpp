/*
 * Shows a panel of cards whose contents the host defines through Setup: it supplies the list and
 * the count, and answers the grid's questions about each card. Filter and order live in the
 * store's library_shibori_info. The filter window edits a copy of it and the direction button
 * changes it directly, and both then go through ApplyFilter, which saves the record and redraws
 * the bar and the grid. Setup must have getDisplayCardList, because each refresh calls it
 * unchecked.
 */
#include "cards/training/list/simple_card_list_view.h"

#include <numeric>

#include "data/cards/my_card.h"
#include "data/data_manager.h"
#include "data/training/user_training_data.h"
#include "engine/templates/templates.h"
#include "figures/filters/choosers.h"
#include "framework/windows/z8_window.h"

using namespace Manager;

static const KnownComponent<SimpleCardListView> knownSimpleCardListView;
static const KnownComponent<SimpleCardListContentLoopVertical> knownGrid;

// The 1 and the 0 stand where ShowShosai passes a card's experience and its number of limit
// breaks.
void ShowNewCard(CardId card) { Store().ShowCardShosai(card, 1, 0, true, true, false); }

static LibraryShiboriInfo& StoredFilter() { return *Store().library_shibori_info; }

// ---- the grid

static void ShowFigure(party::IkuseiCardContent& cell, const MyCardInfo& card, SortBonus bonus) {
  const std::vector<int>& rates = card.commu_bonus_rates;
  if (bonus == SortBonus::none) return cell.SetLv(true, card.level);
  // For all, the rates are added up: 5, 0, 10, 0 and 5 show as 20. Another bonus uses its enum
  // value as the index, and at() throws if the card has no such rate.
  cell.SetCardParamBonus(bonus,
                         bonus == SortBonus::all ? std::reduce(rates.begin(), rates.end()) : rates.at(size_t(bonus)));
}

void SimpleCardListContentLoopVertical::ContentSetInfo(party::IkuseiCardContent& cell,
                                                       const party::IkuseiCardInfo& info) {
  const DataManager& store = Store();
  const CardQuestions& q = questions;
  const int row = info.rowId;
  // A question that the host left out counts as answered with no.
  const auto is = [row](const CardQuestions::Is& question) { return question && question(row); };
  cell.ShowCardIcon();
  cell.SetUnTouchableButton(is(q.isUnTouchable));
  cell.SetCardStateIcon(is(q.isTrainingMember), is(q.isPartyMember), is(q.isMask));
  // The questions above are also asked for row -1, so the host's functions must accept it. Those
  // below concern a real card, and GetCardInfo is dereferenced without a check.
  if (row == -1) return;

  if (q.sortBonus) ShowFigure(cell, *store.my_card->GetCardInfo(row), q.sortBonus());
  cell.SetCannotUseMask(is(q.isBan));
  cell.SetSingleSelectFrame(is(q.isSingleSelect));
  const auto [isChosen, number] = q.isMultiSelect ? q.isMultiSelect(row) : std::pair(false, 0);
  cell.SetMultiSelectFrame(isChosen, number);
  if (q.rightIcon) cell.ShowGuardMarks(q.rightIcon(row));
  cell.ShowBonusMarks(q.limitBreakCount ? q.limitBreakCount(row) : 1, is(q.isEventMask));
  cell.SetSeletFrame(q.isInUse ? q.isInUse(row) : row == store.user_training_data->home_card_id);
}

// ---- the filter window

void LibraryShiboriWin::Init(Callback<> end_callback, int tab_id, const std::vector<SortType>& sort_type,
                             bool isOtherChara) {
  // The name refers to the member, not to a local record, so the lambdas that capture it stay
  // valid after Init returns.
  LibraryShiboriInfo& copy = cache_shibori_info = StoredFilter();
  rarity->Bind(Filter::FlagGroup{copy.rarity_subete, copy.rarity_shibori});
  kuni->Bind({copy.kuni_subete, copy.kuni_shibori, copy.chara_shibori, isOtherChara && Filter::HasMetOtherCharacters()},
             *main_win);
  sort_type_tab->Bind([&copy](int chip) { return copy.type_sort == SortType(chip); },
                      [&copy](int chip) { copy.type_sort = SortType(chip); });
  // A chip's index is its SortType value. If the stored order is one that isn't offered, its chip
  // is hidden and no visible chip is lit.
  for (int chip = 0; chip <= int(SortType::limit_count); ++chip)
    sort_type_tab->ShowChip(chip, std::ranges::count(sort_type, SortType(chip)) > 0);
  Open(std::move(end_callback), tab_id);
}

// Hides the chooser only. Country and character choices in the copy stay as they are.
void LibraryShiboriWin::HideCharacters() { kuni->object.SetActive(false); }

void LibraryShiboriWin::Apply() { StoredFilter() = cache_shibori_info; }

void LibraryShiboriWin::Describe(Description& d) {
  using T = LibraryShiboriWin;
  FilterWindow::Describe(d);
  d.Members<&T::rarity, &T::sort_type_tab, &T::kuni>();
}

// ---- the panel

void SimpleCardListView::Init(Setup given) {
  setup = std::move(given);
  // The grid needs the questions before it draws a cell, since ContentSetInfo reads them for each
  // one.
  cardContentLoopVertical->questions = setup.questions;
  cardContentLoopVertical->Init({}, setup.actions);
  sortBar->Init({*this, [this](int tab) { OpenRefineAndSortWindow(tab); }}, {*this, [this] { ChangeSortJun(); }});
  ShowSortBar();
  RefreshInfoList(true);
}

void SimpleCardListView::RefreshInfoList(bool needRefresh) {
  // The list is fetched even when the cells are only redrawn, because the two texts below depend
  // on whether it is empty.
  const std::vector<party::IkuseiCardInfo> cards = setup.getDisplayCardList();
  needRefresh ? cardContentLoopVertical->RefreshInfoList(cards) : cardContentLoopVertical->RedrawNoRefreshLoop();
  characterCountText->SetText(setup.getDisplayCardCount ? setup.getDisplayCardCount() : "");
  // At most one text shows: the first if a filter may be the reason for the empty list, the second
  // if none is set. An entry with row -1 makes the list count as filled.
  noRefinedCharaTextObj->SetActive(cards.empty() && StoredFilter().shibori_check());
  noHaveCharaTextObj->SetActive(cards.empty() && !StoredFilter().shibori_check());
}

// Sets both texts alike. The next RefreshInfoList decides them anew from the list.
void SimpleCardListView::ForceSetShowCardActive(bool isActive) {
  noRefinedCharaTextObj->SetActive(isActive);
  noHaveCharaTextObj->SetActive(isActive);
}

void SimpleCardListView::OpenRefineAndSortWindow(int tab) {
  auto& window = Instantiate<LibraryShiboriWin>(setup.windowParent ? setup.windowParent.Get() : &object);
  window.Init({*this, [this] { ApplyFilter(); }}, tab, setup.sortType, setup.isOtherChara);
  if (!setup.filtersCharacters) window.HideCharacters();
}

void SimpleCardListView::ChangeSortJun() {
  StoredFilter().jun_direction = !StoredFilter().jun_direction;
  ApplyFilter();
}

// Expects the new choices to be in the store already: LibraryShiboriWin::Apply or ChangeSortJun
// has put them there.
void SimpleCardListView::ApplyFilter() {
  StoredFilter().SaveShibori(StoredFilter());
  ShowSortBar();
  RefreshInfoList(true);
}

void SimpleCardListView::ShowSortBar() {
  constexpr std::string_view sort_possible_text[] = {"レアリティ", "キャラクター", "図鑑No.",
                                                     "獲得日時",   "レベル",       "上限解放"};
  const LibraryShiboriInfo& filter = StoredFilter();
  // An order without a text falls back to zukan_num. The cast turns a negative value into a huge
  // one, so the single comparison covers both ends of the range.
  const size_t order =
      size_t(filter.type_sort) < std::size(sort_possible_text) ? size_t(filter.type_sort) : size_t(SortType::zukan_num);
  sortBar->Show(filter.shibori_check(), sort_possible_text[order], filter.jun_direction);
}

void SimpleCardListView::Describe(Description& d) {
  using T = SimpleCardListView;
  d.Members<&T::cardContentLoopVertical, &T::sortBar, &T::characterCountText, &T::noRefinedCharaTextObj,
            &T::noHaveCharaTextObj>();
}
