#include "server/shops/item_shop.h"

#include "data/shops/item_shop.h"
#include "server/endpoint.h"

namespace Server {

namespace {

using Set = ItemShopTable::Info;

struct ItemShop {
  static constexpr auto savedAs = "item_shop";
  struct Purchases {
    int count = 0;
    DateTime month;  // that they count for; none in a shop that never renews
  };
  std::map<ItemShopSetId, Purchases> bought;
};

bool IsOnOffer(const Set& set, DateTime now) {
  return now >= set.startTime && (set.endTime == DateTime::Min || now < set.endTime);
}

bool RenewsMonthly(const Set& set) {
  return set.shop_id >= int(ItemShopId::en) && set.shop_id <= int(ItemShopId::tradestone);
}

int& Bought(const Call& call, const Set& set) {
  ItemShop::Purchases& purchases = call.State<ItemShop>().bought[set.id];
  const DateTime month = RenewsMonthly(set) ? MonthOf(call.now) : DateTime::Min;
  if (purchases.month != month) purchases = {.month = month};
  return purchases.count;
}

Json Offer(const Call& call, const Set& set) {
  return Json::Object({{"shop_item_id", set.id},
                       {"limit", set.limit > 0 ? Json(set.limit - Bought(call, set)) : Json(nullptr)},
                       {"start_time", ToJson(set.startTime)},
                       {"end_time", ToJson(set.endTime)}});
}

// The client names the item that it pays with, and the price that the player has seen.
ItemID ChosenCurrency(const Call& call, const Set& set, int64_t price) {
  const auto offered = call.Body<std::map<ItemID, int64_t>>("use_item_ids");
  Require(offered.size() == 1, "a set is paid with one kind of item", WrongInput);
  const auto [item, amount] = *offered.begin();
  Require(std::ranges::count(set.cost_item, item) > 0, "the set isn't sold for that item");
  Require(amount == price, "the set has another price");
  return item;
}

const Endpoint buy("game/itemBuy", By::Player, [](Call& call) {
  const Set* set = call.Master<ItemShopTable>().AllRows().Find(call.Body<ItemShopSetId>("shop_item_id"));
  Require(set, "no such set");
  Require(IsOnOffer(*set, call.now), "the set is not on offer", SaleIsOver);
  const int count = call.Count("count");
  if (set->limit > 0) Require((Bought(call, *set) += count) <= set->limit, "sold out");
  const int64_t price = int64_t(set->price) * count;
  call.Pay(ChosenCurrency(call, *set, price), price);
  call.Grant(set->reward_groupId, count);
  call.Reply("item_shop", Offer(call, *set));
});

const Hook home(When::Home, [](Call& call) { call.Reply("user/item_shop", ItemShopReply(call)); });

}  // namespace

Json ItemShopReply(const Call& call) {
  Json offers = Json::ItemList();
  for (const auto& [id, set] : call.Master<ItemShopTable>().AllRows())
    if (IsOnOffer(set, call.now)) offers.Add(Offer(call, set));
  return offers;
}

}  // namespace Server
