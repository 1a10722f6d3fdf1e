// The top screen of the April game of 2024: the player's coins and member card, the rules, and the way to the card
// table. Before it opens, it shows what players see only once, or resumes an unfinished game.
#pragma once

#include "minigames/shell/af_mini_game_controller_base.h"

class Text;

namespace Af2024 {

class Af2024CharacterView;
class Af2024MemberCardButton;

class Af2024OutGameController : public AfMiniGameControllerBase {
 public:
  Task<> InitializeAsync() override;
  void Play();
  void Leave();
  static void Describe(Description& d);

 private:
  enum class PlayStatus { Ready, Resumed, Lost };
  PlayStatus CheckPlayStatus() const;
  static void ShowAfMiniTalk();
  Task<> OpenTitleWindow();
  Task<> OpenFirstCoinWindow();
  Task<> OpenStatusErrorWindow();
  void SetCoinText();

  Ref<Af2024CharacterView> characterView;
  Ref<Text> coinText;
  Ref<Af2024MemberCardButton> memberCardButton;
};

namespace Af2024OutGameUtil {

constexpr std::string_view TitleVoice = "title_call_af_5th_", DoorTapSe = "24af_minigame_door_tap_se",
                           OutGameBgm = "event_bgm_94";
std::vector<std::string> GetTitleLoadResourceFiles();

}  // namespace Af2024OutGameUtil

}  // namespace Af2024
