// The opening of the draw animation: a hall, a stone board whose light hints at the best card, and doors that open.
#pragma once

#include "engine/asset.h"
#include "gacha/show/gacha_stage.h"
#include "gacha/show/show_plan.h"

class Sprite;

class GachaElevatorAnimationController : public GachaPresentation {
 public:
  Task<> Play(bool isNight, GachaShow::Board board);  // waits for a tap; ends under a white cover
  static void Describe(Description& d);

 private:
  void Init(bool isNight);
  Task<> PlayFirstAnimation();
  Task<> PlaySecondAnimation();
  Task<> PlayThirdAnimation();
  Task<> LightBoard(GachaShow::Board board, float shakeRange, double shakeSeconds);
  Task<> PlayForthAnimation();
  Task<> PlayFifthAnimation();
  Task<> Linger(double seconds);
  Tween DoorsTo(float opening, double seconds);

  Ref<Image> bgTopImage, chandelierImage, sekibanImage, hariImage, hariShadowImage;
  Ref<Image> leftDoorImage, rightDoorImage, tapScreenImage;
  std::array<Asset<Sprite>, 2> bgTopSprites, chandelierSprites, sekibanSprites, doorSprites;  // at noon, at night
  std::array<Ref<Object>, 2> airObjects;
  std::array<Ref<Object>, 3> sekibanObjects;  // by board
  std::array<Ref<Object>, 2> syokakuObjects;  // when it turns gold, and rainbow
  Ref<Object> startBurst, idleStars, tapBurst, arrivalSparkle, doorParticleObj, hariParticleObj;

  Ref<Object> nowSekibanObj, nowSyokakuObj;
  StoppableSe nowSekibanSe;
};
