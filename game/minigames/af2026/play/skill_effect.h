// SkillEffect: how the skills look. It calls an action at the moment at which the jewels change.
#pragma once

#include "core/geometry.h"
#include "minigames/af2026/af2026_util.h"

class Particles;
class Text;

namespace AF2026 {

class SkillEffect : public Component {
 public:
  void Init(SkillType skill, Manager::CharaId charaId);  // also ends what plays
  void SkillPointMaxEffect(bool isActive);               // the glow of a full gauge
  void PlaySkillUseParticle();
  Task<> PlayCutIn();
  Task<> PlayJewelLevelUpEffect(Vec2 jewel, std::function<void()> levelUpAction);
  Task<> PlayRerollEffect(Vec2 jewel, std::function<void()> rerollAction);
  Task<> PlaySkillShakeEffect(double seconds, std::function<void()> shakeAction);
  Task<> PlayDeleteJewelEffect(std::function<std::vector<Vec2>()> deleteAction);  // gives where the jewels lay
  void Burst(Vec2 place, Colour colour, float size);
  static void Describe(Description& d);

 private:
  Task<> PlayAt(Ref<Particles> effect, Vec2 place, double delay, double length, std::function<void()> action);

  Ref<Particles> skillPointMaxParticle, skillUseParticle, skillJewelLevelUpParticle, skillRerollParticle,
      skillShakeParticle, skillDeleteParticle;
  Ref<Object> skillCutIn, cutInFigure, burstTemplate, burstParent;
  std::vector<Ref<Image>> cutInBands;
  Ref<Image> charaImage;
  Ref<Text> skillName;
};

}  // namespace AF2026
