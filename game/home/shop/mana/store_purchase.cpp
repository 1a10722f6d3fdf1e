/*
 * Sells products without charging money. Buy shows the product and its price in a dialog, and only
 * the purchase button posts a StandInPurchaseApi to the server. Its SetResponse puts the delivered
 * goods into the store, while onEnd tells the caller how the purchase ended. Current hands out one
 * shared object, which keeps no state of its own between purchases.
 */
#include "home/shop/mana/store_purchase.h"

#include "data/mission/my_mini.h"
#include "data/shops/mana_shop.h"
#include "framework/windows/dialog.h"
#include "home/shop/shop_widgets.h"
#include "net/api_manager.h"
#include "net/received_rewards.h"
#include "net/shop_api.h"
#include "resources/dialogs.h"
#include "resources/scene_manager.h"
#include "util/text.h"

using namespace Manager;

namespace {

struct StandInPurchaseApi : PurchaseApi {
  StandInPurchaseApi(ManaShopId id, int price)
      : PurchaseApi("game/standInPurchase", Json::Object({{"shop_item_id", id}, {"price", price}})) {}

  void SetResponse(const Json& api_data) override {
    StoreGoods(api_data);
    // The reply may lack this key, so cards are handled only when it is present.
    if (api_data.Has("character_cards")) ReceivedRewards::AddCardsAndAlbum(api_data["character_cards"]);
    ReceivedRewards::UpdateParams(api_data);
    ManaShopInfo().SetResponse(api_data);
    Store().my_mini->UpdateBonuses(api_data);
    ReceivedRewards::StoreOverflowWithNotice(api_data);
  }
};

class StandInStore : public StorePurchase {
  void Buy(ManaShopId id, Callback<bool> onEnd) override {
    const ManaShopTable::Info& product = Shop::Store().mana_shop_table->GetSingleInfo(id);
    // Cancelling the dialog and a failed request both end here, so the caller can't tell them
    // apart.
    const Callback<> fail = Unowned{[onEnd] { onEnd(false); }};
    // Success reaches the caller through the callback of BuyWin, not directly from the reply.
    const Callback<> succeed = Unowned{[onEnd] { BuyWin::OpenBuyWin(Unowned{[onEnd] { onEnd(true); }}); }};
    // Copies the price because this runs after Buy has returned: the amount sent is then the one
    // the dialog showed, whatever has happened to the table entry since.
    const Callback<> post = Unowned{
        [=, price = product.price] { ApiManager::Instance()->Post(StandInPurchaseApi(id, price), succeed, fail); }};
    SceneManager::Instance()->loading_win->SetActive(false);  // the loading screen would cover the confirmation
    Dialog("お試し購入",
           fmt::format("{}\n¥{}\n\n{}", Shop::WithLineBreaks(product.name), Util::Get3DigitSring(product.price),
                       StringExtension::ToRed("お試しのため、実際の料金はかかりません")))
        .BlueTitle()
        .Button("やめる", Dialog::white, fail)
        .Button("購入する", Dialog::pink, post)
        .ClosesWith(1)
        .Show();
  }

  // There are never interrupted purchases here: the server takes the order and delivers the goods in a single request.
  void CompleteInterrupted() override { Dialog::Notice("確認", "中断された購入はありません").Show(); }
};

}  // namespace

StorePurchase& StorePurchase::Current() {
  // Outlives accounts: the maker's store.
  static StandInStore standIn;
  return standIn;
}
