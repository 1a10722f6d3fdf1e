#include "data/shops/item_shop.h"

#include "data/cards/character_card_table.h"
#include "data/data_manager.h"
#include "data/items/rewards.h"
#include "data/reply.h"

namespace Manager {

// ---- banners

static bool HasOffer(const ItemShopInfo& offers, int shopID) {
  const ItemShopTable& sets = *Store().item_shop_table;
  return std::ranges::any_of(offers.GetSetList(), [&](const ItemShopInfo::Info& set) {
    return sets.GetSingleSet(set.id).shop_id == shopID && set.Exist();
  });
}

bool ItemShopBannerTable::Exists(int shopID) { return HasOffer(*Store().item_shop_info, shopID); }

// ---- offers

bool ItemShopInfo::HasSpecialShop() const {
  const int special = Store().item_shop_banner_table->GetSpecialShopId();
  return special != 0 && HasOffer(*this, special);
}

// ---- what a purchase brought

ItemShopResultCards::ItemShopResultCards(const Json& data) {
  if (data.Has("character_cards") && !data["character_cards"].Members().empty())
    for (const Json& card : data["character_cards"]["cards"].Items())
      if (card.Has("row_id")) list.push_back(CardId(card.Int("card_id")));
  for (const Json& present : Reply::ItemsOf(data, "item_max_presents")) {
    if (!present.Has("item")) continue;
    const RewardInfo reward = DataManager::ParseRewardInfo(present["item"]);
    if (reward.type == RewardType::partnerKyara) list.push_back(CardId(reward.id));
  }
  const CharacterCardTable& cards = *Store().character_card_table;
  std::erase_if(list, [&](CardId id) { return cards.GetInfo(id).rarity <= Rarity::r; });
}

}  // namespace Manager
