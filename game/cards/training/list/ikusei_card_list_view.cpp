/*
 * Shows cards from the model IkuData() in a window with a sort bar, a count and two texts for an
 * empty grid. Init stores the callbacks and Open hands the card actions to the grid, so Init has
 * to come first. A flip of the direction or new choices in the filter window end in
 * RedrawContentLoop(true), which fetches the list from the model and then brings the bar and the
 * texts in line with the store's shibori_info.
 */
#include "cards/training/list/ikusei_card_list_view.h"

#include "cards/training/list/ikusei_card_content.h"
#include "cards/training/list/partner_shibori_win.h"
#include "cards/training/model/party_ikusei_data_manager.h"
#include "data/data_manager.h"
#include "data/player/tutorial_util.h"
#include "framework/controls/z8_button.h"
#include "framework/windows/dialog.h"
#include "framework/windows/z8_window.h"
#include "shell/home_scene_controller.h"

namespace party {

using namespace Manager;

static const KnownComponent<IkuseiCardListView> knownIkuseiCardListView;

static const ShiboriInfo& CurrentFilter() { return *Store().shibori_info; }

// A type order whose value indexes the first array wins over a bonus order. When neither value is
// within its array, the button shows the text of get_time.
static std::string_view GetSortButtonText() {
  constexpr std::string_view types[] = {"レアリティ", "キャラクター", "図鑑No.", "獲得日時", "レベル", "上限解放"};
  constexpr std::string_view bonuses[] = {"パッション", "ハッピー", "リラックス", "クール", "プライド", "", "総合力"};
  const size_t type = size_t(CurrentFilter().type_sort), bonus = size_t(CurrentFilter().bonus_sort);
  if (type < std::size(types)) return types[type];
  return bonus < std::size(bonuses) ? bonuses[bonus] : types[size_t(SortType::get_time)];
}

Object& WindowLayer(Object& opener) {
  const auto& home = HomeSceneController::Instance();
  return home ? *home->ScreenRect : opener;
}

// The friend's card is described by the values kept in friendCardInfo, not by a row id. Nothing
// can change there for the opener, so updateCallback isn't run in that case, nor for noCard.
void ShowShosai(int rowId, Callback<> updateCallback) {
  DataManager& store = Store();
  if (rowId == noCard) return;
  if (rowId != friendsCard) return store.ShowCardShosai(rowId, std::move(updateCallback), true);
  const MyCardInfo& card = IkuData().party.friendCardInfo;
  store.ShowCardShosai(card.card_id, card.exp, card.limit_break_count, true, false, false);
}

void IkuseiCardListView::Init(CardAction cardClick, CardAction longClickCard, Callback<> onClose, bool showCount,
                              Callback<> onSorted, bool doCloseCallbackWithoutCloseWin) {
  cardButtonAction = {std::move(cardClick), std::move(longClickCard)};
  closeCallback = std::move(onClose);
  redrawSortCallback = std::move(onSorted);
  showCharacterCountText = showCount;
  // Close runs closeCallback itself, so it runs once on either path. With the flag set, the window
  // stays open until the host closes it.
  backButton->OnClick.Add(*this, [=, this] { doCloseCallbackWithoutCloseWin ? closeCallback() : Close({}, true); });
  const auto flip = [this] {
    PartyIkuseiDataManager::ChangeSortDirection();
    RedrawContentLoop(true);
  };
  sortBar->Init({*this, [this](int tab) { OpenRefineAndSortWindow(tab); }}, {*this, flip});
}

void IkuseiCardListView::Open(Callback<> callback) {
  window->Open(std::move(callback));
  // This must precede the redraw, which fills the grid. A grid that already has contents keeps the
  // actions it was given at an earlier Open.
  if (cardContentLoopVertical->GetContentsList().empty()) cardContentLoopVertical->Init({}, cardButtonAction);
  RedrawContentLoop(true);
}

void IkuseiCardListView::Close(Callback<> callback, bool isDestroy) {
  closeCallback();
  window->Close([=, this] {
    // The callback runs before Destroy, so it can still use this view.
    callback();
    if (isDestroy) Destroy(object);
  });
}

Z8Button& IkuseiCardListView::BackButton() const { return *backButton; }
IkuseiCardContentLoopVertical& IkuseiCardListView::GetLoopVertical() const { return *cardContentLoopVertical; }
void IkuseiCardListView::RemoveListenerCloseButton() { backButton->OnClick.Clear(); }

void IkuseiCardListView::RedrawContentLoop(bool needRefresh) {
  if (needRefresh) {
    cardContentLoopVertical->RefreshInfoList(IkuData().GetDisplayPartyCard());
    RedrawHeader();
    // Has to follow RefreshInfoList, because it reads the new entries back from the grid.
    CheckShowCardsMessage();
  } else {
    cardContentLoopVertical->RedrawNoRefreshLoop();
  }
  // The parent is switched, so whatever else it holds disappears with the text. Both paths update
  // the count.
  characterCountText->object.Parent()->SetActive(showCharacterCountText);
  characterCountText->SetText(IkuData().GetCharacterCount());
}

void IkuseiCardListView::RefreshInPlace() {
  cardContentLoopVertical->RefreshInPlace([this] { RedrawContentLoop(true); });
}

void IkuseiCardListView::RedrawHeader() {
  sortBar->Show(CurrentFilter().shibori_check(), GetSortButtonText(), CurrentFilter().jun_direction);
}

void IkuseiCardListView::CheckShowCardsMessage() {
  // Entries with noCard don't count as cards: a list with just such an entry is empty here, while
  // one real card beside it hides both texts. all_of is also true for a list without entries.
  const bool isEmpty = std::ranges::all_of(cardContentLoopVertical->InfoList(),
                                           [](const IkuseiCardInfo& entry) { return entry.rowId == noCard; });
  noRefinedCharaTextObj->SetActive(isEmpty && CurrentFilter().shibori_check());
  noHaveCharaTextObj->SetActive(isEmpty && !CurrentFilter().shibori_check());
}

void IkuseiCardListView::OpenRefineAndSortWindow(int tab) {
  if (TutorialUtil::TutorialValue() == TutorialUtil::flag_ikusei_spot) return;
  // Runs when the window has put its choices in the store. They are saved first, then this list is
  // redrawn from them, and the host hears of it last.
  const auto apply = [this] {
    PartyIkuseiDataManager::SaveShiboriInfo();
    RedrawContentLoop(true);
    redrawSortCallback();
  };
  Instantiate<PartnerShiboriWin>(&WindowLayer(object)).Init({*this, apply}, tab);
}

void IkuseiCardListView::OpenScenarioBanCardWin(const std::string& name) {
  Dialog::Alert("確認", name + "は\nシナリオカードに\nセットすることができません。").Show();
}

void IkuseiCardListView::OpenCancelScenarioExitWin() {
  Dialog::Alert("確認", "シナリオカードを\n外すことはできません。").Show();
}

void IkuseiCardListView::Describe(Description& d) {
  using T = IkuseiCardListView;
  d.Members<&T::window, &T::backButton, &T::cardContentLoopVertical, &T::sortBar, &T::noHaveCharaTextObj,
            &T::noRefinedCharaTextObj, &T::characterCountText>();
}

}  // namespace party
