/*
 * Runs the shop that sells for real money. Opening it first fetches the shop's data, then asks for
 * a date of birth if none is set, and only then shows the products. SetTab is the one place that
 * redraws the list and the stone balances; tab buttons, finished purchases and the update at
 * midnight all go through it. The chosen tab is static and kept per account, so it outlives the
 * shop window.
 */
#include "home/shop/mana/mana_shop_controller.h"

#include "data/game_data.h"
#include "data/items/item_tables.h"
#include "data/items/my_item.h"
#include "data/master/server_now.h"
#include "engine/widgets/dropdown.h"
#include "framework/controls/z8_tab_button.h"
#include "framework/objects.h"
#include "framework/windows/dialog.h"
#include "framework/windows/passing_window.h"
#include "framework/windows/z8_window.h"
#include "home/shop/mana/dedo_id_windows.h"
#include "home/shop/mana/mana_rows.h"
#include "home/shop/mana/mana_windows.h"
#include "home/shop/mana/store_purchase.h"
#include "net/api_manager.h"
#include "net/post_and_wait.h"
#include "net/shop_api.h"
#include "resources/mana_stones.h"
#include "resources/sharing.h"
#include "shell/home_scene_controller.h"
#include "util/text.h"

using namespace Manager;
using namespace Shop;
using Home::ManaShopTabType;

// Creates the shop only in the callback, after ManaShopInfo has been answered, because the tabs
// are built from the data it brings.
void DataManager::OpenManaIshiShop(ManaShopTabType tabType, bool ignore) {
  const auto open = [=, this] {
    // Checked when the answer arrives and not before the request: two quick taps send two
    // requests, and the second answer must not open a second shop.
    if (Home::ManaShopController::Instance()) return;
    // Packs on sale take precedence over the requested tab: a request for Passes opens Pack unless
    // `ignore` is set.
    const bool showsPacks = !ignore && !ManaShopPackInfo->GetInfo().empty();
    Instantiate<Home::ManaShopController>(&object).ManaShopInit(showsPacks ? ManaShopTabType::Pack : tabType);
    Util::SendAttributionEvent(Util::AttributionEventName::manashop_open);
  };
  ApiManager::Instance()->Post(ManaShopInfo(), {*this, open});
}

namespace Home {

void RefreshHome() {
  // Does nothing if the shop was opened above another scene.
  if (const auto& home = HomeSceneController::Instance()) home->onStockChanged.Raise();
}

void ManaShopController::ManaShopInit(ManaShopTabType tabType) {
  StorePurchase::Current().Prepare();
  // NotChange reopens the tab that was last used with this account.
  if (tabType != ManaShopTabType::NotChange) currentTabType = tabType;
  TabInit();
  ShowItemIcon(*paidIcon, ItemIds::paidManaIshi);
  dedoIdBanner->Setup(DedoIdWindowType::ManaShopTop, object);
  // Both ways lead to ShowProducts: at once, or after the date of birth has been accepted.
  ManaShopTable::IsBirthdaySet() ? ShowProducts() : AgeVerificationInit();
}

// ---- the date of birth

static std::vector<std::string> Numbers(int first, int last) {
  std::vector<std::string> texts;
  // Includes both ends and counts down if `first` is the larger: 2023 to 1900 gives 2023, 2022 and
  // so on to 1900. The loop stops one step beyond `last`.
  for (int n = first, step = first <= last ? 1 : -1; n != last + step; n += step) texts.push_back(std::to_string(n));
  return texts;
}

// Reads the text of the chosen option, because the index is not the number: the years run
// backwards, and months and days start at 1. Every option must therefore be a plain number.
static int NumberIn(const Dropdown& list) { return std::stoi(list.Options()[size_t(list.Value())]); }

void ManaShopController::AgeVerificationInit() {
  const DateTime now = ServerNow();
  yearDropdown->SetOptions(Numbers(now.Year() - 1, 1900));
  monthDropdown->SetOptions(Numbers(1, 12));
  // The index is one less than the number, so May is 4. The list of days is built only after this,
  // because its length depends on the chosen year and month.
  monthDropdown->SetQuietly(now.Month() - 1);
  ChangeDayWithMonth();
  dayDropdown->SetQuietly(now.Day() - 1);
  AgeVerification->Open();
}

void ManaShopController::ChangeDayWithMonth() {
  // February gets 28 days for 2023 and 29 for 2024.
  dayDropdown->SetOptions(Numbers(1, DateTime::DaysInMonth(NumberIn(*yearDropdown), NumberIn(*monthDropdown))));
}

void ManaShopController::AgeVerificationOKButton() {
  // The date is read once and copied into the callback, so exactly the date shown in the dialog is
  // sent.
  const int year = NumberIn(*yearDropdown), month = NumberIn(*monthDropdown), day = NumberIn(*dayDropdown);
  const auto accepted = [this] {
    Debug::Log("end callback set birthday");
    ShowProducts();
    AgeVerification->Close();
  };
  Dialog("", fmt::format("誕生日は\n<size=28>{}年{}月{}日</size>\nでよろしいですか？", year, month, day))
      .Button("キャンセル", Dialog::blue)
      .Sound(CommonSE::cancel)
      .Button("OK", Dialog::pink,
              {*this, [=, this] { ManaShopTable::SetUserBirthday(year, month, day, {*this, accepted}); }})
      .Sound(CommonSE::enter)
      .ClosesWith(1)
      .Show();
}

// Without a date of birth there is no way on to the products, so this closes the whole shop and
// not just the window.
void ManaShopController::AgeVerificationCancelButton() { CloseAndDestroy(*AgeVerification, object); }

// ---- tabs

void ManaShopController::ShowProducts() {
  ProductList->Open();
  // NotChange draws the tab that ManaShopInit has already chosen.
  SetTab(ManaShopTabType::NotChange);
  StartTask(RenewAtMidnight());
}

// Updates the shop at midnight: a new month brings new offers and resets the spending limit, and the player's birthday
// may raise it.
Task<> ManaShopController::RenewAtMidnight() {
  for (;;) {
    // Worked out anew in each round: at 22:00 on 31 May it is 1 June 0:00, and after that 2 June
    // 0:00.
    const DateTime midnight = ServerNow().Date().AddDays(1);
    co_await Until([midnight] { return ServerNow() >= midnight; });
    // After such a long pause, the player is led to the title anyway.
    if (GameData::StartOfDay(ServerNow()) > midnight) co_return;
    // If the request fails, the list stays as it is and the loop waits for the next midnight.
    if (co_await PostAndWait(ManaShopInfo())) RefreshAfterPurchase();
  }
}

// tabButton is indexed by the value of ManaShopTabType, so the buttons must be in the order of
// that enum.
void ManaShopController::TabInit() {
  const bool hasSpecial = Store().mana_shop_table->HasManaInfoByProductType(ManaShopProductType::Special);
  tabButton[size_t(ManaShopTabType::Special)]->object.SetActive(hasSpecial);
}

// Updates the tabs after a purchase. The tab for special products disappears once the last one has been bought.
void ManaShopController::RefreshAfterPurchase() {
  // Must come first, since the next line reads the state it sets. If the tab being shown has just
  // lost its button, the shop moves to the Normal tab.
  TabInit();
  SetTab(tabButton[size_t(*currentTabType)]->object.IsActiveSelf() ? *currentTabType : ManaShopTabType::Normal);
}

// With NotChange, rebuilds the current tab, which is how callers refresh it.
void ManaShopController::SetTab(ManaShopTabType tabType) {
  if (tabType != ManaShopTabType::NotChange) currentTabType = tabType;
  SelectTab(tabButton, int(*currentTabType));
  OpenValidPassesButton->SetActive(currentTabType == ManaShopTabType::Passes);
  aboutPackButton->SetActive(currentTabType == ManaShopTabType::Pack);
  // AddProductRows only appends, so the old rows have to go first. The list then returns to its
  // starting position, which a longer tab may have left.
  DestroyChildren(*rows);
  rows->SetAnchoredPosition({});
  // This call both adds the rows and tells whether anything is on sale.
  noProduct->SetActive(!AddProductRows(currentTabType, *rows));
  YushoManaText->SetText(Util::Get3DigitSring(HeldStones().paid) + "個");
  MushoManaText->SetText(Util::Get3DigitSring(HeldStones().free) + "個");
}

// ---- checks

bool ManaShopController::CheckRemainingMoney(int price) {
  // A price equal to the remainder is allowed: with 5000 left, 5000 passes and 5001 does not.
  if (Store().mana_shop_table->GetRemainingMoney() >= price) return true;
  Dialog::Notice("購入エラー", "今月の購入限度額を超過しています。").Show();
  return false;
}

bool ManaShopController::CheckItemDate(ManaShopId id) {
  const ManaShopTable::Info& product = Store().mana_shop_table->GetSingleInfo(id);
  // A product without an end date passes without any dialog.
  return !product.has_limit_date() || CheckEnd(product.end_date);
}

bool ManaShopController::CheckEnd(DateTime end) {
  // At least one full second must be left, so a sale with half a second to go counts as over.
  if (Store().GetTimeDifference(end).TotalSeconds() >= 1) return true;
  Dialog::Notice("購入エラー", "購入可能な期間を過ぎています。").Show();
  return false;
}

// For callers that have found out by themselves that a sale is over, as with event passes, whose
// end isn't checked by CheckItemDate unless they carry a date.
void ManaShopController::OpenProductOutLimitWindow() {
  Dialog::Notice("購入エラー", "購入可能な期限を過ぎています。").Show();
}

// ---- its other buttons

void ManaShopController::OpenWebView(const std::string& htmlName) { Util::OpenSalesPage("manashop/" + htmlName); }
void ManaShopController::VariousTermsButton() { Util::OpenSalesPage("oshirase/important_matter"); }
void ManaShopController::OnTransactionButton() { Util::OpenLegalNotice(); }
void ManaShopController::OpenValidPasses() { Instantiate<ManaShopValidPassesWindow>(popupTransform.Get()).InitOpen(); }
void ManaShopController::PurchaseHistoryButton() { Instantiate<PurchaseHistory>(popupTransform.Get()).Init(); }

void ManaShopController::RefreshButton() {
  Dialog::Confirm(
      "購入処理の完了確認",
      "\nマナ石の購入が反映されていない場合に、\n中断された購入に対して完了処理を行います。\nよろしいですか？\n",
      [] { StorePurchase::Current().CompleteInterrupted(); })
      .BlueTitle()
      .Show();
}

// Home is told even if nothing was bought, and before the shop is destroyed.
void ManaShopController::ProductListCloseButton() {
  RefreshHome();
  CloseAndDestroy(*ProductList, object);
}

void ManaShopController::Describe(Description& d) {
  using T = ManaShopController;
  d.Members<&T::popupTransform, &T::AgeVerification, &T::ProductList, &T::yearDropdown, &T::monthDropdown,
            &T::dayDropdown, &T::paidIcon, &T::YushoManaText, &T::MushoManaText, &T::tabButton, &T::rows, &T::noProduct,
            &T::OpenValidPassesButton, &T::aboutPackButton, &T::dedoIdBanner>();
  d.Members<&T::ChangeDayWithMonth, &T::AgeVerificationOKButton, &T::AgeVerificationCancelButton, &T::OnTab,
            &T::OpenValidPasses, &T::AboutPacks, &T::VariousTermsButton, &T::OnTransactionButton,
            &T::PurchaseHistoryButton, &T::RefreshButton, &T::ProductListCloseButton>();
}

}  // namespace Home
