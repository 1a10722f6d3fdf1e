#include "figures/mini/figure_film.h"

#include "engine/description.h"
#include "engine/draw/camera.h"
#include "engine/draw/material.h"
#include "engine/draw/raw_image.h"
#include "engine/draw/renderer.h"
#include "engine/motion/tween.h"
#include "engine/world.h"

static const KnownComponent<FigureFilm> knownFigureFilm;

constexpr float margin = 1.1f;  // the aura of parts just outside reaches into the picture
constexpr std::string_view white = "_White", auraAlpha = "_MultiplyAuraAlpha";

// The picture is hardly larger than the part that the stage's camera shows: without a graphics card, each of its pixels
// costs time in every frame.
void FigureFilm::Init(Camera& stageCamera, Vec2 seenOrigin, float seenScale) {
  seenBy = stageCamera;
  origin = seenOrigin;
  scale = seenScale;
  const Vec2 size = stageCamera.PixelSize() * margin;
  camera->SetTarget(std::make_shared<RenderTexture>(int(std::lround(size.x)), int(std::lround(size.y))));
  for (const Ref<RawImage>& shown : {picture, aura}) {
    shown->SetTexture(camera->Target());
    shown->SetNativeSize();
  }
}

void FigureFilm::SetOrder(int order) {
  for (const Ref<RawImage>& shown : {picture, aura}) shown->SetOrder(order);
}

void FigureFilm::Prepare(Colour auraColour) {
  KillTweensOf(*this);
  KillTweensOf(*aura);
  picture->OwnMaterial().Set(white, 0.f);
  aura->OwnMaterial().Set(auraAlpha, 0.f);
  aura->OwnMaterial().Set("_AssignedColor", auraColour);
  Follow();
}

void FigureFilm::Flash() {
  Sequence(*this).Append(MaterialTo(*picture, white, 1, 0.2)).Append(MaterialTo(*picture, white, 0, 0.2));
}

Tween FigureFilm::FadeAura(float alpha, double seconds) { return MaterialTo(*aura, auraAlpha, alpha, seconds); }

// The figure's camera films the same part as the stage's camera, and the picture lies exactly in front of the latter.
void FigureFilm::Follow() {
  constexpr float auraReach = 0.72f;  // in the figure's units
  const Vec2 seen = seenBy->object.LocalPosition().Flat(), pixels = camera->PixelSize();
  const float halfHeight = margin * seenBy->HalfHeight();
  camera->object.SetLocalPosition((seen - origin) * (1 / scale));
  camera->SetHalfHeight(halfHeight / scale);
  picture->object.SetLocalPosition(seen);
  picture->object.SetLocalScale(2 * halfHeight / pixels.y);
  aura->OwnMaterial().Set("_GlowWidth", auraReach * scale * pixels.y / (2 * halfHeight * pixels.x));
}

// ---- taking turns

static std::vector<const FigureFilm*> playing;

void FigureFilm::OnEnable() {
  playing.push_back(this);
  frames = 0;
  isPainted = false;
}

void FigureFilm::OnDisable() { std::erase(playing, this); }

void FigureFilm::OnLateUpdate() {
  if (!seenBy) return;  // its figure is still loading
  Follow();
  seenBy->SetOn(IsItsTurn());
}

// Stages that are seen at the same time film in turns, one in each frame, since that costs more than everything else on
// the screen. If only single frames are painted, all of them film in each.
bool FigureFilm::IsItsTurn() {
  const bool paints = !World::Current().renderer->paintsNothing;
  const bool isFirst = !std::exchange(isPainted, paints);
  const size_t place = size_t(std::ranges::find(playing, this) - playing.begin());
  return frames++ % playing.size() == place || isFirst || !paints;
}

void FigureFilm::Describe(Description& d) {
  using T = FigureFilm;
  d.Members<&T::picture, &T::aura, &T::place, &T::camera>();
}
