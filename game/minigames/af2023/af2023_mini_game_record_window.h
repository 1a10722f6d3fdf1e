// The window with the player's best times in 2023's April game.
#pragma once

#include "engine/component.h"

class Text;
class Z8Window;

namespace Aprilfool2023 {

class Af2023MiniGameRecordWindow : public Component {
 public:
  void Open();
  void Close();
  static void Describe(Description& d);

 private:
  Ref<Z8Window> window;
  std::vector<Ref<Text>> recordTimes, rankTexts;  // by stage
};

}  // namespace Aprilfool2023
