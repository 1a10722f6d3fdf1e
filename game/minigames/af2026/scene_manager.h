// The scene "AF2026MainGame" with the April game of 2026. It switches between the top screen, where the player chooses
// a character, and the game itself.
#pragma once

#include "framework/windows/slide_win_controller.h"
#include "minigames/af2026/af2026_util.h"

namespace AF2026 {

class MainGameManager;
class TopManager;

class AF2026SceneManager : public Component {
 public:
  enum class GameDisplayState { Top, MainGame, Result };

  void OnStart() override;
  void OpenTop() { StartTask(SwitchTo(GameDisplayState::Top)); }
  void OpenMainGame() { StartTask(SwitchTo(GameDisplayState::MainGame)); }
  Task<> Cover();  // ends when the curtain hides everything

  // isForceHelp: shows only the most important pages, and the player can't close the help before the last one. The
  // callback runs even if there is nothing to show.
  void OpenHelp(AF2026Util::HelpType type, bool isForceHelp = false, std::function<void()> callback = {});
  bool IsShowingHelp() const { return isShowingHelp; }
  void CloseHelp();

  Manager::CharaId charaId{};
  GameDisplayState State = GameDisplayState::Top;

  static void Describe(Description& d);

 private:
  Task<> SwitchTo(GameDisplayState state);
  SliderWinCloseButtonUISetting GetCloseButtonUISetting() const;

  Ref<TopManager> topManager;
  Ref<MainGameManager> mainGameManager;
  Ref<SlideWinController> helpWindow;
  bool isShowingHelp = false;
};

}  // namespace AF2026
