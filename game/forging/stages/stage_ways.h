// The ways from Home to a stage's scene "HintTalk". Except for trials, the server first draws the stage's environment.
#pragma once

#include "data/forging/stage.h"
#include "engine/task.h"

namespace Forging {

Task<> GoToPractice();
Task<> GoToStage(Stage stage);  // for a stage of a trial or a limited campaign

}  // namespace Forging
