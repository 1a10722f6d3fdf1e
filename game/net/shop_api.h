// Buying, trading and using items: the mana-stone, item and archive shops, and the recovery of stamina.
#pragma once

#include <map>

#include "core/date_time.h"
#include "engine/callback.h"
#include "net/iapi.h"
#include "util/ids.h"

namespace Manager {

enum class ArchiveShopItemId : int32_t;
enum class ItemShopSetId : int32_t;

// Fetches the offers, packs and passes of the mana-stone shop.
struct ManaShopInfo : IAPI {
  ManaShopInfo() : IAPI("game/manaShopInfo") {}
  void SetResponse(const Json& api_data) override;
};

struct ManaBuyHistoryApi : IAPI {
  struct History {
    DateTime purchase_time;
    std::string name;
    int charge_mana = 0, free_mana = 0;  // paid and free stones
    bool from_dedo_id_flag = false;      // bought through the maker's account service
  };

  explicit ManaBuyHistoryApi(Callback<std::vector<History>> callback);
  void SetResponse(const Json& api_data) override;

 private:
  Callback<std::vector<History>> callback;
};

// A purchase that is paid with items. All copies of a record share its warnings, so a screen can read them from its own
// copy after the reply.
struct PurchaseApi : IAPI {
  static constexpr int cardsDidNotFit = 200006;  // the cards didn't fit, and went to the present box

  const std::vector<int>& WarningCodes() const { return *warning_code; }
  bool HasWarning(int code) const { return std::ranges::count(*warning_code, code) > 0; }

 protected:
  using IAPI::IAPI;
  void StoreGoods(const Json& reply);  // stores the items, rewards, warnings, and what went to the present box

 private:
  std::shared_ptr<std::vector<int>> warning_code = std::make_shared<std::vector<int>>();
};

// Its popups wait: they may follow the show of a bought card.
struct ItemBuyApi : PurchaseApi {
  // item_id: the item that pays. single_price: how many of it one set costs.
  ItemBuyApi(ItemShopSetId id, int count, ItemID item_id, int single_price);
  void SetResponse(const Json& api_data) override;
};

struct ArchiveItemBuy : PurchaseApi {
  ArchiveItemBuy(ArchiveShopItemId archiveShopItemId, int count);
  void SetResponse(const Json& api_data) override;
};

struct SpecialVoiceBuyAPI : IAPI {
  explicit SpecialVoiceBuyAPI(int special_voice_shop_id);
  void SetResponse(const Json& api_data) override;
};

// Trades items for money.
struct ItemTradeAPI : IAPI {
  explicit ItemTradeAPI(const std::map<ItemID, int>& trade_items);
  void SetResponse(const Json& api_data) override;
};

struct StaminaRecoverApi : IAPI {
  StaminaRecoverApi(ItemID id, int count);   // with items
  explicit StaminaRecoverApi(int mp_count);  // recovers this many MP with stones
  explicit StaminaRecoverApi(bool is_tp);    // recovers all TP with stones; the flag's value is ignored
  void SetResponse(const Json& api_data) override;
};

}  // namespace Manager
