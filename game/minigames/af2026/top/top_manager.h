// TopManager: the top screen of the April game of 2026, with the player's records, the choice of a character and the
// rewards.
#pragma once

#include "minigames/af2026/scene_manager.h"

class Text;

namespace Manager {
struct AF2026InfoAPI;
}

namespace AF2026 {

class CharacterSelect;
class TopRewardWindow;

class TopManager : public Component {
 public:
  Task<> Init(Ref<AF2026SceneManager> scene);  // opens the curtain when everything is loaded
  void StartGame();
  void OnRuleButton() { sceneManager->OpenHelp(AF2026Util::HelpType::Top); }
  void OnSkillButton() { sceneManager->OpenHelp(AF2026Util::HelpType::Skill); }
  void OnRewardButton();
  void ToPreviousScene();
  static void Describe(Description& d);

 private:
  void SetUI(const Manager::AF2026InfoAPI& info);

  Ref<AF2026SceneManager> sceneManager;
  Ref<CharacterSelect> characterSelect;
  Ref<TopRewardWindow> topRewardWindow;
  Ref<Image> rankImage;
  Ref<Text> highScoreText, stickCountText;
};

}  // namespace AF2026
