// The parts of the header: the stamina gauge, the treasure counters, and the panel that slides out of the screen.
#pragma once

#include "training/views/marks.h"

namespace Ikusei {

// The bar is green, yellow up to 60, and blinks red up to 30. Stamina above the maximum is drawn over it.
class StaminaGauge : public Component {
 public:
  void SetStamina(int num);  // the bar moves to the new value
  void SetMaxStamina(int num);
  static void Describe(Description& d);

 private:
  void Draw(float stamina);

  Ref<Image> staminaBar, exceedStaminaBar;
  Ref<Text> staminaText;
  int currentStamina = 100, maxStamina = 100;
  Tween staminaTweener, staminaFadeTweener;
};

class TreasureCounter : public Component {
 public:
  void SetDropNum(int numN, int numR);
  int CountOf(DropItemType type) const { return counts[type == DropItemType::Rare]; }
  Tween DropItem(ItemDrop drop);  // a box appears and flies to its counter, which then shows the new count
  void CompleteDropAnimetion() { dropAnimeSeq.Complete(); }
  static void Describe(Description& d);

 private:
  void SetCount(bool isRare, int count);

  std::array<Ref<Text>, 2> treasureNum;  // for normal and rare ones
  std::array<Ref<Object>, 2> tresurePos;
  Ref<Image> moveTresureBox;
  Ref<Object> dropParticle;
  std::array<int, 2> counts{};
  Sequence dropAnimeSeq;
};

// A panel that slides up out of the screen by viewMoveHeight when it is hidden.
class SlidingPanel : public Component {
 public:
  void MoveIn(double duration) { MoveTo(0, duration); }
  void MoveOut(double duration) { MoveTo(viewMoveHeight, duration); }
  static void Describe(Description& d);

 private:
  void MoveTo(float y, double duration);

  float viewMoveHeight = 120;
  Tween viewMoveTweener;
};

}  // namespace Ikusei
