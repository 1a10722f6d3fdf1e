// Lets developers play the tea minigame repeatedly with their own settings. The title's debug menu calls Request and
// opens the scene "StoryRally". Nothing is saved or sent.
#pragma once

#include "engine/answer.h"
#include "engine/component.h"

class InputField;
class Slider;
class Text;
class Toggle;
class Z8Button;

namespace StoryRally {

enum class StoryRallyMiniGameRank : int32_t;

namespace StoryRallyMiniGameDebug {
// Outlives accounts: the developers'.
inline bool IsRequested = false;
void Request();  // does nothing unless the developers' tools are on
}  // namespace StoryRallyMiniGameDebug

// The window with three settings: the pouring time in milliseconds, and the lower and upper limit for the line in per
// cent of the cup. The upper limit can't be below the lower one: moving one moves the other along.
class StoryRallyMiniGameDebugWindow : public Component {
 public:
  void Initialize(int pourMilliseconds, int waterLevelMin, int waterLevelMax);
  int PourMilliseconds() const { return ValueOf(0); }
  int WaterLevelMin() const { return ValueOf(1); }
  int WaterLevelMax() const { return ValueOf(2); }

  // Stopped and line: in per cent of the cup. Returns true to play again, and false to return to the title.
  Task<bool> ShowResult(StoryRallyMiniGameRank rank, float stopped, float line);

  static void Describe(Description& d);

 private:
  int ValueOf(size_t setting) const;
  void ShowValues();
  void OnChanged(size_t setting);
  void OnRetry();
  void OnFold();
  void OnLoop(bool goesOn);

  std::vector<Ref<Slider>> sliders;
  std::vector<Ref<InputField>> fields;
  std::vector<Ref<Text>> labels;
  Ref<Text> resultText, warningText, foldLabel, retryLabel;
  Ref<Object> settingGroup;
  Ref<Z8Button> retryButton;
  Ref<Toggle> loopPlayToggle;
  Signal retry;
};

}  // namespace StoryRally
