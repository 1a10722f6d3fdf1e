#include "core/json.h"
#include "data/data_manager.h"
#include "data/shops/mana_shop.h"
#include "net/home/steps.h"

namespace Manager::HomeSteps {

void StorePacks(const Json&, const Json& user) {
  const Json& shop = user["mana_shop"];
  if (shop.Has("packs")) DataManager::Instance()->ManaShopPackInfo = ManaShopPackInfo(shop["packs"]);
}

}  // namespace Manager::HomeSteps
