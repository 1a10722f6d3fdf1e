// "game/staminaRecover": TP and MP for items or mana stones.
#include "data/master/global_info.h"
#include "home/shop/shop_rules.h"
#include "server/endpoint.h"
#include "server/items/rewards.h"
#include "server/player/params.h"

namespace Server {
namespace {

// These are the values of "type" in the request, 1 to 3, so their order is fixed.
enum Means { withItem = 1, mpWithStones, tpWithStones };

// What is paid for has to arrive whole.
void Restore(Call& call, bool isTp, int points) {
  // A gauge may be filled beyond full, but not beyond the maximum in the rules. With 90 points, a
  // full of 100 and a maximum of 200, up to 110 points are accepted and 111 are refused.
  const Stamina& gauge = isTp ? RenewParams(call).tp : RenewParams(call).mp;
  const GlobalInfo& rules = call.Master<GlobalInfo>();
  Require(gauge.points < gauge.full, "the gauge is full");
  Require(points >= 1, "it restores nothing");
  Require(points <= (isTp ? rules.MAX_TP : rules.MAX_MP) - gauge.points, "the gauge can't hold that much");
  isTp ? AddTp(call, points) : AddMp(call, points);
}

void UseItem(Call& call) {
  const ItemTable::Info& item = call.Master<ItemTable>(call.Body<ItemID>("item"));
  const auto& effects = call.Master<ItemEffectTable>().GetInfo(item.id);
  const bool isTp = item.type == ItemType::tp_recover;
  // Makes sure that there is an effect before effects[0] is read below.
  Require((isTp || item.type == ItemType::mp_recover) && !effects.empty(), "it is no recovery item");
  const int count = call.Count("count");
  const float value = effects[0].effect_value;
  // What a TP item gives depends on the player's full gauge; an MP item gives its value without
  // the fraction, so 20.9 counts as 20.
  const Shop::RecoveryPlan plan{.perUnit =
                                    isTp ? Shop::TpPerItem(value, RenewParams(call).tp.full) : std::trunc(value)};
  call.Pay(item.id, count);
  Restore(call, isTp, plan.Gain(count));
}

const Endpoint recover("game/staminaRecover", By::Player, [](Call& call) {
  const GlobalInfo& rules = call.Master<GlobalInfo>();
  switch (call.Body<int>("type")) {
    case withItem:
      UseItem(call);
      break;
    case mpWithStones:
      // Widened before the multiplication, so that a large count can't overflow an int.
      call.Pay(freeStones, int64_t(call.Count("mp")) * rules.NeedMana_Recovery_MP);
      Restore(call, false, call.Count("mp"));
      break;
    case tpWithStones:
      // One fixed price buys a whole gauge, which is added to the points that are left.
      call.Pay(freeStones, rules.NeedMana_Recovery_TP);
      Restore(call, true, RenewParams(call).tp.full);
      break;
    default:
      throw Refusal{"no such means of recovery", WrongInput};
  }
  call.MoveReply("user_params", "params");
});

}  // namespace
}  // namespace Server
