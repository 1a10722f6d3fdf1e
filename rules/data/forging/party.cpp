/*
 * Turns a party into JSON and back, with the member slots beside number and name in one object.
 */
#include "data/forging/party.h"

#include "core/json.h"

namespace Forging {

Party Party::Read(const Json& party) {
  return {party.Int("party_no"), party.String("name"), Awakened::NineSlots::Read(party)};
}

Json Party::Write() const {
  Json party = Json::Object({{"party_no", party_no}, {"name", name}});
  members.WriteTo(party);
  return party;
}

}  // namespace Forging
