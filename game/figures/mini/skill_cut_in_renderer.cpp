#include "figures/mini/skill_cut_in_renderer.h"

#include "data/data_manager.h"
#include "data/mission/mission_character_table.h"
#include "engine/description.h"
#include "engine/draw/camera.h"
#include "engine/draw/raw_image.h"
#include "engine/draw/renderer.h"
#include "engine/motion/tween.h"
#include "engine/particles/particles.h"
#include "engine/world.h"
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
constexpr int sweepFrames = 20, allFrames = 88;  // of a skill's effect, in frames
constexpr int leaderFrames = 32;
constexpr Vec2 cameraStart{8.7f, 9.9f};
constexpr float margin = 1.1f;  // the aura of parts just outside reaches into the picture
constexpr float backgroundZ = 15, magicCircleZ = 12;
constexpr std::string_view white = "_White", auraAlpha = "_MultiplyAuraAlpha";

void MiniCharaSkillCutInRenderer::Describe(Description& d) {
  using T = MiniCharaSkillCutInRenderer;
  d.Members<&T::camera, &T::miniCharaCamera, &T::renderTextureSize, &T::miniCharaParent, &T::miniCharaCanvas,
            &T::bgParticleParent, &T::mahoujinParticleParent, &T::skillParticleParent, &T::miniCharaRawImage,
            &T::charaMaterial, &T::charaAuraMaterial>();
}

// ---- preparing

Task<Asset<RenderTexture>> MiniCharaSkillCutInRenderer::Initialize(Manager::MissionCharaId missionCharaId) {
  Hide();
  DestroyCast();
  PreparePictures();
  motionInfo = Mission::GetMemberCutInMotionInfo(missionCharaId);
  charaId = Manager::Store().mission_character_table->GetInfo(missionCharaId).chara_id;
  auraColor = Util::GetCharacterColor(charaId);

  miniChara = co_await Manager::ResourceManager::Instance()->InstantiateMiniCharaAsync(missionCharaId, miniCharaParent,
                                                                                       {1, 1, 1}, {}, true);
  if (!miniChara) throw std::runtime_error(fmt::format("there is no figure of {}", int(missionCharaId)));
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
  for (const Ref<Particles>& particle : std::exchange(skillParticle, {})) DestroyIfAny(particle);
}

// The figure is filmed into a picture first, so that flash and aura work on the figure as a whole. That picture is
// hardly larger than the part that the cut-in shows: without a graphics card, each of its pixels costs time in every
// frame.
void MiniCharaSkillCutInRenderer::PreparePictures() {
  constexpr float DefaultCutInHeight = 460;
  if (!camera->Target())
    camera->SetTarget(std::make_shared<RenderTexture>(int(renderTextureSize.x), int(renderTextureSize.y)));
  const Texture& cutIn = *camera->Target();
  baseCameraSize = float(cutIn.Height()) / DefaultCutInHeight;
  if (miniCharaAuraRawImage) return;  // all of this is reused for the next character

  miniCharaCamera->SetTarget(std::make_shared<RenderTexture>(int(std::lround(margin * float(cutIn.Width()))),
                                                             int(std::lround(margin * float(cutIn.Height())))));
  miniCharaRawImage->SetTexture(miniCharaCamera->Target());
  miniCharaRawImage->SetNativeSize();
  miniCharaAuraRawImage = Instantiate(*miniCharaRawImage, &miniCharaRawImage->object);
  miniCharaAuraRawImage->object.SetName("MiniCharaAuraRawImage(Clone)");
  miniCharaAuraRawImage->object.SetLocalScale(1);
  miniCharaAuraRawImage->SetMaterial(charaAuraMaterial);
  miniCharaRawImage->SetMaterial(charaMaterial);
}

// Tweens of an interrupted cut-in would still move the next one.
void MiniCharaSkillCutInRenderer::EndTweens() {
  for (const Visual* visual : object.GetAllInChildren<Visual>()) KillTweensOf(visual->object);
  KillTweensOf(camera->object);
  KillTweensOf(*camera);
}

void MiniCharaSkillCutInRenderer::SetUp() {
  EndTweens();
  camera->object.SetLocalPosition(cameraStart);
  camera->SetHalfHeight(baseCameraSize * 3);
  miniCharaRawImage->OwnMaterial().Set(white, 0.f);
  Material& aura = miniCharaAuraRawImage->OwnMaterial();
  aura.Set(auraAlpha, 0.f);
  aura.Set("_IsAssignedColor", 1);
  aura.Set("_AssignedColor", auraColor);
  miniChara->object.SetLocalPosition({-8, -8, 12});
  if (bgParticle) {
    bgParticle->object.SetLocalPosition({cameraStart, backgroundZ});
    bgParticle->object.SetLocalScale(2.5f);
  }
  if (mahoujinParticle) {
    StopParticle(mahoujinParticle);
    mahoujinParticle->object.SetLocalPosition({0.11f, 0.06f, magicCircleZ});
  }
  std::ranges::for_each(skillParticle, StopParticle);
  FilmWhatIsSeen();
}

// The figure's camera films the same part as the cut-in's camera, and the picture lies exactly in front of the latter.
void MiniCharaSkillCutInRenderer::FilmWhatIsSeen() {
  constexpr Vec2 middle{8, 8.03f};    // the point at which the middle of the figure's place is seen
  constexpr float auraReach = 0.72f;  // in the figure's units
  const float scale = Util::IsIphoneX() ? 1.0925f : 0.934f;  // the scale at which the figure is seen
  const Vec2 seen = camera->object.LocalPosition().Flat();
  const float halfHeight = margin * camera->HalfHeight();
  miniCharaCamera->object.SetLocalPosition((seen - middle) * (1 / scale));
  miniCharaCamera->SetHalfHeight(halfHeight / scale);
  miniCharaCanvas->SetLocalPosition({seen, 10});
  miniCharaCanvas->SetLocalScale(2 * halfHeight / miniCharaCamera->PixelSize().y);
  const float seenWidth = 2 * halfHeight * miniCharaCamera->PixelSize().x / miniCharaCamera->PixelSize().y;
  if (miniCharaAuraRawImage) miniCharaAuraRawImage->OwnMaterial().Set("_GlowWidth", auraReach * scale / seenWidth);
}

// ---- taking turns

static std::vector<const MiniCharaSkillCutInRenderer*> playing;

void MiniCharaSkillCutInRenderer::OnEnable() {
  playing.push_back(this);
  frames = 0;
  isPainted = false;
}

void MiniCharaSkillCutInRenderer::OnDisable() { std::erase(playing, this); }

void MiniCharaSkillCutInRenderer::OnLateUpdate() {
  FilmWhatIsSeen();
  const bool films = IsItsTurn();
  for (const Ref<Camera>& one : {camera, miniCharaCamera}) one->SetOn(films);
}

// Cut-ins that play at the same time film in turns, one in each frame, since that costs more than everything else on
// the screen. If only single frames are painted, all of them film in each.
bool MiniCharaSkillCutInRenderer::IsItsTurn() {
  const bool paints = !World::Current().renderer->paintsNothing;
  const bool isFirst = !std::exchange(isPainted, paints);
  const size_t place = size_t(std::ranges::find(playing, this) - playing.begin());
  return frames++ % playing.size() == place || isFirst || !paints;
}

// ---- playing

float MiniCharaSkillCutInRenderer::PlayAnimation(bool isSkillEffect, CancelToken) {
  constexpr float CutinMoveWidth = -20;
  Hide();  // cancels the steps that an earlier cut-in has scheduled
  SetUp();
  object.SetActive(true);
  miniChara->object.SetActive(true);
  PlayParticle(bgParticle);
  const double sweep = (isSkillEffect ? sweepFrames : leaderFrames) * filmFrame;
  for (Object* swept : FollowersOfCamera())
    MoveXTo(*swept, cameraStart.x + CutinMoveWidth, sweep).SetEase(CameraMoveCurve());
  if (!isSkillEffect) return float(sweep);

  At(43 - leadIn, [] { Manager::AudioManager::Instance()->PlaySe("mission_skillcutin2_se"); });
  ScheduleFigure();
  ScheduleCamera();
  ScheduleMagicCircle();
  return allFrames * filmFrame;
}

void MiniCharaSkillCutInRenderer::At(double timing, std::function<void()> action) {
  DelayedCall(*this, (timing + leadIn) * filmFrame, std::move(action));
}

std::vector<Object*> MiniCharaSkillCutInRenderer::FollowersOfCamera() const {
  std::vector<Object*> objects{&camera->object};
  if (bgParticle) objects.push_back(&bgParticle->object);
  return objects;
}

void MiniCharaSkillCutInRenderer::ScheduleFigure() {
  const int begins = motionInfo.positionInfos.empty() ? 0 : motionInfo.positionInfos[0].timing;
  At(begins, [this] { miniChara->PlayAnimation(MiniKyaraAnimation::skill); });
  At(begins + 0.5, [this] { PlayParticles(skillParticle); });
  At(motionInfo.flash_timing == 0 ? 30 - leadIn : motionInfo.flash_timing, [this] {
    RawImage& picture = *miniCharaRawImage;
    Sequence(picture.object).Append(MaterialTo(picture, white, 1, 0.2)).Append(MaterialTo(picture, white, 0, 0.2));
  });
  if (motionInfo.auraFadeInfos.empty())
    At(36 - leadIn, [this] { miniCharaAuraRawImage->OwnMaterial().Set(auraAlpha, 1.f); });
  else
    At(0, [this] { FadeAura(); });
}

void MiniCharaSkillCutInRenderer::FadeAura() {
  const Sequence fades(miniCharaAuraRawImage->object);
  int reached = 0;
  for (const auto& [targetFlame, alpha] : motionInfo.auraFadeInfos)
    fades.Append(MaterialTo(*miniCharaAuraRawImage, auraAlpha, float(alpha) / 255,
                            (targetFlame - std::exchange(reached, targetFlame)) * filmFrame));
}

void MiniCharaSkillCutInRenderer::ScheduleCamera() {
  constexpr float cameraToBG = 0.55f;
  for (const Mission::CutInPositionInfo& move : motionInfo.positionInfos)
    At(move.timing, [this, move] {
      for (Object* moved : FollowersOfCamera())
        MoveTo(*moved, {move.pos, moved->LocalPosition().z}, move.duration * filmFrame).SetEase(move.ease);
    });
  for (const Mission::CutInScaleInfo& zoom : motionInfo.sizeInfos)
    At(zoom.timing, [this, zoom] {
      const float size = zoom.scale * baseCameraSize;
      TweenTo(*camera, &Camera::HalfHeight, &Camera::SetHalfHeight, size, zoom.duration * filmFrame).SetEase(zoom.ease);
      if (bgParticle) ScaleTo(bgParticle->object, size * cameraToBG, zoom.duration * filmFrame).SetEase(zoom.ease);
    });
  At(motionInfo.shakeTiming, [this] { Shake(); });
}

void MiniCharaSkillCutInRenderer::Shake() {
  const float amplitude = camera->HalfHeight() * 0.111f;
  const Vec3 from = camera->object.LocalPosition();
  MoveXTo(camera->object, from.x + amplitude, 10 * filmFrame).SetEase(ShakeXCurve());
  MoveYTo(camera->object, from.y + amplitude, 10 * filmFrame).SetEase(ShakeYCurve());
}

void MiniCharaSkillCutInRenderer::ScheduleMagicCircle() {
  if (!mahoujinParticle) return;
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
