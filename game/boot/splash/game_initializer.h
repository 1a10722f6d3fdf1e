// GameInitializer: the first thing that runs. It chooses the server, starts what lasts until the end, and plays the
// splash, which leads to the title.
#pragma once

#include "engine/asset.h"
#include "engine/component.h"

class AudioClip;
class CanvasGroup;
class Image;

class GameInitializer : public Component {
 public:
  // Reads the application's own pictures and sounds, on any thread: before Begin, whose first frame would wait for
  // them.
  static void ReadBuiltIn();

  // Opens the program's first scene. Any other than "Splash" is left as it is: for those who work on it.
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
  std::vector<Asset<AudioClip>> dedo_voice;  // one of them is heard
  Ref<CanvasGroup> warning;                  // the template of a notice that lies above the curtain
};
