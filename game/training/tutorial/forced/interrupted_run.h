#pragma once

#include "resources/scene_manager.h"

namespace Ikusei {

// Home passes this to the scripted run if the player has left the previous one before its end.
struct InterruptedRun : Manager::ISceneTransferData {};

}  // namespace Ikusei
