// The parties that fight disasters, and which awakened characters are locked or favourites.
#include "cards/awakened/editor/formation.h"
#include "cards/training/model/party_draft.h"
#include "core/text.h"
#include "server/awakened/characters.h"
#include "server/endpoint.h"

namespace Server {

namespace {

using Awakened::noRow;

struct DisasterParties {
  static constexpr auto savedAs = "disaster_parties";
  struct Party {  // ToJson gives what clients read
    int party_no = 0;
    std::string name;
    int leader_char_id = noRow;
    std::vector<int> sky{noRow, noRow, noRow}, land = sky, marine = sky;
  };
  std::vector<Party> parties = Five();

  static std::vector<Party> Five() {
    std::vector<Party> five;
    for (int no = 1; no <= 5; ++no) five.push_back({no, fmt::format("パーティ{}", no)});
    return five;
  }
};
using Party = DisasterParties::Party;

std::vector<int> RowsOf(const Party& party) {  // by slot
  std::vector<int> rows{party.leader_char_id};
  for (const auto* members : {&party.sky, &party.land, &party.marine}) {
    Require(members->size() == Awakened::slotsPerPosition, "a position has three slots", WrongInput);
    rows.insert(rows.end(), members->begin(), members->end());
  }
  return rows;
}

void Store(const Call& call, const Party& sent) {
  auto& parties = call.State<DisasterParties>().parties;
  const auto party = std::ranges::find(parties, sent.party_no, &Party::party_no);
  Require(party != parties.end(), "no such party", WrongInput);
  Require(!sent.name.empty() && Strings::Length(sent.name) <= party::maxPartyNameLength, "the name doesn't fit",
          WrongInput);
  const std::vector<int> rows = RowsOf(sent);
  for (int slot = 0; slot < Awakened::slotCount; ++slot) {
    if (rows[slot] == noRow) continue;
    const Character& member = call.State<Characters>().Owned(rows[slot]);
    Require(std::ranges::count(rows, rows[slot]) == 1, "a character has two slots");
    Require(Awakened::MayTake(member.acquired_positions, call.Master<MissionCharacterTable>(member.mission_char_id),
                              Awakened::GetMissionCharaPosition(slot)),
            "a character lacks its position");
  }
  *party = sent;
}

const Endpoint update("game/disasterPartyUpdate", By::Player, [](Call& call) {
  if (call.body.Has("disaster_parties"))
    for (const Party& party : call.Body<std::vector<Party>>("disaster_parties")) Store(call, party);
  if (call.body.Has("char_flags")) {
    for (const Json& flags : call.body["char_flags"].Items()) {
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

}  // namespace

bool IsInDisasterParty(const Call& call, int row) {
  return std::ranges::any_of(call.State<DisasterParties>().parties,
                             [row](const Party& party) { return std::ranges::count(RowsOf(party), row); });
}

}  // namespace Server
