/*
 * Passes requests from other parts of the game to the Home scene's controller. While there is
 * none, the screen name is empty and the other calls do nothing.
 */
#include "util/features.h"

#include "shell/home_scene_controller.h"

std::string Features::HomeScreenName() {
  const auto& home = HomeSceneController::Instance();
  return home ? home->actual_screen_name : "";
}

void Features::ChangeHomeScreen(std::string_view name) {
  if (const auto& home = HomeSceneController::Instance()) home->ChangeScreen(std::string(name));
}

void Features::RefreshStaminaGauges() {
  if (const auto& home = HomeSceneController::Instance()) home->TPMPGageControl();
}

void Features::OpenStaminaRecovery() {
  if (const auto& home = HomeSceneController::Instance()) home->TPPlusButton();
}
