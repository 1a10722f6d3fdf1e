/*
 * Forms a party from the owned cards without any input and starts a battle with it on the first
 * trial stage. CallApi takes the rows from AutoAssembleCharacter, turns each into a Fighter and
 * adds the computer's rival for the same stage. The automatic choice goes by the order of the
 * owned cards, not by their strength.
 */
#include "forging/formation/trial_test.h"

#include "data/data_manager.h"
#include "data/forging/stage_tables.h"
#include "data/forging/stored_stages.h"
#include "data/mission/mission_character_table.h"
#include "data/mission/my_mini.h"
#include "forging/formation/battle_start.h"
#include "util/debug.h"

namespace Forging::ForgingTrialTest {

using namespace Manager;
using Awakened::NineSlots;

static bool MayTake(const CharacterInfoBase& one, MissionCharaPosition position) {
  return Awakened::MayTake(one.acquired_positions, Store().mission_character_table->GetInfo(one.card_id), position);
}

// Puts each wanted form into its own slot, in the first position that it can take.
static void PlaceWanted(const MyMini& owned, NineSlots& party) {
  constexpr std::array wanted{392, 5, 6};
  // The index in the list is also the slot, so the order of the wanted forms matters.
  for (size_t slot = 0; slot < wanted.size(); ++slot) {
    const auto& all = owned.GetAll();
    const auto found = std::ranges::find_if(all, [&](const auto& card) { return int(card->card_id) == wanted[slot]; });
    // A form that the player doesn't own is skipped, and so is one whose first card is in the
    // party already.
    if (found == all.end() || party.Holds((*found)->row_id)) continue;
    const MyMiniInfo& one = **found;
    for (const MissionCharaPosition position : Awakened::memberPositions)
      if (MayTake(one, position)) {
        int& place = party.rows[Awakened::IndexOf(position)][slot];
        if (place != Awakened::noRow) place = one.row_id;
        break;
      }
  }
}

NineSlots AutoAssembleCharacter(const MyMini& owned) {
  NineSlots party;
  std::set<CharaId> taken;
  for (const MissionCharaPosition position : Awakened::memberPositions) {
    size_t slot = 0;
    for (const auto& card : owned.GetAll()) {
      if (slot == Awakened::slotsPerPosition) break;
      const CharaId chara = Store().mission_character_table->GetInfo(card->card_id).chara_id;
      // MayTake has to come first: insert reserves the character for the whole party, so a card
      // that can't take this position would otherwise block its character in later ones. The slot
      // advances only when a card is placed.
      if (MayTake(*card, position) && taken.insert(chara).second)
        party.rows[Awakened::IndexOf(position)][slot++] = card->row_id;
    }
  }
  PlaceWanted(owned, party);
  return party;
}

Task<> CallApi() {
  constexpr int firstTrial = 1;
  const NineSlots party = AutoAssembleCharacter(*Store().my_mini);
  Debug::Log(party.Write().Write());
  Matchup matchup{.stage = StageOf(Store().forging_trial_stage_table->GetInfo(firstTrial))};
  matchup.own = Team::Of(party, [](int row) { return Fighter::Of(*Store().my_mini->GetCardInfo(row)); });
  matchup.rival = ComputerRivalOn(matchup.stage);
  co_await StartBattle(std::move(matchup));
}

}  // namespace Forging::ForgingTrialTest
