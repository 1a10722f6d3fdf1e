// ForgingPartyInfo: the party that a formation screen edits, and the stage that it is for.
#pragma once

#include "data/forging/evaluation.h"
#include "data/forging/parties.h"
#include "forging/rules/auto_formation.h"

namespace Forging {

struct ForgingPartyInfo {
  Stage stage;
  Party party;

  // The party that was last saved for the stage; without one the given one stays. Whom the player has lost leaves it.
  void Load(int partyNo);
  void Save() const;  // on this device. A practice party goes to the server with ForgingPracticePartyUpdateAPI

  Team GetTeam() const;
  bool CheckMemberShort() const;  // a place that the stage uses is empty
  int CalcTotalPowerAverage() const { return Powers().Average(); }
  int GetRowLeaderId() const;  // whose picture stands for the party
  ForgingEvaluationPoints::Powers Powers() const;
  Constraints GetConstraints() const { return Constraints(stage); }

  // Fills the party with the strongest that the stage allows; false when there aren't enough of them.
  bool AutoHensei();
};

Fighter OwnFighter(int row);  // of the player's awakened characters; empty for a row that isn't theirs

}  // namespace Forging
