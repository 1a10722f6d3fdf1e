// ForgingPartyInfo: the party that a formation screen edits, and the stage that it is for.
#pragma once

#include "data/forging/evaluation.h"
#include "data/forging/parties.h"
#include "forging/rules/auto_formation.h"

namespace Forging {

struct ForgingPartyInfo {
  Stage stage;
  Party party;

  // Loads the party that was last saved for the stage under this number, from 1, or keeps `party` if there is none.
  // Members whom the player no longer has are removed.
  void Load(int partyNo);
  // Saves on this device. Practice parties are kept by the server: see ForgingPracticePartyUpdateAPI.
  void Save() const;

  Team GetTeam() const;
  bool CheckMemberShort() const;  // a place that the stage uses is empty
  int CalcTotalPowerAverage() const { return Powers().Average(); }
  int GetRowLeaderId() const;  // the row id of the member whose picture stands for the party
  ForgingEvaluationPoints::Powers Powers() const;
  Constraints GetConstraints() const;

  // Members who don't meet the stage's constraints: they may have outgrown a maximum, or new data asks for something
  // else.
  struct Misfits {
    std::vector<int> rows;    // the members' ids in MyMini
    bool onlyByPower = true;  // only their power doesn't fit the stage
  };
  Misfits FindMisfits() const;
  void Remove(const std::vector<int>& rows);

  // Fills the party with the strongest that the stage allows; false when there aren't enough of them.
  bool AutoHensei();
};

// Returns one of the player's awakened characters; row: its id in MyMini. Empty if the player doesn't have it.
Fighter OwnFighter(int row);

}  // namespace Forging
