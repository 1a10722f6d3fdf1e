// Stages and rivals by the client's tables.
#pragma once

#include "data/forging/stage_tables.h"

namespace Forging {

Stage StageOf(const ForgingTrialStageTable::Info& info);
Rival ComputerRivalOn(const Stage& stage);
Rival TutorialParty(int id);  // of the practice's tutorial: 1 is the player's, 2 and up are rivals

}  // namespace Forging
