// The kitchen: its state, the report of a cooked dish, and serving it. Below, the same for party cooking, where many
// dishes are cooked at once.
#pragma once

#include "data/cooking/cooking_types.h"
#include "net/iapi.h"

namespace Manager {

struct CookingInfoApi : IAPI {
  CookingInfoApi() : IAPI("game/cookingInfo") {}
  void SetResponse(const Json& api_data) override;
};

struct CookingEndApi : IAPI {
  CookingEndApi(Cooking::Cooktool cooktool, const std::vector<ItemID>& item_ids, Cooking::CookResult result,
                CharaId select_char_id);  // item_ids: 0 is an empty slot
  void SetResponse(const Json& api_data) override;
};

struct CookEatApi : IAPI {
  CookEatApi(CharaId id, bool is_self_eat);  // is_self_eat: the player eats the dish, and `id` is ignored
  void SetResponse(const Json& api_data) override;
};

// ---- party cooking

struct CookingPartyModeInfoApi : IAPI {
  CookingPartyModeInfoApi() : IAPI("game/cookingPartyModeInfo") {}
  void SetResponse(const Json& api_data) override;
};

struct CookingPartyModeCookwareBuy : IAPI {
  explicit CookingPartyModeCookwareBuy(ItemID id);
  void SetResponse(const Json& api_data) override;
};

struct CookingPartyModeStart : IAPI {
  explicit CookingPartyModeStart(const std::map<ItemID, int>& dic);  // the ingredients with their counts
  void SetResponse(const Json& api_data) override;
};

struct CookingPartyModeEnd : IAPI {
  CookingPartyModeEnd() : IAPI("game/cookingPartyModeEnd") {}
  void SetResponse(const Json& api_data) override;
};

struct EatPartyModeCookedFood : IAPI {
  explicit EatPartyModeCookedFood(const std::vector<CharaId>& list);  // the guests
  void SetResponse(const Json& api_data) override;
};

}  // namespace Manager
