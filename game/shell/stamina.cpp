#include "shell/stamina.h"

#include "util/conversions.h"

float Stamina::Fill() const { return IsFull() ? 1 : Util::ShareOf(points, maximum); }
float Stamina::OverFill() const { return Util::ShareOf(points - maximum, cap - maximum); }

std::string Stamina::Label(std::string_view overColourTag) const {
  if (points > maximum) return fmt::format("{}{}</color>/{}", overColourTag, points, maximum);
  return fmt::format("{}/{}", points, maximum);
}

void Stamina::Recover(DateTime now) {
  while (!IsFull() && nextPoint <= now) {
    ++points;
    if (!IsFull()) nextPoint = nextPoint + TimeSpan::FromMinutes(minutesPerPoint);
  }
}

std::string Stamina::Countdown(DateTime now) const {
  const TimeSpan left = nextPoint - now;
  return fmt::format("あと{:02}:{:02}", left.Minutes(), left.Seconds());
}
