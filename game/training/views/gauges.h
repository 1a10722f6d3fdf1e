// The parts of the header: the stamina gauge, the treasure counters, and the panel that slides out of the screen.
#pragma once

#include "training/views/marks.h"

namespace Ikusei {

// Green, yellow from 60 down, and red and blinking from 30 down. What exceeds the maximum lies over it.
class StaminaGauge : public Component {
 public:
  void SetStamina(int num);  // it moves there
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
  Tween DropItem(ItemDrop drop);  // a box appears and flies into its counter, which then shows the count
  void CompleteDropAnimetion() { dropAnimeSeq.Complete(); }
  static void Describe(Description& d);

 private:
  void SetCount(bool isRare, int count);

  std::array<Ref<Text>, 2> treasureNum;  // normal, rare
  std::array<Ref<Object>, 2> tresurePos;
  Ref<Image> moveTresureBox;
  Ref<Object> dropParticle;
  std::array<int, 2> counts{};
  Sequence dropAnimeSeq;
};

// Shown, it lies at its anchors; hidden, so much higher.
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
