// The gauge for the coins that the player has given in total, with a reward at each step.
#pragma once

#include "engine/asset.h"
#include "engine/component.h"

class Image;
class Sprite;
class Text;

namespace AF2025 {

// Returns how far `total` coins fill the gauge, from 0 to 1. Each of at most four steps has a fixed place on it; the
// last one is the end.
float CalcGaugePercent(std::span<const int> needCounts, int total);

class RewardBalloon : public Component {
 public:
  void Init(const Asset<Sprite>& rewardIcon, int costItemCount, bool isGet);
  void SetGet(bool isGet);
  static void Describe(Description& d);

 private:
  Ref<Image> picture;
  Ref<Text> needCountText;
  Ref<Object> gotMark;
};

class GiftGauge : public Component {
 public:
  void Init();
  void UpdateUI();
  static void Describe(Description& d);

 private:
  Ref<Text> titleText, costItemLabel, haveCountText;
  Ref<Image> gauge, coinIcon;
  std::vector<Ref<RewardBalloon>> balloons;  // one for each step
};

}  // namespace AF2025
