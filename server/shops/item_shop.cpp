#include "server/shops/item_shop.h"

#include "data/shops/item_shop_tables.h"
#include "home/shop/shop_rules.h"
#include "server/boot/profile.h"
#include "server/endpoint.h"
#include "server/items/rewards.h"

namespace Server {

namespace {

using Set = ItemShopTable::Info;

struct ItemShop {
  static constexpr auto savedAs = "item_shop";
  struct Purchases {
    int count = 0;
    DateTime month;  // that they count for, or the start of the sale; Min: it had none
    MemberList<&Purchases::count, &Purchases::month> members;
  };
  std::map<ItemShopSetId, Purchases> bought;
  MemberList<&ItemShop::bought> members;
};

// Min for a set that doesn't end.
DateTime EndOf(const Call& call, const Set& set) {
  if (set.shop_id != int(ItemShopId::beginner)) return set.endTime;
  return Shop::NewUserEnd(call.State<Profile>().play_start_day, set.endTime);
}

bool IsOnOffer(const Call& call, const Set& set) {
  const DateTime end = EndOf(call, set);
  return call.now >= set.startTime && (end == DateTime::Min || call.now < end);
}

bool RenewsMonthly(const Set& set) {
  return set.shop_id >= int(ItemShopId::en) && set.shop_id <= int(ItemShopId::tradestone);
}

// Whether a sale that had this start still goes on. It may get or lose its days meanwhile, and a change of the list of
// events moves them, but by far less than the sale lasts.
bool GoesOn(const Set& set, DateTime start) {
  return start == DateTime::Min || set.startTime == DateTime::Min || set.startTime == start ||
         std::abs((set.startTime - start).Ticks()) < (set.endTime - set.startTime).Ticks() / 2;
}

ItemShop::Purchases PurchasesOf(const Call& call, const Set& set) {
  const ItemShop::Purchases& last = ValueAt(call.State<ItemShop>().bought, set.id);
  const DateTime start = RenewsMonthly(set) ? MonthOf(call.now) : set.startTime;
  const bool goesOn = RenewsMonthly(set) ? last.month == start : GoesOn(set, last.month);
  return {.count = goesOn ? last.count : 0, .month = start};
}

void CountPurchase(Call& call, const Set& set, int count) {
  ItemShop::Purchases& purchases = call.State<ItemShop>().bought[set.id] = PurchasesOf(call, set);
  purchases.count += count;
  Require(purchases.count <= set.limit, "sold out");
}

Json Offer(const Call& call, const Set& set) {
  return Json::Object(
      {{"shop_item_id", set.id},
       {"limit", set.limit > 0 ? Json(std::max(0, set.limit - PurchasesOf(call, set).count)) : Json(nullptr)},
       {"start_time", ToJson(set.startTime)},
       {"end_time", ToJson(EndOf(call, set))}});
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

// Whether the player has a reward that one can have only once; nothing for other rewards.
std::optional<bool> OwnsUnique(const Collections& owned, const RewardInfo& reward) {
  switch (reward.type) {
    case RewardType::background:
      return owned.backgrounds.contains(reward.id);
    case RewardType::title:
      return owned.titles.contains(reward.id);
    case RewardType::bgm:
      return owned.music.contains(reward.id);
    case RewardType::special_illust:
      return owned.illustrations.contains(reward.id);
    case RewardType::phonograph_voice:
      return owned.phonographVoices.contains(reward.id);
    case RewardType::special_voice:
      return owned.specialVoices.contains(reward.id);
    default:
      return std::nullopt;
  }
}

const Endpoint buy("game/itemBuy", By::Player, [](Call& call) {
  const Set* set = call.Master<ItemShopTable>().AllRows().Find(call.Body<ItemShopSetId>("shop_item_id"));
  Require(set, "no such set");
  Require(IsOnOffer(call, *set), "the set is not on offer", SaleIsOver);
  const int count = call.Count("count");
  if (set->limit > 0) CountPurchase(call, *set, count);
  RequireSomethingNew(call, set->reward_groupId, count);
  const int64_t price = int64_t(set->price) * count;
  call.Pay(ChosenCurrency(call, *set, price), price);
  call.Grant(set->reward_groupId, count);
  call.Reply("item_shop", Offer(call, *set));
});

const Hook eventSwap(When::EventSwap, [](Call& call) {
  for (const auto& [id, set] : call.Master<ItemShopTable>().AllRows())
    if (set.shop_id == int(ItemShopId::event_)) call.State<ItemShop>().bought.erase(id);
});

// Keeps the start of the sale that goes on, by which a later one is told from it. Monthly limits need none.
const Hook followSales(When::BeforeHome, [](Call& call) {
  for (auto& [id, purchases] : call.State<ItemShop>().bought)
    if (const Set* set = call.Master<ItemShopTable>().AllRows().Find(id);
        set && !RenewsMonthly(*set) && IsOnOffer(call, *set))
      purchases = PurchasesOf(call, *set);
});

const Hook home(When::Home, [](Call& call) { call.Reply("user/item_shop", ItemShopReply(call)); });

}  // namespace

void RequireSomethingNew(const Call& call, RewardGroupId goods, int count) {
  const auto isOfUse = [&](const RewardInfo& reward) {
    const std::optional<bool> owns = OwnsUnique(call.State<Collections>(), reward);
    return !owns || (!*owns && count == 1);
  };
  Require(std::ranges::any_of(RewardsOf(call, goods), isOfUse), "one can own it only once");
}

Json ItemShopReply(const Call& call) {
  Json offers = Json::ItemList();
  for (const auto& [id, set] : call.Master<ItemShopTable>().AllRows())
    if (IsOnOffer(call, set)) offers.Add(Offer(call, set));
  return offers;
}

}  // namespace Server
