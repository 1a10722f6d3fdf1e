/*
 * Checks that Affine moves points in the right order and that its inverse undoes it, even for flat
 * scales.
 */
#include "core/geometry.h"

#include <gtest/gtest.h>

namespace {

void ExpectNear(Vec3 a, Vec3 b) {
  EXPECT_NEAR(a.x, b.x, 1e-4);
  EXPECT_NEAR(a.y, b.y, 1e-4);
  EXPECT_NEAR(a.z, b.z, 1e-4);
}

TEST(Affine, AppliesScaleThenRotationThenPosition) {
  // Scaling gives (2, 0), the quarter turn (0, 2), and the shift (10, 2).
  ExpectNear(Affine::Of({10, 0}, {0, 0, 90}, {2, 1, 1}) * Vec3{1, 0}, {10, 2});
  ExpectNear(Affine::Of({}, {0, 180, 0}, {1, 1, 1}) * Vec3{1, 1}, {-1, 1});
}

TEST(Affine, InverseLeadsBack) {
  const Affine a = Affine::Of({3, -4, 5}, {20, 40, 60}, {2, 3, 0.5f});
  ExpectNear(a.Inverse() * (a * Vec3{1, 2, 3}), {1, 2, 3});
  ExpectNear(Affine::Of({1, 2}, {0, 0, 90}, {2, 2, 0}).Inverse() * Vec3{1, 4}, {1, 0});  // flat windows take taps
  // With no scale at all, the result is zero instead of infinite.
  ExpectNear(Affine::Of({1, 2}, {}, {0, 0, 0}).Inverse() * Vec3{7, 7}, {});
}

}  // namespace
