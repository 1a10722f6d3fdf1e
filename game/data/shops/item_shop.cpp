/*
 * Holds the item shop's sets that are on offer, and collects the cards to present after a
 * purchase. A reply with the list of sets builds ItemShopInfo, which drops those outside their
 * dates; the reply to a purchase then replaces one known set. Time moves on after loading, so
 * HasOffer asks Exist again. Which shop a set belongs to comes from the store's table, not from
 * the reply.
 */
#include "data/shops/item_shop.h"

#include "data/cards/character_card_table.h"
#include "data/data_manager.h"
#include "data/items/rewards.h"
#include "data/master/lookups.h"
#include "data/master/server_now.h"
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

static ItemShopInfo::Info SetIn(const Json& set) {
  return {.id = ItemShopSetId(set.Int("shop_item_id")),
          .left_num = set.Int("limit", ItemShopInfo::unlimited),
          .start_date = Reply::DateOf(set, "start_time", DateTime::Min),
          .end_date = Reply::DateOf(set, "end_time", DateTime::Min),
          .multiple_replay_selected_flag = set.Bool("multiple_replay_selected_flag", false)};
}

bool ItemShopInfo::Info::Exist() const {
  const DateTime now = ServerNow();
  // The end is exclusive: a set that ends at 12:00 is gone at 12:00. A missing start is Min, which
  // is not after now, so it passes.
  if (end_date != DateTime::Min) return start_date <= now && now < end_date;
  return start_date == DateTime::Min || start_date < now;
}

ItemShopInfo::ItemShopInfo(const Json& obj) {
  for (const Json& set : Reply::ItemsOf(obj, "item_shop"))
    if (const Info info = SetIn(set); info.Exist()) list.push_back(info);
}

void ItemShopInfo::UpdateShopInfo(const Json& obj) {
  // Here item_shop is a single set, while the constructor reads a list under the same name.
  if (!obj.Has("item_shop")) return;
  const Info bought = SetIn(obj["item_shop"]);
  // A set that is not in the list is not added. A known one keeps its place, even if it is no
  // longer on offer.
  if (const auto known = std::ranges::find(list, bought.id, &Info::id); known != list.end()) *known = bought;
}

const ItemShopInfo::Info& ItemShopInfo::GetSingleSet(ItemShopSetId id) const { return FirstWith(list, &Info::id, id); }

bool ItemShopInfo::HasSpecialShop() const {
  const int special = Store().item_shop_banner_table->GetSpecialShopId();
  return special != 0 && HasOffer(*this, special);
}

// ---- what a purchase brought

ItemShopResultCards::ItemShopResultCards(const Json& data) {
  // An empty character_cards is passed over before its cards are read; of the cards, those without
  // a row_id do not count.
  if (data.Has("character_cards") && !data["character_cards"].Members().empty())
    for (const Json& card : data["character_cards"]["cards"].Items())
      if (card.Has("row_id")) list.push_back(CardId(card.Int("card_id")));
  for (const Json& present : Reply::ItemsOf(data, "item_max_presents")) {
    if (!present.Has("item")) continue;
    const RewardInfo reward = DataManager::ParseRewardInfo(present["item"]);
    // For this type of reward the id is a card's id; presents of other types are no cards.
    if (reward.type == RewardType::partnerKyara) list.push_back(CardId(reward.id));
  }
  const CharacterCardTable& cards = *Store().character_card_table;
  // Runs after both sources are read, so that one test covers them. A card that came twice stays
  // in the list twice.
  std::erase_if(list, [&](CardId id) { return cards.GetInfo(id).rarity <= Rarity::r; });
}

}  // namespace Manager
