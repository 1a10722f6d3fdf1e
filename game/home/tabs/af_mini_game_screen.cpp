// The tab with this year's April game, which runs in front of the player's background and without Home's bars.
#include "engine/draw/sprite.h"
#include "minigames/shell/af_takeovers.h"
#include "minigames/shell/april_game.h"
#include "resources/scene_manager.h"
#include "shell/home_game_screen.h"
#include "shell/home_scene_controller.h"

class AfMiniGameScreen : public HomeGameScreen {
 public:
  Task<> OpenScreen() override {
    const AprilGameInfo* game = AprilGame::OfThisYear();
    if (game && !game->create) {  // the game is a scene of its own, which replaces Home
      AfHomeSceneController::ShowMiniGame();
      co_return;
    }
    HomeSceneController& home = *HomeSceneController::Instance();
    if (const Asset<Sprite>& background = home.HomeBGSprite()) {
      bgImage->SetSprite(background);
      bgImage->SetNativeSize();
    }
    home.FadeMainUi(0, 0.25f);
    co_await FadeIn();
    AfHomeSceneController::ShowMiniGame();  // opens the curtain when the game is ready
  }

  Task<> CloseScreen() override {
    HomeSceneController::Instance()->FadeMainUi(1, 0.25f);
    return FadeOut();
  }

  static void Describe(Description& d) { d.Members<&AfMiniGameScreen::bgImage>(); }

 private:
  Ref<Image> bgImage;
};

static const HomeTab<AfMiniGameScreen> miniGameTab("AfMiniGame");
