/*
 * Makes stages and rivals from the tables in the data store; parties there hold NPC ids, which
 * forging_npc_character_table turns into fighters.
 */
#include "data/forging/stored_stages.h"

#include "data/data_manager.h"
#include "data/forging/forging_skill_tables.h"
#include "data/forging/forging_tables.h"
#include "data/training/tutorial_tables.h"

namespace Forging {

using namespace Manager;

Stage StageOf(const ForgingTrialStageTable::Info& info) { return StageOf(info, *Store().forging_param_group_table); }

Rival ComputerRivalOn(const Stage& stage) {
  const DataManager& store = Store();
  const auto& characters = *store.forging_npc_character_table;
  // Limited parties have a table of their own, so npc_party_id means something only together with
  // the stage's mode. Each other mode uses the trial table.
  return stage.mode == Mode::limited ? store.forgingLimitedNpcPartyTable->GetRival(stage.npc_party_id, characters)
                                     : store.forging_trial_npc_party_table->GetRival(stage.npc_party_id, characters);
}

Rival TutorialParty(int id) {
  const DataManager& store = Store();
  const auto& party = store.forging_practice_tutorial_party->GetData(id);
  // The ids go in as sky, land, marine, and this order decides who takes which place.
  return {.no = id, .team = Team::Of({{party.sky, party.land, party.marine}}, [&](int npc) {
                      return store.forging_npc_character_table->GetFighter(npc);
                    })};
}

}  // namespace Forging
