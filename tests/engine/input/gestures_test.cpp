#include "engine/draw/image.h"
#include "engine/input/pointer.h"
#include "engine/widgets/repeat_button.h"
#include "tests/engine/world_test.h"

namespace {

using GesturesTest = WorldTest;

TEST_F(GesturesTest, TwoFingersOrTheWheelPinch) {
  Pointer::SetMultiTouch(true);
  Pointer::Press({100, 100}, 1);
  Pointer::Press({200, 100}, 2);
  Step();
  EXPECT_EQ(Pointer::Pinch(), 0);
  Pointer::Move({90, 100}, 1);
  Pointer::Move({230, 100}, 2);
  Step();
  EXPECT_EQ(Pointer::Pinch(), 40);
  Pointer::Release(1);
  Pointer::Release(2);
  Step();
  Pointer::Scroll({100, 100}, {0, -1});
  Step();
  EXPECT_LT(Pointer::Pinch(), 0);
  Step();
  EXPECT_EQ(Pointer::Pinch(), 0);
}

TEST_F(GesturesTest, AHoldRepeatsAndHidingIsNoStep) {
  Object& plus = Object::Create("Plus");
  plus.SetSize({2, 2});
  plus.Add<Image>();
  int steps = 0;
  plus.Add<RepeatButton>().step.Add([&] { ++steps; });
  const auto hold = [&](int frames, const std::function<void()>& end) {
    steps = 0;
    Pointer::Press(Pointer::ScreenPoint(plus));
    Step(0.05, frames + 1);
    end();
    Step(0.01, 20);
    return steps;
  };
  EXPECT_EQ(hold(2, [] { Pointer::Release(); }), 1);
  EXPECT_EQ(hold(21, [] { Pointer::Release(); }), 6);
  EXPECT_EQ(hold(13, [&] { plus.SetActive(false); }), 1);
}

}  // namespace
