// MiniCharaSkillCutInRenderer: films the cut-in of a character's skill into a texture, for a screen to show.
//
//   auto& cutIn = Instantiate<MiniCharaSkillCutInRenderer>(&object);
//   band->SetTexture(co_await cutIn.Initialize(id));      // with the character's effects loaded beforehand
//   co_await Seconds(cutIn.PlayAnimation(true));
//   cutIn.Hide();
#pragma once

#include "engine/asset.h"
#include "engine/component.h"
#include "figures/mini/cut_in_motion.h"

class Camera;
class FigureFilm;
class Particles;
class RenderTexture;
class Z8MiniKyara;

class MiniCharaSkillCutInRenderer : public Component {
 public:
  // May be called again for another character. The effects TeamSkillBg and BattleMagicCircle are only shown if they are
  // loaded.
  virtual Task<Asset<RenderTexture>> Initialize(Manager::MissionCharaId missionCharaId);
  // Returns the length in seconds. Without the skill's effect the camera only sweeps over the face. The token has no
  // effect.
  virtual float PlayAnimation(bool isSkillEffect, CancelToken skipToken = {});
  void SetUp();  // puts everything where the cut-in starts
  void Hide() { object.SetActive(false); }

  static void Describe(Description& d);

 protected:
  Ref<Camera> camera;
  Vec2 renderTextureSize;
  Ref<Object> bgParticleParent, mahoujinParticleParent, skillParticleParent;
  Ref<FigureFilm> film;

  Ref<Z8MiniKyara> miniChara;
  Ref<Particles> bgParticle, mahoujinParticle;
  std::vector<Ref<Particles>> skillParticle;
  Mission::MemberCutInMotionInfo motionInfo;
  Manager::CharaId charaId{};
  Colour auraColor;
  float baseCameraSize = 1;

 private:
  void PreparePictures();
  void DestroyCast();
  void EndTweens();
  void At(double timing, std::function<void()> action);  // timing: in frames, as in the master data
  std::vector<Object*> FollowersOfCamera() const;        // the camera and the background, which moves with it
  void ScheduleFigure();
  void ScheduleCamera();
  void ScheduleMagicCircle();
  void FadeAura();
  void Shake();
};
