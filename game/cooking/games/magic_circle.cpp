#include "cooking/games/magic_circle.h"

#include <cmath>
#include <numbers>

namespace Cooking {
namespace {

constexpr Vec2 middle{MagicCircle::size / 2.f, MagicCircle::size / 2.f};

// Returns a polygon or a star around the centre. Each of its lines leads from one corner to the `step`th one after it.
std::vector<Vec2> Star(int corners, int step, float radius, float turn = 0) {
  std::vector<Vec2> path;
  for (int i = 0; i <= corners; ++i) {
    const float angle = float(std::numbers::pi) * (2.f * float(i * step % corners) / float(corners) + turn);
    path.push_back(middle + Vec2{radius * std::sin(angle), radius * std::cos(angle)});
  }
  return path;
}

std::vector<Vec2> Circle(float radius) { return Star(48, 1, radius); }

// The paths of a pattern. Each pattern can be traced in less than ten seconds.
std::vector<std::vector<Vec2>> PathsOf(int pattern) {
  if (pattern == 0) return {Circle(200)};
  if (pattern == 1) return {Star(3, 1, 240), Circle(70)};
  return {Star(5, 2, 250)};
}

}  // namespace

MagicCircle::MagicCircle(int pattern) : paths_(PathsOf(pattern)) {
  for (const auto& path : paths_)
    for (size_t i = 1; i < path.size(); ++i)
      Band(path[i - 1], path[i], lineWidth, [this](int x, int y) { lines_[Index(x, y)] = true; });
}

void MagicCircle::Band(Vec2 from, Vec2 to, float width, const std::function<void(int x, int y)>& paint) {
  const Vec2 way = to - from;
  const float radius = width / 2;
  const auto begin = [&](float middle) { return std::max(int(middle - radius), 0); };
  const auto end = [&](float middle) { return std::min(int(middle + radius) + 1, size); };
  const int steps = std::max(1, int(std::hypot(way.x, way.y)));
  for (int step = 0; step <= steps; ++step) {
    const Vec2 at = from + way * (float(step) / float(steps));
    for (int y = begin(at.y); y < end(at.y); ++y)
      for (int x = begin(at.x); x < end(at.x); ++x)
        if (std::hypot(float(x) - at.x, float(y) - at.y) < radius) paint(x, y);
  }
}

void MagicCircle::Stroke(Vec2 from, Vec2 to, const std::function<void(int x, int y)>& paint) {
  Band(from, to, brushWidth, [&](int x, int y) {
    if (painted_[Index(x, y)]) return;
    painted_[Index(x, y)] = true;
    paint(x, y);
  });
}

// Counts only every fourth pixel, which is precise enough.
MagicCircle::Score MagicCircle::Count() const {
  constexpr int stride = 4;
  int all[2] = {}, painted[2] = {};
  for (int y = 0; y < size; y += stride)
    for (int x = 0; x < size; x += stride) {
      const bool isLine = lines_[Index(x, y)];
      ++all[isLine];
      painted[isLine] += painted_[Index(x, y)];
    }
  return {100.f * float(painted[1]) / float(all[1]), 100.f * float(painted[0]) / float(all[0])};
}

}  // namespace Cooking
