/*
 * Reads the training parties from a reply and finds them by position or by number. The tutorial's
 * party isn't in the list, so both lookups test for it first.
 */
#include "data/cards/my_card_parties.h"

#include "core/json.h"
#include "data/master/get_struct.h"
#include "resources/debug_error_util.h"
#include "util/debug.h"

namespace Manager {

using party::IkuseiPartyNo;

static const MyCardParties::Info tutorialParty{"パーティ1", int(IkuseiPartyNo::TutorialSpot)};

MyCardParties::MyCardParties(const Json& reply) {
  for (const Json& party : reply["training_parties"].Items()) {
    Info& info = list.emplace_back(party.String("name"), party.Int("party_no"));
    const auto& cards = party["cards"].Items();
    // A party must list a card for each slot; further entries are ignored.
    for (size_t i = 0; i < info.cards_row_ids.size(); ++i) info.cards_row_ids[i] = cards.at(i).Int();
  }
}

MyCardParties::Info MyCardParties::GetInfo(IkuseiPartyNo no) const {
  if (no == IkuseiPartyNo::TutorialSpot) return tutorialParty;
  // The cast turns a negative value into a huge one, so this single comparison covers both ends.
  if (size_t(no) < list.size()) return list[size_t(no)];
  DebugErrorUtil::OpenErrorWindow(DebugErrorUtil::ErrorNumber::OutOfRange, DebugErrorUtil::TextOf(no));
  return {"error"};
}

MyCardParties::Info MyCardParties::GetCardInfo(int partyNum) const {
  if (partyNum == tutorialParty.party_num) return tutorialParty;
  // Number and position may differ: with parties numbered 3 and 5, number 5 is at position 1.
  const auto found = std::ranges::find(list, partyNum, &Info::party_num);
  if (found != list.end()) return *found;
  Debug::LogWarningFormat("no Party Present {}", partyNum);
  return list.empty() ? Info() : list[0];
}

}  // namespace Manager
