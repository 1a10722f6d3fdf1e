// Contacts with the beast: commands, its food, and the items that restore points or make it hungry again.
#include "core/contains.h"
#include "data/caulis/beast_tables.h"
#include "data/caulis/caulis_rules.h"
#include "server/caulis/caulis.h"
#include "server/caulis/drops.h"
#include "server/endpoint.h"
#include "server/items/rewards.h"

namespace Server {

namespace {

using Command = CaulisBeastInteractionCommandInfo;
using Beast = CaulisEvent::BeastInteractionData;

const CaulisGlobalTable& Constants(const Call& call) { return call.Master<CaulisGlobalTable>(); }

// Stands at the end of each endpoint here, after points or satiety have changed, so that the reply
// shows the countdowns that follow from the change.
void ReplyBeast(Call& call, Beast& beast) {
  Recover(beast, call.now, Constants(call));  // begins or ends the countdowns
  call.Reply("beast_interaction_data", ToJson(beast));
}

// ---- commands

int ReactionOf(const Command& command, int stage) {
  const int reactions[] = {command.low_sympathy_reaction, command.middle_sympathy_reaction,
                           command.high_sympathy_reaction, command.highest_sympathy_reaction};
  // Stages count from 1 and the array from 0: stage 3 takes the high reaction. A stage below 1
  // counts as 1, one above 4 as 4.
  return reactions[std::clamp(stage, 1, 4) - 1];
}

void Feed(Call& call, Caulis& caulis) {
  const ItemID food = call.Body<ItemID>("item_id");
  Require(Contains(call.Master<CaulisBeastFoodGroupTable>().GetItemIds(caulis.event), food), "that is no food",
          WrongInput);
  // Checked before the payment, so a full beast costs no food. One feeding adds one degree,
  // however many items it takes.
  Require(caulis.beast.satiety_degree < Constants(call).GetSatietyDegreeMax(), "the beast is full");
  call.Pay(food, Constants(call).GetUseFoodItemCount());
  ++caulis.beast.satiety_degree;
}

// What the beast has brought. The client adds these counts to what it holds; the rest waits in the present box.
Json FindPresent(Call& call, int dropRate) {
  Json found = Json::ItemList();
  // Draws 0 to 99, so a rate of 30 succeeds in 30 of 100 cases, 0 never and 100 always.
  if (call.chance.Int(0, 100) >= dropRate) return found;
  RewardInfo present = DrawTreasure(call, CaulisEventData(call).caulis_drop_group_id_beast_interaction);
  // The room must be measured before the grant fills it. With 5 drawn and room for 3, all 5 are
  // granted but the reply counts 3.
  const int kept = std::min(present.count, RoomFor(call, present));
  call.Grant(present);
  present.count = kept;
  return found.Add(ToJson(present));
}

const Endpoint command("game/caulisBeastInteractionCommand", By::Player, [](Call& call) {
  // Comes first because it also recovers the points that the cost is checked against.
  Caulis& caulis = RenewCaulis(call);
  const auto& levels = call.Master<CaulisSympathyTable>();
  // Level and stage are taken before the gain, so a contact that raises the level is still
  // answered and rewarded by the old stage.
  const int level = levels.GetLevelToExp(caulis.sympathy), stage = levels.GetSympathyStage(level);
  const Command& wanted = call.Master<CaulisBeastInteractionCommandTable>().GetInfo(call.Body<int>("command_id"));
  Require(wanted.id != 0 && wanted.event_id == caulis.event, "there is no such command", WrongInput);
  Require(wanted.key_level <= level, "the command is locked");
  Require(wanted.cost_point <= caulis.beast.interaction_point, "too few points");
  caulis.beast.interaction_point -= wanted.cost_point;
  if (wanted.type == Command::feeding) Feed(call, caulis);

  const auto answers = call.Master<CaulisBeastResponseTable>().GetInfoList(wanted.id, stage);
  const auto& reward = call.Master<CaulisBeastInteractionRewardTable>().GetInfo(stage, ReactionOf(wanted, stage));
  call.Reply("beast_response_id", DrawRow(call, answers).id);
  call.Reply("present_items", FindPresent(call, reward.drop_rate));
  // Has to precede GainSympathy. The difference to the later value can be smaller than the
  // reward's experience, since the gain stops at the last level.
  call.Reply("before_sympathy_exp", caulis.sympathy);
  GainSympathy(call, reward.get_sympathy_exp);
  call.Reply("after_sympathy_exp", caulis.sympathy);
  ProgressCaulis(call, CaulisTask::contacts);
  ReplyBeast(call, caulis.beast);
});

// ---- items

// Pays the items that the request names, and returns their effect. Refuses if the last one would be wasted.
int Use(Call& call, ItemType type, int wanted) {
  const ItemID item = call.Body<ItemID>("item_id");
  const int count = call.Count("count");
  Require(call.Master<ItemTable>(item).type == type, "that item is for something else", WrongInput);
  const auto& effects = call.Master<ItemEffectTable>().GetInfo(item);
  // An item without an effect counts as 0 and is refused below.
  const int each = effects.empty() ? 0 : int(effects.front().effect_value);
  // All items but the last must leave something to fill. If 25 are wanted and each gives 10, three
  // pass (20 < 25) and four don't (30). With nothing wanted, even one is refused. The 64-bit
  // product can't overflow for large counts.
  Require(each > 0 && int64_t(each) * (count - 1) < wanted, "so many aren't needed");
  call.Pay(item, count);
  return each * count;
}

const Endpoint recover("game/caulisBeastInteractionRecover", By::Player, [](Call& call) {
  Beast& beast = RenewCaulis(call).beast;
  const int missing = Constants(call).GetNaturalRecoveryMax() - beast.interaction_point;
  // The last item may overshoot, so the points can end above the natural maximum, by less than one
  // item's effect.
  beast.interaction_point += Use(call, ItemType::contact_point_recover_item, missing);
  // Gains nothing; it is called for its "caulis_common" reply.
  GainSympathy(call, 0);
  ReplyBeast(call, beast);
});

const Endpoint reset("game/caulisBeastInteractionReset", By::Player, [](Call& call) {
  Beast& beast = RenewCaulis(call).beast;
  const int used = Use(call, ItemType::contact_point_reset_satiety_item, beast.satiety_degree);
  // The last item may take away more than is left, so satiety stops at 0.
  beast.satiety_degree = std::max(0, beast.satiety_degree - used);
  GainSympathy(call, 0);
  ReplyBeast(call, beast);
});

}  // namespace

}  // namespace Server
