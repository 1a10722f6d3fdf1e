// MissionMemberSkillCutInView: a band opens over one position of the field. It shows the member whose skill works in
// this phase, the skill's name, and what the skill has done: its power, or the mark of another effect.
#pragma once

#include "battle/fighter.h"
#include "engine/asset.h"
#include "engine/component.h"

class DigitRow;
class Image;
class MiniCharaSkillCutInRenderer;
class Particles;
class RawImage;
class Sprite;
class Text;

namespace Mission {

class MissionMemberSkillCutInView : public Component {
 public:
  // `members` are those of one position whose skills work, in the order of the phases; their figures and effects must
  // be loaded. The view places itself over their position of the field.
  Task<> Initialize(std::vector<MissionCharacterInfo> members, PositionType position);
  void PlayAnimation(int phase);  // from 1; takes three seconds
  void SkipToResult();

  // Hides the members on the field while the band covers them, and shows them again.
  std::function<void(bool isShown)> showMembers;
  std::function<Vec3()> gaugeEnd;  // returns where a skill's power flies to, in world space. May be empty
  std::function<void(int place)> onPowerReachedGauge;  // with the member's place, 1 to 9 (see fighter.h)

  static void Describe(Description& d);

 private:
  Task<> Prepare(int phase);
  void OpenBand();
  void CloseBand();
  void ShowName(const MissionCharacterInfo& member);
  void ShowEffect(const MissionCharacterInfo& member);
  void ShowMark(BuffType type);
  void SendPowerToGauge(int place);

  Ref<Object> band, cameramanParent;
  Ref<RawImage> cutInImage;
  Ref<Text> skillNameText;
  Ref<Image> skillNameUnderLineImage, cutInObiTop, cutInObiUnder, effectImage;
  Ref<Particles> textStarParticle, gaugeChargeParticle, gaugePointParticle;
  Ref<Object> gaugeSideParticle;
  Ref<DigitRow> skillPower;
  std::vector<Asset<Sprite>> effectSprites;  // the marks of better skills, more items, higher scores and shields

  std::vector<MissionCharacterInfo> members;
  Ref<MiniCharaSkillCutInRenderer> memberSkillCameraman;
  float originalMaskHeight = 460;
};

}  // namespace Mission
