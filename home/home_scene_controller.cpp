#include "home/home_scene_controller.h"

static const KnownComponent<HomeSceneController> known;

void HomeSceneController::TPPlusButton() { Debug::LogWarning("stamina can't be recovered yet"); }
