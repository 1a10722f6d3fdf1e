// How the title and Home open this year's April game.
#pragma once

#include "engine/asset.h"
#include "engine/callback.h"
#include "util/singleton_component.h"

class AudioClip;
class Z8Button;

// The April game's button on the title. It exists on 1 April and in the days after it.
class AfTitleSceneController : public SingletonComponent<AfTitleSceneController> {
 public:
  // Loads what this year's game needs on the title. Its button is created on uiCanvas.
  void Init(Object& uiCanvas, Callback<> loadCompleteCallback);
  void CheckShowAf();                       // adds the button if the player may use it
  void ShowMiniGame(bool isPlaySE = true);  // opens the game over the title
  // For games with a scene of their own: returns to the title, which opens the game again at once.
  static void ReturnToMiniGame();
  static bool IsReturning();                    // whether ReturnToMiniGame was called; resets that
  static Asset<AudioClip> PlayRandomAfVoice();  // a random character's title call; null for the first years' games

 private:
  Task<> Open();

  static constexpr double WAIT_SHOW_BUTTON_TIME = 1;  // seconds until the game's curtain covers the button
  Ref<Object> canvas;
  Ref<Z8Button> _afButton;
};

namespace AfHomeSceneController {

// If Home can't open the game now, shows a dialog that leads to the title, and returns false.
bool CheckIsPlayedMiniGame();
void ShowMiniGame();  // opens the game over Home, or loads its scene

}  // namespace AfHomeSceneController
