// The scene "AF2025Live": a character's live stream, with the viewers' comments. It sets its own volumes, and restores
// the player's when it ends in any way.
#pragma once

#include "engine/component.h"

namespace AF2025 {

class StorySceneUIController;
class StreamStoryPlayer;

class StoryController : public Component {
 public:
  void OnStart() override;
  void OnAppPause(bool paused) override;
  void OnDestroy() override;
  static void Describe(Description& d);

 private:
  Task<> Run();
  Task<bool> Prepare();
  void Cancel();

  Ref<StreamStoryPlayer> streamStoryPlayer;
  Ref<StorySceneUIController> storySceneUIController;
  Work run;
  double startPauseTime = 0;
};

}  // namespace AF2025
