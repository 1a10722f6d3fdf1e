// The developers' windows of the April game of 2026. On the top screen, they select a character. In the game, they
// change the physics, the score, the skill gauge and the jewels, and can play automatically at several speeds.
#pragma once

#include "minigames/af2026/af2026_util.h"
#include "minigames/af2026/rules/pot.h"

namespace AF2026 {

class MainGameManager;

class TopDebugManager : public Component {
 public:
  bool IsCharacterForceSet() const { return isForced; }
  Manager::CharaId charaId() const { return Manager::CharaId(chosen + 1); }
  void OnCreate() override;
  static void Describe(Description&) {}

 private:
  void Draw();
  bool isForced = false;
  int chosen = 0;
};

class DebugManager : public Component {
 public:
  bool IsAutoFallEnabled() const { return autoFallState > 0; }
  bool IsDebugWindowOpen() const { return isWindowOpen; }  // meanwhile, the crane ignores touches
  void TouchAutoFallButton();
  void OnCreate() override;
  void OnUpdate() override;
  void OnDisable() override;
  static void Describe(Description&) {}

 private:
  void Draw();
  void DrawPhysics();
  void DrawGame();
  void DrawLog();
  void DrawJewelIds() const;
  void LogJewels();

  Ref<MainGameManager> manager;
  int autoFallState = 0;
  double nextFall = 0;
  float noMoveVoiceInterval = -1;
  bool isWindowOpen = false, isShowingIds = false;
  std::map<int, Pot::Jewel> known;  // the jewels of the previous frame, by id
  std::vector<std::string> log;
};

}  // namespace AF2026
