// BattleTitle: "勝利！" or "惜敗・・・" in letters that fall into their places, with light or rain behind them.
#pragma once

#include "engine/component.h"

class BattleTitle : public Component {
 public:
  void Play(bool isWin);  // takes two seconds; the title stays until it is hidden
  static void Describe(Description& d);

 private:
  Ref<Object> winObjects, loseObjects;
};
