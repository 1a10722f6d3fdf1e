/*
 * Creates the scene's game from its template when the scene starts, hands it a reference to the
 * controller, and opens or closes the loading curtain for it.
 */
#include "minigames/shell/mini_game_scene_controller.h"

#include "engine/description.h"
#include "engine/draw/camera.h"
#include "framework/windows/loading_curtain.h"
#include "resources/scene_manager.h"
#include "util/servers/environment.h"

namespace MiniGameScene {

static const KnownComponent<MiniGameSceneController> knownMiniGameSceneController;

void MiniGameManager::StartPrefab(MiniGameSceneController& controller) { sceneController = &controller; }

void MiniGameSceneController::OnStart() {
  Instantiate(*game, &object).StartPrefab(*this);
  constexpr Colour cyan{0, 1, 1, 1};
  if (Util::IsDebug()) Camera::Main().SetBackground(cyan);
}

// Without a SceneManager nothing happens, and the callback is dropped. Closing the curtain leaves
// isFirstCurtain alone, so the first opening still takes the fade even if a close came before it.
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

void MiniGameSceneController::Describe(Description& d) { d.Members<&MiniGameSceneController::game>(); }

}  // namespace MiniGameScene
