/*
 * Draws fighters as tiles and a team as rows of tiles. ShowTeam creates a row for each occupied
 * position, and the row hands every tile the fighter and the power found at the same position and
 * slot, so the powers must have been calculated from that same team. A tile keeps no state: it
 * draws on the CharacterFace of its own object and offers the Z8Button found there.
 */
#include "forging/members/member_tile.h"

#include "cards/awakened/character_views.h"
#include "data/forging/stored_tables.h"
#include "forging/formation/forging_party_info.h"
#include "framework/controls/z8_button.h"

namespace Forging {

static const KnownComponent<MemberTile> knownTile;
static const KnownComponent<TeamRow> knownRow;

void MemberTile::Show(int row, const Environment& environment) {
  const Fighter fighter = OwnFighter(row);
  if (!fighter.IsThere()) return Face().Clear("slot_empty");
  // The power is worked out here for the given environment, while its rank is taken from the owned
  // character and doesn't depend on that power.
  const auto character = Awakened::Owned(row);
  Face().Show(*character,
              {.power = ForgingEvaluationPoints::Calculate(fighter, environment),
               .rankOfPower = Awakened::PowerRankOf(*character)},
              false);
}

void MemberTile::Show(const Fighter& fighter, int power) {
  // Only the form is filled in, since a fighter who may belong to a rival has no row to look up.
  // The rank therefore comes from the given power.
  Manager::MyMiniInfo character;
  character.card_id = fighter.form;
  if (!fighter.IsThere()) return Face().Clear("slot_empty");
  Face().Show(character, {.power = power, .rankOfPower = Awakened::RankOfPower(power)}, false);
}

Z8Button& MemberTile::Button() const { return *object.Get<Z8Button>(); }

party::CharacterFace& MemberTile::Face() const { return *object.Get<party::CharacterFace>(); }

void TeamRow::Show(MissionCharaPosition position, const Team& team, const ForgingEvaluationPoints::Powers& powers) {
  party::ShowMark(*back, fmt::format("position_back_{}", int(position)));
  party::ShowMark(*mark, position);
  label->SetText(std::string(Awakened::GetMissionCharaPositionName(position)));
  // The number of tiles in the template sets the range, so it must not exceed the slots of a
  // position. Empty slots are passed on too, which makes their tiles clear themselves.
  for (size_t slot = 0; slot < tiles.size(); ++slot)
    tiles[slot]->Show(team.At(position)[slot], powers.At(position)[slot]);
}

void TeamRow::Describe(Description& d) {
  using T = TeamRow;
  d.Members<&T::back, &T::mark, &T::label, &T::tiles>();
}

// Rows are added to whatever the parent already holds, so a parent that is used again has to be
// emptied first.
void ShowTeam(Object& parent, const Team& team, const ForgingEvaluationPoints::Powers& powers) {
  for (const MissionCharaPosition position : Stage::allPositions)
    if (std::ranges::any_of(team.At(position), &Fighter::IsThere))
      Instantiate<TeamRow>(&parent).Show(position, team, powers);
}

}  // namespace Forging
