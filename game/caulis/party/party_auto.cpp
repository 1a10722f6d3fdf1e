/*
 * Forms a party from a list of candidates, and runs the window that asks how. The window only
 * stores the choices and calls back; its opener reads them and calls FormCaulisParty.
 */
#include "caulis/party/party_auto.h"

#include <set>

#include "cards/awakened/characters.h"
#include "core/shuffle.h"
#include "data/caulis/event_caulis_event_info.h"
#include "framework/objects.h"
#include "framework/windows/z8_window.h"

namespace Home {

static const KnownComponent<CaulisEventPartyAuto> knownCaulisEventPartyAuto;

std::vector<int> FormCaulisParty(std::vector<AutoPartyCandidate> candidates, bool isTokkou, Random& chance) {
  using Candidate = AutoPartyCandidate;
  Shuffle(candidates, chance);  // candidates with equal values end up in random order
  // Stable sorts run from the least to the most important key, so rarity decides only between
  // equal values.
  if (isTokkou) std::ranges::stable_sort(candidates, std::greater(), &Candidate::rarity);
  std::ranges::stable_sort(candidates, std::greater(), &Candidate::value);
  // Only the largest bonus in a party counts, so only the first place goes to a character for their bonus.
  if (isTokkou && !candidates.empty()) {
    // Among equal bonuses the first is taken, which is the one with the highest value.
    const auto best = std::ranges::max_element(candidates, {}, &Candidate::eventBonus);
    // Moves only the best one: A B C with C best becomes C A B.
    std::rotate(candidates.begin(), best, best + 1);
  }
  std::vector<int> party;
  // A second form of a character fails to insert and is skipped, so the form sorted first stays.
  std::set<int> members;
  for (const Candidate& one : candidates)
    if (party.size() < Manager::caulisPartySize && members.insert(one.chara).second) party.push_back(one.row);
  party.resize(Manager::caulisPartySize, Awakened::noRow);
  return party;
}

void CaulisEventPartyAuto::Open(Callback<> ok) {
  onOk = std::move(ok);
  object.SetActive(true);
  SetSelectType(int(selectType));
  SetIsTokkou(isTokkou);
  window->Open();
}

void CaulisEventPartyAuto::Close() {
  // The object stays active until the window has closed.
  window->Close([this] { object.SetActive(false); });
}

void CaulisEventPartyAuto::Ok() {
  onOk();
  Close();
}

void CaulisEventPartyAuto::SetSelectType(int type) {
  selectType = Type(type);
  // None is 0 and has no mark, so power, 1, uses mark 0.
  ShowOnly(typeMarks, type - 1);
}

void CaulisEventPartyAuto::SetIsTokkou(bool isFirst) {
  isTokkou = isFirst;
  ShowOnly(tokkouMarks, int(isFirst));
}

void CaulisEventPartyAuto::Describe(Description& d) {
  using T = CaulisEventPartyAuto;
  d.Members<&T::window, &T::typeMarks, &T::tokkouMarks, &T::Close, &T::Ok, &T::SetSelectType, &T::SetIsTokkou>();
}

}  // namespace Home
