// MissionGaugeView: how the battle stands. In a rival battle a bar for each position and one for the leaders; against a
// disaster its HP.
#pragma once

#include "engine/component.h"
#include "engine/motion/tween.h"
#include "mission/battle/playback.h"

class CanvasGroup;
class Image;
class Particles;
class Text;

namespace Mission {

// The bar of a position: the player's part grows from the left, the rival's from the right.
class MissionTrainingGauge : public Component {
 public:
  void Initialize();
  void GrowBar(float share, CampType camp);  // the camp's bar grows until it fills this share of its width
  void GoOut();                              // the gauge disappears, and its light flies to the middle
  static void Describe(Description& d);

 private:
  Ref<Object> gaugeObject;
  Ref<Image> ownBar, rivalBar, ownFlash, rivalFlash;
  Ref<Particles> lastParticle;
  Ref<Object> slideParticle;
  Tween ownGrowth, rivalGrowth;
};

class MissionGaugeView : public Component {
 public:
  void Initialize(const Playback& playback);
  void PlayAnimation();
  // These let the gauge of a position grow: for one hit, which counts for `camp`, or for the skill of the player's
  // member at this place (1 to 9). They do nothing for the leader (place 0) or against a disaster.
  void AddTrainingBarSmallAttack(int place, CampType camp);
  void AddTrainingBarSkill(int place);
  Vec3 GaugeLeftEnd(PositionType position) const;  // in world space
  void HideLeaderBattleGauge();
  void SkipToResult() { object.SetActive(false); }

  static void Describe(Description& d);

 private:
  void PlayTrainingAnimation();
  void PlayDisasterAnimation();
  void Grow(PositionType position, float by, CampType camp);
  void ShowLeaderBars(float ownShare);
  void Clash();
  void FillDisasterGauge();
  void AnimateDisasterGauge(int beforeHp, int afterHp);
  void ShowHp(int hp);
  float HpShare(int hp) const;

  Ref<CanvasGroup> canvasGroup, disasterCanvasGroup;
  Ref<Object> trainingObject, disasterObject, leaderBattleGauge, leaderSpark;
  std::vector<Ref<MissionTrainingGauge>> gauges;  // sky, land, sea
  Ref<Image> leaderOwnBar, leaderRivalBar, disasterBar, disasterDamageBar;
  Ref<Text> disasterHp;
  Ref<Particles> leaderSpreadParticle;

  const Playback* playback = nullptr;
  std::optional<GaugeShares> shares;
  std::array<std::array<float, 3>, 4> filled{};  // indexed by position and camp
  Tween disasterHpTweener;
};

}  // namespace Mission
