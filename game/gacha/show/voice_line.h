// Before an SR or SSR is revealed, its character speaks; the words shine over a magic circle.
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
  void Init(Manager::Rarity rarity, std::string_view line);  // under a white cover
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
  Ref<Object> mahoujinPlane;                                                      // tilts the circle, which turns in it
  std::array<Asset<Sprite>, 2> bgImages, mahoujinTextures, mahoujinMaskTextures;  // these for SR and SSR
  std::array<Ref<Object>, 2> serifuParticleObjects;
  bool isSsr = false;
};
