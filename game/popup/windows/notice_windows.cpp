/*
 * Fills four kinds of notice windows with texts and reward icons, then opens them. Each Init sets
 * its contents first and calls Open last, so the window appears with its final layout, and the
 * callback is registered at that point. The anniversary and title notices read their details from
 * the store, while the other two mostly show what the caller passes in.
 */
#include "popup/windows/notice_windows.h"

#include "data/data_manager.h"
#include "data/items/item_tables.h"
#include "data/items/shouguo_table.h"
#include "data/player/player_main_info.h"
#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/text/text.h"
#include "framework/lists/present_item.h"
#include "resources/show_sprite.h"

using namespace Manager;

// ---- AnnounceHasCharaUpController

// These two hide a line without content, and return whether it is shown. The window's layout then adapts.
static bool ShowSlots(Text& line, std::string_view what, const MaxCharaSlotPresentInfo::Info& raise) {
  line.SetText(fmt::format("{}　<color=#f65bb1>+{}</color>", what, raise.present_num));
  // The text is set in either case, but the line is only visible for a positive number of slots.
  line.object.SetActive(raise.present_num > 0);
  return line.object.IsActiveSelf();
}

static bool ShowLimit(Text& line, std::string_view what, const MaxCharaSlotPresentInfo::Info& raise) {
  line.SetText(fmt::format("{}　{}→<color=#f65bb1>{}</color>", what, raise.original_limit, raise.new_limit));
  // A limit raised from 100 to 120 shows "100→120", while an unchanged limit hides the line.
  line.object.SetActive(raise.original_limit < raise.new_limit);
  return line.object.IsActiveSelf();
}

void AnnounceHasCharaUpController::Init(Callback<> callback) {
  constexpr std::string_view cards = "育成カード", characters = "覚醒キャラ";
  const MaxCharaSlotPresentInfo& raise = Store().main_info->max_chara_slot;
  numberText->SetText(std::to_string(raise.anniv_num));
  winTitleText->SetText(fmt::format("{}周年記念のパーティ機能パワーアップ!", raise.anniv_num));
  // The results for the cards are kept, because a section stays visible if either of its two lines
  // does.
  const bool hasCardSlots = ShowSlots(*ikuseiPresentText, cards, raise.max_chara_cards);
  const bool hasCardLimit = ShowLimit(*ikuseiUpText, cards, raise.max_chara_cards);
  // ShowSlots has to stand to the left of ||. On the right it would be skipped whenever the cards
  // have slots, and the characters' line would keep its old text and visibility. The same holds
  // for ShowLimit below.
  presentBodyTrans->SetActive(ShowSlots(*kakuseiPresentText, characters, raise.max_mission_characters) || hasCardSlots);
  upBodyTrans->SetActive(ShowLimit(*kakuseiUpText, characters, raise.max_mission_characters) || hasCardLimit);
  Open(std::move(callback), CallsBack::WhenClosed);
}

void AnnounceHasCharaUpController::Describe(Description& d) {
  using T = AnnounceHasCharaUpController;
  PopupWindow::Describe(d);
  d.Members<&T::numberText, &T::winTitleText, &T::ikuseiPresentText, &T::kakuseiPresentText, &T::ikuseiUpText,
            &T::kakuseiUpText, &T::presentBodyTrans, &T::upBodyTrans>();
}

// ---- CaulisTaskReceivedWindow

void CaulisTaskReceivedWindow::Init(int tab, std::string_view task_str, std::optional<RewardGroupId> reward_group_id,
                                    Callback<> callback) {
  constexpr int dailyTab = 1;
  titleText->SetText(tab == dailyTab ? "デイリー報酬" : "達成報酬");
  receivedText->SetText(fmt::format("{}\nを達成しました", task_str));
  // Without a reward group the reward display isn't touched, and the text moves to a position of
  // its own instead.
  if (reward_group_id)
    reward->ShowFirstOf(*reward_group_id, "");
  else
    receivedText->object.SetLocalPosition({0, 65});
  rewardNote->object.SetActive(reward_group_id.has_value());
  Open(std::move(callback), CallsBack::AtTap);
}

void CaulisTaskReceivedWindow::Describe(Description& d) {
  using T = CaulisTaskReceivedWindow;
  PopupWindow::Describe(d);
  d.Members<&T::titleText, &T::receivedText, &T::rewardNote, &T::reward>();
}

// ---- MainScenarioCompensationConfirmWindow

void MainScenarioCompensationConfirmWindow::Init(int eventKeyNum, int freeManaNum, Callback<> callback) {
  // The keys come first because AddGift appends to the description in the order of the calls.
  AddGift(ItemIds::eventStoryKey, "イベスト開放キー　×　", eventKeyNum);
  AddGift(ItemIds::freeManaIshi, "マナ石(無償)　×　", freeManaNum);
  Open(std::move(callback), CallsBack::AtTap);
}

void MainScenarioCompensationConfirmWindow::AddGift(ItemID item, std::string_view label, int count) {
  // A gift with a count of zero gets neither an icon nor a line of text.
  if (count < 1) return;
  PresentItem& cell =
      Store().GetSingleRewardItem({RewardType::item, int(item), count}, itemListObjectRect.Get(), DateTime::Min);
  // The description line gives the count, so the icon doesn't show it as well.
  cell.DisableCount();
  cell.DontTap();
  const std::string& before = itemDescription->GetText();
  itemDescription->SetText(fmt::format("{}{}{}{}", before, before.empty() ? "" : "\n", label, count));
}

void MainScenarioCompensationConfirmWindow::Describe(Description& d) {
  using T = MainScenarioCompensationConfirmWindow;
  PopupWindow::Describe(d);
  d.Members<&T::itemListObjectRect, &T::itemDescription>();
}

// ---- ShougouGettingWindow

void ShougouGettingWindow::Init(ShougouId id, Callback<> callback) {
  const ShouguoTable::Info& title = Store().shougou_table->GetInfo(id);
  // The table may return an entry with another id than the one asked for. The icon's name is only
  // built if they match, as in "syougou_icon_12" for title 12.
  ShowSprite(*shougouImage, title.id == id ? fmt::format("syougou_icon_{}", int(id)) : "");
  gettingConditionText->SetText(title.description);
  // A reward called A with a count of 3 gets the caption "A ×3".
  reward->ShowFirstOf(title.reward_group_id, "{0} ×{1}");
  Open(std::move(callback), CallsBack::WhenClosed);
}

void ShougouGettingWindow::Describe(Description& d) {
  using T = ShougouGettingWindow;
  PopupWindow::Describe(d);
  d.Members<&T::shougouImage, &T::gettingConditionText, &T::reward>();
}
