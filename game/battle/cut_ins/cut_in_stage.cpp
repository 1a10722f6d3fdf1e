/*
 * Films figures and effects into a texture that a picture on the screen shows, and moves the
 * camera with tweens and delayed calls. Film gives the camera its target; figures and effects are
 * put under `content`. Look, FollowPath and Shake all work on the camera's position or half
 * height, so each starts from what the others left.
 */
#include "battle/cut_ins/cut_in_stage.h"

#include "engine/description.h"
#include "engine/draw/camera.h"
#include "engine/draw/material.h"
#include "engine/draw/raw_image.h"
#include "engine/motion/tween.h"
#include "engine/particles/particles.h"
#include "figures/mini/cut_in_motion.h"
#include "figures/mini/figure_film.h"
#include "figures/mini/mini_chara_util.h"
#include "figures/mini/z8_mini_kyara.h"
#include "resources/resource_manager.h"

static const KnownComponent<CutInStage> knownCutInStage;

void CutInStage::Film(RawImage& picture, Vec2 size) {
  // The picture takes its size from the texture, so the texture must be set before SetNativeSize.
  camera->SetTarget(std::make_shared<RenderTexture>(int(std::lround(size.x)), int(std::lround(size.y))));
  picture.SetTexture(camera->Target());
  picture.SetNativeSize();
}

Z8MiniKyara* CutInStage::AddFigure(std::string_view name, Vec2 position, int order) {
  Z8MiniKyara* const figure =
      Manager::ResourceManager::Instance()->InstantiateMiniKyaraDirect(name, content.Get(), {1, 1, 1}, position, true);
  if (figure) figure->SetOrderInLayer(order, "Default");
  return figure;
}

FigureFilm& CutInStage::FilmAlone(Z8MiniKyara& figure, Colour auraColour) {
  auto& film = Instantiate<FigureFilm>(content.Get());
  film.Init(*camera);
  // The film takes over the figure's draw order, so it stands among the others where the figure
  // stood.
  film.SetOrder(figure.ActualSortOrder());
  film.Prepare(auraColour);
  figure.object.SetParent(film.Place());
  return film;
}

Ref<Particles> CutInStage::AddEffect(const Particles* source, Vec2 position, float scale, int order) {
  Particles* const effect = MiniCharaUtil::InstantiateParticleNotDestroy(source, *content, order, 0);
  if (!effect) return nullptr;
  effect->object.SetLocalPosition(position);
  effect->object.SetLocalScale(scale);
  return effect;
}

// ---- the camera

void CutInStage::Look(Vec2 at, float halfHeight) {
  // Moves still running would pull the camera away again. Position is tweened on the object and
  // zoom on the camera, hence two calls.
  KillTweensOf(camera->object);
  KillTweensOf(*camera);
  camera->object.SetLocalPosition(at);
  camera->SetHalfHeight(halfHeight);
}

void CutInStage::Look(Vec2 at, float halfHeight, double seconds, Ease ease) {
  MoveTo(camera->object, at, seconds).SetEase(ease);
  TweenTo(*camera, &Camera::HalfHeight, &Camera::SetHalfHeight, halfHeight, seconds).SetEase(ease);
}

// Times come in film frames and become seconds here. The calls copy their move, as the list is
// gone when they run. A zoom of 0.5 with a base of 15 shows 7.5 units above and below the middle.
void CutInStage::FollowPath(std::string_view positions, std::string_view sizes, float baseHalfHeight) {
  for (const Mission::CutInPositionInfo& move : Mission::GetCutInPositionInfo(positions))
    DelayedCall(*this, move.timing * filmFrame,
                [this, move] { MoveTo(camera->object, move.pos, move.duration * filmFrame).SetEase(move.ease); });
  for (const Mission::CutInScaleInfo& zoom : Mission::GetCutInSizeInfo(sizes))
    DelayedCall(*this, zoom.timing * filmFrame, [this, zoom, baseHalfHeight] {
      TweenTo(*camera, &Camera::HalfHeight, &Camera::SetHalfHeight, zoom.scale * baseHalfHeight,
              zoom.duration * filmFrame)
          .SetEase(zoom.ease);
    });
}

void CutInStage::Shake(float share, double seconds, int times) {
  const float amplitude = camera->HalfHeight() * share;
  const Vec3 from = camera->object.LocalPosition();
  MoveXTo(camera->object, from.x + amplitude, seconds)
      .SetEase(MiniCharaSkillCutInHelper::ShakeXCurve())
      .SetLoops(times);
  MoveYTo(camera->object, from.y + amplitude, seconds)
      .SetEase(MiniCharaSkillCutInHelper::ShakeYCurve())
      .SetLoops(times);
}

void CutInStage::Flash(Z8MiniKyara& figure) {
  flashing = std::make_shared<Material>("flash");
  figure.SetMaterial(flashing);
  // The tweens hold the material themselves, so another flash may replace `flashing` meanwhile.
  const auto whiten = [material = flashing](float white) { material->Set("_White", white); };
  Sequence(*this).Append(TweenValue(*this, 0.f, 1.f, 0.2, whiten)).Append(TweenValue(*this, 1.f, 0.f, 0.2, whiten));
}

void CutInStage::Describe(Description& d) {
  using T = CutInStage;
  d.Members<&T::camera, &T::content>();
}
