// ExploreReadyTpBarController: the bar with the player's TP. The part that the exploration will cost blinks.
#pragma once

#include "engine/component.h"

class Image;
class Text;

namespace Explore {

class ExploreReadyTpBarController : public Component {
 public:
  void Show(int useTp);
  void OnStart() override;  // starts the blinking
  static void Describe(Description& d);

 private:
  Task<> CountDown();
  void Redraw();

  Ref<Text> tpText, tpRecoverTimeText;
  Ref<Image> tpBar, tpBarAdditive;          // the TP that will be left, in front of the current TP
  Ref<Image> tpOverBar, tpOverBarAdditive;  // the same for TP above the maximum
  int useTp = 0;
  Work counting;
};

}  // namespace Explore
