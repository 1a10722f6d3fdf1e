#include "data/shops/mana_shop.h"
#include "net/home/steps.h"

namespace Manager {

static const HomeSteps steps{
    {HomeStep::Packs,
     [](const HomeReply& home) {
       const Json& shop = home.user["mana_shop"];
       if (shop.Has("packs")) home.store.ManaShopPackInfo = ManaShopPackInfo(shop["packs"]);
     }},
};

}  // namespace Manager
