/*
 * Plays a disaster's entrance and the outcome of the battle as steps timed in film frames.
 * Prepare, shared by both, sets up a stage that films into the raw image, colours the curtain and
 * adds the switching effect. Initialize must come first: it builds the figures and effects and
 * leaves the object hidden. PlayAnimation shows it and schedules the steps, which end by hiding it
 * again. Staging data may be null; its effects and camera moves are then left out.
 */
#include "battle/cut_ins/disaster_cut_ins.h"

#include "battle/cut_ins/cut_in_stage.h"
#include "battle/digit_row.h"
#include "battle/disaster_cut_in_data.h"
#include "engine/draw/image.h"
#include "engine/draw/raw_image.h"
#include "engine/motion/tween.h"
#include "engine/particles/particles.h"
#include "engine/text/text.h"
#include "figures/mini/mini_chara_util.h"
#include "figures/mini/z8_mini_kyara.h"
#include "resources/audio_manager.h"

namespace Mission {

using MiniCharaUtil::PlayParticle;
using MiniCharaUtil::PlayParticles;

static const KnownComponent<MissionDisasterStartCutIn> knownMissionDisasterStartCutIn;
static const KnownComponent<MissionDisasterClosingCutIn> knownClosing;

// Also the base for FollowPath, so a scale of 1 in the data gives the framing that Prepare starts
// with.
static constexpr float baseCameraSize = 15;
static constexpr Vec2 middle{0, 8};

// ---- both cut-ins

void DisasterCutIn::Prepare(const DisasterCutInData* staging, Vec2 screen) {
  data = staging;
  cameraman = Instantiate<CutInStage>(cameramanParent.Get());
  cameraman->Film(*rawImage, screen);
  cameraman->Look(middle, baseCameraSize);
  if (!data) return;
  curtain->SetColour(data->backgroundColor);
  switchingParticle = AddFront(data->switchingParticleName);
}

// These effects lie outside the stage, so they are scaled from figure units to the picture's.
Ref<Particles> DisasterCutIn::AddFront(std::string_view name) {
  constexpr float unit = 42;  // the size of a figure's unit in the picture
  Particles* const effect =
      MiniCharaUtil::InstantiateParticleNotDestroy(GetParticleResource(name), *frontParticle, 0, 0);
  if (effect) effect->object.SetLocalScale(unit);
  return effect;
}

// Frames count from this call, so steps set up together share one clock.
void DisasterCutIn::At(double frames, std::function<void()> step) {
  DelayedCall(*this, frames * filmFrame, std::move(step));
}

void DisasterCutIn::PlaySwitching() {
  PlayParticle(switchingParticle);
  Manager::AudioManager::Instance()->PlaySe("disaster_appearance1_se");
}

void DisasterCutIn::Describe(Description& d) {
  using T = DisasterCutIn;
  d.Members<&T::cameramanParent, &T::frontParticle, &T::rawImage, &T::curtain>();
}

// ---- its entrance

void MissionDisasterStartCutIn::Initialize(const DisasterCutInData* staging, int modelId, int form,
                                           const std::string& name, Vec2 screen) {
  Prepare(staging, screen);
  nameText->SetText(name);
  disaster = cameraman->AddFigure(DisasterCutInData::ModelNameOf(modelId, form));
  if (data)
    for (const std::string& effect : data->startData.innerCutInParticleName)
      innerCutInParticle.push_back(cameraman->AddEffect(GetParticleResource(effect), middle));
  ShowScreen(false);
  object.SetActive(false);
}

// Showing leaves the name off, as it has its own entrance later; hiding takes it along.
void MissionDisasterStartCutIn::ShowScreen(bool isShown) {
  for (Object* part : {&curtain->object, &rawImage->object}) part->SetActive(isShown);
  if (!isShown) nameText->object.SetActive(false);
}

void MissionDisasterStartCutIn::PlayAnimation() {
  constexpr double motionStart = 12;
  object.SetActive(true);
  PlayParticles(innerCutInParticle);
  if (data) {
    const DisasterCutInData::Start& start = data->startData;
    At(start.switchingParticleStartFrame1, [this] { PlaySwitching(); });
    At(start.switchingParticleStartFrame2, [this] { PlaySwitching(); });
    // `start` refers into `data`, so the reference outlives this function. The path and the shake
    // count from motionStart, the switching effects from 0: a shakeFrame of 20 means frame 32.
    At(motionStart,
       [this, &start] { cameraman->FollowPath(start.cameraPosText, start.cameraSizeText, baseCameraSize); });
    At(motionStart + start.shakeFrame, [this] {
      // Four rounds of 10 frames, so 40 frames in all.
      cameraman->Shake(0.02f, 10 * filmFrame, 4);
      if (disaster) disaster->SetAnimatorSpeed(1);
    });
  }
  if (disaster) disaster->SetAnimatorSpeed(0);  // until it shakes
  At(10, [this] { ShowScreen(true); });
  // The name shrinks from 1.6 to its own size in 5 frames and lands at frame 42, together with the
  // next sound.
  At(37, [this] {
    nameText->object.SetActive(true);
    nameText->object.SetLocalScale(1.6f);
    ScaleTo(nameText->object, 1, 5 * filmFrame).SetEase(Ease::OutCubic);
  });
  At(42, [] { Manager::AudioManager::Instance()->PlaySe("disaster_appearance2_se"); });
  // The object stays on for 30 more frames, which leaves effects in front time to end.
  At(86, [this] { ShowScreen(false); });
  At(116, [this] { object.SetActive(false); });
}

void MissionDisasterStartCutIn::Describe(Description& d) {
  using T = MissionDisasterStartCutIn;
  DisasterCutIn::Describe(d);
  d.Members<&T::nameText>();
}

// ---- the outcome of the battle

void MissionDisasterClosingCutIn::Initialize(const DisasterCutInData* staging, const DisasterCutInData* closing,
                                             int modelId, int form, int afterForm, int damage, Vec2 screen) {
  constexpr int defeated = 3;
  Prepare(staging, screen);
  closingData = closing;
  // Form 3 stands for a defeated disaster. There is no change of form to show then, so only the
  // last figure is added.
  isKnockDown = afterForm == defeated;
  if (!isKnockDown) beforeDisaster = cameraman->AddFigure(DisasterCutInData::ModelNameOf(modelId, form));
  afterDisaster = cameraman->AddFigure(DisasterCutInData::ModelNameOf(modelId, afterForm));
  // Both stand in the same place, so the later one waits. If just one could be added, it stays
  // visible from the start.
  if (beforeDisaster && afterDisaster) afterDisaster->object.SetActive(false);
  if (closingData)
    for (const std::string& effect : closingData->closingData.particleName) particle.push_back(AddFront(effect));
  damageNum->SetNumber(damage);
  damageNum->object.SetActive(false);
  object.SetActive(false);
}

void MissionDisasterClosingCutIn::PlayAnimation() {
  object.SetActive(true);
  PlayParticles(particle);
  if (closingData)
    cameraman->FollowPath(closingData->closingData.cameraPosText, closingData->closingData.cameraSizeText,
                          baseCameraSize);
  At(13, [this] {
    damageNum->FlyIn();
    Manager::AudioManager::Instance()->PlaySe("disaster_damage_se");
  });
  At(41, [this] { damageNum->FadeOut(10 * filmFrame); });
  // Alpha stays at 1: the picture turns black, and the curtain doesn't show through.
  At(30, [this] { ColourTo(*rawImage, {0, 0, 0, 1}, 1).SetEase(Ease::Linear); });
  isKnockDown ? Fall() : Change();
}

// The picture goes first and the curtain after it. The end of the curtain's fade, not a fixed
// frame, hides the object.
void MissionDisasterClosingCutIn::Fall() {
  At(60, [this] {
    Manager::AudioManager::Instance()->PlaySe("disaster_down_se");
    FadeTo(*rawImage, 0, 0.5).SetEase(Ease::Linear);
  });
  At(90, [this] { FadeTo(*curtain, 0, 0.4).OnComplete([this] { object.SetActive(false); }); });
}

// The disaster's next form fades in from black.
void MissionDisasterClosingCutIn::Change() {
  if (closingData) At(closingData->closingData.switchingParticleStartFrame, [this] { PlaySwitching(); });
  // The figures are swapped while the picture is dark, which hides the jump. White then gives the
  // picture its own colours back.
  At(60, [this] {
    if (beforeDisaster) beforeDisaster->object.SetActive(false);
    if (afterDisaster) afterDisaster->object.SetActive(true);
    ColourTo(*rawImage, {1, 1, 1, 1}, 0.5).SetEase(Ease::Linear);
  });
  At(75, [] { Manager::AudioManager::Instance()->PlaySe("disaster_appearance2_se"); });
  // Both fades end at frame 130, just before the object is hidden at 135.
  At(120, [this] {
    FadeTo(*rawImage, 0, 10 * filmFrame).SetEase(Ease::Linear);
    FadeTo(*curtain, 0, 10 * filmFrame).SetEase(Ease::Linear);
  });
  At(135, [this] { object.SetActive(false); });
}

void MissionDisasterClosingCutIn::Describe(Description& d) {
  using T = MissionDisasterClosingCutIn;
  DisasterCutIn::Describe(d);
  d.Members<&T::damageNum>();
}

}  // namespace Mission
