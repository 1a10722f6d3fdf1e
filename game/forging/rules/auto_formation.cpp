/*
 * Fills a stage's positions greedily from a list of candidates, and returns none if the result
 * doesn't meet the constraints. The constructor turns each admitted candidate into a Member and
 * sorts one list per position. Form then fills the places in two passes: first the requested forms
 * and characters, then attributes, country and the rest. The steps share Place, which takes
 * fitting candidates in list order and never gives one up again, so the order of the steps decides
 * who gets a place. The lists point into the vector of members, whose elements point into the
 * caller's candidates.
 */
#include "forging/rules/auto_formation.h"

#include "core/contains.h"

namespace Forging {

namespace {

using enum ConstraintGroupType;
using Row = Constraints::Row;

// Keeps the answers of the constraints about one candidate, because sorting and placing ask for
// them repeatedly. The fighter still belongs to the caller's list.
struct Member {
  const Fighter* fighter;
  Manager::CharaId character;
  int power;
  bool hasAttributes, isOfCountry;
};
using Members = std::vector<const Member*>;

// The strongest candidates come first. If the requests ask for more members than there are places, a member has to meet
// several of them; then candidates with the requested characteristics come first.
struct AutoFormation {
  AutoFormation(const std::vector<AutoCandidate>& all, const Constraints& constraints);

  std::optional<Awakened::NineSlots> Form();

 private:
  bool AsksForMoreThanFit() const;
  std::vector<size_t> UsedPositions() const;  // the positions with the fewest candidates come first

  bool IsFull(size_t position) const { return placed[position].size() == Awakened::slotsPerPosition; }
  // Looks through all three positions, since one member can be a candidate for several.
  bool IsPlaced(const Member* member) const {
    return std::ranges::any_of(placed, [=](const Members& members) { return Contains(members, member); });
  }
  Members Elsewhere(size_t position) const;  // the members in the two other positions
  int CountPlaced(bool Member::* flag) const;
  template <class Wants>
  void Place(size_t position, Wants wants);

  void PlaceForms(size_t position);
  void PlaceCharacters(size_t position);
  void PlaceAttributes(size_t position);
  void PlaceCountry(size_t position);
  void PlaceRest(size_t position);

  Team FormedTeam() const;

  const Constraints& constraints;
  // Must not grow or move once the lists below hold pointers to its elements.
  std::vector<Member> members;
  // Indexed by position. Positions that the stage doesn't use stay empty in both.
  std::array<Members, 3> candidates, placed;
};

int FormIn(const Member* member) { return int(member->fighter->form); }
int CharacterIn(const Member* member) { return int(member->character); }

// Whether each listed id belongs to a member.
bool Covers(const Members& members, const std::vector<int>& ids, int (*idOf)(const Member*)) {
  // True for an empty list of ids, so a request without ids counts as met.
  return std::ranges::all_of(ids, [&](int id) { return Contains(members | std::views::transform(idOf), id); });
}

AutoFormation::AutoFormation(const std::vector<AutoCandidate>& all, const Constraints& constraints)
    : constraints(constraints) {
  const Row* country = constraints.Find(KuniRequest);
  // Without this, a growing vector would move its elements and leave the pointers in the candidate
  // lists dangling.
  members.reserve(all.size());
  for (const auto& [fighter, mayTake] : all) {
    if (!constraints.CheckConstraintInfo(fighter)) continue;
    const Awakened::Form& form = constraints.FormOf(fighter);
    // Without a country request, isOfCountry is false for everyone; PlaceRest relies on this.
    members.push_back({.fighter = &fighter,
                       .character = form.chara_id,
                       .power = constraints.Power(fighter),
                       .hasAttributes = constraints.HasAttributes(fighter),
                       .isOfCountry = country && int(form.kuni) == country->value1});
    // Only the stage's own positions get candidates, whatever else mayTake allows. The order
    // doesn't matter here.
    for (const size_t position : UsedPositions())
      if (mayTake[position]) candidates[position].push_back(&members.back());
  }
  // Normally power 900 without the attributes comes before 700 with them, and attributes only
  // break ties. When the requests exceed the places, (1, 700) comes before (0, 900).
  const auto rank = [attributesFirst = AsksForMoreThanFit()](const Member* one) {
    return attributesFirst ? std::pair(int(one->hasAttributes), one->power)
                           : std::pair(one->power, int(one->hasAttributes));
  };
  for (Members& list : candidates) std::ranges::stable_sort(list, std::greater(), rank);
}

// Adds up the requests as if no member could meet two of them. With 9 places, 5 members with
// attributes, 2 characters and 3 of a country make 10, so the answer is true; 9 would still fit.
bool AutoFormation::AsksForMoreThanFit() const {
  size_t needed = size_t(constraints.CountedAttributeMembers());
  if (const Row* forms = constraints.Find(AwakeningCharacterRequest)) needed += forms->value4.size();
  if (const Row* characters = constraints.Find(CharacterRequest)) needed += characters->value4.size();
  // A negative number would become huge as size_t, hence the lower bound of 0.
  if (const Row* country = constraints.Find(KuniRequest)) needed += size_t(std::max(country->value2, 0));
  return needed > size_t(constraints.GetStage().GetMaxMemberCount());
}

std::vector<size_t> AutoFormation::UsedPositions() const {
  std::vector<size_t> order;
  for (const MissionCharaPosition position : constraints.GetStage().positions)
    order.push_back(Awakened::IndexOf(position));
  // Scarce positions choose first, before a member they need is placed elsewhere. With 5, 2 and 4
  // candidates, the order is second, third, first. Ties keep the stage's order.
  std::ranges::stable_sort(order, {}, [this](size_t position) { return candidates[position].size(); });
  return order;
}

Members AutoFormation::Elsewhere(size_t position) const {
  Members others;
  for (size_t i = 0; i < placed.size(); ++i)
    if (i != position) others.insert(others.end(), placed[i].begin(), placed[i].end());
  return others;
}

int AutoFormation::CountPlaced(bool Member::* flag) const {
  int count = 0;
  for (const Members& list : placed) count += int(std::ranges::count(list, true, flag));
  return count;
}

// Asks wants anew for each candidate, after the previous one was placed, so conditions that count
// placed members stop at the right moment. Members placed by earlier steps stay.
template <class Wants>
void AutoFormation::Place(size_t position, Wants wants) {
  for (const Member* candidate : candidates[position])
    if (!IsFull(position) && !IsPlaced(candidate) && wants(candidate)) placed[position].push_back(candidate);
}

// Does nothing if the other positions already hold all requested forms. Otherwise it takes the
// strongest candidate of each form, and no form twice within this position.
void AutoFormation::PlaceForms(size_t position) {
  const Row* row = constraints.Find(AwakeningCharacterRequest);
  if (!row || Covers(Elsewhere(position), row->value4, FormIn)) return;
  Place(position, [&](const Member* one) {
    return Contains(row->value4, FormIn(one)) && !Covers(placed[position], {FormIn(one)}, FormIn);
  });
}

// If there isn't room for all, characters who can take another position make way for the others.
void AutoFormation::PlaceCharacters(size_t position) {
  const Row* row = constraints.Find(CharacterRequest);
  if (!row || Covers(Elsewhere(position), row->value4, CharacterIn)) return;
  std::vector<int> wanted = row->value4;
  // Ids without a candidate here go first, so that they don't count against the free slots.
  std::erase_if(wanted, [&](int id) { return !Covers(candidates[position], {id}, CharacterIn); });
  // With one free slot and two wanted characters, one who is also a candidate elsewhere is
  // dropped, which leaves the slot to the other. The subtraction can't wrap, as Place stops at a
  // full position.
  if (Awakened::slotsPerPosition - placed[position].size() < wanted.size())
    for (size_t other = 0; other < candidates.size(); ++other)
      if (other != position)
        std::erase_if(wanted, [&](int id) { return Covers(candidates[other], {id}, CharacterIn); });
  Place(position, [&](const Member* one) {
    return Contains(wanted, CharacterIn(one)) && !Covers(placed[position], {CharacterIn(one)}, CharacterIn);
  });
}

// Counts over all positions, so members placed for their form or character count towards the
// number too.
void AutoFormation::PlaceAttributes(size_t position) {
  Place(position, [&](const Member* one) {
    return one->hasAttributes && CountPlaced(&Member::hasAttributes) < constraints.CountedAttributeMembers();
  });
}

void AutoFormation::PlaceCountry(size_t position) {
  const Row* row = constraints.Find(KuniRequest);
  if (!row) return;
  // value2 is the number to reach; at 0 or below, nobody is placed here.
  Place(position,
        [&](const Member* one) { return one->isOfCountry && CountPlaced(&Member::isOfCountry) < row->value2; });
}

// value3 is the upper limit for the country, and below 1 there is none. With a limit of 3 and two
// placed, one more may join and later ones are passed over. Without a request the row is null, but
// isOfCountry is then false and the row isn't read.
void AutoFormation::PlaceRest(size_t position) {
  const Row* row = constraints.Find(KuniRequest);
  Place(position, [&](const Member* one) {
    return !one->isOfCountry || row->value3 < 1 || CountPlaced(&Member::isOfCountry) < row->value3;
  });
}

Team AutoFormation::FormedTeam() const {
  Team team;
  for (size_t position = 0; position < placed.size(); ++position)
    for (size_t slot = 0; slot < placed[position].size(); ++slot)
      team.positions[position][slot] = *placed[position][slot]->fighter;
  return team;
}

std::optional<Awakened::NineSlots> AutoFormation::Form() {
  const std::vector<size_t> positions = UsedPositions();
  // Named forms and characters go first in every position, because the second pass would otherwise
  // fill the places they need.
  for (const size_t position : positions) {
    PlaceForms(position);
    PlaceCharacters(position);
  }
  for (const size_t position : positions) {
    PlaceAttributes(position);
    PlaceCountry(position);
    PlaceRest(position);
  }
  const Team team = FormedTeam();
  // Only used positions have to be full; the others are empty by design. The finished team is then
  // checked as a whole, since the steps above each look at one request only.
  const bool isFull = std::ranges::all_of(positions, [this](size_t position) { return IsFull(position); });
  return isFull && constraints.CheckChallengeConditions(team) ? std::optional(team.Rows()) : std::nullopt;
}

}  // namespace

std::optional<Awakened::NineSlots> ChallengeAutoHensei(const std::vector<AutoCandidate>& candidates,
                                                       const Constraints& constraints) {
  return AutoFormation(candidates, constraints).Form();
}

}  // namespace Forging
