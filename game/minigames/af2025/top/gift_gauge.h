// The gauge that all gifts of the player fill, with a present at each step.
#pragma once

#include "engine/asset.h"
#include "engine/component.h"

class Image;
class Sprite;
class Text;

namespace AF2025 {

// How much of the gauge so many coins fill. Each step has its place on it, the last one the end; at most four steps.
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
  std::vector<Ref<RewardBalloon>> balloons;  // of the steps 1, 2, ...
};

}  // namespace AF2025
