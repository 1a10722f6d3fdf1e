#include "data/forging/picks.h"

#include "core/json.h"
#include "data/data_manager.h"
#include "data/forging/forging_skill_tables.h"
#include "data/forging/forging_tables.h"
#include "data/master/rows.h"
#include "data/reply.h"
#include "data/training/tutorial_tables.h"

namespace Forging {

using namespace Manager;

ForgingPracticeStagePick::ForgingPracticeStagePick(const Json& reply)
    : stage(Environment::Read(reply["stage"])), forging_drop_group_id(reply.Int("forging_drop_group_id")) {}

Stage PracticeStage(const ForgingPracticeStagePick& pick, const ForgingGlobalTable& numbers) {
  constexpr int practiceMpCost = 7;
  return {.mode = Mode::practice,
          .environment = pick.stage,
          .drop_group_id = pick.forging_drop_group_id,
          .mp_cost = OrEmpty(numbers.GetInfo(practiceMpCost)).Value1};
}

Stage PracticeStage() {
  const DataManager& store = Store();
  return PracticeStage(*store.forging_practice_stage_pick, *store.forging_global_table);
}

ForgingPracticeRivalPick::ForgingPracticeRivalPick(const Json& reply)
    : rival_list(Reply::ToList(reply["rival_list"].Items(), Rival::Read)) {}

const Rival* ForgingPracticeRivalPick::Find(int no) const { return FindRow(rival_list, &Rival::no, no); }

Rival TutorialParty(int id) {
  const DataManager& store = Store();
  const auto& party = store.forging_practice_tutorial_party->GetData(id);
  return {.no = id, .team = Team::Of({{party.sky, party.land, party.marine}}, [&](int npc) {
                      return store.forging_npc_character_table->GetFighter(npc);
                    })};
}

}  // namespace Forging

namespace Manager {

ForgingLimitedRivalPickInfo::ForgingLimitedRivalPickInfo(const Json& reply) : ForgingPracticeRivalPick(reply) {
  if (reply.Has("debug_self_ave_base_pt")) debugSelfAveBasePt = reply.Int("debug_self_ave_base_pt");
}

}  // namespace Manager
