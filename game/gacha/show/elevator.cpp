#include "gacha/show/elevator.h"

#include "engine/answer.h"
#include "engine/description.h"
#include "engine/draw/image.h"
#include "resources/audio_manager.h"

using GachaShow::Board;
using View = GachaStage::View;

static const KnownComponent<GachaElevatorAnimationController> knownGachaElevatorAnimationController;

static void PlaySe(std::string_view name) { Manager::AudioManager::Instance()->PlaySe(name); }

// Returns the view of the whole hall, or with `share`, of a part of it. `height` is the centre's height in canvas
// units.
static View Zoomed(float share, float height = 0) {
  return {{0, height / GachaStage::unit}, GachaStage::WholeView().size * share};
}

Task<> GachaElevatorAnimationController::Play(bool isNight, Board board) {
  Init(isNight);
  co_await PlayFirstAnimation();
  co_await PlaySecondAnimation();
  co_await PlayThirdAnimation();

  stage->skipButtonObj->SetActive(true);
  co_await Linger(1.33);
  if (!stage->SuperSkip && board >= Board::gold) {
    co_await LightBoard(Board::gold, 18, 0.4);
    co_await Linger(1.886667);
  }
  if (!stage->SuperSkip && board == Board::rainbow) {
    co_await LightBoard(Board::rainbow, 32, 0.6);
    co_await Linger(1.17);
  }
  if (!stage->SuperSkip) co_await PlayForthAnimation();
  co_await PlayFifthAnimation();
  stage->Cover();
  stage->DeleteParticles();
}

Task<> GachaElevatorAnimationController::Linger(double seconds) {
  return stage->PlayOrSkip(Sequence(*this).Wait(seconds));
}

void GachaElevatorAnimationController::Init(bool isNight) {
  bgTopImage->SetSprite(bgTopSprites[isNight]);
  chandelierImage->SetSprite(chandelierSprites[isNight]);
  sekibanImage->SetSprite(sekibanSprites[isNight]);
  leftDoorImage->SetSprite(doorSprites[isNight]);
  rightDoorImage->SetSprite(doorSprites[isNight]);
  stage->Emit(airObjects[isNight]);
}

// Fades in the hall, in which a star floats until the player taps.
Task<> GachaElevatorAnimationController::PlayFirstAnimation() {
  Object& chandelier = chandelierImage->object;
  chandelier.SetLocalRotation({0, 0, -1.5f});
  const Tween swinging = RotateTo(chandelier, 1.5f, 1.8).SetEase(Ease::InOutSine).SetLoops(-1, Loop::BackAndForth);
  stage->SetView(Zoomed(0.8f));
  stage->Emit(startBurst);
  const Ref<Object> star = stage->Emit(idleStars);
  MoveAnchoredYTo(*star, 24, 1).SetEase(Ease::InOutQuad).SetLoops(-1, Loop::BackAndForth).SetDelay(0.93333334);
  co_await Sequence(*this)
      .Append(stage->ViewTo(Zoomed(1), 1.3))
      .Join(FadeTo(stage->WhiteBg(), 0, 0.8))
      .Insert(0.9, FadeTo(*tapScreenImage, 1, 0.4));

  const Signal tapped;
  stage->SetScreenButtonAction([tapped] { tapped.Give(); });
  co_await tapped;
  PlaySe("gacha_tap_se");
  swinging.Kill();
  Destroy(*star);
}

// Lets the star burst and darkens the hall.
Task<> GachaElevatorAnimationController::PlaySecondAnimation() {
  stage->Cover();
  Destroy(stage->Emit(tapBurst), 2.5);
  co_await Sequence(*this)
      .Append(stage->ViewTo(Zoomed(0.92f), 0.9))
      .Join(ColourTo(stage->WhiteBg(), {0, 0, 0, 0.5f}, 0.5))
      .Join(FadeTo(*tapScreenImage, 0, 0.3))
      .Join(MoveAnchoredYTo(tapScreenImage->object, tapScreenImage->object.AnchoredPosition().y - 30, 0.3));
}

// Lets the star's light fall onto the board.
Task<> GachaElevatorAnimationController::PlayThirdAnimation() {
  const Vec2 board = sekibanImage->object.AnchoredPosition();
  co_await Sequence(*this)
      .Append(stage->ViewTo(Zoomed(0.45f, board.y + 30), 0.8).SetEase(Ease::InOutCubic))
      .Join(FadeTo(stage->WhiteBg(), 0, 0.7))
      .CallAt(0.7, [this, board] {
        Destroy(stage->Emit(arrivalSparkle, board), 1.5);
        PlaySe("sparkle_in_se");
        StartTask(LightBoard(Board::white, 10, 0.3));
      });
}

Task<> GachaElevatorAnimationController::LightBoard(Board board, float shakeRange, double shakeSeconds) {
  constexpr std::string_view sounds[] = {"lithograph_white_se", "lithograph_gold_se", "lithograph_rainbow_se"};
  const Vec2 place = sekibanImage->object.AnchoredPosition();
  for (const auto& former : {nowSekibanObj, nowSyokakuObj})
    if (former) Destroy(*former);
  nowSekibanSe.Play(*this, sounds[size_t(board)]);
  nowSekibanObj = stage->Emit(sekibanObjects[size_t(board)], place);
  if (board != Board::white) nowSyokakuObj = stage->Emit(syokakuObjects[size_t(board) - 1], place);

  const std::vector<Vec2> jolts = board == Board::white ? std::vector<Vec2>{{-1, 1}, {2, 0}, {0, 2}, {-2, 0}}
                                                        : std::vector<Vec2>{{1, 0}, {-2, -1}, {1, 1}, {1, -1}, {-2, 2}};
  Vec2 offset;
  for (const Vec2 jolt : jolts) {
    object.SetAnchoredPosition(offset = offset + jolt * (shakeRange / 5));
    if (nowSekibanObj) nowSekibanObj->SetAnchoredPosition(place + offset);
    if (!stage->SuperSkip) co_await Seconds(shakeSeconds * 0.5 / 5);
  }
  object.SetAnchoredPosition({});
  if (nowSekibanObj) nowSekibanObj->SetAnchoredPosition(place);
}

// Zooms out, swings the lift's needle over, and rings the bell.
Task<> GachaElevatorAnimationController::PlayForthAnimation() {
  constexpr float arrived = -75;
  PlaySe("elevator_shine_se");
  stage->Emit(doorParticleObj);
  if (nowSyokakuObj) Destroy(*nowSyokakuObj, 0.7);
  co_await stage->PlayOrSkip(
      Sequence(*this)
          .Append(stage->ViewTo(Zoomed(1), 0.7).SetEase(Ease::InOutCubic))
          .Insert(0.5, RotateTo(hariImage->object, arrived, 1, Turn::Full).SetEase(Ease::InOutBack))
          .CallAt(0.56, [this] { hariShadowImage->object.SetActive(true); })
          .Insert(0.56, RotateTo(hariShadowImage->object, arrived, 1, Turn::Full).SetEase(Ease::InOutBack))
          .Insert(1.3, FadeTo(*hariShadowImage, 0, 0.3))
          .CallAt(1.4, [this] { stage->Emit(hariParticleObj, hariImage->object.AnchoredPosition()); })
          .CallAt(1.5,
                  [] {
                    PlaySe("elevator_bell_se");
                    PlaySe("elevator_open_se");
                  })
          .Wait(0.2));
}

Tween GachaElevatorAnimationController::DoorsTo(float opening, double seconds) {
  return Sequence(*this)
      .Append(MoveAnchoredXTo(leftDoorImage->object, -opening, seconds))
      .Join(MoveAnchoredXTo(rightDoorImage->object, opening, seconds));
}

// Opens the doors and moves the view through them into the light.
Task<> GachaElevatorAnimationController::PlayFifthAnimation() {
  stage->Cover({1, 1, 1, 0});
  co_await stage->PlayOrSkip(Sequence(*this)
                                 .Append(stage->ViewTo(Zoomed(0.92f), 0.7))
                                 .Join(DoorsTo(26, 0.7))
                                 .Append(stage->ViewTo(Zoomed(0.25f, 40), 0.7).SetEase(Ease::InCubic))
                                 .Join(DoorsTo(170, 0.7))
                                 .Insert(1.05, FadeTo(stage->WhiteBg(), 1, 0.35))
                                 .Wait(0.04));
}

void GachaElevatorAnimationController::Describe(Description& d) {
  using T = GachaElevatorAnimationController;
  d.Members<&T::bgTopImage, &T::chandelierImage, &T::sekibanImage, &T::hariImage, &T::hariShadowImage,
            &T::leftDoorImage, &T::rightDoorImage, &T::tapScreenImage>();
  d.Members<&T::bgTopSprites, &T::chandelierSprites, &T::sekibanSprites, &T::doorSprites, &T::airObjects,
            &T::sekibanObjects, &T::syokakuObjects, &T::startBurst, &T::idleStars, &T::tapBurst, &T::arrivalSparkle,
            &T::doorParticleObj, &T::hariParticleObj>();
}
