// RankGainPanel: the player's rank, and its gauge filling up with what has just been gained.
#pragma once

#include "engine/motion/tween.h"

class Image;
class Text;

class RankGainPanel : public Component {
 public:
  // gained: rank experience; text: how the panel words it. The store must have the new rank and experience already.
  // Returns the tween that fills the gauge; at the highest rank there is none.
  Tween Show(int gained, std::string_view text);
  static void Describe(Description& d);

 private:
  int ShowExp(int exp);  // shows the gauge of the rank that this much experience reaches, and returns that rank
  void ShowRankUp();

  Ref<Text> _getUserExp, _userRank, _expRemaining;
  Ref<Object> _expRemainingAto, _rankMax;
  Ref<Image> _expBar, _rankUp;
};
