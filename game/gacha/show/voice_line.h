// Before an SR or SSR is revealed, its character says a line, which shines above a magic circle.
#pragma once

#include "engine/asset.h"
#include "gacha/show/gacha_stage.h"
#include "util/ids.h"

class Camera;
class RawImage;
class Sprite;
class Text;

class GachaTextController : public GachaPresentation {
 public:
  void Init(Manager::Rarity rarity, std::string_view line);  // call it while the white cover is on
  Tween StartGachTextAnimation();

  void OnUpdate() override;
  static void Describe(Description& d);

 private:
  void FilmText(std::string_view line);
  Tween LightLetters();
  Tween LowerCircle();

  Ref<Camera> gachaTextCamera;
  std::array<Ref<Text>, 2> gachaText;
  Ref<RawImage> textRawImage, textBlurRawImage;
  Ref<Image> bgImage, mahoujinPos;
  Ref<Object> mahoujinPlane;  // tilts the magic circle, which rotates in its plane
  std::array<Asset<Sprite>, 2> bgImages, mahoujinTextures, mahoujinMaskTextures;  // for SR and SSR
  std::array<Ref<Object>, 2> serifuParticleObjects;
  bool isSsr = false;
};
