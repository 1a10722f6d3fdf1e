/*
 * Provides the steps from which the presenting screens build their Play: load a background, fade
 * in, show the rewards, wait for a tap. Leave comes last, because it destroys the object. The
 * steps share bg_name, the name of the picture that this screen has loaded and still has to
 * unload.
 */
#include "home/daily/login_bonus/login_bonus_screen.h"

#include "daily/item_get_windows.h"
#include "engine/answer.h"
#include "framework/controls/until_tapped.h"
#include "framework/controls/z8_button.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"
#include "shell/home_scene_controller.h"

using namespace Manager;

namespace Home {

std::string LoginBackgroundName(int login_bonus_id) { return fmt::format("login_event_bg_{}", login_bonus_id); }

// Unloads the previous picture first, so a screen can call this again for each page. A failed load
// hides the image and leaves bg_name empty.
Task<bool> LoginBonusScreen::LoadBackground(std::string name) {
  UnloadBackground();
  const Asset<Sprite> picture = co_await WithLoadingScreen(ResourceManager::Instance()->GetSpriteAsync(name));
  backgroundImage->SetSprite(picture);
  backgroundImage->SetOn(bool(picture));
  if (picture) bg_name = std::move(name);
  co_return bool(picture);
}

void LoginBonusScreen::UnloadBackground() {
  // Clearing the name makes a second call harmless. A picture whose name is in bg_name_cache stays
  // loaded.
  const std::string name = std::exchange(bg_name, "");
  if (!name.empty() && name != HomeSceneController::Instance()->bg_name_cache)
    ResourceManager::Instance()->UnloadResource(name);
}

Task<> LoginBonusScreen::FadeIn() { co_await FadeTo(*canvasGroup, 1, 0.2).SetDelay(0.3); }

Task<> LoginBonusScreen::UntilTapped() { co_await ::UntilTapped(screenButton); }

Task<> LoginBonusScreen::ShowRewards(Rewards rewards, std::string title, std::string text) {
  const Signal closed;
  Instantiate<ItemGetScrollWindow>(&object).Open(rewards, std::move(title), std::move(text),
                                                 Unowned{[closed] { closed.Give(); }});
  AudioManager::Instance()->PlaySe(CommonSE::item_get);
  co_await closed;
}

Task<> LoginBonusScreen::Leave() {
  co_await FadeTo(*canvasGroup, 0, 0.3);
  UnloadBackground();
  Destroy(object);
}

void LoginBonusScreen::Describe(Description& d) {
  using T = LoginBonusScreen;
  d.Members<&T::canvasGroup, &T::backgroundImage, &T::screenButton>();
}

}  // namespace Home
