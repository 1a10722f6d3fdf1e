/*
 * Holds a number of coins between 0 and a maximum that Initialize sets, and hands it to the
 * caller's callback on OK. Each change goes through ChangeSendGiftCount, which keeps the range,
 * and then ShowCounts, which updates the numbers and the buttons. The count starts at 0, so OK
 * can't be used until the player adds a coin.
 */
#include "minigames/af2025/blog/blog_gift_confirm_window.h"

#include "data/april/af2025_tables.h"
#include "engine/text/text.h"
#include "framework/controls/usable.h"
#include "framework/controls/z8_button.h"
#include "framework/windows/passing_window.h"
#include "framework/windows/z8_window.h"
#include "minigames/af2025/af2025_util.h"

namespace AF2025 {

using namespace AF2025Util;

void BlogGiftConfirmWindow::Initialize(int characterId, Callback<int> okCallback) {
  onOk = std::move(okCallback);
  totalCoinCount = FanClub().TopInfo.CostItemHaveCount;
  // With 25 coins and a limit of 99 the maximum is 25; with 200 coins it is 99.
  maxGiftCount = std::min(totalCoinCount, FanClub().GlobalTable->CostItemGiveMaxCountPerTime);
  const std::string name = FanClub().CharacterTable.GetCharacterDisplayName(characterId);
  messageText->SetText(fmt::format("{}を\n{}に送信しますか？", GetCostItemName(), name));
  haveCountText->SetText(std::to_string(totalCoinCount));
  ShowCounts();
  window->Open();
}

void BlogGiftConfirmWindow::ChangeSendGiftCount(int count) {
  // A step that goes too far stops at the limit: with a maximum of 25, 20 + 10 gives 25, and 4 -
  // 10 gives 0. std::clamp requires that maxGiftCount isn't negative.
  sendGiftCount = std::clamp(sendGiftCount + count, 0, maxGiftCount);
  ShowCounts();
}

void BlogGiftConfirmWindow::ShowCounts() {
  constexpr int ten = 10;
  sendCountText->SetText(std::to_string(sendGiftCount));
  afterCountText->SetText(std::to_string(totalCoinCount - sendGiftCount));
  SetUsable(*ok, sendGiftCount >= 1);
  SetUsable(*minus, sendGiftCount >= 1);
  SetUsable(*tenMinus, sendGiftCount >= ten);
  SetUsable(*plus, sendGiftCount < maxGiftCount);
  // The last step may add fewer than ten, but a player who owns fewer than ten coins can't use
  // this button at all.
  SetUsable(*tenPlus, sendGiftCount < maxGiftCount && totalCoinCount >= ten);
}

void BlogGiftConfirmWindow::Ok() {
  // The callback reads onOk and sendGiftCount through `this`, so it has to run before the object
  // is destroyed.
  CloseAndDestroy(*window, object, [this] { onOk(sendGiftCount); });
}

void BlogGiftConfirmWindow::Cancel() {
  PlaySe(SE_CANCEL);
  CloseAndDestroy(*window, object);
}

void BlogGiftConfirmWindow::Describe(Description& d) {
  using T = BlogGiftConfirmWindow;
  d.Members<&T::window, &T::messageText, &T::sendCountText, &T::haveCountText, &T::afterCountText, &T::plus,
            &T::tenPlus, &T::minus, &T::tenMinus, &T::ok>();
  d.Members<&T::ChangeSendGiftCount, &T::Ok, &T::Cancel>();
}

}  // namespace AF2025
