/*
 * Moves a party between its storage, the rules and the formation screen. The stage's mode decides
 * where a party is loaded from and saved to, so the stage must be set first. Members are kept as
 * row ids and become fighters when a team is needed. Team, powers and constraints are worked out
 * again on each call, so an edit of the members needs no further update here.
 */
#include "forging/formation/forging_party_info.h"

#include "cards/awakened/characters.h"
#include "data/data_manager.h"
#include "data/forging/stored_tables.h"
#include "data/mission/my_mini.h"

namespace Forging {

using Manager::Store;

Fighter OwnFighter(int row) { return Fighter::Of(*Awakened::Owned(row)); }

void ForgingPartyInfo::Load(int partyNo) {
  if (stage.mode == Mode::practice) {
    party = Store().user_forging_practice_party->GetInfo(partyNo);
    // The update request is built from this party, so it must carry the number of the chosen tab.
    party.party_no = partyNo;  // also of one that the server hasn't listed
  }
  if (stage.mode == Mode::limited)
    party = Store().forgingLimitedPartyData->GetPartyInfo(stage.campaign_id, stage.id, partyNo);
  // A trial has one party per stage, whatever partyNo is. If none is saved, the present members
  // stay.
  if (stage.mode == Mode::trial)
    if (const auto saved = TrialParties::Load(stage.id)) party.members = *saved;
  // Saved ids can be out of date, so this runs after loading in each mode.
  party.members.EmptyWhere([](int row) { return !OwnFighter(row).IsThere(); });
}

void ForgingPartyInfo::Save() const {
  if (stage.mode == Mode::trial) TrialParties::Save(stage.id, party.members);
  if (stage.mode == Mode::limited) Store().forgingLimitedPartyData->SetPartyInfo(stage.campaign_id, stage.id, party);
}

// Only the positions of the stage fight.
Team ForgingPartyInfo::GetTeam() const {
  // Clearing a position changes this copy alone; party.members keeps whoever stands there.
  Team team = Team::Of(party.members, OwnFighter);
  for (const MissionCharaPosition position : Stage::allPositions)
    if (!stage.Uses(position)) team.At(position) = {};
  return team;
}

bool ForgingPartyInfo::CheckMemberShort() const {
  return std::ranges::any_of(stage.positions, [this](MissionCharaPosition position) {
    return party.members.CheckNullCardInMissionPos(position);
  });
}

ForgingEvaluationPoints::Powers ForgingPartyInfo::Powers() const {
  return ForgingEvaluationPoints::Calculate(GetTeam(), stage.environment);
}

Constraints ForgingPartyInfo::GetConstraints() const {
  return {stage, {*Store().forging_constraint_group, ForgingEvaluationPoints::StoredTables()}};
}

// Slot 0 of a position holds its leader.
int ForgingPartyInfo::GetRowLeaderId() const { return party.members.At(Powers().LeadingPosition())[0]; }

ForgingPartyInfo::Misfits ForgingPartyInfo::FindMisfits() const {
  const Constraints constraints = GetConstraints();
  const Team team = GetTeam();
  // A party that fails the attribute request starts with false, even if each member fits by
  // himself.
  Misfits misfits{.onlyByPower = constraints.CheckAttributeRequestForParty(team)};
  for (const Team::Members& members : team.positions)
    for (const Fighter& one : members) {
      // Empty places are passed over; CheckMemberShort reports those.
      if (!one.IsThere() || constraints.CheckConstraintInfo(one)) continue;
      misfits.rows.push_back(one.row);
      // Once false, the flag stays false: if the first misfit passes these four checks and the
      // second fails on rarity, the result is false. A misfit who passes all four was refused for
      // something else, which counts as power.
      misfits.onlyByPower = misfits.onlyByPower && constraints.CheckParameterConstraint(one) &&
                            constraints.CheckScoreConstraint(one) && constraints.CheckRarityConstraint(one) &&
                            constraints.CheckAttributeConstraint(one);
    }
  return misfits;
}

void ForgingPartyInfo::Remove(const std::vector<int>& rows) {
  party.members.EmptyWhere([&](int row) { return std::ranges::count(rows, row) > 0; });
}

bool ForgingPartyInfo::AutoHensei() {
  std::vector<AutoCandidate> candidates;
  for (const Manager::MyMini::Card& one : Awakened::AllOwned()) {
    AutoCandidate& candidate = candidates.emplace_back(Fighter::Of(*one));
    // The positions open to a character are noted for all positions, not just those of the stage;
    // the constraints passed below carry the stage.
    for (const MissionCharaPosition position : Stage::allPositions)
      candidate.mayTake[Awakened::IndexOf(position)] = Awakened::MayTake(*one, position);
  }
  const auto formed = ChallengeAutoHensei(candidates, GetConstraints());
  // If no party can be formed, the present one is left untouched.
  if (formed) party.members = *formed;
  return formed.has_value();
}

}  // namespace Forging
