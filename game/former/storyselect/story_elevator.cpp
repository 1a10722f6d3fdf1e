// StoryElevatorAnimationController: a scene with an animation of a lift. The needle of the lift swings, the doors open
// while the view zooms in, and the scene ends in white. All times, angles and distances are set in the template.
#include "engine/particles/particles.h"
#include "engine/templates/templates.h"
#include "util/platform/screen.h"

// StartAnimation, begun in OnStart, plays the scene once: the needle's sequence to its end, a slow
// zoom, a fast zoom. Both zooms scale this object and move the doors sideways; no camera is
// touched, whatever the fields are called.
class StoryElevatorAnimationController : public Component {
 public:
  // The only sign that the scene has ended: the class calls nobody back and doesn't remove itself,
  // so its user has to look at this flag.
  bool isAllFinish = false;

  void OnStart() override {
    object.SetLocalPosition({});
    // Stays hidden until HariAnimation switches it on at the shadow's own starting time.
    hariShadowPos->object.SetActive(false);
    // These two effects are created before the first wait, so they are there from the beginning of
    // the scene.
    Instantiate(*airParticleObj, &object);
    Instantiate(*sekibanParticleObj, &object);
    StartRoutine(StartAnimation());
  }

  static void Describe(Description& d) {
    using T = StoryElevatorAnimationController;
    d.Members<&T::leftDoorPos, &T::rightDoorPos, &T::hariPos, &T::hariShadowPos, &T::whiteBgImage, &T::doorParticleObj,
              &T::airParticleObj, &T::sekibanParticleObj, &T::hariParticleObj>();
    d.Members<&T::startWaitTime, &T::doorParticlePlayStartWaitTime, &T::hariAnimationStartWaitTime,
              &T::hariAnimationRotate, &T::hariAnimationTime, &T::hariAnimationSetEase,
              &T::hariParticleAnimationStartWaitTime, &T::hariParticlePos, &T::hariShadowAnimationStartWaitTime,
              &T::hariShadowAnimationRotate, &T::hariShadowAnimationTime, &T::hariShadowFadeOutStartWaitTime,
              &T::hariShadowFadeOutTime>();
    d.Members<&T::slowlyZoomUpAnimationTime, &T::slowlyZoomUpCameraSizeDiff, &T::slowlyZoomUpAnimationSetEase,
              &T::slowlyZoomUpLeftDoorPosition, &T::slowlyZoomUpRightDoorPosition>();
    d.Members<&T::zoomUpStartWaitTime, &T::zoomUpAnimationTime, &T::zoomUpAnimationSetEase,
              &T::zoomUpAnimationCameraSize, &T::zoomUpAnimationCameraSizeIphoneX, &T::zoomUpAnimationCameraPosition,
              &T::zoomUpAnimationCameraPositionIphoneX, &T::zoomUpAnimationLeftDoorPosition,
              &T::zoomUpAnimationRightDoorPosition, &T::whiteBgFadeInStartWaitTime, &T::whiteBgFadeInTime>();
  }

 private:
  Task<> StartAnimation() {
    co_await Seconds(startWaitTime);
    // Waits for the entire sequence, so a late fade of the shadow also holds back the zooms.
    co_await HariAnimation();
    // Not awaited, so that it runs during the wait below. If it takes 3 seconds and the wait is 1,
    // it is cut off after a third of its time; if it is shorter than the wait, it ends by itself.
    const Tween slowly = SlowlyDoorZoomUpAnimation();
    co_await Seconds(zoomUpStartWaitTime);
    slowly.Kill();  // stopped, because the fast zoom moves the same objects
    co_await DoorZoomUpAnimation();
    isAllFinish = true;
  }

  Tween HariAnimation() {
    // Since shadow is itself a reference, the lambdas that capture it by reference still reach the
    // object after this method has returned.
    Object& shadow = hariShadowPos->object;
    // The parts may overlap, and their times, not the order of these lines, decide what is seen
    // first. A needle that starts at 0.5 and turns for 2 seconds stops at 2.5. The last Call has
    // no time of its own: it follows everything else and switches off the faded shadow.
    return Sequence(*this)
        .CallAt(doorParticlePlayStartWaitTime, [this] { Instantiate(*doorParticleObj, &object); })
        .Insert(hariAnimationStartWaitTime,
                RotateTo(*hariPos, hariAnimationRotate, hariAnimationTime).SetEase(hariAnimationSetEase))
        .CallAt(hariParticleAnimationStartWaitTime, [this] { SpawnNeedleSparks(); })
        .CallAt(hariShadowAnimationStartWaitTime, [&shadow] { shadow.SetActive(true); })
        .Insert(hariShadowAnimationStartWaitTime,
                RotateTo(shadow, hariShadowAnimationRotate, hariShadowAnimationTime).SetEase(hariAnimationSetEase))
        .Insert(hariShadowFadeOutStartWaitTime, FadeTo(*hariShadowPos, 0, hariShadowFadeOutTime))
        .Call([&shadow] { shadow.SetActive(false); });
  }

  void SpawnNeedleSparks() {
    Particles& sparks = Instantiate(*hariParticleObj, &object);
    sparks.object.SetLocalPosition({0, hariParticlePos, 0});
    // The sparks are removed one second after their duration: with a duration of 2, after 3
    // seconds.
    DelayedCall(sparks, sparks.duration + 1, [&sparks] { Destroy(sparks.object); });
  }

  Tween SlowlyDoorZoomUpAnimation() {
    return Zoom(slowlyZoomUpCameraSizeDiff, slowlyZoomUpLeftDoorPosition, slowlyZoomUpRightDoorPosition,
                slowlyZoomUpAnimationTime)
        .SetEase(slowlyZoomUpAnimationSetEase);
  }

  Tween DoorZoomUpAnimation() {
    // Tall screens have their own scale and height; the doors' positions, the times and the ease
    // are shared.
    const bool isTall = Util::IsIphoneX();
    // The image has to be active for its fade to be seen. Its alpha isn't reset here, so the fade
    // begins at the value it already has.
    whiteBgImage->object.SetActive(true);
    // The white may outlast the zoom: with a zoom of 1 second and a fade of 0.5 that starts at
    // 0.8, the sequence ends at 1.3, and isAllFinish waits for that.
    return Zoom(isTall ? zoomUpAnimationCameraSizeIphoneX : zoomUpAnimationCameraSize, zoomUpAnimationLeftDoorPosition,
                zoomUpAnimationRightDoorPosition, zoomUpAnimationTime)
        .Join(MoveYTo(object, isTall ? zoomUpAnimationCameraPositionIphoneX : zoomUpAnimationCameraPosition,
                      zoomUpAnimationTime))
        .Insert(whiteBgFadeInStartWaitTime, FadeTo(*whiteBgImage, 1, whiteBgFadeInTime))
        .SetEase(zoomUpAnimationSetEase);
  }

  // The scale and both doors share one duration. The result is a Sequence so that the fast zoom
  // can add its vertical move and the white to it.
  Sequence Zoom(float scale, float leftDoor, float rightDoor, double seconds) {
    return Sequence(*this)
        .Append(ScaleTo(object, scale, seconds))
        .Join(MoveXTo(*leftDoorPos, leftDoor, seconds))
        .Join(MoveXTo(*rightDoorPos, rightDoor, seconds));
  }

  Ref<Object> leftDoorPos, rightDoorPos, hariPos;  // hari: the needle
  Ref<Image> hariShadowPos, whiteBgImage;
  Ref<Object> doorParticleObj, airParticleObj, sekibanParticleObj;  // sekiban: the stone tablet behind the needle
  Ref<Particles> hariParticleObj;

  // The values for the needle. The waiting times count from its start.
  float startWaitTime = 0, doorParticlePlayStartWaitTime = 0;
  float hariAnimationStartWaitTime = 0, hariAnimationRotate = 0, hariAnimationTime = 0;
  float hariParticleAnimationStartWaitTime = 0, hariParticlePos = 0;
  float hariShadowAnimationStartWaitTime = 0, hariShadowAnimationRotate = 0, hariShadowAnimationTime = 0;
  float hariShadowFadeOutStartWaitTime = 0, hariShadowFadeOutTime = 0;

  // The values for the two zooms.
  float slowlyZoomUpAnimationTime = 0, slowlyZoomUpCameraSizeDiff = 1;
  float slowlyZoomUpLeftDoorPosition = 0, slowlyZoomUpRightDoorPosition = 0;
  // The wait counts from the start of the slow zoom and so limits how much of it is seen.
  float zoomUpStartWaitTime = 0, zoomUpAnimationTime = 0;
  // These are scales of this object: 1 leaves its size alone, and 1.5 makes it half as large
  // again.
  float zoomUpAnimationCameraSize = 1, zoomUpAnimationCameraSizeIphoneX = 1;
  float zoomUpAnimationCameraPosition = 0, zoomUpAnimationCameraPositionIphoneX = 0;
  float zoomUpAnimationLeftDoorPosition = 0, zoomUpAnimationRightDoorPosition = 0;
  float whiteBgFadeInStartWaitTime = 0, whiteBgFadeInTime = 0;

  // The needle and its shadow share the first of these, so that they speed up and slow down alike.
  Ease hariAnimationSetEase{}, slowlyZoomUpAnimationSetEase{}, zoomUpAnimationSetEase{};
};
static const KnownComponent<StoryElevatorAnimationController> knownStoryElevatorAnimationController;
