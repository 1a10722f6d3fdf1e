// The mana shop: whoever pays money gets the stones, gifts and days that a product names.
#include "server/shops/mana_shop.h"
#include "data/shops/mana_shop_tables.h"
#include "server/boot/profile.h"
#include "server/items/rewards.h"
#include "tools/rehearsal/stage.h"

namespace Rehearsal {

namespace {

// Opens the maker's store for each product still on sale, at the product's start date, and buys
// those that are open to everybody. BuyForMoney adds up the stones and gifts that the product
// names, pays the stated price and compares the gain. A product that needs a rank, some days or an
// event is only opened, because the player here has just begun.
constexpr int manaShopSheet = 13;

// Packs open with a rank or after some days, and an event's pass with its event.
bool IsOpenToAll(const ManaShopTable::Info& product) {
  return product.productType != ManaShopProductType::RankUpPack &&
         product.productType != ManaShopProductType::ArchivePack &&
         product.limitTimeType != ManaShopLimitTimeType::Event;
}

bool IsPass(const ManaShopTable::Info& product) {
  return product.productType == ManaShopProductType::BonusPass ||
         product.productType == ManaShopProductType::TrainingAutoPack;
}

void BuyForMoney(Scene& scene, const ManaShopTable::Info& product) {
  Call& call = scene.call;
  Goods promised = GoodsIn(call, product.bonus_reward_group_id);
  // The daily gift is promised once, since the purchase and the check fall on the same day.
  for (const auto& [what, count] : GoodsIn(call, product.daily_reward_group_id)) promised[what] += count;
  // The product's num is the total of stones and charge the paid part: 500 with a charge of 300
  // gives 300 paid and 200 free. They are added, not assigned, as a gift group may hold stones
  // too.
  promised[{RewardType::item, int(paidStones)}] += product.charge;
  promised[{RewardType::item, int(freeStones)}] += product.num - product.charge;

  const Goods before = GoodsOf(call);
  SetPurchaseBirthdate(call, "1990-4-7");
  const Json reply =
      scene.Ask("game/standInPurchase", Json::Object({{"shop_item_id", product.id}, {"price", product.price}}));
  const bool isValid = !reply["mana_shop"]["valid_passes"].Items().empty();
  // Asked of passes alone; other products may leave the list of valid passes empty.
  Require(isValid || !IsPass(product), "the pass isn't valid for a single day");
  RequireGain(call, before, promised);
}

const Kind manaShop([](Stage& stage) {
  for (const ManaShopTable::Info& product : stage.Master<ManaShopTable>().GetInfoByCSV()) {
    if (stage.IsOver(product.end_date)) continue;
    stage.Play({manaShopSheet, std::to_string(int(product.id))}, product.start_date, [&](Scene& scene) {
      // Makes the scene's date the player's first day.
      scene.call.State<Profile>().play_start_day = scene.call.now;
      scene.deed = "opening the maker's store";
      (void)ContentsOf(scene.call, product);
      if (!IsOpenToAll(product)) return;
      scene.deed = "buying one";
      BuyForMoney(scene, product);
    });
  }
});

}  // namespace

}  // namespace Rehearsal
