/*
 * Switches Home's header and footer together as the component is enabled or disabled, and does
 * nothing without a HomeSceneController.
 */
#include "caulis/shell/hides_home_bars.h"

#include "shell/home_scene_controller.h"

namespace CaulisEvent {

static const KnownComponent<HidesHomeBars> knownHidesHomeBars;

void HidesHomeBars::ShowBars(bool isShown) {
  const auto& home = HomeSceneController::Instance();
  if (!home) return;
  home->SetActiveUpUI(isShown);
  home->SetDownUIHide(!isShown, isShown);
}

}  // namespace CaulisEvent
