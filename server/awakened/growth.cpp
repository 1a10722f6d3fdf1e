// Strengthening awakened characters, and the medals that they wear.
#include "cards/awakened/growth/growth_plan.h"
#include "data/master/global_info.h"
#include "data/mission/awakening_tables.h"
#include "data/tasks/irai_table.h"
#include "server/awakened/characters.h"
#include "server/caulis/caulis.h"
#include "server/endpoint.h"
#include "server/items/rewards.h"

namespace Server {

namespace {

using Awakened::GrowthPlan;

// The lists of amounts and the characteristics may be missing from the body and then keep the
// values that GrowthOrder starts with. The row and the skill amounts must be there, as Body
// refuses a missing member.
GrowthOrder OrderIn(const Call& call) {
  GrowthOrder order{.row_id = call.Body<int>("row_id")};
  const auto readAmounts = [&](std::string_view name, std::vector<int>& amounts) {
    if (!call.body.Has(name)) return;
    // std::exchange stores the sent list and returns the one it replaces, whose length is the
    // length required. If the order starts with five amounts, a sent list of four is refused, so
    // later code can index by position.
    const size_t count = std::exchange(amounts, call.Body<std::vector<int>>(name)).size();
    Require(amounts.size() == count, "a list of amounts has another length", WrongInput);
  };
  readAmounts("params_mp", order.params_mp);
  readAmounts("params_max_up_item", order.params_max_up_item);
  readAmounts("position_mp", order.position_mp);
  for (size_t i = 0; i < order.skill_mp.size(); ++i) order.skill_mp[i] = call.Body<int>(GrowthOrder::skillMembers[i]);
  if (call.body.Has("characteristics_mp"))
    order.characteristics_mp = call.Body<std::map<CharacteristicId, int>>("characteristics_mp");
  return order;
}

// The lambda that counts the player's items holds the call by reference, so the plan must not
// outlive the call.
GrowthPlan PlanFor(const Call& call, const Character& character) {
  return {RecordOf(character),
          {call.Master<MissionCharacterTable>(character.mission_char_id), call.Master<MissionCharacterNeedPointTable>(),
           call.Master<MissionCharacterCharacteristicTable>(), call.Master<ItemTable>(), call.Master<ItemEffectTable>(),
           call.Master<GlobalInfo>(), [&](ItemID id) { return call.State<Items>().Count(id); }}};
}

// Each value here replaces the old one and isn't added to it, so `grown` must be the whole state
// after growth. Fields that aren't assigned here, such as the medals and the lock, keep their
// values.
void Grow(Character& character, const CharacterInfoBase& grown) {
  character.basic_params = grown.commu_bonus;
  character.basic_params_max = grown.commu_limit;
  character.basic_params_max_up = grown.commu_limit_up;
  character.acquired_characteristics = grown.tokusei;
  character.characteristics_grow_status = {grown.to_unlock_tokusei.begin(), grown.to_unlock_tokusei.end()};
  character.acquired_positions = grown.acquired_positions;
  character.position_grow_status = grown.position_grow_status;
  for (const auto type : Awakened::skillTypes) LevelOf(character, type) = LevelOf(grown, type);
}

const Endpoint grow("game/missionCharacterGrow", By::Player, [](Call& call) {
  const GrowthOrder order = OrderIn(call);
  Character& character = call.State<Characters>().Owned(order.row_id);
  Require(!IsInCaulisRun(call, order.row_id), "the character is in an ordeal room");
  GrowthPlan plan = PlanFor(call, character);
  // Adopt must come first, since the cost, the parameters and the final state are read from the
  // plan afterwards. IsEmpty refuses an order that would change nothing.
  Require(plan.Adopt(order) && !plan.IsEmpty(), "the character can't grow so, or the player can't pay for it");

  // Paying comes before Grow, so a payment that is refused ends the call with the character still
  // as it was. A plan without a cost in points skips this payment.
  if (plan.Cost() > 0) call.Pay(ItemIds::growthPoint, plan.Cost());
  for (const GrowthPlan::Parameter& parameter : plan.Parameters())
    if (parameter.itemUses > 0) call.Pay(parameter.item.id, parameter.itemUses);
  Grow(character, plan.After());
  call.Reply("mission_character", ToJson(character));
  // Both kinds of task advance by one for each request, however many parameters or skills it
  // raised.
  call.Progress(IraiType::mini_chara);
  call.Progress(IraiType::MissionCharacterGrow);
});

const Endpoint setMedal("game/missionCharacterSetMedal", By::Player, [](Call& call) {
  Character& character = call.State<Characters>().Owned(call.Body<int>("row_id"));
  // The medal is set before it is checked. That works because a refusal undoes the whole call.
  character.set_medal_id = call.Body<int>("medal_id");
  Require(std::ranges::count(character.acquired_medal_ids, character.set_medal_id), "it hasn't earned that medal");
});

// Without this flag the items that raise limits refuse to work.
const Hook home(When::Home, [](Call& call) { call.Reply("third_anniv_gacha_release_flag", true); });

}  // namespace

}  // namespace Server
