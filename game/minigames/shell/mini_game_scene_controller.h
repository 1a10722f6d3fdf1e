// The scene "MiniGame" hosts a game that needs a scene of its own:
//
//   class CardTable : public MiniGameScene::MiniGameManager { ... };   // and in mini_game_scene.ui: = game CardTable
#pragma once

#include "engine/component.h"

class Camera;

namespace MiniGameScene {

class MiniGameSceneController;

class MiniGameManager : public Component {
 public:
  virtual void StartPrefab(MiniGameSceneController& controller);  // once, right after it was made

 protected:
  Ref<MiniGameSceneController> sceneController;
};

class MiniGameSceneController : public Component {
 public:
  // The first time that it is hidden, it is the curtain of the change of scenes, and nothing is called.
  void CurtainHide(bool isHide, std::function<void()> callback = {});

  void OnStart() override;
  static void Describe(Description& d);

 private:
  Ref<MiniGameManager> game;  // its template
  bool isFirstCurtain = true;
};

}  // namespace MiniGameScene
