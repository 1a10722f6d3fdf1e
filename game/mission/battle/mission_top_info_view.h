// MissionTopInfoView: a banner above a battle between two players. A bar fills, then a mark tells what the leader's
// skill does to the party.
#pragma once

#include "battle/fighter.h"
#include "core/geometry.h"
#include "engine/component.h"

class Image;
class Sprite;

namespace Mission {

class MissionTopInfoEffectObj : public Component {
 public:
  void Initialize(BuffType effect);
  void PlayAnimation();
  static void Describe(Description& d);

 private:
  void PopIn(const Ref<Image>& image, double at);
  void Bob();

  Ref<Image> effectImage, upImage;
  std::vector<Asset<Sprite>> effectSprites;  // for better parameters, better skills, and protection
};

class MissionTopInfoView : public Component {
 public:
  void Initialize(const MissionCharacterInfo& leader);
  void PlayAnimation();  // starts together with the battle's timeline
  void Hide() { object.SetActive(false); }
  static void Describe(Description& d);

 private:
  Ref<Image> redBarImage;
  Ref<Object> effectParent;
  Ref<MissionTopInfoEffectObj> leaderSkillEffectObj;
  Vec2 originalBarSize;
};

}  // namespace Mission
