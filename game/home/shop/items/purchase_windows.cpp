/*
 * Runs the purchase windows in which the player picks a count, sees the cost and confirms. The
 * shared base keeps the choice and redraws everything from it in Refresh, which ends by calling
 * OnChoiceChanged for what a derived window adds. ShopDescriptionWindow uses one window for two
 * steps, details and then confirmation, and hands voices over to windows of their own. After a
 * successful request, new cards lead to the animation scene, and other goods to a result window.
 */
#include "home/shop/items/purchase_windows.h"

#include "data/cards/character_card_table.h"
#include "data/items/item_tables.h"
#include "data/items/my_item.h"
#include "data/items/rewards.h"
#include "data/master/server_now.h"
#include "data/player/tutorial_util.h"
#include "framework/controls/usable.h"
#include "framework/controls/z8_button.h"
#include "framework/windows/dialog.h"
#include "gacha/show/gacha_animation_controller.h"
#include "home/shop/item_reward_table.h"
#include "net/api_manager.h"
#include "net/home_api.h"
#include "net/shop_api.h"
#include "popup/popup_manager.h"
#include "resources/dialogs.h"
#include "resources/scene_manager.h"
#include "room/phonograph/voice_buy_windows.h"
#include "shell/phonograph_entrance.h"
#include "util/features.h"
#include "util/text.h"
#include "util/time_texts.h"

using namespace Manager;

namespace Shop {

// ---- count and price

void CountedPurchaseWindow::Offer(std::string name, ItemID currency, PurchaseChoice choice, bool showsLimit) {
  // These fields must be set before Refresh at the end, which draws from them and calls
  // OnChoiceChanged.
  this->currency = currency;
  this->choice = choice;
  this->showsLimit = showsLimit;
  ItemTitle->SetText(std::move(name));
  countBox->SetActive(showsLimit);
  ItemNum->SetText(std::to_string(choice.limit));
  ShowItemIcon(*TukaIcon, currency);
  currencyChange->ShowIcon(currency);
  currencyChange->SetLabel(ItemName(currency) + "所持数");
  Refresh();
}

void CountedPurchaseWindow::Refresh() {
  SliderText->SetText(showsLimit ? fmt::format("{}/{}", choice.count, choice.limit) : std::to_string(choice.count));
  ValueText->SetText(Util::Get3DigitSring(double(choice.Total())));
  // The remainder is shown as at least 0. With 500 held and a total of 600 the row shows 0, and
  // the sentence below tells the player in red that they lack the currency.
  currencyChange->Show(choice.held, std::max<int64_t>(choice.held - choice.Total(), 0));
  Sentence->SetText(choice.Total() > choice.held ? StringExtension::ToRed(ItemName(currency) + "が足りません")
                                                 : "この商品を購入しますか？");

  // A price of 0 blocks buying and counting up unless the window has set sellsForNothing. Counting
  // down doesn't depend on the price.
  const bool isPriced = choice.price > 0 || sellsForNothing;
  SetUsable(*OkButton, isPriced && choice.CanBuy());
  SetUsable(*plus_button, isPriced && choice.CanStep(1));
  SetUsable(*minus_button, choice.CanStep(-1));
  // The buttons for large steps are usable only if they save the player more than a tap or two.
  SetUsable(*plus10_button, isPriced && choice.CanStep(3));
  SetUsable(*minus10_button, choice.CanStep(-2));
  // This comes last, so that a derived window sees the final choice and can overrule what was set
  // above.
  OnChoiceChanged();
}

void CountedPurchaseWindow::ChangeValue(int value) {
  choice.Step(value);
  Refresh();
}

void CountedPurchaseWindow::Describe(Description& d) {
  using T = CountedPurchaseWindow;
  ChoiceWindow::Describe(d);
  d.Members<&T::icon, &T::ItemTitle, &T::Sentence, &T::BuyNum, &T::countBox, &T::OkButton, &T::currencyChange,
            &T::ItemNum, &T::SliderText, &T::ValueText, &T::TukaIcon, &T::plus_button, &T::plus10_button,
            &T::minus_button, &T::minus10_button, &T::ChangeValue, &T::OnBuyButton>();
}

// ---- a set

const ItemShopTable::Info& SetOffer::Row() const { return Store().item_shop_table->GetSingleSet(id); }
const ItemShopInfo::Info& SetOffer::State() const { return Store().item_shop_info->GetSingleSet(id); }

ItemID SetOffer::Currency() const {
  // The cast turns a negative index into a huge number, so one comparison catches both ends, and
  // an index out of range gives no currency.
  return size_t(IdIndex) < Row().cost_item.size() ? Row().cost_item[size_t(IdIndex)] : ItemID::none;
}

void SetOffer::ShowIcon(ProductIcon& icon) const {
  if (RewardsOf(Row().reward_groupId).size() > 1) return icon.Show(fmt::format("item_shop_set_icon_{0}", int(id)));
  icon.Show(FirstRewardOf(Row().reward_groupId));
}

bool OpenVoicePurchase(const SetOffer& offer, Object* parent) {
  // The id is taken as a voice before the checks below, but it is used only if one of them
  // confirms that the offer is a voice. False tells the caller to go on with the ordinary
  // purchase.
  const PhonographId voice{FirstRewardOf(offer.Row().reward_groupId).id};
  if (offer.shopId == int(ItemShopId::Phonograph)) {
    Instantiate<PackVoiceBuyWindow>(parent).Init(voice, true, offer.onBought, {});
    return true;
  }
  if (offer.Row().tab != ItemShopTab::limited_voice_ticket) return false;
  Instantiate<LimitedVoiceShopBuyWindow>(parent).Init(offer.Row(), voice, offer.State().left_num, offer.onBought);
  return true;
}

static int RoomFor(const std::vector<RewardInfo>& rewards) {
  // Stays at INT32_MAX if no reward is an item, as nothing then limits the purchase.
  int room = INT32_MAX;
  for (const RewardInfo& reward : rewards) {
    // Skipping counts below 1 also keeps the division below from dividing by zero.
    if (reward.type != RewardType::item || reward.count < 1) continue;
    const ItemID id{reward.id};
    // The division rounds down to whole sets, and the tightest item decides. With a maximum of
    // 999, 990 held and 4 per set, there is room for 2 sets.
    room = std::min(room, (Store().item_table->GetInfo(id).max_num - Held(id)) / reward.count);
  }
  return room;
}

bool HasRoomFor(const SetOffer& offer) {
  // Room for less than one whole set counts as none, even if a part of it would fit.
  if (RoomFor(RewardsOf(offer.Row().reward_groupId)) > 0) return true;
  Dialog::Notice("確認", "アイテムの所持数が上限に達しているため\nこれ以上の購入はできません").Show();
  return false;
}

// Called when the purchase window has closed.
static void OpenFinWin(const SetOffer& offer, bool cardsDidNotFit) {
  // Cards are presented in another scene, so the way back to this shop is written to the display
  // info before that scene loads. This path returns without calling onBought.
  if (const std::vector<CardId>& cards = Store().item_shop_result_cards->GetCardList(); !cards.empty()) {
    HomeScreenDisplayInfo& display = *Store().homeScreenDisplayInfo;
    if (offer.isSpecialShop) display.SetSpecialShopFlag(true);
    if (Features::HomeScreenName() == "Menu") display.SetMenuScreen(Home::MenuScreenStatus::item_shop);
    display.SetItemShop(offer.shopId, cardsDidNotFit, false);
    return SceneManager::Instance()->LoadSceneWithData("GachaAnimation", std::make_shared<CardsToPresent>(cards));
  }
  PopupManager::Instance()->PushPopup();
  offer.onBought();
  const bool isTitle = FirstRewardOf(offer.Row().reward_groupId).type == RewardType::title;
  // Used only for a title: the result window then gets a callback that posts PresentApi. For other
  // rewards it gets an empty one.
  const Callback<> rereadPresents = [] { ApiManager::Instance()->Post(PresentApi()); };
  BuyWin::OpenBuyWin(isTitle ? rereadPresents : Callback<>(), cardsDidNotFit);
}

void ShopDescriptionWindow::SetWindow(SetOffer offer, View view) {
  this->offer = std::move(offer);
  // Must be set before ShowView, which reaches Refresh through Offer; otherwise goods with price 0
  // couldn't be bought.
  sellsForNothing = true;
  ShowView(view);
  Open();
}

void ShopDescriptionWindow::ShowView(View view) {
  const ItemShopTable::Info& row = offer.Row();
  const RewardInfo first = FirstRewardOf(row.reward_groupId);
  const int left = offer.State().left_num, room = RoomFor(RewardsOf(row.reward_groupId));
  // Set first, because the rest of this method and the next press of the button depend on it. The
  // same window passes through here again when it changes from details to purchase.
  buyflag = view == View::Purchase;

  const bool isSingle = RewardsOf(row.reward_groupId).size() <= 1;
  const bool isTitle = isSingle && first.type == RewardType::title;
  isTitle ? icon->Show(fmt::format("syougou_icon_{0}", first.id)) : offer.ShowIcon(*icon);
  if (isTitle) icon->object.SetSize({280, icon->object.Size().y});
  heading->SetText(buyflag ? "購入確認" : "商品詳細");
  buy_button_text->SetText(buyflag ? "OK" : "購入する");
  ItemDescription->SetText(row.description);
  ItemDescription->object.SetActive(!buyflag);
  Sentence->object.SetActive(buyflag);
  // The count is hidden for a title, a background or a piece of music, and in the details view.
  BuyNum->SetActive(buyflag && !isTitle && first.type != RewardType::background && first.type != RewardType::bgm);
  currencyChange->object.SetActive(buyflag);
  mana_object->SetActive(buyflag && offer.Currency() == ItemIds::freeManaIshi);
  // The lines must exist before Offer below, which gives them their first count through Refresh
  // and OnChoiceChanged.
  if (buyflag) InitRewardTable();
  rewardLines->SetActive(!reward_item_sets_obj.empty());
  ShowOfferPeriod();

  const bool isEn = first.type == RewardType::item && ItemID(first.id) == ItemIds::en;
  Offer(isEn ? GetEnNameWith3Digit(row.name) : row.name, offer.Currency(),
        {.price = row.price, .held = Spendable(offer.Currency()), .limit = left, .room = room},
        left != ItemShopInfo::unlimited);
  // Offer has just set the box by the limit, so hiding it for a title has to come afterwards.
  if (isTitle) countBox->SetActive(false);
  // In the details view the button only leads on to the purchase view, so it stays usable even if
  // the player can't afford the goods. Refresh has just set it by CanBuy, hence the order.
  if (!buyflag) SetUsable(*OkButton, true);
}

void ShopDescriptionWindow::InitRewardTable() {
  for (const RewardInfo& reward : RewardsOf(offer.Row().reward_groupId)) {
    // Only items get a line. Lines are appended and not cleared, so this may run only once per
    // window, on the change to the purchase view.
    if (reward.type != RewardType::item) continue;
    ItemRewardTable& line = Instantiate<ItemRewardTable>(rewardLines.Get());
    line.SetRewardItemTable(ItemID(reward.id), reward.count);
    line.SetLabel(reward.GetName());
    if (offer.Row().tab == ItemShopTab::en) line.WideFramePosition();
    reward_item_sets_obj.push_back(line);
  }
  if (offer.Row().tab == ItemShopTab::en) currencyChange->WideFramePosition();
}

void ShopDescriptionWindow::ShowOfferPeriod() {
  const DateTime now = ServerNow();
  // Goods of this shop without an end time follow the current line-up. Their period ends 60
  // seconds before the next one starts: if that is at 00:00, the text says 23:59.
  const bool isMonthly = offer.shopId == int(ItemShopId::manaishi) && offer.Row().endTime == DateTime::Min;
  const DateTime start = isMonthly ? LineUpStart(now) : offer.Row().startTime;
  const DateTime end = isMonthly ? LineUpStart(now, 1).AddSeconds(-60) : offer.Row().endTime;
  // An offer without an end shows no period at all, while a missing start is just left blank.
  offerPeriodText->object.SetActive(end != DateTime::Min);
  offerPeriodText->SetText(
      fmt::format("提供期間　{} 〜 {}", start == DateTime::Min ? "" : TimeText::Minute(start), TimeText::Minute(end)));
}

void ShopDescriptionWindow::ChangeValue(int value) {
  choice.StepAffordably(value);
  Refresh();
}

void ShopDescriptionWindow::OnChoiceChanged() {
  // False lets the lines show the real result, even a negative one.
  for (const auto& line : reward_item_sets_obj) line->ChangeRewardItemNum(choice.count, false);
  // The split into paid and free is worked out for every currency; ShowView decides whether
  // mana_object is visible.
  const Stones before = HeldStones(), after = before.SpendFreeFirst(choice.Total());
  paidChange->Show(before.paid, after.paid);
  freeChange->Show(before.free, after.free);
}

void ShopDescriptionWindow::OnBuyButton() {
  if (!buyflag) {
    // The voice check comes first, so a voice goes to its own window without the check for room.
    // If there is no room, the notice has been shown and this window closes. Otherwise it changes
    // to the purchase view and nothing is sent yet.
    if (OpenVoicePurchase(offer, object.Parent()) || !HasRoomFor(offer)) return OnCloseButton();
    return ShowView(View::Purchase);
  }
  const ItemBuyApi request(offer.id, choice.count, currency, choice.price);
  // The window closes right after posting, so the callback isn't tied to it and carries copies of
  // the request and the offer.
  ApiManager::Instance()->Post(request, Unowned{[request, offer = offer] {
                                 OpenFinWin(offer, request.HasWarning(PurchaseApi::cardsDidNotFit));
                               }});
  OnCloseButton();
}

void ShopDescriptionWindow::Describe(Description& d) {
  using T = ShopDescriptionWindow;
  CountedPurchaseWindow::Describe(d);
  d.Members<&T::heading, &T::ItemDescription, &T::buy_button_text, &T::offerPeriodText, &T::rewardLines,
            &T::mana_object, &T::paidChange, &T::freeChange>();
}

// ---- a limited voice

void LimitedVoiceShopBuyWindow::Init(const ItemShopTable::Info& info, PhonographId phonographId, int userBuyLimitCount,
                                     Callback<> buyCallback) {
  id = info.id;
  this->buyCallback = std::move(buyCallback);
  // Only the first cost item is used; without one the currency is none.
  const ItemID ticket = info.cost_item.empty() ? ItemID::none : info.cost_item[0];
  icon->Show(RewardInfo{.type = RewardType::phonograph_voice, .id = int(phonographId)});
  BuyNum->SetActive(false);
  // Offer writes the sentence through Refresh, so the description is put in front of it only
  // afterwards. Another Refresh would drop it again, but with the count hidden the player has no
  // controls that cause one.
  Offer(info.name, ticket, {.price = info.price, .held = Spendable(ticket), .limit = userBuyLimitCount},
        userBuyLimitCount != ItemShopInfo::unlimited);
  // The description says which card the player needs to play the voice.
  Sentence->SetText(info.mini_description + "\n" + Sentence->GetText());
  Open();
}

void LimitedVoiceShopBuyWindow::OnBuyButton() {
  // This callback is tied to the window, which therefore stays open until the answer arrives and
  // is closed in OpenFinWin.
  ApiManager::Instance()->Post(ItemBuyApi(id, choice.count, currency, choice.price), {*this, [this] { OpenFinWin(); }});
}

void LimitedVoiceShopBuyWindow::OpenFinWin() {
  PopupManager::Instance()->PushPopup();
  OnCloseButton();
  buyCallback();
  const bool needTutorial = TutorialUtil::NeedKobetsuTutorial(TutorialUtil::KobetsuType::phonograph);
  const Callback<> go = [] { Phonograph::GoThere(); };
  // If the phonograph tutorial is still due, the button opens the window about its condition
  // instead of going there, and the same flag is passed on for the greyed-out look.
  BuyWin::OpenBuyWinGoToPhonographWithGrayOut(needTutorial ? ReleaseConditionWin::OpenPhonographConditionWin : go,
                                              needTutorial);
}

}  // namespace Shop
