// Special voices: buying one, or a set of which the player owns none; favourites.
#include "data/voices/special_voice_tables.h"
#include "server/endpoint.h"
#include "server/items/rewards.h"

namespace Server {
namespace {

const Endpoint buy("game/specialVoiceBuy", By::Player, [](Call& call) {
  const auto& shop = call.Master<SpecialVoiceShopTable>();
  // A negative index means an unknown id. It has to be refused before the cast to size_t, which
  // would turn it into a huge number.
  const int index = shop.GetIndex(call.Body<int>("special_voice_shop_id"));
  Require(index >= 0, "no such product");
  const SpecialVoiceShopTable::Info& product = shop.GetInfos()[size_t(index)];
  Require(product.IsOnSale(call.now), "the product is not on sale", SaleIsOver);

  const RewardGroupId goods{product.reward_group_id};
  for (const RewardInfo& reward : RewardsOf(call, goods)) {
    if (reward.type != RewardType::special_voice) continue;
    // A single owned voice refuses the whole set: owning voice 2 is enough to block a set of 1, 2
    // and 3. The test must precede Grant, after which the new voices would count as owned.
    Require(!call.State<Collections>().specialVoices.contains(reward.id), "one of its voices is owned already");
    call.ReplyAdd("special_voices", Json::Object({{"id", reward.id}, {"favorite_flag", false}}));
  }
  call.Pay(ItemID(product.cost_item_id), product.cost_count);
  call.Grant(goods);
});

const Endpoint mark("game/specialVoiceFavorites", By::Player, [](Call& call) {
  // Marks come first, so that the reply below shows them.
  MarkFavorites(call, call.State<Collections>().specialVoices);
  call.Reply("special_voices", SpecialVoicesReply(call));
});

}  // namespace
}  // namespace Server
