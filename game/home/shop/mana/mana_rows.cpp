/*
 * Fills the tabs of the mana-stone shop and handles taps on their rows. AddProductRows picks a
 * builder for the tab; the builder selects what to show from the store's data, creates the row
 * objects under the given list and hands each row its offer. A tap runs the checks of
 * ManaShopController, which show their own dialogs, and then opens a confirmation window under the
 * controller's popupTransform, so the rows need an open shop for that. Nothing is bought here: the
 * confirmation windows do that.
 */
#include "home/shop/mana/mana_rows.h"

#include "data/events/event_tables.h"
#include "data/master/server_now.h"
#include "data/shops/passes.h"
#include "framework/controls/z8_button.h"
#include "framework/keep_current.h"
#include "home/shop/mana/mana_shop_controller.h"
#include "home/shop/mana/mana_windows.h"
#include "resources/show_sprite.h"
#include "util/text.h"
#include "util/time_texts.h"

using namespace Manager;
using namespace Shop;

namespace Home {
// Returns a reference, not a copy. Pack rows and the confirmation windows keep just the id and
// call this at each use, whereas the stone and pass rows hold the copy they got at their last
// Init.
const ManaProduct& ProductOf(ManaShopId id) { return Store().mana_shop_table->GetSingleInfo(id); }

namespace {

using Type = ManaShopProductType;
using Period = ManaShopLimitTimeType;

// The new window is still empty: the caller must call its Init or Initialize, which fills and
// opens it.
template <class Window>
Window& Popup() {
  return Instantiate<Window>(ManaShopController::Instance()->popupTransform.Get());
}

std::string Yen(int price) { return Util::Get3DigitSring(price) + "円"; }
// A count of 3 gives "あと3回".
std::string TimesLeft(int count) { return fmt::format("あと{0}回", count); }
TimeSpan TimeTo(DateTime end) { return Store().GetTimeDifference(end); }

// Shows or hides a label together with the plate behind it.
void ShowTag(Text& label, bool isShown, std::string text) {
  // The plate is the label's parent, so switching the parent hides both. The text is set even
  // while hidden, which lets callers pass a text that makes no sense for the offer, such as the
  // time left when there is no end.
  label.object.Parent()->SetActive(isShown);
  label.SetText(std::move(text));
}

// The spending limit is checked first, and && skips the date check if it fails, so the player sees
// at most one dialog.
bool MayBuy(const ManaProduct& product) {
  return ManaShopController::CheckRemainingMoney(product.price) && ManaShopController::CheckItemDate(product.id);
}

template <class Row>
Row& AddRow(Object& list, ManaShopId id) {
  Row& row = Instantiate<Row>(&list);
  row.object.SetName(fmt::format("Product{}", int(id)));
  return row;
}

// Filters its own copy of the table, so the store keeps the full list. The remaining offers stay
// in the table's order.
std::vector<ManaProduct> Released(const std::function<bool(Type)>& isWanted) {
  std::vector<ManaProduct> offers = Store().mana_shop_table->GetInfo();
  std::erase_if(offers, [&](const ManaProduct& offer) { return !offer.IsReleased() || !isWanted(offer.productType); });
  return offers;
}

// Limited offers become wide rows placed straight in the list. The permanent ones are collected
// meanwhile and added afterwards, so the grid comes below all the wide rows.
bool AddStoneRows(Object& list) {
  constexpr size_t columns = 3;
  const std::vector<ManaProduct> offers = Released([](Type type) { return type == Type::Nomal; });
  std::vector<ManaProduct> permanent;
  for (const ManaProduct& offer : offers) {
    // A limit of -1 means no cap on the number. An offer with 0 left still counts as limited and
    // therefore stays visible as a wide row, marked as sold out.
    if (offer.limit != -1 || offer.has_limit_date()) {
      ManaStoneSetWide& row = AddRow<ManaStoneSetWide>(list, offer.id);
      // The lambda needs its own copy of the offer, because the vector is gone once this function
      // returns. Init isn't called elsewhere for this row, so the first filling comes through
      // KeepCurrent too.
      KeepCurrent(row.object, [&row, offer] { row.Init(offer); });
    } else {
      permanent.push_back(offer);
    }
  }
  Object* line = nullptr;
  for (size_t i = 0; i < permanent.size(); ++i) {
    // Starts a new line at every third offer: seven offers give lines of 3, 3 and 1. As i = 0 also
    // starts one, `line` is set before its first use.
    if (i % columns == 0) line = &Instantiate(TemplateNamed("ManaStoneLine"), &list);
    AddRow<ManaStoneSet>(*line, permanent[i].id).Init(permanent[i]);
  }
  return !offers.empty();
}

bool AddPassRows(Object& list, bool onlySpecial) {
  const auto offers = Released([=](Type type) { return onlySpecial ? type == Type::Special : type != Type::Nomal; });
  for (const ManaProduct& offer : offers) {
    ManaShopPasses& row = AddRow<ManaShopPasses>(list, offer.id);
    KeepCurrent(row.object, [=, &row] { onlySpecial ? row.InitSpecialItem(offer) : row.InitSalePassItem(offer); });
  }
  return !offers.empty();
}

bool AddPackRows(Object& list) {
  // The announcement goes above the packs and uses just the first entry. It doesn't count as
  // something on sale: the result depends on the packs alone.
  if (const auto& next = Store().NextPackInfo->GetArchiveInfo(); !next.empty())
    Instantiate<NextPackContent>(&list).Init(next.front());
  const std::vector<ManaShopPackInfo::Info> packs = Store().ManaShopPackInfo->GetSortedInfo();
  // Init is called directly, without KeepCurrent, because a pack row updates its own remaining
  // time.
  for (const ManaShopPackInfo::Info& pack : packs) AddRow<ManaShopPackContent>(list, pack.Id).Init(pack);
  return !packs.empty();
}

}  // namespace

// NotChange has no case here, so the caller must resolve it to a real tab first, as SetTab does.
bool AddProductRows(ManaShopTabType tab, Object& list) {
  if (tab == ManaShopTabType::Normal) return AddStoneRows(list);
  if (tab == ManaShopTabType::Pack) return AddPackRows(list);
  return AddPassRows(list, tab == ManaShopTabType::Special);
}

// ---- stones

void ManaStoneSet::Init(const ManaProduct& info) {
  // Keeps a copy for the tap, which comes long after the caller's offer may be gone.
  this->info = info;
  ShowSprite(*manaStoneKyara, fmt::format("manashop_illust_{0}", int(info.id)));
  numText->SetText(Util::Get3DigitSring(info.num) + "個");
  detailNumText->SetText(StoneContents(info));
  // The split into paid and free stones is shown only if the offer includes free ones.
  detailNumText->object.SetActive(info.free != 0);
  price->SetText(Yen(info.price));
}

void ManaStoneSet::ManaStoneButton() {
  if (MayBuy(info)) Popup<PurchaseCheck>().Init(info.id, fmt::format("manashop_illust_{0}", int(info.id)), false);
}

void ManaStoneSet::Describe(Description& d) {
  using T = ManaStoneSet;
  d.Members<&T::manaStoneKyara, &T::price, &T::numText, &T::detailNumText, &T::ManaStoneButton>();
}

// May run repeatedly on the same row, so it sets both states of each tag and object instead of
// only switching them on.
void ManaStoneSetWide::Init(const ManaProduct& info) {
  this->info = info;
  const bool hasBonus = info.bonus_reward_group_id != RewardGroupId::none;
  ShowSprite(*contentImage, fmt::format("manashop_banner_{0}", info.resource_id));
  productName->SetText(info.name);
  numText->SetText(Util::Get3DigitSring(info.num) + "個");
  detailNumText->SetText(StoneContents(info) + (hasBonus ? "\nアイテム付き!" : ""));
  price->SetText(Yen(info.price));
  detailButton->SetActive(hasBonus);
  soldOut->SetActive(info.limit == 0);

  const bool isMonthly = info.limit > 0 && info.limitTimeType == Period::Monthly;
  // Without an end date of its own, the offer is taken to run to the last second of the month: on
  // 10 May, the next month starts on 1 June at 0:00, so the end is 31 May 23:59:59. The tag below
  // shows this only for monthly offers.
  const DateTime end = info.has_limit_date() ? info.end_date : MonthStart(ServerNow(), 1).AddSeconds(-1);
  ShowTag(*limitCountText, info.limit > 0, TimesLeft(info.limit));
  // The conditions differ on purpose for a limit of -1 with an end date: the count is hidden but
  // the date is shown. At a limit of 0 both are hidden and the sold-out mark remains.
  ShowTag(*limitDateText, info.limit != 0 && (info.has_limit_date() || isMonthly), TimeText::Left(TimeTo(end)));
}

void ManaStoneSetWide::OnClickManaStoneButton() {
  if (!MayBuy(info)) return;
  Popup<PurchaseCheck>().Init(info.id, fmt::format("manashop_illust_{0}", info.resource_id),
                              info.bonus_reward_group_id != RewardGroupId::none);
}

// Init shows this button only if the offer has a bonus group, so there is a list to open.
void ManaStoneSetWide::OnClickDetailButton() { Popup<ManaBonusList>().Initialize(info.bonus_reward_group_id); }

void ManaStoneSetWide::Describe(Description& d) {
  using T = ManaStoneSetWide;
  d.Members<&T::contentImage, &T::productName, &T::price, &T::numText, &T::detailNumText, &T::limitCountText,
            &T::limitDateText, &T::detailButton, &T::soldOut, &T::OnClickManaStoneButton, &T::OnClickDetailButton>();
}

// ---- passes and special products

PassEvent RunningPassEvent() { return PassEvent::At(ServerNow(), *Store().eventTable); }
// Works from the server's time at each call and caches nothing, so it can be asked again at the
// moment of a tap or a purchase.
bool AreEventPassesOnSale() { return RunningPassEvent().IsOnSale(ServerNow()); }

// DateTime::Min if the player doesn't have the pass.
static DateTime ExpiryOf(ManaShopId pass) { return Store().valid_passes_info->GetInfo(pass).time; }
// Passes limited to an event or to new users, for example, are not renewable, so their rows on
// sale don't show that the player has one.
static bool IsRenewable(const ManaProduct& pass) {
  return pass.limitTimeType == Period::None || pass.limitTimeType == Period::Monthly;
}

// The part shared by the three Init methods. It stores the copy that both button handlers read.
// Special products use pictures named "manashop_special_…", all others "manashop_pass_…".
void ManaShopPasses::SetMainButton(const ManaProduct& info) {
  this->info = info;
  ItemName->SetText(WithLineBreaks(info.name));
  priceText->SetText(Yen(info.price));
  ShowSprite(*mainButton->TargetImage(),
             fmt::format("manashop_{}_{}", info.productType == Type::Special ? "special" : "pass", info.resource_id));
}

void ManaShopPasses::SetEnded(bool hasEnded) { endObject->SetActive(hasEnded); }

void ManaShopPasses::InitSalePassItem(const ManaProduct& info) {
  SetMainButton(info);
  const bool isEventPass = info.limitTimeType == Period::Event;
  // An event pass follows the sale period of the running event; any other pass follows its own
  // release period.
  CanBuy = isEventPass ? AreEventPassesOnSale() : info.IsReleased();
  SetEnded(!CanBuy);

  const TimeSpan onSale = TimeTo(isEventPass ? RunningPassEvent().SaleEnd() : info.end_date);
  // For a bonus pass the end is shown only while time is left; TimeSpan() is zero. Other passes
  // outside events show no end.
  const bool showsEnd = isEventPass || (info.productType == Type::BonusPass && onSale > TimeSpan());
  ShowTag(*limitText, CanBuy && showsEnd, PassTimeLeft(onSale, false));
  const bool isHeld = IsRenewable(info) && ExpiryOf(info.id) != DateTime::Min;
  // If the pass isn't held, this time is computed from DateTime::Min and means nothing, but the
  // tag is hidden then.
  ShowTag(*wasBuyText, isHeld, PassTimeLeft(TimeTo(ExpiryOf(info.id)), true));
  canBuyObject->SetActive(isHeld);
}

void ManaShopPasses::InitPurchasedPassItem(const ManaProduct& info) {
  // The mark for renewal appears once less than this is left: not at 80 hours, but at 77.
  constexpr double renewalHours = 78;
  SetMainButton(info);
  mainButton->SetOn(false);
  const bool isEventPass = info.limitTimeType == Period::Event;
  // The id is compared because the lookup in the server's list may yield an entry other than the
  // one asked for. In that case the pass counts as not offered.
  const bool isOffered = Store().mana_shop_table->GetSingleInfoByServer(info.id).id == info.id;
  CanBuy = info.IsReleased() && !isEventPass && isOffered;
  if (!CanBuy) priceText->SetText("有効");
  // A held event pass lasts until the event itself ends, not until its sale ends, which is what
  // the row in the shop shows.
  const TimeSpan left = TimeTo(isEventPass ? RunningPassEvent().end : ExpiryOf(info.id));
  ShowTag(*wasBuyText, true, PassTimeLeft(left, true));
  ShowTag(*limitText, false, "");
  canBuyObject->SetActive(IsRenewable(info) && left.TotalHours() < renewalHours && !info.has_limit_date());
}

void ManaShopPasses::InitSpecialItem(const ManaProduct& info) {
  SetMainButton(info);
  CanBuy = info.IsReleased();
  soldOut->SetActive(info.limit == 0);
  ShowTag(*wasBuyText, false, "");
  ShowTag(*limitText, info.has_limit_date(), PassTimeLeft(TimeTo(info.end_date), false));
}

void ManaShopPasses::OpenBuyWindow() {
  // Only the spending limit is checked here. RankPackConfirmationWindow checks the end of the sale
  // when the player confirms.
  if (info.productType == Type::Special) {
    if (ManaShopController::CheckRemainingMoney(info.price)) Popup<RankPackConfirmationWindow>().InitSpecial(info.id);
    return;
  }
  // CanBuy dates from the last Init, so the sale of an event pass is checked again now. SetTab
  // then rebuilds the tab and destroys its rows, possibly including this one, so nothing may
  // follow it.
  if (!CanBuy || (info.limitTimeType == Period::Event && !AreEventPassesOnSale())) {
    ManaShopController::OpenProductOutLimitWindow();
    return ManaShopController::Instance()->SetTab(ManaShopTabType::NotChange);
  }
  if (MayBuy(info)) Popup<ManaShopPassesConfirmationWindow>().Init(info);
}

void ManaShopPasses::OnDetailButton() {
  // The contents of a special product are listed in the game; a pass has a web page instead.
  if (info.productType == Type::Special) return Popup<ManaBonusList>().Initialize(info.bonus_reward_group_id);
  ManaShopController::Instance()->OpenWebView(info.html_name);
}

void ManaShopPasses::Describe(Description& d) {
  using T = ManaShopPasses;
  d.Members<&T::mainButton, &T::ItemName, &T::priceText, &T::wasBuyText, &T::limitText, &T::canBuyObject, &T::endObject,
            &T::soldOut, &T::OpenBuyWindow, &T::OnDetailButton>();
}

// ---- packs

void ManaShopPackContent::Init(const ManaShopPackInfo::Info& pack) {
  manaShopId = pack.Id;
  const ManaProduct& product = ProductOf(pack.Id);
  // Any type other than RankUpPack gets the archive banner.
  ShowSprite(*baseBanner, product.productType == Type::RankUpPack ? "rank_pack_banner" : "archive_pack_banner");
  ShowSprite(*baseIcon, fmt::format("pack_base_icon_{0}", product.resource_id));
  nameText->SetText(WithLineBreaks(product.name));
  priceText->SetText(Yen(product.price));
  // With 2 left the tag says "あと2回"; at 0 it is hidden and the sold-out mark appears; a negative
  // limit shows neither.
  ShowTag(*limitText, pack.Limit > 0, TimesLeft(pack.Limit));
  soldOut->SetActive(pack.Limit == 0);
  StartTask(CountDown(pack.EndTime));
}

Task<> ManaShopPackContent::CountDown(DateTime endTime) {
  // The wait stands in the loop's last clause, so the first text appears at once and not after a
  // second. Each round measures the time to endTime afresh, so late wake-ups don't add up. The
  // loop has no exit of its own, so Init should run once per row.
  for (;; co_await Seconds(1)) remainingTimeText->SetText(TimeText::Countdown(TimeTo(endTime)));
}

void ManaShopPackContent::OnClickDetailButton() { Popup<RankPackDetail>().Init(manaShopId); }

// Leaves the end of the sale to the confirmation window, which compares it at the moment of
// purchase.
void ManaShopPackContent::OnClickThisButton() {
  if (ManaShopController::CheckRemainingMoney(ProductOf(manaShopId).price))
    Popup<RankPackConfirmationWindow>().Init(manaShopId);
}

void ManaShopPackContent::Describe(Description& d) {
  using T = ManaShopPackContent;
  d.Members<&T::baseBanner, &T::baseIcon, &T::nameText, &T::priceText, &T::remainingTimeText, &T::limitText,
            &T::soldOut, &T::OnClickDetailButton, &T::OnClickThisButton>();
}

void NextPackContent::Init(const NextPackInfo::ArchiveInfo& next) {
  nextProductNameText->SetText(WithLineBreaks(ProductOf(next.Id).name));
  loginDaysText->SetText(std::to_string(next.RemainingLoginDay));
}

void NextPackContent::Describe(Description& d) {
  d.Members<&NextPackContent::nextProductNameText, &NextPackContent::loginDaysText>();
}

}  // namespace Home
