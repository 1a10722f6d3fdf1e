/*
 * The windows that open from the shop or lead to it: confirmations of a purchase, lists of
 * contents, passes and past purchases, and the popup that announces a pack. In a confirmation,
 * Init fills the window and opens it through Show; OnConfirm makes the last checks and calls
 * Purchase; when StorePurchase reports the end, the shop and Home are refreshed and AfterButtonTap
 * decides what becomes of the window. The windows keep the product's id and look the product up
 * again when they need it. The lists add their lines to contentParent.
 */
#include "home/shop/mana/mana_windows.h"

#include "core/text.h"
#include "daily/item_get_windows.h"
#include "data/master/server_now.h"
#include "data/player/player_main_info.h"
#include "data/shops/passes.h"
#include "framework/controls/z8_tab_button.h"
#include "framework/keep_current.h"
#include "framework/lists/present_item.h"
#include "framework/web/z8_web_view.h"
#include "framework/windows/dialog.h"
#include "home/shop/mana/dedo_id_windows.h"
#include "home/shop/mana/mana_shop_controller.h"
#include "home/shop/mana/store_purchase.h"
#include "net/api_manager.h"
#include "resources/help.h"
#include "resources/scene_manager.h"
#include "resources/show_sprite.h"
#include "util/text.h"
#include "util/time_texts.h"

using namespace Manager;
using namespace Shop;
using Util::Get3DigitSring;

namespace Home {

// The contents of a pack come from the pack table. Special products use the bonus group of the
// product instead, although both share a confirmation window.
static RewardGroupId PackRewardsOf(ManaShopId id) { return Store().ManaShopPackTable->GetSingleInfo(id).RewardGroupId; }

// Appends without clearing, so a window should call it once for its list.
static void AddBonusLines(RewardGroupId group, Object& list) {
  for (const RewardInfo& reward : RewardsOf(group)) Instantiate<ManaBonusItem>(&list).Initialize(reward);
}

// With 100 paid and 20 free stones this gives "有償100個" followed by a coloured "+無償20個"; without
// free stones only the first part.
std::string StoneContents(const ManaProduct& product) {
  const std::string free =
      product.free == 0 ? "" : "<color=#ff1568>+無償" + Get3DigitSring(product.free) + "個</color>";
  return "有償" + Get3DigitSring(product.charge) + "個" + free;
}

// ---- confirmations

void MoneyConfirmation::Show(const ManaProduct& product, std::string contents, Period period, DedoIdWindowType banner) {
  manaShopId = product.id;
  productName->SetText(WithLineBreaks(product.name));
  // Tests the text before the next line moves it away; in the other order the label could be
  // hidden by mistake.
  contentsText->object.SetActive(!contents.empty());
  contentsText->SetText(std::move(contents));
  priceText->SetText("¥" + Get3DigitSring(product.price));
  // DateTime::Min as the end means that there is no period to show. If only the start is Min, the
  // line remains, with nothing before the "〜".
  periodText->object.SetActive(period.end != DateTime::Min);
  periodText->SetText(fmt::format("販売期間　{} 〜 {}",
                                  period.start == DateTime::Min ? "" : TimeText::Minute(period.start),
                                  TimeText::Minute(period.end)));
  dedoIdBanner->Setup(banner, object);
  Open();
}

void MoneyConfirmation::Purchase() {
  // Runs after success and failure alike, so that the loading display goes away in both cases. The
  // shop or this window may be gone by then, so each is checked before use.
  const auto ended = [self = Ref(*this)](bool success) {
    SceneManager::Instance()->loading_win->SetActive(false);
    if (const auto& shop = ManaShopController::Instance()) shop->RefreshAfterPurchase();
    RefreshHome();
    if (self) self->AfterButtonTap(success);
  };
  // Shown before Buy is called: if the purchase ended at once, the other order would leave the
  // loading display on.
  SceneManager::Instance()->loading_win->SetActive(true);
  // The callback isn't tied to this window, since the loading display must be removed even if the
  // window no longer exists. That is why it holds its own Ref to the window.
  StorePurchase::Current().Buy(manaShopId, Unowned{ended});
}

void MoneyConfirmation::Describe(Description& d) {
  using T = MoneyConfirmation;
  // Members lists only what is named here, so each Describe in this family calls that of its base
  // class first.
  ChoiceWindow::Describe(d);
  d.Members<&T::contentsText, &T::productName, &T::priceText, &T::periodText, &T::dedoIdBanner, &T::OnConfirm>();
}

// Monthly offers get the whole calendar month, such as 1 May 0:00 to 31 May 23:59:59. Offers for
// new users run from the player's first day, so the period differs from player to player. Others
// use their own dates; without a start date the empty Period hides the line.
auto PurchaseCheck::PeriodOf(const ManaProduct& product) -> Period {
  const DateTime now = ServerNow(), began = Store().main_info->play_start_day;
  if (product.limitTimeType == ManaShopLimitTimeType::Monthly)
    return {MonthStart(now), MonthStart(now, 1).AddSeconds(-1)};
  if (product.limitTimeType == ManaShopLimitTimeType::NewUser)
    return {began, NewUserEnd(began, product.end_date).AddSeconds(-1)};
  return product.start_date == DateTime::Min ? Period() : Period{product.start_date, product.end_date};
}

void PurchaseCheck::Init(ManaShopId manaShopId, const std::string& charaSprFileName, bool bonusFlag) {
  const ManaProduct& product = ProductOf(manaShopId);
  ShowSprite(*productKyara, charaSprFileName);
  std::string contents = "マナ石(" + StoneContents(product) + ")";
  if (bonusFlag) {
    const std::vector<RewardInfo>& bonus = RewardsOf(product.bonus_reward_group_id);
    for (const RewardInfo& reward : bonus) contents += fmt::format("\n{}×{}", reward.GetName(), reward.count);
    contentsText->SetFontSize(18);
    // Allows 28 units of height per line, one line for the stones and one for each bonus: three
    // bonus items give 4 × 28 = 112. The width stays as it is.
    contentsText->object.SetSize({contentsText->object.Size().x, 28 * float(bonus.size() + 1)});
  }
  Show(product, contents, PeriodOf(product), DedoIdWindowType::NormalItemWindow);
}

// If the player's account is linked to the maker's web store, first checks whether they have reached the product's
// limit there.
void PurchaseCheck::OnConfirm() {
  // Products without a cap and players without a linked account go straight to the purchase.
  // Otherwise the shop's data is fetched again, because purchases in the web store count towards
  // the same limit and may have happened since the shop was loaded.
  if (ProductOf(manaShopId).limit == -1 || !Store().dedoIdInfo->IsDedoIdLinked()) return Purchase();
  ApiManager::Instance()->Post(ManaShopInfo(), {*this, [this] { PurchaseIfAnyLeft(); }});
}

void PurchaseCheck::PurchaseIfAnyLeft() {
  // Reads the answer that has just arrived. If nothing is left, the only way on is the title
  // screen.
  if (Store().mana_shop_table->GetSingleInfoByServer(manaShopId).limit > 0) return Purchase();
  Dialog("確認", "商品の購入制限回数に達しています。\n※ゲーム内とdedoIDで購入回数は合算されます。")
      .Button("タイトルへ", Dialog::white, ToScene("Title"))
      .Show();
}

void PurchaseCheck::Describe(Description& d) {
  MoneyConfirmation::Describe(d);
  d.Members<&PurchaseCheck::productKyara>();
}

void ManaShopPassesConfirmationWindow::Init(const ManaProduct& info) {
  Period period{info.start_date, info.end_date};
  // An event pass without dates of its own shows the sale period of the running event. Any end
  // date on the product takes precedence.
  if (!info.has_limit_date() && info.limitTimeType == ManaShopLimitTimeType::Event)
    period = {RunningPassEvent().start, RunningPassEvent().SaleEnd()};
  // A pass that brings no paid stones passes an empty text, which hides the contents label.
  Show(info, info.charge == 0 ? "" : fmt::format("購入時に有償マナ石を{0}個獲得できます", info.charge), period,
       DedoIdWindowType::PassItemWindow);
}

void ManaShopPassesConfirmationWindow::OnConfirm() {
  const bool isEventPass = ProductOf(manaShopId).limitTimeType == ManaShopLimitTimeType::Event;
  // The event's sale may have ended while this window was open.
  if (isEventPass && !AreEventPassesOnSale()) return ManaShopController::OpenProductOutLimitWindow();
  Purchase();
}

void ManaShopPassesConfirmationWindow::AfterButtonTap(bool success) {
  // Closes after a failure too, unlike the window for packs.
  OnCloseButton();
  if (!success || Store().pass_presents_info->GetPassPresentsInfo().empty()) return;
  // Placed on the canvas above the scenes and not in this window, which is closing. The callback
  // empties the store's presents, so the same ones aren't shown again after a later purchase.
  Instantiate<PassDailyLoginBonus>(SceneManager::Instance()->OverSceneCanvas_rect.Get())
      .Init(
          false, WithLineBreaks(ProductOf(manaShopId).name), [] { Store().pass_presents_info = PassPresentsInfo(); },
          0);
}

void ManaShopPassesConfirmationWindow::OtherDatailButton() {
  ManaShopController::Instance()->OpenWebView(ProductOf(manaShopId).html_name);
}

void ManaShopPassesConfirmationWindow::Describe(Description& d) {
  MoneyConfirmation::Describe(d);
  d.Members<&ManaShopPassesConfirmationWindow::OtherDatailButton>();
}

void RankPackConfirmationWindow::Init(ManaShopId manaShopId) {
  const ManaShopPackInfo::Info& pack = Store().ManaShopPackInfo->GetSingleInfo(manaShopId);
  const ManaProduct& product = ProductOf(manaShopId);
  // Kept for OnConfirm, which compares it with the time at the moment of the tap.
  saleEnd = pack.EndTime;
  AddBonusLines(PackRewardsOf(manaShopId), *contentParent);
  Show(product, "マナ石(" + StoneContents(product) + ")", {pack.StartTime, pack.EndTime},
       DedoIdWindowType::PackItemWindow);
}

void RankPackConfirmationWindow::InitSpecial(ManaShopId id) {
  const ManaProduct& product = ProductOf(id);
  // Without an end date the sale never ends, and DateTime::Max lets CheckEnd pass.
  saleEnd = product.has_limit_date() ? product.end_date : DateTime::Max;
  AddBonusLines(product.bonus_reward_group_id, *contentParent);
  // The empty text hides the line about stones; the rewards added above are the whole content.
  Show(product, "", {product.start_date, product.end_date}, DedoIdWindowType::PackItemWindow);
}

void RankPackConfirmationWindow::OnConfirm() {
  // CheckEnd shows the dialog itself if the sale is over, and this window stays open.
  if (ManaShopController::CheckEnd(saleEnd)) Purchase();
}

void RankPackConfirmationWindow::AfterButtonTap(bool success) {
  // After a failed or cancelled purchase the window stays, so the player can try again.
  if (success) OnCloseButton();
}

void RankPackConfirmationWindow::Describe(Description& d) {
  MoneyConfirmation::Describe(d);
  d.Members<&RankPackConfirmationWindow::contentParent>();
}

// ---- lists

void ManaBonusItem::Initialize(const RewardInfo& rewardInfo) {
  PresentItem& icon = Store().GetSingleRewardItem(rewardInfo, iconParent.Get(), DateTime::Min);
  icon.object.SetLocalPosition({});
  icon.object.SetLocalScale(0.74f);
  icon.DontTap();
  itemName->SetText(rewardInfo.GetManaShopName());
  itemDescription->SetText(rewardInfo.GetManaShopDescription());
}

void ManaBonusItem::Describe(Description& d) {
  d.Members<&ManaBonusItem::iconParent, &ManaBonusItem::itemName, &ManaBonusItem::itemDescription>();
}

void ManaListWindow::Describe(Description& d) {
  ChoiceWindow::Describe(d);
  d.Members<&ManaListWindow::contentParent, &ManaListWindow::emptyNotice>();
}

void ManaBonusList::Initialize(RewardGroupId rewardGroupId) {
  AddBonusLines(rewardGroupId, *contentParent);
  Open();
}

void ManaShopValidPassesWindow::InitOpen() {
  const auto& passes = Store().valid_passes_info->GetInfo();
  for (const ValidPassesInfo::Info& pass : passes) {
    ManaShopPasses& row = Instantiate<ManaShopPasses>(contentParent.Get());
    // Captures the id instead of the entry, so each update looks up the product as it is then.
    KeepCurrent(row.object, [&row, id = ManaShopId(pass.id)] { row.InitPurchasedPassItem(ProductOf(id)); });
  }
  emptyNotice->SetActive(passes.empty());
  Open();
}

void PurchaseHistory::Init() {
  // Opens before the answer arrives; SetHistory adds the entries afterwards.
  Open();
  ApiManager::Instance()->Post(ManaBuyHistoryApi({*this, [this](const auto& list) { SetHistory(list); }}));
}

void PurchaseHistory::SetHistory(const std::vector<ManaBuyHistoryApi::History>& list) {
  emptyNotice->SetActive(list.empty());
  // Every entry but the last gets a line below it. The last one is recognised by its address, so
  // the loop variable has to stay a reference; a copy would never match.
  for (const ManaBuyHistoryApi::History& purchase : list)
    Instantiate<HistoryTextController>(contentParent.Get()).Init(purchase, &purchase != &list.back());
}

void HistoryTextController::Init(const ManaBuyHistoryApi::History& history, bool appear) {
  DayText->SetText(history.purchase_time.ToText("yyyy/MM/dd"));
  // TimeText is the label here: the member hides the helpers of the same name that other classes
  // in this code use.
  TimeText->SetText(history.purchase_time.ToText("HH:mm"));
  const std::string name = WithLineBreaks(history.name);
  // Shrinks relative to the current size, so a second Init on the same entry would shrink a long
  // name again.
  if (Strings::Length(name) > 12) nameText->SetFontSize(nameText->FontSize() - 2);
  nameText->SetText(history.from_dedo_id_flag ? name + "\n" + StringExtension::ToPink("dedo IDで購入した商品です")
                                              : name);
  // Any free stones bring up both amounts. Otherwise only the paid stones are named, or "なし" if
  // the purchase brought neither.
  detailText->SetText(history.free_mana != 0
                          ? fmt::format("有償石{0}個\n無償石{1}個", history.charge_mana, history.free_mana)
                      : history.charge_mana != 0 ? fmt::format("有償石{0}個", history.charge_mana)
                                                 : "なし");
  lineObj->SetActive(appear);
}

void HistoryTextController::Describe(Description& d) {
  using T = HistoryTextController;
  d.Members<&T::DayText, &T::TimeText, &T::nameText, &T::detailText, &T::lineObj>();
}

// ---- packs

void RankPackDetail::Init(ManaShopId manaShopId) {
  AddBonusLines(PackRewardsOf(manaShopId), *contentParent);
  // Set before a page is chosen, because ShowPage hands it to the web view.
  url = Util::GetURLFromHTMLName("manashop/" + ProductOf(manaShopId).html_name);
  OpenItemDetail();
  Open();
}

// One flag drives both tab buttons, the item list and the web view, so exactly one page shows. The
// web page is opened only when its tab is chosen and closed on leaving it.
void RankPackDetail::ShowPage(bool isWebPage) {
  itemDetailButton->SetTab(!isWebPage);
  gachaTicketDetailButton->SetTab(isWebPage);
  detailItemObj->SetActive(!isWebPage);
  isWebPage ? gachaTicketWebview->Open(url) : gachaTicketWebview->Close();
}

void RankPackDetail::Describe(Description& d) {
  using T = RankPackDetail;
  ManaListWindow::Describe(d);
  d.Members<&T::itemDetailButton, &T::gachaTicketDetailButton, &T::detailItemObj, &T::gachaTicketWebview,
            &T::OpenItemDetail, &T::OpenGachaTicketPage>();
}

static std::string IntroductionOf(ManaShopProductType type, const ManaShopPackTable::Info& pack) {
  // SalesPeriod is in minutes: 4320 gives "72時間限定".
  const std::string period = fmt::format("<color=#f65bb1>{}時間限定</color>で購入できる\n", pack.SalesPeriod / 60);
  // Rank 1 stands for finishing the tutorial, so the text names that instead of a rank.
  const bool isForTutorial = pack.Rank == 1;
  if (type == ManaShopProductType::ArchivePack)
    return (isForTutorial ? "既にチュートリアル突破済みでも\n"
                          : fmt::format("既にユーザーランク{0}到達済みでも\n", pack.Rank)) +
           period + "お得なアーカイブパック販売中！";
  // Other types of product have no introduction.
  if (type != ManaShopProductType::RankUpPack) return "";
  return (isForTutorial
              ? "<size=28>チュートリアル突破記念</size>\nチュートリアル突破から\n"
              : fmt::format("<size=28>ユーザーランク{}到達記念</size>\nユーザーランクアップから\n", pack.Rank)) +
         period + "お得なランクパック販売中！";
}

void RankPackNotificationPopup::Init(ManaShopId manaShopId, bool isSpecial, Callback<> callback) {
  const ManaProduct& product = ProductOf(manaShopId);
  mediumDescriptionText->SetText(
      IntroductionOf(product.productType, Store().ManaShopPackTable->GetSingleInfo(manaShopId)));
  nameText->SetText(WithLineBreaks(product.name));
  ShowSprite(*baseImage, fmt::format("pack_notification_banner_{0}", int(manaShopId)));
  priceText->SetText(Get3DigitSring(product.price) + "円");
  StartTask(CountDown(Store().ManaShopPackInfo->GetSingleNotificationInfo(manaShopId).EndTime));
  // A special popup is followed by something else, so its close button reads "次へ" and gets the
  // matching picture.
  if (isSpecial) {
    closeText->SetText("<color=#ffffff>次へ</color>");
    closeButton->SetSprite(nextSprite);
  }
  // The way to the shop is offered only at Home and only outside special popups. The remaining
  // button moves to the middle and keeps its height.
  if (isSpecial || SceneManager::Instance()->actualScene != "Home") {
    shopButton->SetActive(false);
    closeButton->object.SetAnchoredPosition({0, closeButton->object.AnchoredPosition().y});
  }
  Open(std::move(callback), CallsBack::AtTap);
}

Task<> RankPackNotificationPopup::CountDown(DateTime endTime) {
  // Writes the first text before any wait, then measures the time left anew each second for as
  // long as the task runs.
  for (;; co_await Seconds(1))
    remainingTimeText->SetText(TimeText::HoursAndMinutes(Store().GetTimeDifference(endTime)));
}

void RankPackNotificationPopup::MoveToShop() {
  OnCloseButton();
  // With `ignore` false the shop prefers packs anyway; naming the Pack tab makes it open there
  // even if the newly fetched data has no pack left.
  Store().OpenManaIshiShop(ManaShopTabType::Pack, false);
}

void RankPackNotificationPopup::Describe(Description& d) {
  using T = RankPackNotificationPopup;
  PopupWindow::Describe(d);
  d.Members<&T::baseImage, &T::closeButton, &T::nameText, &T::mediumDescriptionText, &T::priceText,
            &T::remainingTimeText, &T::closeText, &T::shopButton, &T::nextSprite, &T::MoveToShop>();
}

}  // namespace Home
