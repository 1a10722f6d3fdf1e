// CutInController: shows the captions at the start and the end of a game, and the countdown before the end.
#pragma once

#include "engine/component.h"

class Text;

namespace AF2026 {

class CutInController : public Component {
 public:
  void ResetActive();
  Task<> PlayStartCutIn();
  void ShowCountdown(int seconds);
  void CancelFinishCutIns();  // call it when no jewel touches the line any more
  Task<> PlayFinishCutIn();
  static void Describe(Description& d);

 private:
  Task<> Show(Ref<Text> caption, double seconds);

  Ref<Text> startImage, finishImage;
  int countdown = 0;
};

}  // namespace AF2026
