// GameInitializer: the first thing that runs. It chooses the server, starts the managers that live as long as the
// program, and shows the splash, which leads to the title.
#pragma once

#include "engine/asset.h"
#include "engine/component.h"

class AudioClip;
class CanvasGroup;
class Image;

class GameInitializer : public Component {
 public:
  // Loads the pictures and sounds that are part of the application. Call it before Begin, whose first frame needs them;
  // any thread will do.
  static void ReadBuiltIn();

  // Opens the program's first scene. "Splash" starts the game as players know it; any other scene opens directly, for
  // developers.
  static Task<> Begin(std::string scene);

  void OnUpdate() override;
  static void Describe(Description& d);

 private:
  void GameInitialize();
  Task<> WaitToFade();
  void ShowLogo();
  Task<> ShowWarning();

  bool initialize = false;
  Ref<Image> splash_img;
  std::vector<Asset<AudioClip>> dedo_voice;  // one of them is played at random
  // The template of the notice before the game (a work of fiction, sound plays), shown above the loading curtain.
  Ref<CanvasGroup> warning;
};
