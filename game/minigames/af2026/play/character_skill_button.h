// CharacterSkillButton: the gauge that fills when jewels merge, and the button that uses it for the character's skill.
#pragma once

#include "engine/component.h"

class Image;
class Object;
class Z8Button;

namespace AF2026 {

class MainGameManager;

class CharacterSkillButton : public Component {
 public:
  void Init(MainGameManager& manager);  // resets the button for a new game, and ends a running skill
  void UpdateSkillUI();                 // call it in each frame
  void TellGaugeIsFull();
  void UseSkill();

  // The direction of the gauge's edge, seen from its lower right corner, in degrees.
  static float TipAngle(float fillAmount);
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
