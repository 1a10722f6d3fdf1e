// ForgingBattleResult: who has won. The player's characters cheer or hang their heads, and the damage counts up.
#pragma once

#include "core/geometry.h"
#include "data/forging/battle.h"
#include "engine/component.h"

class CanvasGroup;
class Text;
class Z8MiniKyara;

namespace Forging {

class ForgingBattleResult : public Component {
 public:
  Task<> Display();  // ends with the player's tap
  void OnTouch() { touched = true; }
  static void Describe(Description& d);

 private:
  Task<> CreateCharacters();
  Task<> CountDamage();

  Ref<CanvasGroup> whiteOutTransition, totalDamage;
  Ref<Object> touchScreen, winEffect, loseEffect, winRays, confettiParticle, figures;
  Ref<Text> damageText;
  std::vector<Ref<Z8MiniKyara>> miniCharas;
  bool touched = false;
};

// Where a member stands in the result, which has a row for each position that has fought. Slot 0, the leader, stands in
// front.
Vec2 ResultPlace(int row, int rows, int slot);

}  // namespace Forging
