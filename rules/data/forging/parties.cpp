/*
 * Converts the player's parties between JSON and Party and finds them by number, for practice and
 * for limited stages. A failed lookup gives a blank party in practice, but a numbered and named
 * one in a limited campaign.
 */
#include "data/forging/parties.h"

#include "core/json.h"
#include "data/forging/stage_tables.h"
#include "data/reply.h"

namespace Forging {

using Awakened::NineSlots;

Party Party::Read(const Json& party) { return {party.Int("party_no"), party.String("name"), NineSlots::Read(party)}; }

Json Party::Write() const {
  Json party = Json::Object({{"party_no", party_no}, {"name", name}});
  members.WriteTo(party);
  return party;
}

// ---- practice

UserForgingPracticeParty::UserForgingPracticeParty(const Json& parties)
    : infos(Reply::ToList(parties.Items(), Party::Read)) {}

const Party& UserForgingPracticeParty::GetInfo(int party_no) const {
  // Static because the method returns a reference, which must outlive the call.
  static const Party none;
  const auto found = std::ranges::find(infos, party_no, &Party::party_no);
  return found == infos.end() ? none : *found;
}

bool UserForgingPracticeParty::Holds(int rowId) const {
  return std::ranges::any_of(infos, [=](const Party& party) { return party.members.Holds(rowId); });
}

}  // namespace Forging

namespace Manager {

using Forging::Party;

Party ForgingLimitPartyInfos::GetPartyInfo(int campaign, int stage, int partyNo) const {
  const Party* saved = campaigns.Get(campaign).stages.Get(stage).Find(partyNo);
  // Nothing is stored for a missing party: number 2 yields a fresh one named パーティ2, without
  // members from any saved party.
  return saved ? *saved : Party{.party_no = partyNo, .name = fmt::format("パーティ{}", partyNo)};
}

}  // namespace Manager
