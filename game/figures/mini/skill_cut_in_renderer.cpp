/*
 * Stages a character's skill cut-in in front of a camera that films into a texture. Initialize
 * replaces the previous cast and has to finish before PlayAnimation, because SetUp uses the figure
 * without a check. PlayAnimation resets the scene, starts the camera's sweep and, for a skill,
 * schedules the figure, camera, aura and magic circle from motionInfo as delayed steps. These
 * steps run on this component and share its cast, so hiding the object before a change keeps old
 * steps from touching new parts.
 */
#include "figures/mini/skill_cut_in_renderer.h"

#include "data/data_manager.h"
#include "data/mission/mission_character_table.h"
#include "engine/description.h"
#include "engine/draw/camera.h"
#include "engine/motion/tween.h"
#include "engine/particles/particles.h"
#include "figures/mini/figure_film.h"
#include "figures/mini/mini_chara_util.h"
#include "figures/mini/z8_mini_kyara.h"
#include "framework/effects/film_frame.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"
#include "util/colours.h"
#include "util/platform/screen.h"

using namespace MiniCharaUtil;
using namespace MiniCharaSkillCutInHelper;

static const KnownComponent<MiniCharaSkillCutInRenderer> knownMiniCharaSkillCutInRenderer;

constexpr int leadIn = 23;                       // frames before the timing 0
// The sweep ends at frame 20, before the timing 0 at frame 23, so camera moves timed from 0 on
// don't compete with it.
constexpr int sweepFrames = 20, allFrames = 88;  // of a skill's effect, in frames
constexpr int leaderFrames = 32;
constexpr Vec2 cameraStart{8.7f, 9.9f};
constexpr float backgroundZ = 15, magicCircleZ = 12;

void MiniCharaSkillCutInRenderer::Describe(Description& d) {
  using T = MiniCharaSkillCutInRenderer;
  d.Members<&T::camera, &T::renderTextureSize, &T::bgParticleParent, &T::mahoujinParticleParent,
            &T::skillParticleParent, &T::film>();
}

// ---- preparing

Task<Asset<RenderTexture>> MiniCharaSkillCutInRenderer::Initialize(Manager::MissionCharaId missionCharaId) {
  // Steps still waiting from the previous character would otherwise run on the cast that is
  // destroyed next.
  Hide();
  DestroyCast();
  PreparePictures();
  motionInfo = Mission::GetMemberCutInMotionInfo(missionCharaId);
  charaId = Manager::Store().mission_character_table->GetInfo(missionCharaId).chara_id;
  auraColor = Util::GetCharacterColor(charaId);

  miniChara = co_await Manager::ResourceManager::Instance()->InstantiateMiniCharaAsync(missionCharaId, &film->Place(),
                                                                                       {1, 1, 1}, {}, true);
  if (!miniChara) throw std::runtime_error(fmt::format("there is no figure of {}", int(missionCharaId)));
  // The figure stays hidden until PlayAnimation has put it in its place.
  miniChara->object.SetActive(false);
  miniChara->object.SetName("MiniChara");

  const auto effect = [&](ParticleResourceType type) { return GetResourceParticle(charaId, type, missionCharaId); };
  bgParticle = InstantiateParticle(effect(ParticleResourceType::TeamSkillBg), *bgParticleParent, -5);
  mahoujinParticle = InstantiateParticle(effect(ParticleResourceType::BattleMagicCircle), *mahoujinParticleParent, 0);
  skillParticle = co_await GetMemberSkillParticles(missionCharaId, skillParticleParent, miniChara);
  co_return camera->Target();
}

template <class T>
static void DestroyIfAny(const Ref<T>& part) {
  if (part) Destroy(part->object);
}

void MiniCharaSkillCutInRenderer::DestroyCast() {
  DestroyIfAny(miniChara);
  DestroyIfAny(bgParticle);
  DestroyIfAny(mahoujinParticle);
  // The list is emptied first, so it holds no destroyed particles while Initialize waits for the
  // next ones.
  for (const Ref<Particles>& particle : std::exchange(skillParticle, {})) DestroyIfAny(particle);
}

void MiniCharaSkillCutInRenderer::PreparePictures() {
  constexpr float DefaultCutInHeight = 460;
  constexpr Vec2 middle{8, 8.03f};  // the point at which the middle of the figure's place is seen
  if (camera->Target()) return;     // it is reused for the next character
  camera->SetTarget(std::make_shared<RenderTexture>(int(renderTextureSize.x), int(renderTextureSize.y)));
  film->Init(*camera, middle, Util::IsIphoneX() ? 1.0925f : 0.934f);
  // A height of 460 pixels gives 1 and one of 920 gives 2. SetUp and the zooms multiply their
  // sizes by this.
  baseCameraSize = camera->PixelSize().y / DefaultCutInHeight;
}

// Tweens of an interrupted cut-in would still move the next one.
void MiniCharaSkillCutInRenderer::EndTweens() {
  for (const Visual* visual : object.GetAllInChildren<Visual>()) KillTweensOf(visual->object);
  // Moves are tweens of the camera's object and zooms are tweens of the Camera itself, so both
  // have to be ended.
  KillTweensOf(camera->object);
  KillTweensOf(*camera);
}

// Needs a loaded figure, while the particles may be missing. The tweens end first, as a running
// one would overwrite the positions set here.
void MiniCharaSkillCutInRenderer::SetUp() {
  EndTweens();
  camera->object.SetLocalPosition(cameraStart);
  camera->SetHalfHeight(baseCameraSize * 3);
  film->Prepare(auraColor);
  miniChara->object.SetLocalPosition({-8, -8, 12});
  if (bgParticle) {
    bgParticle->object.SetLocalPosition({cameraStart, backgroundZ});
    bgParticle->object.SetLocalScale(2.5f);
  }
  if (mahoujinParticle) {
    // The magic circle and the skill's particles wait for their own scheduled steps, unlike the
    // background, which PlayAnimation starts at once.
    StopParticle(mahoujinParticle);
    mahoujinParticle->object.SetLocalPosition({0.11f, 0.06f, magicCircleZ});
  }
  std::ranges::for_each(skillParticle, StopParticle);
}

// ---- playing

float MiniCharaSkillCutInRenderer::PlayAnimation(bool isSkillEffect, CancelToken) {
  // The sweep runs from x = 8.7 to 8.7 - 20 = -11.3.
  constexpr float CutinMoveWidth = -20;
  Hide();  // cancels the steps that an earlier cut-in has scheduled
  SetUp();
  // The object has to be active before anything is scheduled, since hiding it cancels the steps.
  object.SetActive(true);
  miniChara->object.SetActive(true);
  PlayParticle(bgParticle);
  const double sweep = (isSkillEffect ? sweepFrames : leaderFrames) * filmFrame;
  for (Object* swept : FollowersOfCamera())
    MoveXTo(*swept, cameraStart.x + CutinMoveWidth, sweep).SetEase(CameraMoveCurve());
  // For a leader the sweep of 32 frames is the whole cut-in: the figure is visible but gets no
  // skill motion, zoom or circle.
  if (!isSkillEffect) return float(sweep);

  // Written as a frame counted from the start: At adds leadIn again, so the sound comes at frame
  // 43.
  At(43 - leadIn, [] { Manager::AudioManager::Instance()->PlaySe("mission_skillcutin2_se"); });
  ScheduleFigure();
  ScheduleCamera();
  ScheduleMagicCircle();
  // The length is fixed and doesn't follow the motion data: a step with a timing above 88 - 23 =
  // 65 would begin after it.
  return allFrames * filmFrame;
}

// Timing 0 runs 23 frames after the call, and timing -2 runs after 21.
void MiniCharaSkillCutInRenderer::At(double timing, std::function<void()> action) {
  DelayedCall(*this, (timing + leadIn) * filmFrame, std::move(action));
}

std::vector<Object*> MiniCharaSkillCutInRenderer::FollowersOfCamera() const {
  std::vector<Object*> objects{&camera->object};
  if (bgParticle) objects.push_back(&bgParticle->object);
  return objects;
}

void MiniCharaSkillCutInRenderer::ScheduleFigure() {
  // The figure starts its motion together with the first camera move, or at 0 if there is none.
  const int begins = motionInfo.positionInfos.empty() ? 0 : motionInfo.positionInfos[0].timing;
  At(begins, [this] { miniChara->PlayAnimation(MiniKyaraAnimation::skill); });
  // The half frame makes the particles start after the motion has been started.
  At(begins + 0.5, [this] { PlayParticles(skillParticle); });
  // A flash timing of 0 counts as not set and gives frame 30 from the start, which is timing 7.
  At(motionInfo.flash_timing == 0 ? 30 - leadIn : motionInfo.flash_timing, [this] { film->Flash(); });
  // Without fades in the data the aura appears at frame 36 in full, with no transition.
  if (motionInfo.auraFadeInfos.empty())
    At(36 - leadIn, [this] { film->FadeAura(1, 0); });
  else
    At(0, [this] { FadeAura(); });
}

void MiniCharaSkillCutInRenderer::FadeAura() {
  const Sequence fades(*film);
  int reached = 0;
  // Each entry names the frame at which its fade ends, so its duration is the distance from the
  // entry before. Ends of 10 and 25 give fades of 10 and 15 frames. The entries have to be in
  // ascending order, or a duration would be negative. An alpha of 51 becomes 0.2.
  for (const auto& [targetFlame, alpha] : motionInfo.auraFadeInfos)
    fades.Append(film->FadeAura(float(alpha) / 255, (targetFlame - std::exchange(reached, targetFlame)) * filmFrame));
}

void MiniCharaSkillCutInRenderer::ScheduleCamera() {
  constexpr float cameraToBG = 0.55f;
  for (const Mission::CutInPositionInfo& move : motionInfo.positionInfos)
    At(move.timing, [this, move] {
      // Each object keeps its own depth, so the background stays behind the figure while it
      // follows the camera.
      for (Object* moved : FollowersOfCamera())
        MoveTo(*moved, {move.pos, moved->LocalPosition().z}, move.duration * filmFrame).SetEase(move.ease);
    });
  for (const Mission::CutInScaleInfo& zoom : motionInfo.sizeInfos)
    At(zoom.timing, [this, zoom] {
      const float size = zoom.scale * baseCameraSize;
      TweenTo(*camera, &Camera::HalfHeight, &Camera::SetHalfHeight, size, zoom.duration * filmFrame).SetEase(zoom.ease);
      // The background grows with the view so that it goes on filling it: a half height of 3 gives
      // a scale of 1.65.
      if (bgParticle) ScaleTo(bgParticle->object, size * cameraToBG, zoom.duration * filmFrame).SetEase(zoom.ease);
    });
  At(motionInfo.shakeTiming, [this] { Shake(); });
}

void MiniCharaSkillCutInRenderer::Shake() {
  // The amplitude follows the current zoom, so the shake looks equally strong in the picture: a
  // half height of 3 gives about 0.33.
  const float amplitude = camera->HalfHeight() * 0.111f;
  const Vec3 from = camera->object.LocalPosition();
  // The axes are separate tweens because each has its own curve. The background isn't moved along,
  // so it shakes in the picture too.
  MoveXTo(camera->object, from.x + amplitude, 10 * filmFrame).SetEase(ShakeXCurve());
  MoveYTo(camera->object, from.y + amplitude, 10 * filmFrame).SetEase(ShakeYCurve());
}

void MiniCharaSkillCutInRenderer::ScheduleMagicCircle() {
  if (!mahoujinParticle) return;
  // This is frame 21 from the start, two frames before the timing 0.
  At(21 - leadIn, [this] { PlayParticle(mahoujinParticle); });
  for (const Mission::CutInScaleInfo& growth : motionInfo.magicCircleScaleInfos)
    At(growth.timing, [this, growth] {
      ScaleTo(mahoujinParticle->object, growth.scale, growth.duration * filmFrame).SetEase(growth.ease);
    });
  for (const Mission::SkillMagicCirclePosInfo& move : motionInfo.skillMagicCirclePosInfos)
    At(move.timing, [this, move] {
      MoveTo(mahoujinParticle->object, {move.pos, magicCircleZ}, move.duration * filmFrame).SetEase(move.ease);
    });
}
