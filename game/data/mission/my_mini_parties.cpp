/*
 * Reads the parties from the server's replies and lets callers edit them by party number.
 * MyMiniParties flattens each party into ten slots, while DisasterParty keeps the groups apart and
 * isn't touched by edits. Reading by an unknown number falls back to the first party, but the Edit
 * and Reset methods do nothing then, so that they can't overwrite a different party.
 */
#include "data/mission/my_mini_parties.h"

#include "core/json.h"
#include "util/debug.h"

namespace Manager {

static std::array<int, 3> ThreeIn(const Json& party, std::string_view key) {
  const auto& ids = party[key].Items();
  // at() throws if there are fewer than three ids; further ones are ignored.
  return {ids.at(0).Int(), ids.at(1).Int(), ids.at(2).Int()};
}

// ---- as screens change them

void MyMiniParties::UpdateInfo(const Json& reply) {
  if (!reply.Has("disaster_parties")) return;
  // The new list is complete before it replaces the old one, so a throw while parsing loses
  // nothing. References to the old parties become invalid with the replacement.
  std::vector<Info> parties;
  for (const Json& party : reply["disaster_parties"].Items()) parties.push_back(GetInfoByJson(party));
  list = std::move(parties);
}

MyMiniParties::Info MyMiniParties::GetInfoByJson(const Json& party) {
  Info info{party.Int("party_no"), party.String("name", "パーティ名")};
  info.cards_row_ids[0] = party.Int("leader_char_id");
  auto slot = info.cards_row_ids.begin() + 1;
  // Each copy returns where the next one begins: the leader is in slot 0, sky in 1 to 3, land in 4
  // to 6 and marine in 7 to 9.
  for (const char* place : {"sky", "land", "marine"}) slot = std::ranges::copy(ThreeIn(party, place), slot).out;
  return info;
}

MyMiniParties::Info* MyMiniParties::Find(int partyNum) {
  const auto found = std::ranges::find(list, partyNum, &Info::party_num);
  return found == list.end() ? nullptr : &*found;
}

MyMiniParties::Info& MyMiniParties::GetPartyInfo(int partyNum) {
  if (Info* party = Find(partyNum)) return *party;
  Debug::LogWarningFormat("no Party Present {}", partyNum);
  // Outlives accounts: it is emptied at each use.
  static Info none;
  return list.empty() ? none = {} : list[0];
}

int MyMiniParties::GetPartyRowId(int partyNum, int slot) {
  // For an unknown party the slot is ignored and the leader of the fallback is read. For a known
  // one the slot must be 0 to 9, or at() throws.
  return GetPartyRowIds(partyNum).at(Find(partyNum) ? size_t(slot) : 0);
}

void MyMiniParties::EditPartyCards(int partyNum, const Slots& rowIds) {
  if (Info* party = Find(partyNum)) party->cards_row_ids = rowIds;
}

void MyMiniParties::EditPartyName(int partyNum, std::string name) {
  if (Info* party = Find(partyNum)) party->name = std::move(name);
}

void MyMiniParties::ResetPartyTutorial() {
  if (Info* party = Find(1)) party->cards_row_ids[0] = -1;
}

void MyMiniParties::ResetPartyDisasterTutorial() { EditPartyCards(1, Empty()); }

// ---- as the server sent them

DisasterParty::DisasterParty(const Json& reply) {
  if (!reply.Has("disaster_parties")) return;
  for (const Json& party : reply["disaster_parties"].Items())
    infos.push_back({.name = party.String("name"),
                     .party_no = party.Int("party_no"),
                     .leader_char_id = party.Int("leader_char_id"),
                     .sky = ThreeIn(party, "sky"),
                     .land = ThreeIn(party, "land"),
                     .marine = ThreeIn(party, "marine")});
}

}  // namespace Manager
