/*
 * Runs the door pictures that frame a dungeon run by tweening the scale of two wings, a light, a
 * backdrop and a black picture. Cover activates the object and resets it to the closed look.
 * StartAnimation opens the door and deactivates the object again, so Cover has to come first each
 * time. EndAnimation closes the door and leaves the screen black with the object still active,
 * until FadeBlackOut reveals the scene.
 */
#include "caulis/dungeon/scene/dungeon_door.h"

#include "caulis/dungeon/rooms/sounds.h"
#include "engine/assets.h"
#include "engine/draw/image.h"
#include "engine/motion/tween.h"
#include "engine/text/text.h"
#include "engine/widgets/canvas_group.h"

namespace CaulisEvent {

static const KnownComponent<DungeonDoor> knownDungeonDoor;

// An open wing keeps a tenth of its width, so a narrow strip of it stays visible.
constexpr float closed = 1, open = 0.1f;  // the horizontal scale of a closed and an open wing

void DungeonDoor::Cover(int dungeon, std::string name) {
  object.SetActive(true);
  dummyBgCanvasGroup->SetAlpha(1);
  blackImage->SetAlpha(0);
  for (const auto& wing : wings) wing->SetSprite(FindAsset<Sprite>(fmt::format("caulis_wings_{}", dungeon)));
  roomName->SetText(std::move(name));
  caption->SetText("");
}

// Starts the tweens and returns at once, so callers wait on a tween of their own with the same
// length. The light runs against the wings: from closed to open it goes from 0 to 1. The exact
// float comparisons work because callers pass the two constants themselves.
void DungeonDoor::Swing(float from, float to, double seconds) {
  light->SetAlpha(from == open ? 1 : 0);
  FadeTo(*light, to == open ? 1 : 0, seconds);
  for (const auto& wing : wings) {
    wing->object.SetLocalScale({from, 1, 1});
    ScaleTo(wing->object, {to, 1, 1}, seconds).SetEase(Ease::InOutSine);
  }
}

Task<> DungeonDoor::StartAnimation() {
  // The sound gets the same delay as the wait below, so it falls together with the first movement
  // of the wings.
  PlaySeAfter(DungeonSeType::DoorOpen, doorOpenWaitTime);
  co_await Seconds(doorOpenWaitTime);
  caption->SetText("試練開始！");
  PlaySe(DungeonSeType::CaulisStart);
  Swing(closed, open, startTextDeactivateTime);
  co_await ScaleTo(*startDoorObj, 1.15f, startTextDeactivateTime).SetEase(Ease::InOutSine);
  // Not awaited: the zoom to double size runs alongside the fade, which has the same length.
  ScaleTo(*startDoorObj, 2, dummyBgCanvasFadeDuration);
  co_await FadeTo(*dummyBgCanvasGroup, 0, dummyBgCanvasFadeDuration);
  // Undoes the zoom. Cover doesn't set a scale, so the next start would otherwise begin with an
  // enlarged door.
  startDoorObj->SetLocalScale(1);
  Uncover();
}

Task<> DungeonDoor::EndAnimation() {
  PlaySe(DungeonSeType::Finish);
  PlaySe(DungeonSeType::DoorClose);
  // Mirrors the opening: the door begins enlarged with no backdrop, then shrinks to normal size
  // while the backdrop fades in.
  startDoorObj->SetLocalScale(1.5f);
  dummyBgCanvasGroup->SetAlpha(0);
  Swing(open, closed, endTextWaitTime);
  FadeTo(*dummyBgCanvasGroup, 1, endTextWaitTime);
  co_await ScaleTo(*startDoorObj, 1, endTextWaitTime).SetEase(Ease::OutSine);
  caption->SetText("試練達成！");
  co_await Seconds(blackCanvasWaitTime);
  co_await FadeTo(*blackImage, 1, blackFadeDuration);
}

Task<> DungeonDoor::FadeBlackOut() {
  // The backdrop goes before the black does, or the fade would uncover it instead of the scene.
  dummyBgCanvasGroup->SetAlpha(0);
  co_await FadeTo(*blackImage, 0, blackFadeDuration);
  Uncover();
}

void DungeonDoor::Describe(Description& d) {
  using T = DungeonDoor;
  d.Members<&T::dummyBgCanvasGroup, &T::wings, &T::light, &T::blackImage, &T::roomName, &T::caption, &T::startDoorObj,
            &T::doorOpenWaitTime, &T::startTextDeactivateTime, &T::dummyBgCanvasFadeDuration, &T::endTextWaitTime,
            &T::blackCanvasWaitTime, &T::blackFadeDuration>();
}

}  // namespace CaulisEvent
