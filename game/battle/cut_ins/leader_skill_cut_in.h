// MissionLeaderSkillCutInView: a slanting band opens over the whole screen and shows the leader using their skill,
// whose name is spelled out letter by letter. A white flash ends it.
#pragma once

#include "battle/fighter.h"
#include "core/geometry.h"
#include "engine/component.h"

class CutInStage;
class Image;
class Particles;
class RawImage;
class Text;
class Z8MiniKyara;

namespace Mission {

// A skill's name in one or two lines, whose letters fall into their places.
class MissionLeaderSkillNameText : public Component {
 public:
  void Initialize(std::string_view skillName2Line);
  void PlayAnimation();
  static void Describe(Description& d);

 private:
  void PlaceLetters(std::string_view line, float y);

  Ref<Text> letterTemplate;
  Ref<Particles> starParticle;
  float lineHeight = 92;
  std::vector<Ref<Text>> charObjList;
};

class MissionLeaderSkillCutInView : public Component {
 public:
  void Initialize(const MissionCharacterInfo& leader, Vec2 screen);  // the leader's figure and effects must be loaded
  void PlayAnimation();                                              // takes three seconds
  void SkipToResult();

  // Hides the fighters while the band covers them, and shows them again.
  std::function<void(bool isShown)> showFighters;

  static void Describe(Description& d);

 private:
  void PlayStage();
  void OpenBand();
  void ShowBorders(float share);  // share: 0 is closed, 1 fully open
  void Close();

  Ref<RawImage> leaderSkillCutInImage;
  Ref<Image> leaderSkillFadeImage, leaderSkillCutInLeftEdgeImage, leaderSkillCutInRightEdgeImage;
  Ref<MissionLeaderSkillNameText> leaderSkillNameText;
  Ref<Object> cameramanParent;

  MissionCharacterInfo leader;
  bool skill_motion_trigger = false;  // the skill has a motion of its own, which begins at once
  Ref<CutInStage> leaderSkillCameraman;
  Ref<Z8MiniKyara> miniChara;
  Ref<Particles> bgParticle, mainParticle, mahoujinParticle;
};

}  // namespace Mission
