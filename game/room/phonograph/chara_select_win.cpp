/*
 * Shows a sortable list of cards and marks the one that the player's profile holds for the
 * phonograph. A tap on another card saves it through the profile request first, and then tells the
 * caller and closes the window. A tap on the marked card skips the request.
 */
#include "room/phonograph/chara_select_win.h"

#include "cards/training/list/simple_card_list_view.h"
#include "data/data_manager.h"
#include "data/player/player_main_info.h"
#include "framework/windows/z8_window.h"
#include "net/api_manager.h"
#include "net/profile_api.h"
#include "room/phonograph/phonograph_rules.h"

using namespace Manager;
using namespace Phonograph;
using party::IkuseiCardInfo;

static std::vector<IkuseiCardInfo> ListedCards() {
  std::vector<IkuseiCardInfo> entries;
  for (const auto& card : Store().library_shibori_info->SortInfo(PhonographCards()))
    entries.push_back({.rowId = card->row_id, .cardId = card->card_id});
  return entries;
}

static bool IsShown(int rowId) {
  // Compares the cards' ids, not the rows, so another row that holds the same card counts as shown
  // too.
  return CardOfRow(rowId).id == CardOfRow(Store().main_info->phonograph_card_row_id).id;
}

void PhonographCharaSelectWin::Init(Callback<bool, int> callback) {
  closeCallback = std::move(callback);
  cardListView->Init({
      .sortType = {SortType::rearity, SortType::kyara, SortType::zukan_num, SortType::get_time},
      .questions = {.rightIcon = [](int rowId) { return std::array{false, false, false, false, IsShown(rowId)}; },
                    .isInUse = IsShown},
      .getDisplayCardList = ListedCards,
      .getDisplayCardCount =
          [] { return fmt::format("{}/{}", ListedCards().size(), Store().main_info->max_character_cards); },
      .actions = {[this](IkuseiCardInfo card) { SelectClose(card.rowId); },
                  [](IkuseiCardInfo card) { ShowNewCard(card.cardId); }},
      .windowParent = object,
  });
  window->Open();
}

void PhonographCharaSelectWin::SelectClose(int rowId) {
  // Taken before the request, so that the caller gets the comparison as it stood at the tap.
  const bool isChange = !IsShown(rowId);
  const Callback<> finish{*this, [this, isChange, rowId] {
                            closeCallback(isChange, rowId);
                            Close();
                          }};
  if (!isChange) return finish();
  // Sends no voice along with the new card, so the voice chosen for the former card doesn't stay
  // in the profile. The background is sent back as it was.
  ApiManager::Instance()->Post(ProfileUpdateApi(Store().main_info->phonograph_background_id, rowId, PhonographId::none),
                               finish);
}

void PhonographCharaSelectWin::Describe(Description& d) {
  PassingWindow::Describe(d);
  using T = PhonographCharaSelectWin;
  d.Members<&T::cardListView>();
}
