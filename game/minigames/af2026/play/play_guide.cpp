#include "minigames/af2026/play/play_guide.h"

#include "engine/input/pointer.h"
#include "engine/time.h"
#include "minigames/af2026/play/crane.h"

namespace AF2026 {

static const KnownComponent<PlayGuide> knownPlayGuide;

void PlayGuide::StartPlayGuide(Object& game) {
  CancelPlayGuide();
  waiting = StartTask(Guide(game));
}

void PlayGuide::CancelPlayGuide() {
  waiting.Stop();
  guide->SetActive(false);
}

// Whether the player is moving the crane. Touching a button beside the field doesn't count until the finger slides off
// it.
static bool IsPlaying(const Object& game) {
  return Pointer::IsHeld() && CranePlaceAt(Pointer::PointOn(game, Pointer::Position()));
}

Task<> PlayGuide::Guide(Ref<Object> game) {
  constexpr double playGuideDelaySeconds = 5;
  const double shown = Time::Now() + playGuideDelaySeconds;
  while (!IsPlaying(*game)) {
    guide->SetActive(Time::Now() >= shown);
    co_await NextFrame();
  }
  guide->SetActive(false);
}

void PlayGuide::Describe(Description& d) { d.Members<&PlayGuide::guide>(); }

}  // namespace AF2026
