// What is seen in a stage of a duo battle beside the pair: its disaster, hits, the experience that flies to the
// counter, and the cut-in of a great success. Each only plays.
#pragma once

#include "core/geometry.h"
#include "engine/component.h"
#include "events/duo_battle/duo_battle_saves.h"

class MiniCharaSkillCutInRenderer;
class RawImage;
class Z8MiniKyara;

namespace DuoBattle {

class DuoBattleDisaster : public Component {
 public:
  static std::string FileOf(const DuoBattleDisasterInfo& disaster);
  void Initialize(const DuoBattleDisasterInfo& disaster);  // in place of the former
  void Lose();

  static void Describe(Description& d);

 private:
  Ref<Object> disasterParent, loseEffect;
  Ref<Z8MiniKyara> disaster;
};

class DuoBattleDamageEffect : public Component {
 public:
  void PlayEffect(std::string_view seName);  // three hits, each near a place of its own
  static void Describe(Description& d);

 private:
  Task<> PlayHits(std::string seName);

  std::vector<float> placesX;  // around which the hits fall
  float spread = 30;
};

class DuoBattleExpEffect : public Component {
 public:
  Task<> Play(MiniGameResult result);  // ends as it reaches the counter
  void Hide();
  static void Describe(Description& d);

 private:
  std::vector<Ref<Object>> expEffects, expEffectMoves;  // by the result
  Ref<Object> expMoveTransform;
};

// A band opens across the screen, in which both perform their skills.
class DuoBattleSkillCutIn : public Component {
 public:
  Task<> Initialize(Manager::MissionCharaId left, Manager::MissionCharaId right);
  Task<> Play();  // ends while the band is still open; it closes by itself
  void Hide();
  static void Describe(Description& d);

 private:
  void Resize(float height, double seconds);
  Task<> Close();

  Ref<Object> band;
  Ref<RawImage> rawImageLeftChara, rawImageRightChara;
  float openHeight = 460;
  Ref<MiniCharaSkillCutInRenderer> left, right;
  Work closing;
};

}  // namespace DuoBattle
