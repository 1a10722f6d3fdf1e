// Stages and rivals that the client makes from its own tables, without the server.
#pragma once

#include "data/forging/stage_tables.h"

namespace Forging {

Stage StageOf(const ForgingTrialStageTable::Info& info);
Rival ComputerRivalOn(const Stage& stage);
Rival TutorialParty(int id);  // the parties of the practice tutorial: id 1 is the player's, 2 and higher are rivals

}  // namespace Forging
