// How title and Home open the April game of the year.
#pragma once

#include "engine/asset.h"
#include "engine/callback.h"
#include "util/singleton_component.h"

class AudioClip;
class Z8Button;

// Lives on the title on the day itself and in the days after it.
class AfTitleSceneController : public SingletonComponent<AfTitleSceneController> {
 public:
  // Loads what the year's game needs on the title. Its button will be on this canvas.
  void Init(Object& uiCanvas, Callback<> loadCompleteCallback);
  void CheckShowAf();                           // adds its button, if the player may use it
  void ShowMiniGame(bool isPlaySE = true);      // opens it over the title
  static void ReturnToMiniGame();               // from a scene of its own; the title opens it again at once
  static bool IsReturning();                    // asked once by the title
  static Asset<AudioClip> PlayRandomAfVoice();  // a character calls the title; none in the first years

 private:
  Task<> Open();

  static constexpr double WAIT_SHOW_BUTTON_TIME = 1;  // by then the game's curtain covers it
  Ref<Object> canvas;
  Ref<Z8Button> _afButton;
};

namespace AfHomeSceneController {

bool CheckIsPlayedMiniGame();  // false: Home can't open it now, and a dialog leads to the title
void ShowMiniGame();           // over Home, or as a scene

}  // namespace AfHomeSceneController
