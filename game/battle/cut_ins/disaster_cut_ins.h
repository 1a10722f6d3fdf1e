// The cut-ins of a disaster: its entrance, and what a battle has done to it.
#pragma once

#include "core/geometry.h"
#include "engine/component.h"

class CutInStage;
class DigitRow;
class Image;
class Particles;
class RawImage;
class Text;
class Z8MiniKyara;

namespace Mission {

class DisasterCutInData;

// A disaster's figure before a curtain of its colour. What the Initialize functions take:
//   staging         DisasterCutInData::Find(modelId, form); null leaves out its effects and movements
//   modelId, form   name the figure: see DisasterCutInData::ModelNameOf
//   screen          the size that the cut-in fills, in canvas units
class DisasterCutIn : public Component {
 public:
  void SkipToResult() { object.SetActive(false); }
  static void Describe(Description& d);

 protected:
  void Prepare(const DisasterCutInData* staging, Vec2 screen);
  Ref<Particles> AddFront(std::string_view name);      // adds an effect in front of the picture
  void At(double frames, std::function<void()> step);  // runs the step after so many frames, 30 a second
  void PlaySwitching();                                // plays the effect that accompanies a change of the picture

  Ref<Object> cameramanParent, frontParticle;
  Ref<RawImage> rawImage;
  Ref<Image> curtain;

  const DisasterCutInData* data = nullptr;
  Ref<CutInStage> cameraman;
  Ref<Particles> switchingParticle;
};

class MissionDisasterStartCutIn : public DisasterCutIn {
 public:
  void Initialize(const DisasterCutInData* staging, int modelId, int form, const std::string& name, Vec2 screen);
  void PlayAnimation();  // takes nearly four seconds
  static void Describe(Description& d);

 private:
  void ShowScreen(bool isShown);

  Ref<Text> nameText;
  Ref<Z8MiniKyara> disaster;
  std::vector<Ref<Particles>> innerCutInParticle;
};

class MissionDisasterClosingCutIn : public DisasterCutIn {
 public:
  // `staging` belongs to `form`; `closing` stages what happens to it: the change into `afterForm` or, if that is 3, its
  // defeat.
  void Initialize(const DisasterCutInData* staging, const DisasterCutInData* closing, int modelId, int form,
                  int afterForm, int damage, Vec2 screen);
  void PlayAnimation();  // takes three seconds for a defeat, else four and a half
  static void Describe(Description& d);

 private:
  void Fall();
  void Change();

  Ref<DigitRow> damageNum;
  const DisasterCutInData* closingData = nullptr;
  bool isKnockDown = false;
  Ref<Z8MiniKyara> beforeDisaster, afterDisaster;
  std::vector<Ref<Particles>> particle;
};

}  // namespace Mission
