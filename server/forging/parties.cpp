// The player's practice parties, and how the server makes teams of rows.
#include "cards/training/model/party_limits.h"
#include "core/text.h"
#include "data/forging/forging_tables.h"
#include "data/forging/party.h"
#include "data/mission/mission_character_table.h"
#include "server/awakened/characters.h"
#include "server/endpoint.h"
#include "server/forging/ground.h"

namespace Server {

// The header declares this instantiation extern, so it has to be defined in exactly one source
// file.
template const SavedState savedState<Ground>;

using Awakened::NineSlots;
using Forging::Party;

static constexpr int partyCount = 5;

// Fills the saved list up to five with parties that have just a number and a name, and returns a
// copy, so the state stays as it is. With two saved, numbers 3 to 5 are added. Party n is
// therefore at index n - 1.
static std::vector<Json> PartiesOf(const Call& call) {
  std::vector<Json> parties = call.State<Ground>().parties;
  for (int no = int(parties.size()) + 1; no <= partyCount; ++no)
    parties.push_back(Party{.party_no = no, .name = fmt::format("パーティ{}", no)}.Write());
  return parties;
}

Party PracticeParty(const Call& call, int number) {
  Require(number >= 1 && number <= partyCount, "no such party", WrongInput);
  return Party::Read(PartiesOf(call)[size_t(number) - 1]);
}

bool IsInPracticeParty(const Call& call, int row) {
  return std::ranges::any_of(PartiesOf(call),
                             [row](const Json& party) { return Party::Read(party).members.Holds(row); });
}

Forging::ForgingEvaluationPoints::Tables RatingTables(const Call& call) {
  return {call.Master<MissionCharacterTable>(), call.Master<ForgingGlobalTable>(),
          call.Master<ForgingEvaluationPointTable>(), call.Master<ForgingCountryCoefficientTable>()};
}

Forging::Fighter FighterInRow(const Call& call, int row) {
  return Forging::Fighter::Of(RecordOf(call.State<Characters>().Owned(row)));
}

// Empty places pass here.
static void CheckMembers(const Call& call, const NineSlots& rows) {
  const std::vector<int> members = rows.Members();
  for (const MissionCharaPosition position : Awakened::memberPositions)
    for (const int row : rows.At(position)) {
      if (row == Awakened::noRow) continue;
      const Character& member = call.State<Characters>().Owned(row);
      // Counted over the whole party, so a row that stands twice is found even if its places are
      // in different positions.
      Require(std::ranges::count(members, row) == 1, "a character has two places");
      Require(Awakened::MayTake(member.acquired_positions, call.Master<MissionCharacterTable>(member.mission_char_id),
                                position),
              "a character lacks its position");
    }
}

Forging::Team CheckedTeam(const Call& call, const NineSlots& rows, const std::vector<MissionCharaPosition>& positions) {
  CheckMembers(call, rows);
  for (const MissionCharaPosition position : Awakened::memberPositions) {
    // A half-filled position fails, and so does one that the stage doesn't use but that has
    // members; these aren't just ignored.
    const auto filled = Awakened::slotsPerPosition - std::ranges::count(rows.At(position), Awakened::noRow);
    const bool isUsed = std::ranges::count(positions, position) > 0;
    Require(filled == (isUsed ? Awakened::slotsPerPosition : 0), "the party doesn't fill the stage's positions");
  }
  return Forging::Team::Of(rows, [&](int row) { return FighterInRow(call, row); });
}

static const Endpoint update("game/forgingPracticePartyUpdate", By::Player, [](Call& call) {
  // Saves the filled-up list first and refers to the saved one, so that the index below exists
  // even for a player without saved parties, and each write goes into the state.
  std::vector<Json>& parties = call.State<Ground>().parties = PartiesOf(call);
  for (const Json& sent : call.body["new_forging_practice_parties"].Items()) {
    const Party party = Party::Read(sent);
    Require(party.party_no >= 1 && party.party_no <= partyCount, "no such party", WrongInput);
    Require(!party.name.empty() && Strings::Length(party.name) <= party::maxPartyNameLength, "the name doesn't fit",
            WrongInput);
    // Lets an unfinished party be saved, since empty places pass; only CheckedTeam demands full
    // positions.
    CheckMembers(call, party.members);
    // Replaces the whole entry. If one request names a number twice, the later party stays.
    parties[size_t(party.party_no) - 1] = party.Write();
  }
  call.Reply("parties", parties);
});

// Sends the filled-up list without saving it.
static const Hook home(When::Home, [](Call& call) { call.Reply("user/forging_practice_parties", PartiesOf(call)); });

}  // namespace Server
