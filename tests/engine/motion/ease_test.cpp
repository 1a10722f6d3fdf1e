/*
 * Compares easing formulas and curves with points worked out by hand. Easing::At turns a share of
 * the time into a share of the way, which may leave the range from 0 to 1, and ReadValue turns
 * text into an Ease or a Curve.
 */
#include "engine/motion/ease.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/field_value.h"

namespace {

// Each at a quarter, the middle and three quarters of the way.
TEST(EaseTest, FollowsItsFormula) {
  struct Case {
    Easing easing;
    double quarter, half, threeQuarters;
  };
  // Flash runs to and fro as often as its number says: with 3 it is at 1 after a third and back at
  // 0 after two thirds, hence 0.75, 0.5 and 0.25. An unknown ease acts as Default.
  const Case cases[] = {
      {{Ease::Default}, 0.4375, 0.75, 0.9375},
      {{Ease::Linear}, 0.25, 0.5, 0.75},
      {{Ease::InOutSine}, 0.1464466, 0.5, 0.8535534},
      {{Ease::InQuad}, 0.0625, 0.25, 0.5625},
      {{Ease::OutCubic}, 0.578125, 0.875, 0.984375},
      {{Ease::InOutQuint}, 0.015625, 0.5, 0.984375},
      {{Ease::OutExpo}, 0.8232233, 0.96875, 0.9944757},
      {{Ease::OutCirc}, 0.6614378, 0.8660254, 0.9682458},
      {{Ease::OutElastic}, 0.9116117, 1.015625, 1.0055243},
      {{Ease::OutBack}, 0.8174097, 1.0876975, 1.0641366},
      {{Ease::OutBack, 3}, 1, 1.25, 1.125},
      {{Ease::InOutBack}, -0.0996818, 0.5, 1.0996818},
      {{Ease::OutBounce}, 0.4726563, 0.765625, 0.9726563},
      {{Ease::Flash, 2}, 0.5, 1, 0.5},
      {{Ease::OutFlash, 2}, 0.75, 1, 0.75},
      {{Ease::Flash, 3}, 0.75, 0.5, 0.25},
      {{Ease(99)}, 0.4375, 0.75, 0.9375},  // as data may have it
  };
  for (const Case& c : cases) {
    SCOPED_TRACE(int(c.easing.ease));
    EXPECT_NEAR(c.easing.At(0.25), c.quarter, 1e-6);
    EXPECT_NEAR(c.easing.At(0.5), c.half, 1e-6);
    EXPECT_NEAR(c.easing.At(0.75), c.threeQuarters, 1e-6);
  }
}

TEST(EaseTest, EndsExactly) {
  for (const EnumName<Ease>& one : NamesOf(Ease{})) {
    SCOPED_TRACE(one.name);
    EXPECT_EQ((Easing{one.value, 3}).At(0), 0);
    // By its formula OutExpo would stop at 1 - 2^-10, so the end needs care of its own. The odd
    // number 3 lets the flashes end at 1.
    EXPECT_EQ((Easing{one.value, 3}).At(1), 1);
  }
}

TEST(EaseTest, NamesStandForTheNumbersInData) {
  for (const auto& [name, number] : {std::pair("linear", 1), {"outQuad", 6}, {"inOutBounce", 31}, {"inOutFlash", 35}}) {
    Ease ease{};
    ReadValue(name, ease);
    EXPECT_EQ(int(ease), number) << name;
  }
}

TEST(CurveTest, RunsSmoothlyThroughItsKeys) {
  Curve curve;
  // A key is time, value, slope in and slope out; a slope left out is 0. Midway between two keys
  // lies their mean plus (slope out - slope in) * length / 8.
  ReadValue("0,0,3.5,3.5 0.5,1 1,0,-2", curve);
  EXPECT_EQ(curve.At(-1), 0);
  EXPECT_EQ(curve.At(0.5), 1);
  EXPECT_EQ(curve.At(2), 0);
  EXPECT_NEAR(curve.At(0.25), 0.5 + 3.5 * 0.5 / 8, 1e-9);
  EXPECT_NEAR(curve.At(0.75), 0.5 + 2 * 0.5 / 8, 1e-9);
  // Two keys at one time are refused, and so is a key without a value.
  EXPECT_THROW(ReadValue("0,0 0,1", curve), BadValue);
  EXPECT_THROW(ReadValue("0", curve), BadValue);
}

}  // namespace
