/*
 * Asks for confirmation before a piece of cookware is bought, showing the price, the money held
 * and what would be left. Init fills the window and enables the button; OnOkButton starts the
 * purchase as a task that waits for the server, reports success to the caller and closes the
 * window.
 */
#include "cooking/party/cookware_buy_confirm_window.h"

#include "cooking/common/pictures.h"
#include "data/cooking/cooking_tables.h"
#include "data/cooking/party_mode_info.h"
#include "data/items/item_tables.h"
#include "data/items/my_item.h"
#include "engine/draw/image.h"
#include "engine/text/text.h"
#include "framework/controls/usable.h"
#include "framework/windows/z8_window.h"
#include "net/cooking_api.h"
#include "net/post_and_wait.h"
#include "util/text.h"

using namespace Manager;

namespace Cooking {

using Window = CookwareBuyConfirmWindow;

void Window::Init(ItemID itemId, Callback<> onBought) {
  cookware = itemId;
  bought = std::move(onBought);
  const int limit = Store().party_mode_cooking_info->cookwareInfo.GetBuyLimit(itemId);
  const int price = Store().cooking_global_table->cauldronPrice, held = Held(ItemIds::en);
  itemNameText->SetText(Store().item_table->GetInfo(itemId).name);
  ShowItem(*iconImage, itemId);
  limitText->SetText(std::to_string(limit));
  infoText->SetText(limit > 0 ? "購入しますがよろしいですか？"
                              : "購入できるアイテムがありません。\n購入可能数の更新日までお待ちください。");
  priceText->SetText(Util::Get3DigitSring(price));
  heldText->SetText(Util::Get3DigitSring(held));
  // Stops at 0 when the money is short: with 300 held and a price of 500 it shows 0, not -200.
  leftText->SetText(Util::Get3DigitSring(std::max(held - price, 0)));
  // Needs both a remaining limit and enough money; holding exactly the price is enough.
  SetUsable(*okButton, limit > 0 && held >= price);
  window->Open();
}

void Window::OnOkButton() {
  // A second tap while the request is under way is ignored, so it doesn't send another purchase.
  if (!buying.IsRunning()) buying = StartTask(Buy());
}

void Window::OnIcon() { Store().OpenItemInfo(cookware); }

Task<> Window::Buy() {
  // If the request fails, the window stays open and the caller isn't told, so the player can try
  // again.
  if (!co_await PostAndWait(CookingPartyModeCookwareBuy(cookware))) co_return;
  bought();
  Close();
}

void Window::Describe(Description& d) {
  using T = Window;
  PassingWindow::Describe(d);
  d.Members<&T::okButton, &T::iconImage, &T::priceText, &T::heldText, &T::leftText, &T::itemNameText, &T::infoText,
            &T::limitText, &T::OnOkButton, &T::OnIcon>();
}

}  // namespace Cooking
