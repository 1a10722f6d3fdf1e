// The archive shops: stories and rewards of past events.
#include "data/shops/archive_shop_tables.h"

#include "server/endpoint.h"
#include "server/shops/item_shop.h"
#include "server/stories/stories.h"

namespace Server {
namespace {

using Item = ArchiveShopItemTable::Info;

struct ArchiveShop {
  static constexpr auto savedAs = "archive_shop";
  std::map<ArchiveShopItemId, int> bought;
  MemberList<&ArchiveShop::bought> members;
};

const ArchiveShopTable::Info& ShopOf(const Call& call, const Item& item) {
  return call.Master<ArchiveShopTable>().GetShopInfo(item.ArchiveShopId);
}

bool IsOnSale(const Call& call, const Item& item) {
  return ShopOf(call, item).startTime <= call.now && call.now <= ShopOf(call, item).endTime;
}

Json Offer(const Call& call, const Item& item) {
  const int count = ValueAt(call.State<ArchiveShop>().bought, item.ArchiveShopItemId);
  const DateTime end = ShopOf(call, item).endTime;
  return Json::Object({{"archive_shop_item_id", item.ArchiveShopItemId},
                       {"limit", item.Limit > 0 ? Json(std::max(0, item.Limit - count)) : Json(nullptr)},
                       {"start_time", ToJson(ShopOf(call, item).startTime)},
                       {"end_time", end == DateTime::Max ? Json(nullptr) : ToJson(end)}});
}

void BuyStories(Call& call, const Item& item) {
  const auto isUnlocked = [&](int episode) {
    return call.State<Stories>().unlocked[StoryType::Event].contains(episode);
  };
  const std::vector<Item> episodes = call.Master<ArchiveShopItemTable>().LockedEpisodesOf(item, isUnlocked);
  Require(!episodes.empty(), "all of it is unlocked already");
  for (const Item& episode : episodes) {
    call.Pay(item.ConsumeItemId, episode.Price);
    UnlockStory(call, StoryType::Event, episode.EventScenarioId);
  }
}

const Endpoint buy("game/archiveItemBuy", By::Player, [](Call& call) {
  const Item* item =
      call.Master<ArchiveShopItemTable>().AllRows().Find(call.Body<ArchiveShopItemId>("archive_shop_item_id"));
  Require(item, "no such item");
  Require(IsOnSale(call, *item), "the item is not on sale", SaleIsOver);
  const int count = call.Count("count", item->IsStory() ? 1 : 9999);
  if (item->Limit > 0)
    Require((call.State<ArchiveShop>().bought[item->ArchiveShopItemId] += count) <= item->Limit, "sold out");

  if (item->IsStory()) {
    BuyStories(call, *item);
  } else {
    RequireSomethingNew(call, item->RewardGroupId, count);
    call.Pay(item->ConsumeItemId, int64_t(item->Price) * count);
  }
  call.Grant(item->RewardGroupId, count);
  call.Reply("archive_shop", Offer(call, *item));
  call.ReplyDefault("item_max_presents", Json::ItemList());
});

const Hook home(When::Home, [](Call& call) {
  for (const auto& [id, item] : call.Master<ArchiveShopItemTable>().AllRows())
    if (IsOnSale(call, item)) call.ReplyAdd("user/archive_shop", Offer(call, item));
});

}  // namespace
}  // namespace Server
