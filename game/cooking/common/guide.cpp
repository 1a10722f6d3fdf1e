#include "cooking/common/guide.h"

#include "engine/widgets/canvas.h"
#include "engine/widgets/layout.h"

namespace Cooking {

Vec2 PointOver(const Object& target) {
  constexpr float gap = 40;
  LayoutNow();
  const Object& screen = target.GetInParents<Canvas>()->Root().object;
  const auto corners = target.WorldCorners();
  const float scale = screen.WorldScale().x, x = (corners[1].x + corners[2].x) / 2 - screen.WorldPosition().x;
  return {x / scale, (corners[1].y - screen.WorldPosition().y) / scale + gap};
}

}  // namespace Cooking
