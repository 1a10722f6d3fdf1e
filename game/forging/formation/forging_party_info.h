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

  // Members may outgrow a stage's maximum, and new data may change what it asks.
  struct Misfits {
    std::vector<int> rows;
    bool onlyByPower = true;  // nothing else is wrong with the party
  };
  Misfits FindMisfits() const;
  void Remove(const std::vector<int>& rows);

  // Fills the party with the strongest that the stage allows; false when there aren't enough of them.
  bool AutoHensei();
};

Fighter OwnFighter(int row);  // of the player's awakened characters; empty for a row that isn't theirs

}  // namespace Forging
