/*
 * Shows what a bingo draw will cost, sends the draw to the server, and later shows the rewards
 * that were won. The confirmation window keeps what Open was given until the player confirms. Then
 * Roll posts the request, and the draw goes back to the opener through the callback. The reward
 * window fits its layout to what was won and calls its opener back once it is closed.
 */
#include "events/bingo/bingo_windows.h"

#include "data/data_manager.h"
#include "data/events/bingo.h"
#include "data/events/event_info.h"
#include "data/items/item_tables.h"
#include "data/items/my_item.h"
#include "data/items/rewards.h"
#include "engine/text/text.h"
#include "framework/controls/usable.h"
#include "framework/controls/z8_button.h"
#include "framework/lists/present_item.h"
#include "framework/windows/z8_window.h"
#include "net/api_manager.h"

using namespace Manager;

namespace Events {

void BingoConfirmWindow::Open(int playCount, int selectedNumber, Callback<BingoDraw> callback) {
  playNum = playCount;
  number = selectedNumber;
  onPlayAnimation = std::move(callback);
  const bool isSelected = number != noNumber;
  const auto& stage = Store().eventBingoTable->GetBingoInfo(Store().event_info->GetEventId(),
                                                            Store().bingoInfo->GetCurrentInfo().bingo_stage);
  const std::string name = Store().item_table->GetInfo(stage.cost_item_id).name;
  // The price of one play depends on the mode, and playNum multiplies it in both. Five plays at 3
  // items each cost 15, so a player who holds 20 sees 20 before and 5 after.
  const int held = Held(stage.cost_item_id),
            cost = playNum * (isSelected ? stage.panel_choose_item_num : stage.cost_item_num);
  descriptionText->SetText(isSelected ? fmt::format("{}を{}個使用して\n選択したパネルを獲得します", name, cost)
                                      : fmt::format("{}を{}個使用して\nビンゴを{}回プレイします", name, cost, playNum));
  hasBeforeText->SetText("所持" + name);
  hasAfterText->SetText((isSelected ? "パネル獲得後" : "ビンゴプレイ後") + name);
  beforeItemText->SetText(std::to_string(held));
  afterItemText->SetText(std::to_string(held - cost));
  window->Open();
}

void BingoConfirmWindow::OnClickConfirm() {
  // A press while the window is closing must not start a second draw.
  if (!IsClosing()) StartTask(Roll());
}

Task<> BingoConfirmWindow::Roll() {
  // The button stays disabled while the request runs, so one confirmation can't be sent twice. It
  // is enabled again only if the request fails, because success closes the window.
  SetUsable(*okButton, false);
  const Callback<BingoDraw> play{*this, [this](BingoDraw draw) { onPlayAnimation(std::move(draw)); }};
  // The request takes either a number of plays or a chosen number. With a chosen number, the play
  // count is replaced by none.
  const EventBingoRollAPI roll(number == noNumber ? playNum : EventBingoRollAPI::none, number, play);
  if (co_await ApiManager::Instance()->PostAsync(roll) == ApiManager::APIResult::Success)
    Close();
  else
    SetUsable(*okButton, true);
}

void BingoConfirmWindow::Describe(Description& d) {
  using T = BingoConfirmWindow;
  PassingWindow::Describe(d);
  d.Members<&T::descriptionText, &T::hasBeforeText, &T::hasAfterText, &T::beforeItemText, &T::afterItemText,
            &T::okButton, &T::OnClickConfirm>();
}

static void ShowIcons(RewardGroupId rewards, Object& parent) {
  // Adds one icon for each reward of the group and leaves the icons already in the parent, so
  // several groups can share one parent.
  for (const RewardInfo& reward : Store().reward_group_table->GetInfo(rewards).info)
    Store().GetSingleRewardItem(reward, &parent, {});
}

void BingoGetRewardWindow::Open(RewardGroupId featured, const std::vector<RewardGroupId>& lines, Callback<> callback) {
  constexpr size_t iconsInRow = 4;
  constexpr float smallHeight = 540, roomOfFeatured = 240;
  const bool hasFeatured = featured != EventBingoInfo::notAcquired;
  closeCallBack = std::move(callback);
  featureRewardObj->SetActive(hasFeatured);
  ShowIcons(featured, *featureRewardItemIconParent);
  for (const RewardGroupId line : lines) ShowIcons(line, *lineRewardItemIconParent);
  // The layout as loaded has room for the featured reward. Without one, up to four lines shrink
  // the frame to a height of 540, while five or more keep the frame and let the list take over the
  // 240 that became free. That height is added to the present one, so open each instance only
  // once.
  if (!hasFeatured && lines.size() <= iconsInRow)
    frame->SetSize({frame->Size().x, smallHeight});
  else if (!hasFeatured)
    lineList->SetSize({lineList->Size().x, lineList->Size().y + roomOfFeatured});
  window->Open();
}

void BingoGetRewardWindow::Describe(Description& d) {
  using T = BingoGetRewardWindow;
  PassingWindow::Describe(d);
  d.Members<&T::frame, &T::lineList, &T::featureRewardObj, &T::featureRewardItemIconParent,
            &T::lineRewardItemIconParent>();
}

}  // namespace Events
