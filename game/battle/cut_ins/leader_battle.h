// MissionLeaderBattleView: the two leaders charge their power and fire at each other, the player's in the lower half of
// the screen, the rival's or the disaster in the upper one.
#pragma once

#include "battle/fighter.h"
#include "core/geometry.h"
#include "engine/component.h"

class CutInStage;
class FigureFilm;
class Image;
class Particles;
class RawImage;
class Z8MiniKyara;

namespace Mission {

class DisasterCutInData;

// One half of the screen, with what it shows of characters and disasters alike: the stage slides in, a flash, a
// close-up, and the end in light.
class LeaderBattleSide : public Component {
 public:
  virtual void PlayAnimation();
  void FaceLeft();
  static void Describe(Description& d);

  std::function<void()> onCovered;  // called when the battlefield can't be seen any more

 protected:
  void Prepare(Vec2 size);
  void At(double frames, std::function<void()> step);  // runs the step after so many frames, 30 a second
  void AddFigure(std::string_view name, Colour auraColour, Vec2 position = {});
  Ref<Particles> Add(const Particles* effect, Vec2 position = {}, float scale = 1, int order = 100);

  Ref<Object> cameramanParent;
  Ref<RawImage> film;
  Ref<Image> bgImage, whiteCurtain, blackCurtain, beamFade;

  Ref<CutInStage> stage;
  Ref<Z8MiniKyara> figure;  // null if it isn't loaded
  Ref<FigureFilm> figureFilm;
  std::vector<Ref<Particles>> chargeParticleList;
  Ref<Particles> chargeLeaderParticle, dustParticle;
};

class MissionLeaderBattleCameraman : public LeaderBattleSide {
 public:
  // members: the player's. Their magic charges the shown leader, even if that is the rival's.
  void Initialize(const MissionCharacterInfo& leader, std::span<const MissionCharacterInfo> members, CampType camp,
                  Vec2 size);
  void PlayAnimation() override;

 private:
  void Aim();
  float StopTime() const;  // the normalised time of the attack's motion at which its pose is held

  MissionCharacterInfo leader;
  CampType camp{};
  Ref<Particles> footMahoujinParticle, beamMahoujinParticle, beamParticle;
};

class MissionDisasterLeaderBattleCameraman : public LeaderBattleSide {
 public:
  void Initialize(const DisasterCutInData* staging, int modelId, int form, Vec2 size);
  void PlayAnimation() override;

 private:
  const DisasterCutInData* data = nullptr;
  Ref<Particles> mainParticle, eyeParticle;
};

class MissionLeaderBattleView : public Component {
 public:
  // Against a rival's leader. members: the player's; screen: its size in canvas units.
  void Initialize(const MissionCharacterInfo& own, const MissionCharacterInfo& rival,
                  std::span<const MissionCharacterInfo> members, Vec2 screen);
  // Against a disaster. staging: DisasterCutInData::Find(modelId, form).
  void Initialize(const MissionCharacterInfo& own, const DisasterCutInData* staging, int modelId, int form,
                  std::span<const MissionCharacterInfo> members, Vec2 screen);
  void PlayAnimation();  // the beams fire after 4.75 seconds
  void Hide() { object.SetActive(false); }

  std::function<void()> onCovered;

  static void Describe(Description& d);

 private:
  void Place(LeaderBattleSide& side, float y);

  Ref<Object> sidesParent;
  Ref<Image> disasterBorderImage;
  std::vector<Ref<LeaderBattleSide>> sides;  // the player's own side first
};

}  // namespace Mission
