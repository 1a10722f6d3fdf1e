/*
 * Each action of the Home scene writes a warning to the log and changes nothing else, so
 * actual_screen_name stays as it is.
 */
#include "home/home_scene_controller.h"

static const KnownComponent<HomeSceneController> known;

void HomeSceneController::ChangeScreen(std::string_view name) { Debug::LogWarningFormat("there is no screen {} yet", name); }
void HomeSceneController::TPMPGageControl() { Debug::LogWarningOnce("stamina can't be shown yet"); }
void HomeSceneController::TPPlusButton() { Debug::LogWarning("stamina can't be recovered yet"); }
