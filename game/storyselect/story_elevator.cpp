// StoryElevatorAnimationController: a scene that plays by itself. The needle of an elevator swings, its doors slide
// open while the view zooms in, and all ends in white.
#include "util/screen.h"

class StoryElevatorAnimationController : public Component {
 public:
  // Turns true only after the closing zoom and the white fade have ended, so it marks the end of
  // the whole scene.
  bool isAllFinish = false;

  void OnStart() override { StartRoutine(StartAnimation()); }

  static void Describe(Description& d) {
    using T = StoryElevatorAnimationController;
    d.Members<&T::leftDoorPos, &T::rightDoorPos, &T::hariPos, &T::hariShadowPos, &T::whiteBgImage, &T::doorParticleObj,
              &T::hariParticleObj, &T::startWaitTime, &T::hariAnimationRotate, &T::hariAnimationTime,
              &T::slowlyZoomUpAnimationTime, &T::zoomUpStartWaitTime, &T::zoomUpAnimationTime>();
  }

 private:
  Task<> StartAnimation() {
    object.SetLocalPosition({});
    co_await Seconds(startWaitTime);
    co_await HariAnimation();
    // Not awaited, so this slow drift runs on while the next line waits.
    const Tween slowly = Zoom(1.1f, 40, slowlyZoomUpAnimationTime).SetEase(Ease::Linear);
    co_await Seconds(zoomUpStartWaitTime);
    // Both zooms change the same scale and door positions. The slow one has to end here, or the
    // two would work against each other.
    slowly.Kill();
    // The fade fills the second half of the zoom: if zoomUpAnimationTime is 2, the white appears
    // from second 1 to second 2.
    whiteBgImage->object.SetActive(true);
    co_await Zoom(Util::IsIphoneX() ? 3.2f : 2.6f, 260, zoomUpAnimationTime)
        .Join(MoveYTo(object, 200, zoomUpAnimationTime))
        .Insert(zoomUpAnimationTime / 2, FadeTo(*whiteBgImage, 1, zoomUpAnimationTime / 2))
        .SetEase(Ease::InQuad);
    isAllFinish = true;
  }

  // The shadow follows the needle with a lag. If hariAnimationTime is 1, the needle turns from 0
  // to 1 and the shadow from 0.1 to 1.1. The particles start at 1, and the shadow fades until 1.3
  // and is then switched off.
  Tween HariAnimation() {
    constexpr double shadowLag = 0.1, shadowFade = 0.3;
    doorParticleObj->SetActive(true);
    hariShadowPos->object.SetActive(true);
    return Sequence(*this)
        .Insert(0, RotateTo(*hariPos, hariAnimationRotate, hariAnimationTime))
        .Insert(shadowLag, RotateTo(hariShadowPos->object, hariAnimationRotate, hariAnimationTime))
        .CallAt(hariAnimationTime, [this] { hariParticleObj->SetActive(true); })
        .Insert(hariAnimationTime, FadeTo(*hariShadowPos, 0, shadowFade))
        .Call([this] { hariShadowPos->object.SetActive(false); });
  }

  Sequence Zoom(float scale, float doorOpening, double seconds) {
    // Each door moves half its width plus the opening away from the centre: a door 400 wide goes
    // to 240 for an opening of 40, and to 460 for 260.
    const float door = rightDoorPos->Size().x / 2 + doorOpening;
    return Sequence(*this)
        .Append(ScaleTo(object, scale, seconds))
        .Join(MoveXTo(*leftDoorPos, -door, seconds))
        .Join(MoveXTo(*rightDoorPos, door, seconds));
  }

  Ref<Object> leftDoorPos, rightDoorPos, hariPos, doorParticleObj, hariParticleObj;
  Ref<Image> hariShadowPos, whiteBgImage;
  float startWaitTime = 0, hariAnimationRotate = 0, hariAnimationTime = 0;
  float slowlyZoomUpAnimationTime = 0, zoomUpStartWaitTime = 0, zoomUpAnimationTime = 0;
};
static const KnownComponent<StoryElevatorAnimationController> known;
