// For developers: pours tea again and again with settings of their own. The title's menu asks for it and opens the
// scene "StoryRally". Nothing of it is stored or sent.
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
void Request();  // only with the developers' tools
}  // namespace StoryRallyMiniGameDebug

// Its three settings: milliseconds of pouring, and the limits of the line in per cent of its way. The limits push each
// other along.
class StoryRallyMiniGameDebugWindow : public Component {
 public:
  void Initialize(int pourMilliseconds, int waterLevelMin, int waterLevelMax);
  int PourMilliseconds() const { return ValueOf(0); }
  int WaterLevelMin() const { return ValueOf(1); }
  int WaterLevelMax() const { return ValueOf(2); }

  // Both levels in per cent of the glass. True: once more, false: back to the title.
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
