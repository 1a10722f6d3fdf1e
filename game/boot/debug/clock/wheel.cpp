/*
 * The arithmetic of a picker that is dragged, let go and glides to a stop. SlowDown changes only
 * the speed; moving the position along is left to the caller, through MoveTo.
 */
#include "boot/debug/clock/wheel.h"

#include <cmath>

namespace Title {

int Wheel::Selected() const {
  if (contentCount == 0) return 0;
  const int nearest = int(std::nearbyint(position));
  return isLoop ? *EntryAt(nearest) : std::clamp(nearest, 0, contentCount - 1);
}

std::optional<int> Wheel::EntryAt(int row) const {
  // The second remainder brings rows before the start into range: with 5 entries, row -1 gives (-1
  // + 5) % 5 = 4.
  if (isLoop && contentCount > 0) return (row % contentCount + contentCount) % contentCount;
  return row >= 0 && row < contentCount ? std::optional(row) : std::nullopt;
}

float Wheel::EntriesOf(float rows) const {
  return contentCount > 0 ? rows * float(contentCount - 1) / float(contentCount) : 0;
}

int Wheel::MoveTo(float to) {
  const auto count = float(contentCount);
  if (!isLoop || contentCount == 0) {
    position = std::clamp(to, -scrollRectPlay, scrollRectPlay + std::max(count - 1, 0.f));
    return 0;
  }
  const float turns = std::floor(to / count);
  // With 5 entries, moving to -0.5 gives -1 turns, position 4.5 and the result -1.
  position = to - turns * count;
  return (turns > 0) - (turns < 0);
}

void Wheel::Release(float rowsPerSecond) {
  speed = std::clamp(slideSpeed * EntriesOf(rowsPerSecond), -maxSpeed, maxSpeed);
}

bool Wheel::SlowDown(float seconds) {
  constexpr float slack = 0.01f;
  // Takes away no more than the speed itself, so braking ends at 0 instead of reversing.
  speed -= std::clamp(speed, -drug * seconds, drug * seconds);
  const bool isPulledOut =
      position < slack - scrollRectPlay || position > float(contentCount - 1) + scrollRectPlay - slack;
  if (std::abs(speed) <= minSpeed || (!isLoop && isPulledOut)) speed = 0;
  return speed != 0;
}

}  // namespace Title
