/*
 * Simulates the catching game in fixed steps. The constructor draws a lane for each scheduled
 * item, and from then on the outcome depends only on the directions passed to Step. Each step
 * advances the time, moves the player, and then moves the items that are due and tests them
 * against the bag. A catch adds to the score, and an eraser also stuns the player from the next
 * step on.
 */
#include "minigames/af2020/catch_field.h"

#include "engine/motion/ease.h"
#include "minigames/common/fixed_steps.h"

namespace Aprilfool2020 {

namespace {

struct Falling {
  int points;
  double seconds;  // the time to fall from the top of the screen to its bottom
  float drift;     // the sideways distance on the way
  Ease sway;
};

// The rows follow ItemKind, whose values start at 1.
constexpr Falling falling[itemKinds] = {
    {20, 3.4, 46, Ease::InOutSine},  // a sheep floats gently
    {10, 2.6, 20, Ease::Linear},    {30, 2.0, 30, Ease::InQuad},    {15, 2.8, 36, Ease::InOutSine},
    {0, 2.3, 40, Ease::Linear},     {30, 3.0, 70, Ease::InOutQuad},  // sheets of paper drift far
};
const Falling& Of(ItemKind kind) { return falling[int(kind) - 1]; }

constexpr float lanes[] = {-240, 0, 240};
constexpr double clockSlack = 1e-6;

}  // namespace

int PointsOf(ItemKind kind) { return Of(kind).points; }

void Score::Add(ItemKind kind) {
  TotalScore += PointsOf(kind);
  ++counts[int(kind) - 1];
}

CatchField::CatchField(const std::vector<std::pair<int, int>>& schedule, int seconds, float top, Random& chance)
    : seconds(seconds), top(top) {
  for (const auto& [second, kind] : schedule) {
    const int lane = chance.Int(0, int(std::size(lanes)));
    const float drift = Of(ItemKind(kind)).drift * (lane == 0 ? -1.f : 1.f);
    items.push_back({ItemKind(kind), second, lanes[lane], drift, {lanes[lane], top}});
  }
}

// Rounds up: with 60 seconds, 59 are left at 1.5. The slack makes up for the rounding error of
// adding 1/60 many times, which could delay a change by a step.
int CatchField::SecondsLeft() const { return std::max(0, seconds - int(time + clockSlack)); }

std::vector<ItemKind> CatchField::Step(std::optional<Direction> held) {
  constexpr float stride = 5.3999996f, leftEnd = -330, rightEnd = 230;
  constexpr double stun = 1;
  time += FixedSteps::length;

  isMoving = held && !IsStunned();
  if (isMoving) {  // leaves out a step that would go beyond the end
    // From 0, the player gets as far right as 42 steps, 226.8, since a 43rd would reach 232.2.
    const float to = playerX + (held == Direction::left ? -stride : stride);
    if (to >= leftEnd && to <= rightEnd) playerX = to;
  }

  std::vector<ItemKind> caught;
  for (Item& item : items) {
    if (item.isGone || time < item.second) continue;
    Fall(item);
    if (!IsInBag(item)) continue;
    item.isGone = true;
    score.Add(item.kind);
    if (item.kind == ItemKind::Eraser) stunnedUntil = time + stun;
    caught.push_back(item.kind);
  }
  return caught;
}

void CatchField::Fall(Item& item) const {
  const Falling& way = Of(item.kind);
  // The share runs from 0 at the top to 1 at the bottom. A sheep after 1.7 of its 3.4 seconds has
  // 0.5: it is at height 0 and has drifted 23 of its 46 units.
  const double share = (time - item.second) / way.seconds;
  item.position = {item.x + item.drift * float(Easing{way.sway}.At(std::min(share, 1.))), top - float(share) * 2 * top};
  item.isGone = share > 1;
}

bool CatchField::IsInBag(const Item& item) const {
  const Vec2 from = item.position - Vec2{playerX, floorY};
  return from.x > -20 && from.x <= 130 && from.y >= 130 && from.y <= 200;
}

}  // namespace Aprilfool2020
