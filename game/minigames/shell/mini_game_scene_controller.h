// The scene "MiniGame" contains a game that needs a scene of its own:
//
//   class CardTable : public MiniGameScene::MiniGameManager { ... };   // and in mini_game_scene.ui: = game CardTable
#pragma once

#include "engine/component.h"

class Camera;

namespace MiniGameScene {

class MiniGameSceneController;

class MiniGameManager : public Component {
 public:
  virtual void StartPrefab(MiniGameSceneController& controller);  // called once, right after the game is created

 protected:
  Ref<MiniGameSceneController> sceneController;
};

class MiniGameSceneController : public Component {
 public:
  // Opens the loading curtain (isHide) or closes it, and then runs the callback. The first opening, which shows the
  // scene, doesn't run it.
  void CurtainHide(bool isHide, std::function<void()> callback = {});

  void OnStart() override;
  static void Describe(Description& d);

 private:
  Ref<MiniGameManager> game;  // the template of the game
  bool isFirstCurtain = true;
};

}  // namespace MiniGameScene
