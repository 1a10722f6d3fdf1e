// The first part of the draw animation: a lift hall with a stone board, whose light hints at the best card, and doors
// that open.
#pragma once

#include "engine/asset.h"
#include "gacha/show/gacha_stage.h"
#include "gacha/show/show_plan.h"

class Sprite;

class GachaElevatorAnimationController : public GachaPresentation {
 public:
  Task<> Play(bool isNight, GachaShow::Board board);  // waits for a tap on the way; ends with the white cover on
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
  std::array<Asset<Sprite>, 2> bgTopSprites, chandelierSprites, sekibanSprites, doorSprites;  // at noon, and at night
  std::array<Ref<Object>, 2> airObjects;
  std::array<Ref<Object>, 3> sekibanObjects;  // indexed by GachaShow::Board
  std::array<Ref<Object>, 2> syokakuObjects;  // for a board that turns gold, and one that turns rainbow-coloured
  Ref<Object> startBurst, idleStars, tapBurst, arrivalSparkle, doorParticleObj, hariParticleObj;

  Ref<Object> nowSekibanObj, nowSyokakuObj;
  StoppableSe nowSekibanSe;
};
