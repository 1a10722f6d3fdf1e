#include "minigames/shell/mini_game_scene_controller.h"

#include "engine/description.h"
#include "engine/draw/camera.h"
#include "framework/windows/loading_curtain.h"
#include "resources/scene_manager.h"
#include "util/not_yet.h"
#include "util/servers/environment.h"

namespace MiniGameScene {

static const KnownComponent<MiniGameSceneController> known;

void MiniGameManager::StartPrefab(MiniGameSceneController& controller) { sceneController = &controller; }

void MiniGameSceneController::OnStart() {
  if (game)
    Instantiate(*game, &object).StartPrefab(*this);
  else
    NotYet("the card table of 2024");
  constexpr Colour cyan{0, 1, 1, 1};
  if (Util::IsDebug()) Camera::Main().SetBackground(cyan);
}

void MiniGameSceneController::CurtainHide(bool isHide, std::function<void()> callback) {
  const auto& scenes = Manager::SceneManager::Instance();
  if (!scenes) return;
  const auto& curtain = scenes->GetCurtain();
  if (!isHide) {
    curtain->object.SetActive(true);
    curtain->Show(std::move(callback));
  } else if (std::exchange(isFirstCurtain, false)) {
    scenes->FadeCurtainOut();
  } else {
    curtain->Hide(std::move(callback));
  }
}

void MiniGameSceneController::Describe(Description& d) { d.OptionalMembers<&MiniGameSceneController::game>(); }

}  // namespace MiniGameScene
