/*
 * Fills the shop windows with rows of goods and keeps rows, currency counts and banners up to date
 * after a purchase. ShopWindow::Init chooses between ordinary rows, the archive and the special
 * voices by shop id, while SpecialShopWindow reuses the ordinary rows. Each row hands its offer to
 * a purchase window with the row's own RefreshInfo as onBought. A purchase therefore updates the
 * row first, then the window that owns it, then the banners of the list.
 */
#include "home/shop/items/shop_window.h"

#include "core/text.h"
#include "data/home/home_screen_display_info.h"
#include "data/items/item_tables.h"
#include "data/items/my_item.h"
#include "data/items/owned_ids.h"
#include "data/items/rewards.h"
#include "data/shops/archive_shop.h"
#include "data/voices/phonograph.h"
#include "data/voices/special_voice_tables.h"
#include "framework/controls/z8_button.h"
#include "framework/keep_current.h"
#include "framework/web/common_web_view_button.h"
#include "home/shop/archive/archive_shop.h"
#include "home/shop/items/shop_list_window.h"
#include "home/shop/voices/special_voice_shop_presenter.h"
#include "resources/dialogs.h"
#include "room/phonograph/phonograph_rules.h"
#include "util/text.h"
#include "util/time_texts.h"

using namespace Manager;

namespace Shop {

static const KnownComponent<CurrencyLabel> knownCurrencyLabel;

std::vector<ItemShopInfo::Info> SetsOf(int shopId) {
  std::vector<ItemShopInfo::Info> sets = Store().item_shop_info->GetSetList();
  // The shop id is in the table row, not read from the server's set, hence the lookup for each
  // set. Erasing keeps the server's order.
  std::erase_if(sets, [=](const auto& set) { return Store().item_shop_table->GetSingleSet(set.id).shop_id != shopId; });
  return sets;
}

// ---- rows

static bool IsOwnedUnique(const RewardInfo& reward) {
  // Covers the kinds of reward for which ownership alone closes the row. For other kinds the
  // number left decides.
  switch (reward.type) {
    case RewardType::background:
      return Store().background_info->HasBackground(BackgroundId(reward.id));
    case RewardType::title:
      return Store().shougou_info->HasTitle(ShougouId(reward.id));
    case RewardType::phonograph_voice:
      return Store().phonographVoiceInfo->HasVoice(PhonographId(reward.id));
    case RewardType::bgm:
      return Store().bgm_info->HasBgm(BgmId(reward.id));
    case RewardType::special_illust:
      return Store().special_illust_info->HasSpecialIllust(SpecialIllustId(reward.id));
    default:
      return false;
  }
}

void ShopItemTable::SetWindow(SetOffer offer, Object& itemDescriptionParent) {
  // Puts the row between the purchase window and the caller: the stored offer reports to
  // RefreshInfo, which then calls the caller's callback saved here. This has to happen before the
  // offer is moved into the member.
  afterPurchase = std::exchange(offer.onBought, {*this, [this] { RefreshInfo(); }});
  this->offer = std::move(offer);
  this->itemDescriptionParent = itemDescriptionParent;
  object.SetName(fmt::format("Shop::ShopItemTable#{}", int(this->offer.Row().id)));
  Show();
}

// Also runs after a purchase, so it reads the set's state from the store again instead of keeping
// it.
void ShopItemTable::Show() {
  const ItemShopTable::Info& row = offer.Row();
  const ItemShopInfo::Info& set = offer.State();
  const RewardInfo first = FirstRewardOf(row.reward_groupId);
  const bool hasEnd = set.end_date != DateTime::Min, hadUniqueItem = IsOwnedUnique(first);
  ItemTitle->SetText(row.name);
  // Only a row that also shows a date gets the smaller font: a name of length 16 keeps its size,
  // one of 17 is set to 23.
  if (hasEnd && Strings::Length(row.name) > 16) ItemTitle->SetFontSize(23);
  ItemDescription->SetText(row.tab != ItemShopTab::limited_voice_ticket
                               ? row.mini_description
                               : fmt::format("{}\n<size=21><color=#2273e0>{}</color></size>", row.mini_description,
                                             Phonograph::GetVoiceText(PhonographId(first.phonograph_id))));
  ItemValue->SetText(Util::Get3DigitSring(row.price));
  Date->object.Parent()->SetActive(hasEnd);
  // The end is captured by value, so later updates don't depend on the reference to the set.
  KeepCurrent(Date->object,
              [this, end = set.end_date] { Date->SetText(TimeText::Left(Store().GetTimeDifference(end))); });
  ItemNum->SetText(std::to_string(set.left_num));
  ItemNum->object.Parent()->SetActive(set.left_num != ItemShopInfo::unlimited && !hadUniqueItem);
  offer.ShowIcon(*icon);
  ShowCurrency();
  // Has to come after the date is switched on above, because a covered row hides it again.
  IsHaveItem(set.left_num == 0, hadUniqueItem);
}

void ShopItemTable::ShowCurrency() {
  // The player can choose only in the sugar shop, and only if the set accepts more than one kind.
  // With a single kind the row shows just its icon.
  const bool hasChoice = offer.Row().shop_id == int(ItemShopId::sugar) && offer.Row().cost_item.size() > 1;
  ShowItemIcon(*TukaIcon, offer.Currency());
  SugarSelectButton->object.SetActive(hasChoice);
  if (hasChoice) ShowItemIcon(*UseSugarImage, offer.Currency());
}

void ShopItemTable::IsHaveItem(bool isLeftNum0, bool hadUniqueItem) {
  const bool isCovered = isLeftNum0 || hadUniqueItem;
  dont_touch_curtain->SetActive(isCovered);
  // The two reasons look different: an owned item loses its button and gets the stamp, while a set
  // with none left keeps the button, with the text for bought goods.
  byButton->SetActive(!hadUniqueItem);
  stamp->SetActive(hadUniqueItem);
  if (!isCovered) return;
  buyText->SetText("購入済み");
  Date->object.Parent()->SetActive(false);
  object.SetAsLast();
}

void ShopItemTable::RefreshInfo() {
  // A bought voice pack is no longer listed in its shop, so its row goes away instead of being
  // filled again.
  offer.shopId == int(ItemShopId::Phonograph) ? Destroy(object) : Show();
  afterPurchase();
  if (ShopListWindow::Instance) ShopListWindow::Instance->UpdateBannerInfo();
}

void ShopItemTable::OnItemIconButton() {
  Instantiate<ShopDescriptionWindow>(itemDescriptionParent.Get()).SetWindow(offer, ShopDescriptionWindow::View::Detail);
}

void ShopItemTable::OnBuyButton() {
  // The order matters: once the voice window has opened, the room check is skipped and no second
  // window follows. HasRoomFor shows its own notice, so the row just stops.
  if (OpenVoicePurchase(offer, itemDescriptionParent.Get()) || !HasRoomFor(offer)) return;
  Instantiate<ShopDescriptionWindow>(itemDescriptionParent.Get())
      .SetWindow(offer, ShopDescriptionWindow::View::Purchase);
}

void ShopItemTable::OnSugarSelectButton() {
  const auto select = [this](int index) {
    // The index stays in the offer, so the purchase window opened next pays with the same sugar as
    // the icon shows.
    offer.IdIndex = index;
    ShowCurrency();
  };
  Instantiate<SugarList>(itemDescriptionParent.Get()).Init(offer.Row().cost_item, object, {*this, select});
}

void ShopItemTable::Describe(Description& d) {
  using T = ShopItemTable;
  d.Members<&T::icon, &T::ItemTitle, &T::ItemDescription, &T::ItemValue, &T::ItemNum, &T::Date, &T::buyText,
            &T::TukaIcon, &T::UseSugarImage, &T::SugarSelectButton, &T::dont_touch_curtain, &T::stamp, &T::byButton,
            &T::OnItemIconButton, &T::OnBuyButton, &T::OnSugarSelectButton>();
}

void SugarList::Init(const std::vector<ItemID>& sugars, const Object& row, Callback<int> select) {
  panel->SetWorldPosition(row.WorldPosition());
  // The number of buttons is fixed by the layout. With 5 buttons and 3 sugars, those at index 3
  // and 4 are hidden; sugars beyond the last button would not appear.
  for (size_t i = 0; i < buttons.size(); ++i) {
    buttons[i]->object.SetActive(i < sugars.size());
    if (i >= sugars.size()) continue;
    ShowItemIcon(*buttons[i]->TargetImage(), sugars[i]);
    // The handler copies `select` and the index, because both are gone by the time of the tap.
    buttons[i]->OnClick.Add(*this, [=, this] {
      select(int(i));
      Close();
    });
  }
}

void SugarList::Close() { Destroy(object); }
void SugarList::Describe(Description& d) { d.Members<&SugarList::panel, &SugarList::buttons, &SugarList::Close>(); }

// ---- the currency

void CurrencyLabel::Follow(ItemID currency) {
  this->currency = currency;
  ShowItemIcon(*currencyIcon, currency);
  // Updates at once, so the new icon doesn't stand beside the old currency's number until the next
  // update.
  OnUpdate();
}

void CurrencyLabel::OnUpdate() {
  const int count = Spendable(currency);
  // Writes the text only when the number changes. The count starts at -1, so that a first value of
  // 0 is written too.
  if (std::exchange(_displayedCurrencyCount, count) != count) currencyText->SetText(Util::Get3DigitSring(count));
}

void CurrencyLabel::Describe(Description& d) {
  d.Members<&CurrencyLabel::currencyIcon, &CurrencyLabel::currencyText>();
}

// ---- the shop

// Completes the purchase of a card, when the player returns from the scene that shows it.
static void FinishCardPurchase() {
  BuyWin::OpenBuyWin({}, Store().homeScreenDisplayInfo->GetWarningFlag());
  // Comes after the notice, because the warning flag is read from the same display info.
  Store().homeScreenDisplayInfo->ResetItemShop();
}

// As their banners call the shops. Those that the calendar brings later share a name.
static std::string TitleOf(int shopId) {
  constexpr std::string_view titles[] = {"イベントショップ", "エンショップ",   "マナ石交換所",     "シュガーショップ",
                                         "しずく交換所",     "初心者ショップ", "ボイスパック",     "コラボショップ",
                                         "思い出のドロップ", "BGMショップ",    "スペシャルボイス", "ウィナーショップ"};
  constexpr int limitedVoices = 1000;
  if (shopId == limitedVoices) return "限定ボイス";
  // The id is the index: 11 gives the last title, 12 the general one. The cast turns a negative id
  // into a huge number, which also gets the general one.
  return std::string(size_t(shopId) < std::size(titles) ? titles[shopId] : "限定ショップ");
}

static std::string PossessionLabel(ItemID currency) { return "所持" + ItemName(currency) + "数:"; }

void ShopWindow::Init() {
  // Keeps a copy, so that this window stays with its shop when the static is set for another.
  shopId = CurrentSelectShopId;
  title->SetText(TitleOf(shopId));
  if (shopId == int(ItemShopId::specialVoice)) {
    SetSpecialVoiceShopWindow();
  } else if (shopId == int(ItemShopId::Archive)) {
    SetArchiveShopWindow();
  } else {
    SetRefreshDate();
    SetShopWindow();
  }
  const HomeScreenDisplayInfo& display = *Store().homeScreenDisplayInfo;
  const bool isReopened = display.GetShopCurrentId() != HomeScreenDisplayInfo::noItemShop;
  // Runs only if the display info still holds the shop from before the card's scene and doesn't
  // ask to skip the notice.
  if (isReopened && !display.GetIgnoreWarningFlag()) FinishCardPurchase();
}

void ShopWindow::InnerClose() {
  Destroy(object);
  // Emptied before the call, so that the next shop to close doesn't return to the same screen
  // again.
  if (const auto goBack = std::exchange(*ShopListWindow::WayBack, nullptr)) goBack();
}

void ShopWindow::ShowCurrency(ItemID currency, std::string label) {
  costObj->SetActive(true);
  possessionText->SetText(std::move(label));
  currencyLabel->Follow(currency);
}

void ShopWindow::SetRefreshDate() {
  if (shopId == int(ItemShopId::collaboration)) return tieupAttention->SetActive(true);
  const std::vector<ItemShopInfo::Info> sets = SetsOf(shopId);
  // Without a set there is no currency to read, so the currency display isn't switched on.
  if (sets.empty()) return;
  // The first set stands for the whole shop: sets paid with another currency don't affect the
  // label.
  const SetOffer first{.id = sets[0].id};
  if (shopId != int(ItemShopId::sugar))
    return ShowCurrency(first.Currency(), first.Currency() == ItemIds::freeManaIshi
                                              ? "所持マナ石数:"
                                              : PossessionLabel(first.Currency()));
  sugarCost->SetActive(true);
  // KuniType is counted from 1 here, so the label at index 0 shows kind 1. The labels in the
  // layout must be in that order.
  for (size_t i = 0; i < sugarLabels.size(); ++i) sugarLabels[i]->Follow(ItemIds::SugarOf(KuniType(i + 1)));
}

// Returns the sets to list. A voice pack disappears from its shop once it has been bought.
static std::vector<ItemShopInfo::Info> ListedSetsOf(int shopId) {
  std::vector<ItemShopInfo::Info> sets = SetsOf(shopId);
  if (shopId == int(ItemShopId::Phonograph)) std::erase_if(sets, [](const auto& set) { return set.left_num < 1; });
  return sets;
}

// Creates all rows before filling them, because a covered row moves below all others while it is being filled.
static void AddRows(const std::vector<ItemShopInfo::Info>& sets, SetOffer offer, Object& list, Object& windows) {
  // Example: of the sets A, B and C, A is sold out. With all rows present, filling A moves it to
  // the end: B, C, A. If A were filled before B and C existed, it would stay first.
  std::vector<ShopItemTable*> rows;
  for (size_t i = 0; i < sets.size(); ++i) rows.push_back(&Instantiate<ShopItemTable>(&list));
  for (size_t i = 0; i < sets.size(); ++i) {
    offer.id = sets[i].id;
    rows[i]->SetWindow(offer, windows);
  }
}

void ShopWindow::SetShopWindow() {
  AddRows(ListedSetsOf(shopId), {.shopId = shopId, .onBought = {*this, [this] { ShowNotItemText(); }}},
          *itemShopContentsParent, *itemDescriptionParent);
  ShowNotItemText();
}

// Counts the sets in the store and not the rows, so it is right even just after a row was
// destroyed.
void ShopWindow::ShowNotItemText() { noItemText->SetActive(ListedSetsOf(shopId).empty()); }

void ShopWindow::SetArchiveShopWindow() {
  const ArchiveShopId shop = std::exchange(*CurrentSelectArchiveShopId, {});
  const ItemID currency = Store().archive_shop_item_table->GetConsumeItemId(shop);
  ShowCurrency(currency, PossessionLabel(currency));
  object.Add<ArchiveShopList>().Init(shop, *itemShopContentsParent, *itemDescriptionParent);
}

void ShopWindow::SetSpecialVoiceShopWindow() {
  const SpecialVoiceSeriesId series = std::exchange(*CurrentSelectSpecialVoiceSeriesId, {});
  if (const auto& products = Store().specialVoiceShopTable->GetInfos(); !products.empty())
    ShowCurrency(ItemID(products[0].cost_item_id), "所持有償マナ石数:");
  infoWebViewButton->object.SetActive(true);
  infoWebViewButton->Init({fmt::format("help_common/special_voice_series_help_{0}", int(series))});
  // When the presenter reports another currency, the icon and the count change, but the label's
  // text stays.
  object.Add<SpecialVoiceShopPresenter>().Initialize({*this, [this](ItemID spent) { currencyLabel->Follow(spent); }},
                                                     *itemShopContentsParent, *itemDescriptionParent, int(series));
}

void ShopWindow::Describe(Description& d) {
  using T = ShopWindow;
  HomeGameWindow::Describe(d);
  d.Members<&T::itemShopContentsParent, &T::itemDescriptionParent, &T::costObj, &T::sugarCost, &T::tieupAttention,
            &T::noItemText, &T::title, &T::possessionText, &T::currencyLabel, &T::sugarLabels, &T::infoWebViewButton>();
}

// ---- the special shop

void SpecialShopWindow::Init() {
  const std::vector<ItemShopInfo::Info> sets = SetsOf(Store().item_shop_banner_table->GetSpecialShopId());
  AddRows(sets, {.isSpecialShop = true}, *ContentsPanel_rect, *itemDescriptionParent);
  noSetText->SetActive(sets.empty());
  // Follows the currency of the last set, unlike ShopWindow, which takes the first.
  if (!sets.empty()) currencyLabel->Follow(SetOffer{.id = sets.back().id}.Currency());
  // Clears the flag while reading it, so the notice appears only once per return.
  if (std::exchange(Store().homeScreenDisplayInfo->special_shop_open, false)) FinishCardPurchase();
}

void SpecialShopWindow::InnerClose() {
  Store().homeScreenDisplayInfo->SetSpecialShopFlag(false);
  HomeGameWindow::InnerClose();
}

void SpecialShopWindow::Describe(Description& d) {
  using T = SpecialShopWindow;
  HomeGameWindow::Describe(d);
  d.Members<&T::ContentsPanel_rect, &T::itemDescriptionParent, &T::noSetText, &T::currencyLabel>();
}

}  // namespace Shop
