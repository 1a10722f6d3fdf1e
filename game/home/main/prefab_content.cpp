/*
 * Init and Close write the home screen's OpenWindow, and change nothing without a home controller
 * or on another screen.
 */
#include "home/main/prefab_content.h"

#include "shell/home_main_game_screen.h"
#include "shell/home_scene_controller.h"

static void Register(PrefabContent* window) {
  const auto& home = HomeSceneController::Instance();
  if (home && home->actual_screen_name == "Home") home->home_screen->OpenWindow = window;
}

void PrefabContent::Init() { Register(this); }
void PrefabContent::Close() { Register(nullptr); }
