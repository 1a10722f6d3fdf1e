/*
 * Shows the current box of an event's box draw and carries out draws and resets. Refresh rebuilds
 * the display from the store, working out the stock anew. A draw goes from a button through the
 * confirmation window to Draw, which asks the server through Roll and opens the result window.
 * That window calls Refresh when it closes. It also reports an automatic reset through a saved
 * flag, which the next Refresh reads and clears.
 */
#include "events/box/box_screen.h"

#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "data/items/item_tables.h"
#include "data/items/my_item.h"
#include "data/items/rewards.h"
#include "data/master/server_now.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "events/top/event_controller.h"
#include "framework/controls/usable.h"
#include "framework/controls/z8_button.h"
#include "framework/lists/present_item.h"
#include "framework/objects.h"
#include "framework/pictures.h"
#include "framework/windows/dialog.h"
#include "net/api_manager.h"
#include "net/event_api.h"
#include "resources/event_end_window.h"
#include "util/storage/pp_keys.h"
#include "util/storage/settings.h"

using namespace Manager;
using BoxGacha::Stock;

namespace Events {

static const KnownComponent<BoxScreen> knownBoxScreen;
static const BuiltInPictures pictures("events");

const EventBoxGachaInfo& PlayedBoxes() { return *Store().event_boxgacha_info; }

static Stock CurrentStock() {
  // Combines the prize tables of the current box with the rewards already acquired. Nothing is
  // kept between calls, so the result follows the store after a draw or a reset.
  return BoxGacha::StockOf(*Store().event_gacha_group_table, *Store().event_gacha_reward_table,
                           PlayedBoxes().current_box_gacha_id, PlayedBoxes().GetAcquiredRewardList());
}

// ---- prizes

void BoxPrizeRow::Show(const BoxGacha::Prize& prize, bool isOfFormerBox) {
  const RewardGroup& group = Store().reward_group_table->GetInfo(prize.rewards);
  // A group without rewards hides its row. The check must come before front(), which needs at
  // least one element.
  if (group.info.empty()) return object.SetActive(false);
  const RewardInfo& reward = group.info.front();
  DestroyChildren(*parent);
  // The icon's own count is turned off because the text below already gives name and count.
  Store().GetSingleRewardItem(reward, parent.Get(), {}).DisableCount();
  itemNameAndCount->SetText(fmt::format("{} × {}", reward.GetName(), reward.count));
  resultCount->SetText(fmt::format("{}/{}", prize.left, prize.total));
  bannerImage->SetActive(prize.isFeatured);
  // A row of a former box is grey even if prizes were left, for example at 3/10.
  grayOut->SetActive(prize.left == 0 || isOfFormerBox);
}

void BoxPrizeRow::Describe(Description& d) {
  using T = BoxPrizeRow;
  d.Members<&T::parent, &T::bannerImage, &T::grayOut, &T::itemNameAndCount, &T::resultCount>();
}

void ShowPrizes(Object& parent, const Stock& stock, bool isOfFormerBox) {
  // Removes the old rows first, since Refresh and the contents window call this repeatedly on the
  // same parent.
  DestroyChildren(parent);
  for (const BoxGacha::Prize& prize : stock.prizes) Instantiate<BoxPrizeRow>(&parent).Show(prize, isOfFormerBox);
}

// ---- the screen

int BoxScreen::DrawsAtOnce() {
  return BoxGacha::DrawsAtOnce(Held(PlayedBoxes().piece_id), PlayedBoxes().required_piece_count, CurrentStock().Left());
}

void BoxScreen::Open() {
  // The closing time is written only here. Refresh leaves it alone.
  limitTimeText->SetText(PlayedBoxes().box_close_date.ToText("yyyy年M月d日\nH:mm'まで'"));
  Refresh();
}

void BoxScreen::Refresh() {
  TellOfAutomaticReset();
  const Stock stock = CurrentStock();
  const int pieces = Held(PlayedBoxes().piece_id), price = PlayedBoxes().required_piece_count, draws = DrawsAtOnce();
  ShowPrizes(*itemParent, stock);
  piecePossessionText->SetText(std::to_string(pieces));
  BoxTitleText->SetText(fmt::format("{}ボックス目", PlayedBoxes().current_box_id));
  remainingCountText->SetText(fmt::format("残り:  {}/{}", stock.Left(), stock.Total()));
  // The button for several draws never offers fewer than two. If only one draw is possible at a
  // price of 10, it still reads 2 draws for 20 pieces, but is disabled below because draws > 1 is
  // false.
  gachaCountText->SetText(fmt::format("{}回引く", std::max(draws, 2)));
  onePriceText->SetText(std::to_string(price));
  multiPriceText->SetText(std::to_string(std::max(draws, 2) * price));
  SetUsable(*oneButton, draws > 0);
  SetUsable(*multiButton, draws > 1);
  SetUsable(*resetButton, stock.CanReset());
}

void BoxScreen::TellOfAutomaticReset() {
  // The result window saves 1 here when the box was reset after a draw. A missing value counts as
  // 0, which means there is nothing to tell.
  if (Util::LoadInt(Util::PPKeys::EVENT_BOXGACHA_AUTORESETFLAG, 0) != 1) return;
  Dialog::Notice("確認", "ボックスの中身を全て受け取ったため\nボックスをリセットしました").BlueTitle().Show();
  // Clearing the flag makes the notice appear once. Otherwise every later Refresh would show it
  // again.
  Util::SaveInt(Util::PPKeys::EVENT_BOXGACHA_AUTORESETFLAG, 0);
  Util::Save();
}

void BoxScreen::OnOneGachaButton() {
  OpenConfirmWindow(1, {*this, [this](int count) { StartTask(Draw(count)); }});
}

void BoxScreen::OnMultiGachaButton() {
  // The count is worked out at the press, and the confirmation window hands the same count back to
  // the callback.
  OpenConfirmWindow(DrawsAtOnce(), {*this, [this](int count) { StartTask(Draw(count)); }});
}

void BoxScreen::OpenConfirmWindow(int count, Callback<int> draw) {
  Instantiate<BoxGachaConfirmationWindow>(&object).Open(count, std::move(draw));
}

bool BoxScreen::IsClosed() {
  // The closing moment itself still counts as open. After it, the call also shows a window, so use
  // it in answer to a player's action and not as a silent test.
  if (ServerNow() <= PlayedBoxes().box_close_date) return false;
  EventEndWindow::Show();
  return true;
}

Task<bool> BoxScreen::Roll(int count) {
  // The time is checked when the draw is made, since the event may end while the confirmation
  // window is open. The caller gets the same false for an ended event and for a failed request.
  if (IsClosed()) co_return false;
  co_return co_await ApiManager::Instance()->PostAsync(EventBoxGachaRollAPI(count)) == ApiManager::APIResult::Success;
}

Task<> BoxScreen::Draw(int count) {
  // No Refresh is needed here, because the result window does it on closing. After a failed roll
  // nothing has changed.
  if (co_await Roll(count)) Instantiate<BoxGachaResultWindow>(&object).Open(count);
}

Task<> BoxScreen::Reset() {
  const int answer = co_await Dialog::Confirm(
                         "ボックスリセット",
                         "<color=#ff1568>ボックスをリセットすると\n前のボックスに戻ることはできません。</color>\n\n"
                         "リセットする前に、必ず\n残りのアイテムをチェックして下さい。\n\nボックスをリセットしますか？")
                         .Ask();
  // Any answer but 2 ends the reset. IsClosed comes second so that a player who declines doesn't
  // get the notice that the event is over.
  if (answer != 2 || IsClosed()) co_return;
  if (co_await ApiManager::Instance()->PostAsync(EventBoxGachaResetAPI()) != ApiManager::APIResult::Success) co_return;
  Dialog::Notice("確認", "ボックスをリセットしました").BlueTitle().Show();
  // The store now describes another box, so title, prizes and buttons must all be shown again.
  Refresh();
}

void BoxScreen::OnConfirmationButton() { Instantiate<BoxGachaContentConfirmationWindow>(&object).Open(); }
void BoxScreen::OnBackButton() { EventController::Instance()->BackToTop(); }

void BoxScreen::Describe(Description& d) {
  using T = BoxScreen;
  // The base class isn't called here, unlike in the windows, whose Describe starts with that of
  // PassingWindow.
  d.Members<&T::piecePossessionText, &T::limitTimeText, &T::BoxTitleText, &T::remainingCountText, &T::gachaCountText,
            &T::onePriceText, &T::multiPriceText, &T::itemParent, &T::oneButton, &T::multiButton, &T::resetButton,
            &T::OnOneGachaButton, &T::OnMultiGachaButton, &T::OnResetButton, &T::OnConfirmationButton,
            &T::OnBackButton>();
}

}  // namespace Events
