// ExploreReadyTpBarController: the player's TP, of which the part blinks that an exploration will take.
#pragma once

#include "engine/component.h"

class Image;
class Text;

namespace Explore {

class ExploreReadyTpBarController : public Component {
 public:
  void Show(int useTp);
  void OnStart() override;  // begins to blink
  static void Describe(Description& d);

 private:
  Task<> CountDown();
  void Redraw();

  Ref<Text> tpText, tpRecoverTimeText;
  Ref<Image> tpBar, tpBarAdditive;          // what is left, over what there is
  Ref<Image> tpOverBar, tpOverBarAdditive;  // the same beyond the maximum
  int useTp = 0;
  Work counting;
};

}  // namespace Explore
