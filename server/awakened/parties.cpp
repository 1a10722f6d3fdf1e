// The parties that fight disasters, and which awakened characters are locked or favourites.
#include "cards/awakened/editor/formation.h"
#include "cards/training/model/party_limits.h"
#include "core/text.h"
#include "server/awakened/characters.h"
#include "server/endpoint.h"

namespace Server {

namespace {

using Awakened::noRow;

// The player's saved parties, five from the start. A slot without a character holds noRow.
struct DisasterParties {
  static constexpr auto savedAs = "disaster_parties";
  struct Party {  // ToJson gives what clients read
    int party_no = 0;
    std::string name;
    int leader_char_id = noRow;
    // `land` and `marine` start as copies of `sky`, so `sky` must be declared first. A party made
    // from just a number and a name has nine empty slots besides the leader's.
    std::vector<int> sky{noRow, noRow, noRow}, land = sky, marine = sky;
    MemberList<&Party::party_no, &Party::name, &Party::leader_char_id, &Party::sky, &Party::land, &Party::marine>
        members;
  };
  std::vector<Party> parties = Five();
  MemberList<&DisasterParties::parties> members;

  static std::vector<Party> Five() {
    std::vector<Party> five;
    // Party numbers start at 1 while the list starts at 0, so party 1 is parties[0].
    for (int no = 1; no <= 5; ++no) five.push_back({no, fmt::format("パーティ{}", no)});
    return five;
  }
};
using Party = DisasterParties::Party;

// Puts the leader at index 0, sky at 1 to 3, land at 4 to 6 and marine at 7 to 9. The check of the
// sizes keeps this order fixed, and lets Store index the result up to slotCount.
std::vector<int> RowsOf(const Party& party) {  // by slot
  std::vector<int> rows{party.leader_char_id};
  for (const auto* members : {&party.sky, &party.land, &party.marine}) {
    Require(members->size() == Awakened::slotsPerPosition, "a position has three slots", WrongInput);
    rows.insert(rows.end(), members->begin(), members->end());
  }
  return rows;
}

// Checks everything about the sent party before the last line replaces the saved one whole. An
// update can change a party but never add one, because its number must already be in the list.
void Store(Call& call, const Party& sent) {
  auto& parties = call.State<DisasterParties>().parties;
  const auto party = std::ranges::find(parties, sent.party_no, &Party::party_no);
  Require(party != parties.end(), "no such party", WrongInput);
  Require(!sent.name.empty() && Strings::Length(sent.name) <= party::maxPartyNameLength, "the name doesn't fit",
          WrongInput);
  const std::vector<int> rows = RowsOf(sent);
  for (int slot = 0; slot < Awakened::slotCount; ++slot) {
    // Empty slots are skipped before the check for duplicates, so several slots may hold noRow.
    if (rows[slot] == noRow) continue;
    const Character& member = call.State<Characters>().Owned(rows[slot]);
    // A row that is both leader and in `sky` counts 2 and is refused. The count covers this party
    // alone, so a character may serve in several parties.
    Require(std::ranges::count(rows, rows[slot]) == 1, "a character has two slots");
    Require(Awakened::MayTake(member.acquired_positions, call.Master<MissionCharacterTable>(member.mission_char_id),
                              Awakened::GetMissionCharaPosition(slot)),
            "a character lacks its position");
  }
  *party = sent;
}

// Either member of the body may be missing. The reply nevertheless has all the parties, changed or
// not, while the flags are echoed just as they were sent.
const Endpoint update("game/disasterPartyUpdate", By::Player, [](Call& call) {
  if (call.body.Has("disaster_parties"))
    for (const Party& party : call.Body<std::vector<Party>>("disaster_parties")) Store(call, party);
  if (call.body.Has("char_flags")) {
    for (const Json& flags : call.body["char_flags"].Items()) {
      // Both flags are read for each character, so a client that changes one must send the other
      // too.
      Character& character = call.State<Characters>().Owned(flags.Int("row_id"));
      character.favorite = flags.Bool("favorite");
      character.lock = flags.Bool("lock");
    }
    call.Reply("char_flags", call.body["char_flags"]);
  }
  call.Reply("disaster_parties", ToJson(call.State<DisasterParties>().parties));
});

const Hook home(When::Home,
                [](Call& call) { call.Reply("user/disaster_parties", ToJson(call.State<DisasterParties>().parties)); });

// Returns the first form in the table that fits the position and whose chara_id isn't taken yet.
// The position is tested first because insert also marks the character as taken: the other way
// round, a form that doesn't fit would use up its character.
MissionCharaId FormFor(const Call& call, MissionCharaPosition position, std::set<CharaId>& taken) {
  for (const auto& [id, form] : call.Master<MissionCharacterTable>().AllRows())
    if ((position == MissionCharaPosition::leader || form.position1 == position) && taken.insert(form.chara_id).second)
      return id;
  throw Refusal{"too few forms"};
}

// Gives the player ten characters that fill the first party.
const Endpoint fill("walk/disasterParty", By::Walk, [](Call& call) {
  Party& party = call.State<DisasterParties>().parties[0];
  // Shared by all slots, so no two members have the same chara_id even if they have different
  // forms.
  std::set<CharaId> taken;
  for (int slot = 0; slot < Awakened::slotCount; ++slot) {
    const Character& member =
        AddCharacter(call, {.mission_char_id = FormFor(call, Awakened::GetMissionCharaPosition(slot), taken),
                            .basic_params{500, 430, 390, 450, 410},
                            .score = 3000,
                            .special_bonus = float(call.body.Int("special_bonus", 0))});
    // After the leader, slots count through the three lists in threes. Slot 6 gives 5 / 3 = 1 and
    // 5 % 3 = 2, the third place in `land`.
    std::array positions{&party.sky, &party.land, &party.marine};
    (slot == 0 ? party.leader_char_id : positions[size_t(slot - 1) / 3]->at(size_t(slot - 1) % 3)) = member.row_id;
  }
});

}  // namespace

// `row` must be a real row, because noRow would match an empty slot of any party.
bool IsInDisasterParty(const Call& call, int row) {
  return std::ranges::any_of(call.State<DisasterParties>().parties,
                             [row](const Party& party) { return std::ranges::count(RowsOf(party), row); });
}

// One party without an empty slot is enough.
bool HasFullDisasterParty(const Call& call) {
  return std::ranges::any_of(call.State<DisasterParties>().parties,
                             [](const Party& party) { return !std::ranges::count(RowsOf(party), noRow); });
}

// Gives the rows in the slot order of RowsOf. The caller can rely on a character in each slot, as
// a party with a gap is refused.
std::vector<int> DisasterPartyRows(const Call& call, int partyNo) {
  const auto& parties = call.State<DisasterParties>().parties;
  const auto party = std::ranges::find(parties, partyNo, &Party::party_no);
  Require(party != parties.end(), "no such party", WrongInput);
  std::vector<int> rows = RowsOf(*party);
  Require(!std::ranges::count(rows, noRow), "the party isn't full");
  return rows;
}

}  // namespace Server
