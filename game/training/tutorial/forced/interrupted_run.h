#pragma once

#include "resources/scene_manager.h"

namespace Ikusei {

// Home hands it to the scripted run when the player has left the last one before its end.
struct InterruptedRun : Manager::ISceneTransferData {};

}  // namespace Ikusei
