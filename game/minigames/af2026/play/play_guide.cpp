#include "minigames/af2026/play/play_guide.h"

#include "engine/input/pointer.h"
#include "engine/time.h"

namespace AF2026 {

static const KnownComponent<PlayGuide> knownPlayGuide;

void PlayGuide::StartPlayGuide(Object& mainGameArea) {
  CancelPlayGuide();
  waiting = StartTask(Guide(mainGameArea));
}

void PlayGuide::CancelPlayGuide() {
  waiting.Stop();
  guide->SetActive(false);
}

// A press that comes from outside counts once it slides into the area.
static bool IsPressed(const Object& area) {
  return Pointer::IsHeld() && area.LocalRect().Contains(Pointer::PointOn(area, Pointer::Position()));
}

Task<> PlayGuide::Guide(Ref<Object> area) {
  constexpr double playGuideDelaySeconds = 5;
  const double shown = Time::Now() + playGuideDelaySeconds;
  while (!IsPressed(*area)) {
    guide->SetActive(Time::Now() >= shown);
    co_await NextFrame();
  }
  guide->SetActive(false);
}

void PlayGuide::Describe(Description& d) { d.Members<&PlayGuide::guide>(); }

}  // namespace AF2026
