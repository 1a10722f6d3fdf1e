/*
 * Shows the character's line in glowing letters above a turning magic circle. Init chooses the
 * pictures, has a camera film the letters into a texture and covers the stage.
 * StartGachTextAnimation must come after it, since it animates those images and takes the cover
 * away again. OnUpdate turns the circle by the time since the start, which LowerCircle stores in
 * the circle's material.
 */
#include "gacha/show/voice_line.h"

#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/draw/material.h"
#include "engine/draw/raw_image.h"
#include "engine/draw/renderer.h"
#include "engine/draw/sprite.h"
#include "engine/text/text.h"
#include "engine/time.h"
#include "engine/world.h"
#include "gacha/show/voice_line_layout.h"

static const KnownComponent<GachaTextController> knownGachaTextController;

constexpr int filmWidth = 360, filmHeight = 1280;

// Returns the part of the film that contains the letters. Reading the film's pixels instead would take longer than a
// frame.
static Rect PartOf(std::span<const Ref<Text>> columns, const Camera& camera) {
  // Starts with an inverted rectangle that each run widens. Runs from 100.4 to 250.2 and from 80.7
  // to 240 give 80 to 251, as the edges are rounded outwards and kept within the film. Without any
  // runs the size becomes 0.
  Vec2 low{filmWidth, filmHeight}, high;
  for (const Ref<Text>& column : columns)
    for (const DrawList::Run& run : World::Current().renderer->list.Of(*column)) {
      const Vec2 from = camera.WorldToScreen(Vec3(run.low)), to = camera.WorldToScreen(Vec3(run.high));
      low = {std::clamp(std::floor(from.x), 0.f, low.x), std::clamp(std::floor(from.y), 0.f, low.y)};
      high = {std::clamp(std::ceil(to.x), high.x, float(filmWidth)),
              std::clamp(std::ceil(to.y), high.y, float(filmHeight))};
    }
  return {low.x, low.y, std::max(high.x - low.x, 0.f), std::max(high.y - low.y, 0.f)};
}

// Because the shaders are slow, the image covers only the letters and the range of their glow. It still scales around
// the centre of the whole film.
static void ShowPart(RawImage& image, const Asset<RenderTexture>& film, Rect letters, float reach) {
  // For letters from 100 to 200 across and a reach of 12, the image starts at 88 and is 124 wide.
  // The pivot is then (180 - 88) / 124 = 0.74, which is the film's centre. A reach above 0 also
  // prevents a division by 0 when there are no letters.
  const Vec2 all = film->Size(), from = letters.Min() - Vec2{reach, reach},
             size = letters.Size() + Vec2{reach, reach} * 2;
  image.SetTexture(film);
  image.SetUv({from.x / all.x, from.y / all.y, size.x / all.x, size.y / all.y});
  image.object.SetPivot({(all.x / 2 - from.x) / size.x, (all.y / 2 - from.y) / size.y});
  image.object.SetSize(size);
  image.object.SetAnchoredPosition({});
}

void GachaTextController::Init(Manager::Rarity rarity, std::string_view line) {
  // Every rarity except SR gets the SSR look. The flag also serves as the index, 0 or 1, into the
  // pairs of pictures and particles.
  isSsr = rarity != Manager::Rarity::sr;
  bgImage->SetSprite(bgImages[isSsr]);
  mahoujinPos->SetSprite(mahoujinTextures[isSsr]);
  mahoujinPos->OwnMaterial().Set("_MainTexMask", mahoujinMaskTextures[isSsr]->texture);
  for (const auto& image : {textRawImage, textBlurRawImage}) image->OwnMaterial().Set("_isSsr", float(isSsr));
  FilmText(line);
  stage->Cover();
}

// Films the letters with a camera, so that the shaders can light them as a single picture.
void GachaTextController::FilmText(std::string_view line) {
  const GachaShow::VoiceLine layout = GachaShow::LayOutVoiceLine(line);
  // Columns that the line doesn't need are hidden, so that none remain from a longer line.
  for (size_t i = 0; i < gachaText.size(); ++i) {
    gachaText[i]->object.SetActive(i < layout.columns.size());
    if (i >= layout.columns.size()) continue;
    gachaText[i]->SetText(layout.columns[i]);
    gachaText[i]->object.SetAnchoredPosition(layout.positions[i]);
  }
  // Centres the text in front of the camera.
  gachaText[0]->object.Parent()->SetAnchoredPosition({0, layout.height / 2});
  // The texture is borrowed once and used again for later lines.
  if (!gachaTextCamera->Target()) gachaTextCamera->SetTarget(BorrowRenderTexture(filmWidth, filmHeight));
  // PartOf reads the renderer's list of drawn runs, so the drawing has to come first.
  gachaTextCamera->DrawNow();
  const Asset<RenderTexture>& film = gachaTextCamera->Target();
  const Rect letters = PartOf(gachaText, *gachaTextCamera);
  ShowPart(*textRawImage, film, letters, 12);
  ShowPart(*textBlurRawImage, film, letters, 24);
}

// The parts run side by side. The letters take longest, so the whole lasts 2.4 s.
Tween GachaTextController::StartGachTextAnimation() {
  constexpr float startTextScale = 2.5f;
  textRawImage->object.SetLocalScale(startTextScale);
  return Sequence(*this)
      .Append(LightLetters())
      .Join(ScaleTo(textRawImage->object, 1, 0.7).SetEase(Ease::OutExpo))
      .Join(LowerCircle());
}

// Lights up the outlines of the letters, then the letters.
Tween GachaTextController::LightLetters() {
  Material& letters = textRawImage->OwnMaterial();
  letters.Set("_Thick", 1.f);
  letters.Set("_TextAlpha", 0.f);
  letters.Set("_Alpha", 0.06f);
  textBlurRawImage->SetAlpha(0);
  // The outline narrows in two steps, from 0 to 0.6 s and from 1 to 2.4 s, which must not overlap
  // because both change "_Thick". The letters themselves appear between 0.5 and 1 s, when the
  // cover has almost gone.
  return Sequence(*this)
      .Append(MaterialTo(*textRawImage, "_Alpha", 0.7f, 0.3))
      .Join(MaterialTo(*textRawImage, "_Thick", 0.5f, 0.6))
      .Insert(0.1, FadeTo(stage->WhiteBg(), 0, 0.5))
      .CallAt(0.1, [this] { stage->Emit(serifuParticleObjects[isSsr]); })
      .Insert(0.4, FadeTo(*textBlurRawImage, 1, 0.5))
      .Insert(0.5, MaterialTo(*textRawImage, "_TextAlpha", 1.f, 0.5))
      .Insert(1, MaterialTo(*textRawImage, "_Thick", 0.1f, 1.4));
}

// Moves the circle away from the viewer, while it cools down from white to its own colour.
Tween GachaTextController::LowerCircle() {
  Material& circle = mahoujinPos->OwnMaterial();
  circle.Set("_Alpha", 1.f);
  circle.Set("_Alpha2", 1.f);
  circle.Set("_Factor", 0.8f);
  // Both the shader's rings and the rotation in OnUpdate count from this moment, so the circle
  // starts unturned.
  circle.Set("_StartTime", float(Time::Now()));
  mahoujinPlane->SetLocalScale(2.6f);
  mahoujinPlane->SetLocalRotation({70, 0, 0});
  mahoujinPos->object.SetLocalRotation({});
  return Sequence(*this)
      .Append(ScaleTo(*mahoujinPlane, 1, 1.4).SetEase(Ease::OutCubic))
      .Join(RotateTo(*mahoujinPlane, Vec3{}, 1.4).SetEase(Ease::OutCubic))
      .Insert(0.3, MaterialTo(*mahoujinPos, "_Factor", 0.f, 0.7))
      .Insert(0.3, MaterialTo(*mahoujinPos, "_Alpha", 0.35f, 1))
      .Insert(0.3, MaterialTo(*mahoujinPos, "_Alpha2", 0.15f, 1));
}

void GachaTextController::OnUpdate() {
  constexpr float degreesASecond = -14;
  Material& circle = mahoujinPos->OwnMaterial();
  circle.Set("_GameTime", float(Time::Now()));
  // The angle comes from the elapsed time instead of being added up, so it doesn't depend on the
  // frame rate: after 10 s it is -140 degrees.
  mahoujinPos->object.SetLocalRotation({0, 0, degreesASecond * (float(Time::Now()) - circle.Get<float>("_StartTime"))});
}

void GachaTextController::Describe(Description& d) {
  using T = GachaTextController;
  d.Members<&T::gachaTextCamera, &T::gachaText, &T::textRawImage, &T::textBlurRawImage, &T::bgImage, &T::mahoujinPos,
            &T::mahoujinPlane, &T::bgImages, &T::mahoujinTextures, &T::mahoujinMaskTextures,
            &T::serifuParticleObjects>();
}
