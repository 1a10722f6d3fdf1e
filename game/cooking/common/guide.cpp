/*
 * Brings the layout up to date, then finds a point 40 units above the target.
 */
#include "cooking/common/guide.h"

#include "engine/widgets/canvas.h"
#include "engine/widgets/layout.h"
#include "tutorial/pointing.h"

namespace Cooking {

Vec2 PointOver(const Object& target) {
  constexpr float gap = 40;
  LayoutNow();
  return MiddleOf(target, target.GetInParents<Canvas>()->Root().object, 1) + Vec2{0, gap};
}

}  // namespace Cooking
