// The tab that hosts the April game of the year, over the player's background and without the bars.
#include "engine/draw/sprite.h"
#include "resources/scene_manager.h"
#include "shell/home_game_screen.h"
#include "shell/home_scene_controller.h"
#include "util/not_yet.h"

class AfMiniGameScreen : public HomeGameScreen {
 public:
  Task<> OpenScreen() override {
    NotYet("the April game of 2026");  // from that year on the game is a scene of its own, and this task never ends
    if (const Asset<Sprite>& background = HomeSceneController::Instance()->HomeBGSprite()) {
      bgImage->SetSprite(background);
      bgImage->SetNativeSize();
    }
    NotYet("the April games");  // fades the bars out with FadeMainUi(0, 0.25); the game lifts the curtain
    Manager::SceneManager::Instance()->FadeCurtainOut();
    return FadeIn();
  }

  Task<> CloseScreen() override {
    HomeSceneController::Instance()->FadeMainUi(1, 0.25f);
    return FadeOut();
  }

  static void Describe(Description& d) { d.Members<&AfMiniGameScreen::bgImage>(); }

 private:
  Ref<Image> bgImage;
};

static const HomeTab<AfMiniGameScreen> tab("AfMiniGame");
