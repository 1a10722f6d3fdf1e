/*
 * Measures where a figure's head or body is and divides out the scales, so that the result fits
 * the template's units. The public getters choose a bone and a starting point, and Offset does the
 * calculation.
 */
#include "figures/mini/z8_mini_kyara_position.h"

#include "engine/description.h"
#include "util/debug.h"

namespace Z8MiniKyaraUtil {

static const KnownComponent<Z8MiniKyaraPosition> knownZ8MiniKyaraPosition;

void Z8MiniKyaraPosition::Describe(Description& d) {
  using T = Z8MiniKyaraPosition;
  d.OptionalMembers<&T::_rootTransform, &T::_headTransform, &T::_centerBodyTransform>();
}

Object* Z8MiniKyaraPosition::GetTransformBone(Bone bone) const {
  return bone == Bone::Head ? _headTransform.Get() : bone == Bone::CenterBody ? _centerBodyTransform.Get() : nullptr;
}

Vec3 Z8MiniKyaraPosition::GetPositionOfBone(Bone bone) const { return Offset(bone, _rootTransform.Get()); }
// If bone2 isn't set, the distance is measured from the figure's root without a log entry.
float Z8MiniKyaraPosition::GetDiffX(Bone bone1, Bone bone2) const { return Offset(bone1, GetTransformBone(bone2)).x; }

// Without `from`, measures from the figure's own root.
Vec3 Z8MiniKyaraPosition::Offset(Bone bone, const Object* from) const {
  const Object* const at = GetTransformBone(bone);
  if (!at) {
    Debug::LogErrorFormat("ボーン{}のTransformが設定されていません", bone == Bone::Head ? "Head" : "CenterBody");
    return {};
  }
  const Vec3 way = at->WorldPosition() - (from ? *from : object).WorldPosition();
  Vec3 scale{1, 1, 1};  // signed, so that a mirrored figure gives the same results
  // Includes the scales of the parents above the figure. With a total of 11 a distance of 22 gives
  // 2, and mirrored, -22 / -11 gives 2 again.
  for (const Object* above = at; above; above = above->Parent()) scale = scale * above->LocalScale();
  // A scale of 0 gives 0 instead of a division by zero.
  const auto unscaled = [](float length, float by) { return by == 0 ? 0 : length / by; };
  return {unscaled(way.x, scale.x), unscaled(way.y, scale.y), unscaled(way.z, scale.z)};
}

}  // namespace Z8MiniKyaraUtil
