// MagicCircle: the lines that the player traces in the oven's minigame, and how much of them has been painted.
// Coordinates start at the lower left corner.
#pragma once

#include "core/geometry.h"

namespace Cooking {

class MagicCircle {
 public:
  static constexpr int size = 622, patterns = 3;
  // The brush is wider, since a finger strays from the line by about a millimetre.
  static constexpr float lineWidth = 16, brushWidth = 36;

  explicit MagicCircle(int pattern);  // pattern: 0 to patterns - 1

  bool IsLine(int x, int y) const { return lines_[Index(x, y)]; }
  // Paints a line from one point to the other. Calls `paint` for each pixel that wasn't painted before.
  void Stroke(Vec2 from, Vec2 to, const std::function<void(int x, int y)>& paint);

  struct Score {
    float filled = 0, beside = 0;  // the painted share of the lines, and of everything else, in per cent
  };
  Score Count() const;

  // The lines as closed polygons.
  const std::vector<std::vector<Vec2>>& Paths() const { return paths_; }

 private:
  static size_t Index(int x, int y) { return size_t(y) * size + size_t(x); }
  static void Band(Vec2 from, Vec2 to, float width, const std::function<void(int x, int y)>& paint);

  std::vector<std::vector<Vec2>> paths_;
  std::vector<bool> lines_ = std::vector<bool>(size * size), painted_ = std::vector<bool>(size * size);
};

}  // namespace Cooking
