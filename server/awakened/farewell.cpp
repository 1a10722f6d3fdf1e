// Parting with awakened characters.
#include "cards/awakened/farewell/farewell_rewards.h"
#include "data/mission/awakening_tables.h"
#include "data/mission/characteristic_table.h"
#include "server/awakened/characters.h"
#include "server/caulis/caulis.h"
#include "server/endpoint.h"
#include "server/forging/ground.h"

namespace Server {

// RewardsOf turns the character's record and the four master tables into a list of rewards, each
// of which goes to the player through Grant.
void PayForTrade(Call& call, const Character& character) {
  const Awakened::FarewellTables tables{call.Master<MissionCharacterTable>(),
                                        call.Master<MissionCharacterBarterTable>(), call.Master<CharacteristicTable>(),
                                        call.Master<RewardGroupTable>()};
  for (const RewardInfo& reward : Awakened::RewardsOf(FarewellSharesOf(RecordOf(character), tables), tables))
    call.Grant(reward);
}

static const Endpoint trade("game/missionCharacterTrade", By::Player, [](Call& call) {
  // A client may send many rows or a single one; both become a list, so one loop serves both.
  const auto rows =
      call.body.Has("row_ids") ? call.Body<std::vector<int>>("row_ids") : std::vector{call.Body<int>("row_id")};
  Require(!rows.empty() && std::ssize(rows) <= Awakened::maxSelectNum, "too few or too many characters", WrongInput);
  Characters& characters = call.State<Characters>();
  for (const int row : rows) {
    // Taken by value because Remove drops the row before PayForTrade reads the character.
    const Character character = characters.Owned(row);
    Require(!character.lock && !character.favorite, "the character is locked or a favourite");
    Require(!IsInDisasterParty(call, row) && !IsInPracticeParty(call, row) && !IsInCaulisParty(call, row),
            "the character is in a party");
    // Each character leaves before it is paid for. If a later row is refused, the call as a whole
    // doesn't happen, so the earlier ones aren't lost.
    characters.Remove(row);
    PayForTrade(call, character);
  }
  // The reply has "items" even when no grant has put anything there.
  call.ReplyDefault("items", Json::Object());
});

}  // namespace Server
