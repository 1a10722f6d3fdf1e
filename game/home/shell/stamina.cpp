/*
 * Brings points up to date by the clock and turns them into bar fills, a label and a countdown.
 * Recover has to run first, since Countdown goes negative once nextPoint has passed.
 */
#include "home/shell/stamina.h"

static float Share(int part, int whole) { return whole == 0 ? 0 : std::clamp(float(part) / float(whole), 0.f, 1.f); }

float Stamina::Fill() const { return IsFull() ? 1 : Share(points, maximum); }
float Stamina::OverFill() const { return Share(points - maximum, cap - maximum); }

std::string Stamina::Label(std::string_view overColourTag) const {
  if (points > maximum) return fmt::format("{}{}</color>/{}", overColourTag, points, maximum);
  return fmt::format("{}/{}", points, maximum);
}

void Stamina::Recover(DateTime now) {
  // At 10 minutes per point and 25 minutes late, this adds three points and leaves nextPoint 5
  // minutes ahead.
  while (!IsFull() && nextPoint <= now) {
    ++points;
    if (!IsFull()) nextPoint = nextPoint + TimeSpan::FromMinutes(minutesPerPoint);
  }
}

std::string Stamina::Countdown(DateTime now) const {
  const TimeSpan left = nextPoint - now;
  return fmt::format("あと{:02}:{:02}", left.Minutes(), left.Seconds());
}
