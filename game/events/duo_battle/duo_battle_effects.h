// The effects in a stage of a duo battle: the disaster, hits, the experience that flies to the counter, and the cut-in
// of a great success. They only play animations and decide nothing.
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
  void Initialize(const DuoBattleDisasterInfo& disaster);  // replaces the previous disaster
  void Lose();

  static void Describe(Description& d);

 private:
  Ref<Object> disasterParent, loseEffect;
  Ref<Z8MiniKyara> disaster;
};

class DuoBattleDamageEffect : public Component {
 public:
  void PlayEffect(std::string_view seName);  // plays three hits, each near one of placesX
  static void Describe(Description& d);

 private:
  Task<> PlayHits(std::string seName);

  std::vector<float> placesX;  // the horizontal positions around which the hits appear
  float spread = 30;
};

class DuoBattleExpEffect : public Component {
 public:
  Task<> Play(MiniGameResult result);  // ends when the experience reaches the counter
  void Hide();
  static void Describe(Description& d);

 private:
  std::vector<Ref<Object>> expEffects, expEffectMoves;  // one for each possible result
  Ref<Object> expMoveTransform;
};

// A band across the screen in which both characters perform their skills.
class DuoBattleSkillCutIn : public Component {
 public:
  Task<> Initialize(Manager::MissionCharaId left, Manager::MissionCharaId right);
  Task<> Play();  // ends while the band is still open; the band then closes by itself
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
