// The ways from Home into a stage: the server draws by lot what the stage leaves open, then the scene "HintTalk"
// follows.
#pragma once

#include "data/forging/stage.h"
#include "engine/task.h"

namespace Forging {

Task<> GoToPractice();
Task<> GoToStage(Stage stage);  // for a stage of a trial or a limited campaign

}  // namespace Forging
