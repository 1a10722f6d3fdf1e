// CharacterSkillButton: the gauge that merging fills, and the character's skill that it pays for.
#pragma once

#include "engine/component.h"

class Image;
class Object;
class Z8Button;

namespace AF2026 {

class MainGameManager;

class CharacterSkillButton : public Component {
 public:
  void Init(MainGameManager& manager);  // for a new game; ends a skill that still runs
  void UpdateSkillUI();                 // each frame
  void TellGaugeIsFull();
  void UseSkill();

  static float TipAngle(float fillAmount);  // of the gauge's edge, in degrees about its lower right corner
  static void Describe(Description& d);

 private:
  Task<> SkillAction();
  Task<> RunSkill();
  void UpdateSkillPointCap(float fillAmount);

  Ref<MainGameManager> manager;
  Ref<Object> skillPointCapRect;
  Ref<Z8Button> skillButton;
  Ref<Image> skillPointFillImage, skillFrameImage, characterIconFrameImage;
  Work action;
};

}  // namespace AF2026
