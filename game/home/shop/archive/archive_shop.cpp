/*
 * Lists the items of one archive shop that are active now, and carries one item from its row to
 * the finished purchase. A press on a row leads, through the detail window or directly, to an
 * optional reprint notice, then to the count window and the request. When the request succeeds,
 * the list is rebuilt from the Store before the result window opens, so rows don't outlive a
 * purchase. The callbacks therefore hold their own copies of the item.
 */
#include "home/shop/archive/archive_shop.h"

#include "data/events/event_info.h"
#include "data/events/event_tables.h"
#include "data/items/my_item.h"
#include "data/items/owned_ids.h"
#include "data/items/rewards.h"
#include "data/stories/event_story_tables.h"
#include "data/stories/scenario_select_info.h"
#include "framework/objects.h"
#include "home/shop/archive/event_story_buy_confirm_window.h"
#include "net/api_manager.h"
#include "net/shop_api.h"
#include "resources/dialogs.h"
#include "storyselect/event/event_windows.h"
#include "storyselect/story_launch.h"
#include "util/storage/pp_keys.h"
#include "util/storage/settings.h"
#include "util/storage/stored_collections.h"
#include "util/text.h"

using namespace Manager;

namespace Shop {
namespace {

bool IsUnlocked(int episode) { return Store().scenario_select_info->EventStoryIsUnlocked(episode); }
int GetPrice(const ArchiveItem& item) { return Store().archive_shop_item_table->PriceOf(item, IsUnlocked); }
int LimitOf(const ArchiveItem& item) {
  return Store().user_archive_shop_info->ArchiveItemDict().Get(item.ArchiveShopItemId).Limit;
}
// INT32_MAX stands for no limit, here and in the windows below.
std::string LimitText(int limit) { return limit == INT32_MAX ? "∞" : std::to_string(limit); }

bool IsSaleEventStory(const ArchiveItem& item) {
  return !Store().archive_shop_item_table->LockedEpisodesOf(item, IsUnlocked).empty();
}

std::optional<bool> OwnsBackground(const ArchiveItem& item) {  // empty if the item contains no background
  // Only the first reward is looked at, so a set counts as a background only if it begins with
  // one.
  const RewardInfo first = FirstRewardOf(item.RewardGroupId);
  if (first.type != RewardType::background) return std::nullopt;
  return Store().background_info->HasBackground(BackgroundId(first.id));
}

void ShowIcon(ProductIcon& icon, const ArchiveItem& item) {
  // A story with scenario id 0 isn't a single episode and gets the icon for all of them. Other
  // items get a set icon named after their own id if they hold several rewards, else the picture
  // of their one reward.
  if (item.IsStory()) return icon.Show(item.EventScenarioId != 0 ? "item_icon_event" : "item_icon_event_all");
  if (RewardsOf(item.RewardGroupId).size() > 1)
    return icon.Show(fmt::format("item_shop_set_icon_{0}", int(item.ArchiveShopItemId)));
  const auto [picture, frame] = RewardGroupTable::GetRewardIconFileName(FirstRewardOf(item.RewardGroupId));
  icon.Show(picture, frame);
}

// While the item's event can be played again as a reprint, tells the player that they can earn it there. The player can
// switch this notice off.
std::optional<Home::CheckNotice> DueReprintNotice(const ArchiveItem& item) {
  const EventInfo& events = *Store().event_info;
  const EventType type = events.GetEventType();
  const bool isReprint =
      type == EventType::replayEvent || type == EventType::multipleReplayEvent || type == EventType::ReplayCaulisEvent;
  // All must hold: the running event is a reprint, it replays this item's event, and it has begun
  // and not ended.
  if (!isReprint || item.EventId != events.GetReplayEventId() || !events.IsEvent() || events.IsEndEvent()) return {};
  // The entry pairs the running event with the item's event: event 120 replaying 45 gives
  // "120-45". If 45 returns later under another event id, the entry differs and the notice appears
  // again.
  const std::string entry = fmt::format("{}-{}", int(events.GetEventId()), int(item.EventId));
  if (Util::IsListedIn(Util::PPKeys::OpenArchiveShopReprintWindow, entry)) return {};

  Home::CheckNotice notice =
      Home::ReprintNotice(Home::ReprintNoticeType::Shop, Store().eventTable->GetEventName(item.EventId),
                          ItemName(events.GetEventPointID()));
  // This runs after the function has returned, so it keeps its own copy of the entry.
  notice.remember = [entry] {
    Util::AddToListed(Util::PPKeys::OpenArchiveShopReprintWindow, entry);
    Util::Save();
  };
  return notice;
}

}  // namespace

bool IsStillOnSale(const ArchiveItem& item) {
  // The order matters. A story without a reward group is judged by its locked episodes alone, a
  // background by ownership even if its limit isn't used up, and only the rest by the remaining
  // limit. A story that does have a reward group goes on to the later checks.
  if (item.RewardGroupId == RewardGroupId::none && item.IsStory()) return IsSaleEventStory(item);
  if (const std::optional<bool> owns = OwnsBackground(item)) return !*owns;
  return LimitOf(item) > 0;
}

// ---- the list

void ArchiveShopList::Init(ArchiveShopId shop, Object& contentParent, Object& windowParent) {
  this->shop = shop;
  this->contentParent = contentParent;
  this->windowParent = windowParent;
  SetArchiveShopWindow();
}

void ArchiveShopList::SetArchiveShopWindow() {
  DestroyChildren(*contentParent);
  // All rows are created before the first Init, because Init moves a sold-out row to the end. In a
  // single loop, rows created later could land behind it. With A and B sold out and C on sale, A
  // moves behind C, then B behind A, which gives C, A, B.
  std::vector<std::pair<ArchiveShopItemContent*, ArchiveItem>> rows;
  for (const ArchiveItem& item : Store().archive_shop_item_table->GetArchiveShopItemInfos(shop))
    if (Store().user_archive_shop_info->CheckActiveTimeArchiveShopItem(item.ArchiveShopItemId))
      rows.emplace_back(&Instantiate<ArchiveShopItemContent>(contentParent.Get()), item);
  for (const auto& [row, item] : rows)
    row->Init(item, *windowParent, {*this, [this, item] { ArchiveShopItemConfirmBuyWindow(item); }});
}

void ArchiveShopList::ArchiveShopItemConfirmBuyWindow(const ArchiveItem& item) {
  // The limit is read when the buy window opens, not when the notice does. The item is copied
  // because this may run long after the press, once the notice is answered.
  const auto openBuyWindow = [this, item] {
    const auto buy = [this, item](int count) { Buy(item, count); };
    Instantiate<ArchiveShopBuyWindow>(windowParent.Get()).Init(item, LimitOf(item), {*this, buy});
  };
  const std::optional<Home::CheckNotice> notice = DueReprintNotice(item);
  if (!notice) return openBuyWindow();
  Instantiate<Home::CheckNoticeWindow>(windowParent.Get()).Init(*notice, {*this, openBuyWindow});
}

void ArchiveShopList::Buy(const ArchiveItem& item, int count) {
  const ArchiveItemBuy request(item.ArchiveShopItemId, count);
  const auto bought = [=, this] {
    // The list is redrawn first, so that the prices, limits and owned marks behind the result
    // window are already the new ones.
    SetArchiveShopWindow();
    CheckWindow(item, request.HasWarning(PurchaseApi::cardsDidNotFit));
  };
  ApiManager::Instance()->Post(request, {*this, bought});
}

void ArchiveShopList::CheckWindow(const ArchiveItem& item, bool cardsDidNotFit) {
  // Only a single episode can be offered for reading at once. Rewards and whole-event stories go
  // to the common result window instead.
  if (!item.IsStory() || item.EventScenarioId == 0) return BuyWin::OpenBuyWin({}, cardsDidNotFit);
  const auto askAboutVoices = [this, item] { OpenVoiceConfirmWindow(item); };
  Instantiate<Home::EventStoryBuyConfirmWindow>(windowParent.Get()).Init(item, {*this, askAboutVoices});
}

void ArchiveShopList::OpenVoiceConfirmWindow(const ArchiveItem& item) {
  // The item knows only its chapter and scenario, so the event comes from the chapter, and the
  // episode number from the event's list. Event 12 with episode number 3 gives
  // "scenario_event_12-3". If no episode matches, no window opens.
  const EventId event{
      Store().event_scenario_chapter_table->GetSingleChapterInfoByChapterId(item.EventScenarioChapterId).id};
  for (const auto& episode : Store().event_scenario_table->GetScenarioChapterList(event))
    if (episode.id == item.EventScenarioId)
      return Instantiate<Home::VoiceConfirmWindow>(windowParent.Get())
          .Init(StoryType::Event, episode.id, fmt::format("scenario_event_{0}-{1}", int(event), episode.no), false);
}

// ---- a row

void ArchiveShopItemContent::Init(const ArchiveItem& itemInfo, Object& windowParent, Callback<> onClickBuyButton) {
  this->itemInfo = itemInfo;
  this->windowParent = windowParent;
  buy = std::move(onClickBuyButton);
  object.SetName(fmt::format("Archive{}", int(itemInfo.ArchiveShopItemId)));
  ShowIcon(*icon, itemInfo);
  itemNameText->SetText(itemInfo.Name);
  itemDescriptionText->SetText(itemInfo.MiniDescription);
  ShowItemIcon(*consumeItemIcon, itemInfo.ConsumeItemId);
  consumeItemPriceText->SetText(Util::Get3DigitSring(GetPrice(itemInfo)));

  const int left = LimitOf(itemInfo);
  // Owned and used up are different states. A story is owned if its limit is 0 or no episode is
  // locked, another item only if it is a background the player has. An ordinary item with limit 0
  // is thus not owned: it keeps its button, now labelled as bought, and gets the mask but no
  // stamp.
  const bool isOwned =
      itemInfo.IsStory() ? left == 0 || !IsSaleEventStory(itemInfo) : OwnsBackground(itemInfo).value_or(false);
  remainItemCountText->SetText(LimitText(left));
  remainItemCountObj->SetActive(!isOwned);
  buyButton->SetActive(!isOwned);
  if (left == 0) buyButtonText->SetText("購入済み");
  alreadyGetStamp->SetActive(isOwned);
  alreadyGetMask->SetActive(isOwned || left == 0);
  if (isOwned || left == 0) object.SetAsLast();
}

void ArchiveShopItemContent::OnClickRewardIconButton() {
  // The detail window gets the row's own callback, so buying from there passes through the same
  // notice and count window.
  Instantiate<ArchiveShopItemDetailWindow>(windowParent.Get()).Init(itemInfo, buy);
}

void ArchiveShopItemContent::Describe(Description& d) {
  using T = ArchiveShopItemContent;
  d.Members<&T::icon, &T::itemNameText, &T::itemDescriptionText, &T::consumeItemPriceText, &T::buyButtonText,
            &T::remainItemCountText, &T::consumeItemIcon, &T::buyButton, &T::remainItemCountObj, &T::alreadyGetMask,
            &T::alreadyGetStamp, &T::OnBuyButton, &T::OnClickRewardIconButton>();
}

// ---- its windows

void ArchiveShopItemDetailWindow::Init(const ArchiveItem& item, Callback<> toBuyCallback) {
  toBuy = std::move(toBuyCallback);
  ShowIcon(*icon, item);
  ItemTitle->SetText(item.Name);
  rewardItemDescriptionText->SetText(item.Description);
  ItemNum->SetText(std::to_string(LimitOf(item)));
  // Without a limit the number would read 2147483647, so its box is hidden.
  countBox->SetActive(LimitOf(item) != INT32_MAX);
  Open();
}

void ArchiveShopItemDetailWindow::OnBuyButton() {
  OnCloseButton();
  // The callback is moved out before it runs, so the window no longer holds it while the next
  // window opens.
  std::exchange(toBuy, {})();
}

void ArchiveShopItemDetailWindow::Describe(Description& d) {
  using T = ArchiveShopItemDetailWindow;
  ChoiceWindow::Describe(d);
  d.Members<&T::icon, &T::ItemTitle, &T::rewardItemDescriptionText, &T::ItemNum, &T::countBox, &T::OnBuyButton>();
}

void ArchiveShopBuyWindow::Init(const ArchiveItem& item, int userBuyLimitCount, Callback<int> buyCallback) {
  this->buyCallback = std::move(buyCallback);
  ShowIcon(*icon, item);
  // A story can't be bought several times over, so the controls for the count are hidden.
  BuyNum->SetActive(!item.IsStory());
  Offer(item.Name, item.ConsumeItemId,
        {.price = GetPrice(item), .held = Spendable(item.ConsumeItemId), .limit = userBuyLimitCount},
        userBuyLimitCount != INT32_MAX);
  Open();
}

void ArchiveShopBuyWindow::OnBuyButton() {
  OnCloseButton();
  std::exchange(buyCallback, {})(choice.count);
}

}  // namespace Shop
