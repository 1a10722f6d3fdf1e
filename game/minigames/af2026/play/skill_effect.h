// SkillEffect: the effects of the skills. Each effect calls its action at the moment when the jewels should change.
#pragma once

#include "core/geometry.h"
#include "minigames/af2026/af2026_util.h"

class Particles;
class Text;

namespace AF2026 {

class SkillEffect : public Component {
 public:
  void Init(SkillType skill, Manager::CharaId charaId);  // also ends the current effects
  void SkillPointMaxEffect(bool isActive);               // the glow of a full gauge
  void PlaySkillUseParticle();
  Task<> PlayCutIn();
  Task<> PlayJewelLevelUpEffect(Vec2 jewel, std::function<void()> levelUpAction);
  Task<> PlayRerollEffect(Vec2 jewel, std::function<void()> rerollAction);
  Task<> PlaySkillShakeEffect(double seconds, std::function<void()> shakeAction);
  // deleteAction returns the places of the deleted jewels.
  Task<> PlayDeleteJewelEffect(std::function<std::vector<Vec2>()> deleteAction);
  void Burst(Vec2 place, Colour colour, float size);  // sparks around a jewel; size: its radius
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
