// MainGameManager: the playing screen of the April game of 2026. It draws a JewelGame, which contains the rules, and
// passes the player's input to it.
#pragma once

#include "minigames/af2026/rules/jewel_game.h"
#include "minigames/af2026/scene_manager.h"
#include "minigames/common/field_pictures.h"
#include "minigames/common/fixed_steps.h"

class Text;
class Z8Window;

namespace AF2026 {

class CharacterIconBlink;
class CharacterSkillButton;
class CharacterVoicePlayer;
class Crane;
class CutInController;
class DebugManager;
class PlayGuide;
class ResultWindow;
class SkillEffect;

class MainGameManager : public Component {
 public:
  Task<> Init(Ref<AF2026SceneManager> scene);  // starts behind the curtain and opens it
  void RestartGame() { StartTask(Restart()); }
  void ToTopScreen() { sceneManager->OpenTop(); }

  void DropNowJewel();
  bool CanUseCrane() const;
  bool IsWindowOpen() const;
  void BackButtonAction();
  void RuleButtonAction();
  void Retire();
  void CloseRetireWindow();

  JewelGame& Game() { return *game; }
  AF2026SceneManager& Scene() { return *sceneManager; }
  const Ref<CharacterVoicePlayer>& Voices() const { return voicePlayer; }
  const Ref<SkillEffect>& Effect() const { return skillEffect; }
  Vec2 NowJewelPlace() const;
  Vec2 OnScreen(Vec2 place) const;  // converts a position in the pot to one on the screen
  const PhysicsInfo& Physics() const { return physics; }
  void SetPhysics(const PhysicsInfo& changed);  // for developers
  bool HasStarted() const { return isStartCutInFinish; }

  void OnUpdate() override;
  void OnDisable() override;
  static void Describe(Description& d);

 private:
  void GameInit();
  Task<> LoadFiles();
  Task<> Restart();
  void CheckForceHelp();
  Task<> StartCutIn();
  bool CanClickButton() const;
  void Tell(const JewelGame::Happenings& happened);
  void WatchLine();
  void CloseWindow();
  Task<> Finish();
  void ShowJewels();
  void ShowNumbers();
  void ListenForIdleness();
  const DebugManager* Debug() const;  // null in the players' version

  Ref<AF2026SceneManager> sceneManager;
  Ref<Crane> crane;
  Ref<CutInController> cutInController;
  Ref<CharacterSkillButton> skillButton;
  Ref<SkillEffect> skillEffect;
  Ref<CharacterIconBlink> iconBlink;
  Ref<CharacterVoicePlayer> voicePlayer;
  Ref<PlayGuide> firstPlayGuide;
  Ref<ResultWindow> gameResultWindow;
  Ref<Z8Window> gameRetireWindow;
  Ref<Object> containerPlace, containerSetTransform, jewelParent, jewelTemplate;
  Ref<Image> nowJewelImage, nextJewelImage;
  Ref<Text> scoreText;

  std::optional<JewelGame> game;
  PhysicsInfo physics;
  FixedSteps clock{Pot::step};
  FieldPictures jewels;
  Work sequence;  // the animation at the start or the end
  int shownScore = -1;
  bool isStartCutInFinish = false, isRetireOpen = false, isEnding = false;
};

}  // namespace AF2026
