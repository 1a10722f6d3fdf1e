/*
 * Fills the windows that announce rewards, points and exchanged items, and settles what follows
 * when they close. The popup windows hand their callback to the base class through SetCallback or
 * Open, together with the moment at which it is due. EventPointGetWindow is filled here but opened
 * by its users, while ShowScoreReward creates, fills, opens and closes its window within one
 * coroutine. Texts, names and item cells come from the shared store.
 */
#include "popup/windows/reward_windows.h"

#include "data/campaigns/campaign_info.h"
#include "data/campaigns/collect_item_campaign.h"
#include "data/data_manager.h"
#include "data/items/item_tables.h"
#include "engine/answer.h"
#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "framework/lists/present_item.h"
#include "framework/windows/dialog.h"
#include "framework/windows/passing_window.h"
#include "net/received_rewards.h"
#include "popup/windows/rank_gain_panel.h"
#include "resources/audio_manager.h"
#include "resources/error_manager.h"
#include "resources/item_sprite_loader.h"
#include "resources/show_sprite.h"
#include "util/features.h"
#include "util/names.h"
#include "util/text.h"

using namespace Manager;
using Util::Get3DigitSring;

static const KnownComponent<ReceivingTowerRewardsPopup> knownTower;
static const KnownComponent<EventPointGetWindow> knownPoints;
static const KnownComponent<EventScoreRewardWindow> knownScore;

namespace {

// Returns the item's name.
const std::string& FillCell(PresentItem& cell, ItemID id, int count) {
  ItemSpriteLoader::ShowItem(cell, id, count);
  return Store().item_table->GetInfo(id).name;
}

}  // namespace

// ---- ReceivingTowerRewardsPopup

void ReceivingTowerRewardsPopup::Initialized(int userRankExp, int caulisKeyCount, ItemID exchangeItemId,
                                             int exchangeItemCount, std::vector<RewardInfo> rewardList,
                                             Callback<> closeAction) {
  SetCallback(std::move(closeAction), CallsBack::WhenClosed);
  // The gain goes in twice, as the number that moves the gauge and as its text: 50 and "+50".
  rank->Show(userRankExp, fmt::format("+{}", userRankExp));
  ShowRewards(std::move(rewardList));
  exchange->SetActive(caulisKeyCount > 0);
  // Without keys the exchange part is hidden, and the items area is given a height of 560 at its
  // old width.
  if (caulisKeyCount == 0) items->SetSizeDelta({items->SizeDelta().x, 560});
  // Both exchange cells are filled even when their part is hidden, so exchangeItemId is looked up
  // in the item table without keys too.
  ItemSpriteLoader::LoadAndInitPresentItem(_exchangeItemBefter, Store().GetItemSpriteFileName(Util::caulis_key), 1,
                                           caulisKeyCount);
  _exchangeItemName->SetText(fmt::format("<color=#ff1568>※獲得したカウリスの鍵は{}に変換されます</color>",
                                         FillCell(*_exchangeItemAfter, exchangeItemId, exchangeItemCount)));
}

void ReceivingTowerRewardsPopup::ShowRewards(std::vector<RewardInfo> rewards) {
  // Equal ids end up side by side and keep the order in which they came; they aren't added up. Ids
  // 7, 3, 7 become 3, 7, 7. The list is this method's own, so sorting it doesn't disturb the
  // caller.
  std::ranges::stable_sort(rewards, {}, &RewardInfo::id);
  for (const RewardInfo& reward : rewards) Store().GetSingleRewardItem(reward, _rewardItemParent.Get(), DateTime::Min);
}

void ReceivingTowerRewardsPopup::Describe(Description& d) {
  using T = ReceivingTowerRewardsPopup;
  PopupWindow::Describe(d);
  d.Members<&T::rank, &T::_exchangeItemName, &T::_rewardItemParent, &T::items, &T::exchange, &T::_exchangeItemBefter,
            &T::_exchangeItemAfter>();
}

// ---- ResinHighScoreRewardWindow

void ResinHighScoreRewardWindow::Init(int point, const RewardInfo& rewardInfo, Callback<> callback) {
  rewardInfoText->SetText(fmt::format("{}pt 達成報酬", point));
  const std::string name = Store().GetRewardInfoNameDesc(rewardInfo).first;
  // The count is part of the text, as in "name ×3", so the display's own count is turned off.
  reward->Show(rewardInfo, fmt::format("{} ×{}", name, rewardInfo.count)).DisableCount();
  Open(std::move(callback), CallsBack::AtTap);
}

void ResinHighScoreRewardWindow::Describe(Description& d) {
  PopupWindow::Describe(d);
  d.Members<&ResinHighScoreRewardWindow::rewardInfoText, &ResinHighScoreRewardWindow::reward>();
}

// ---- CollectItemCpGetRewardController

void CollectItemCpGetRewardController::Init(double count, const RewardGroup& rewardGroup, Callback<> closeCallback) {
  SetCallback(std::move(closeCallback), CallsBack::WhenClosed);
  descriptionText->SetText(
      fmt::format("<size= 24>アイテム総獲得数</size> \n <size=24>{} 個 </size> \n "
                  "<size=24>達成報酬を獲得しました</size> \n ※報酬はプレゼントボックスからお受け取りください",
                  Get3DigitSring(count)));
  Store().GetRewardItemList(rewardGroup, itemParent.Get());
  if (!Store().campaign_info->GetCampaign(CampaignType::CollectItem).first) {  // the campaign may have ended meanwhile
    cpPageButton->SetActive(false);
    // The remaining button moves to x = 0 and keeps its height on the screen.
    closeButton->SetAnchoredPosition({0, closeButton->AnchoredPosition().y});
  }
  AudioManager::Instance()->PlaySe("window_popup_se");
  // Replaces what the store kept about the collected items with a fresh value. This stays at the
  // end so that arguments passed by reference have been read before the store changes.
  Store().collectItemCpData = CollectItemCpData();
}

void CollectItemCpGetRewardController::OnCpPageButton() {
  // The change of screen is requested before the window closes, so the callback given to Init
  // comes after that request.
  Features::ChangeHomeScreen("CollectItemCp");
  OnCloseButton();
}

void CollectItemCpGetRewardController::Describe(Description& d) {
  using T = CollectItemCpGetRewardController;
  PopupWindow::Describe(d);
  d.Members<&T::descriptionText, &T::itemParent, &T::closeButton, &T::cpPageButton, &T::OnCpPageButton>();
}

// ---- ExchangeItemWindow

static void TellOfOverflow(const Callback<>& then) {
  // The same callback serves as the dialog's answer and as funcUnanswered, so the flow goes on
  // even if the dialog ends without an answer.
  ErrorWinInfo dialog = Dialog::Alert("確認", ReceivedRewards::OverflowNotice(), then).Info();
  dialog.funcUnanswered = then;
  ErrorManager::Instance()->InstanceWindow(dialog);
}

void ExchangeItemWindow::Init(int beforeItemCount, int afterItemCount, ItemID beforeItemId, ItemID afterItemId,
                              bool isSendToPresentBox, Callback<> callback) {
  // FillCell draws the cell and returns the item's name, so one call serves both the picture and
  // the text.
  beforeItemNameText->SetText(FillCell(*beforeItem, beforeItemId, beforeItemCount));
  afterItemNameText->SetText(FillCell(*afterItem, afterItemId, afterItemCount));
  AudioManager::Instance()->PlaySe(CommonSE::item_get);
  // If items went to the present box, the tap leads to the notice, and the callback is passed on
  // to that instead of running at once. The lambda holds its own copy because it runs after Init
  // has returned.
  Open(isSendToPresentBox ? Callback<>(Unowned{[callback] { TellOfOverflow(callback); }}) : callback, CallsBack::AtTap);
}

void ExchangeItemWindow::Describe(Description& d) {
  using T = ExchangeItemWindow;
  PopupWindow::Describe(d);
  d.Members<&T::beforeItem, &T::afterItem, &T::beforeItemNameText, &T::afterItemNameText>();
}

// ---- parts of events' results

void EventPointGetWindow::Initialize() { object.SetActive(false); }

void EventPointGetWindow::Open(int actualEventPoint, int beforeEventPoint, int tokkouEventPoint,
                               std::string_view eventPointFileName, std::string_view titleName, int buffBonusPoint) {
  // One positive bonus is enough to show the line. With neither, the text below is still set, but
  // stays hidden.
  tokkouBonusObj->SetActive(tokkouEventPoint > 0 || buffBonusPoint > 0);
  tokkouBonusText->SetText(buffBonusPoint > 0 ? fmt::format("バフボーナス: +{}pt", buffBonusPoint)
                                              : fmt::format("特効ボーナス: +{}pt", tokkouEventPoint));
  ShowSprite(*eventItemImage, eventPointFileName);
  eventPointTitleText->SetText(fmt::format("{}獲得", titleName));
  eventPointText->SetText(Get3DigitSring(actualEventPoint));
  // The gain is worked out from the two totals and not from the bonuses: 500 after 200 gives
  // "+300".
  eventPointPlusText->SetText("+" + Get3DigitSring(actualEventPoint - beforeEventPoint));
}

void EventPointGetWindow::SetCloseAction(Callback<> action) {
  for (const Ref<Z8Button>& button : {eventPointGetCloseButton, curtainButton}) {
    // Clearing first makes a later call replace the action instead of adding a second one. It also
    // removes handlers that others have put on these two buttons. Button and curtain both get the
    // action, so a tap on either closes the window in the same way.
    button->OnClick.Clear();
    button->OnClick.Add(action);
  }
}

void EventPointGetWindow::Describe(Description& d) {
  using T = EventPointGetWindow;
  d.Members<&T::eventPointGetWindow, &T::eventPointGetCloseButton, &T::curtainButton, &T::eventPointTitleText,
            &T::eventPointText, &T::eventPointPlusText, &T::tokkouBonusText, &T::tokkouBonusObj, &T::eventItemImage>();
}

void EventScoreRewardWindow::Describe(Description& d) {
  using T = EventScoreRewardWindow;
  d.Members<&T::window, &T::button, &T::curtainButton, &T::titleText, &T::rewardText, &T::rewardExplainText,
            &T::rewardVoiceText, &T::itemBase>();
}

// Runs from the creation of the window to its closing, so a caller can await several rewards one
// after another. The parameters are taken by value because the coroutine is suspended while the
// window is open and must not depend on the caller's variables.
Task<> ShowScoreReward(Ref<Object> parent, ScoreReward reward) {
  auto& window = Instantiate<EventScoreRewardWindow>(parent.Get());
  const Signal closed;
  // The lambda has its own copy of the signal, while the coroutine awaits the local one. This
  // works because copies of a signal share their state.
  const auto close = [&window, closed] {
    // Button and curtain share this action. A second tap during closing must not close and destroy
    // the window again.
    if (closed.IsGiven()) return;
    CloseAndDestroy(*window.window, window.object);
    closed.Give();
  };
  window.titleText->SetText(reward.title);
  window.rewardText->SetText(reward.text);
  window.rewardVoiceText->object.SetActive(false);
  window.rewardExplainText->object.SetActive(!reward.note.empty());
  window.rewardExplainText->SetText(reward.note);
  Store().GetRewardItemList(reward.rewards, window.itemBase.Get());
  if (reward.hasStory) Store().GetEventScenarioReward(window.itemBase.Get());
  window.button->OnClick.Add(window, close);
  window.curtainButton->OnClick.Add(window, close);
  window.window->Open();
  // Without this wait the task would end as soon as the window opens, and its callers would go on
  // behind it.
  co_await closed;
}
