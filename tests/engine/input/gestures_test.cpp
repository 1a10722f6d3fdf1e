/*
 * Checks pinching by fingers or wheel, and how a repeating button shares its press with a scroll
 * view. Moves are queued by Pointer and take effect in Step, so each test alternates the two.
 */
#include "engine/draw/image.h"
#include "engine/draw/screen.h"
#include "engine/input/pointer.h"
#include "engine/widgets/repeat_button.h"
#include "engine/widgets/scroll_view.h"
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
  // The fingers were 100 apart and are now 230 - 90 = 140.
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

TEST_F(GesturesTest, AHoldRepeatsButNeitherHidingNorScrollingIsAStep) {
  Object& list = Object::Create("List");
  Object& plus = Object::Create("Plus", &list);
  plus.SetSize({2, 2});
  plus.Add<Image>();
  int steps = 0;
  plus.Add<RepeatButton>().step.Add(Unowned{[&] { ++steps; }});
  // Presses the button, waits, lets end finish the hold and returns the steps counted. One frame
  // more than asked is for the press to arrive; the 20 after the end catch steps that come too
  // late.
  const auto hold = [&](int frames, const std::function<void()>& end, float above = 0) {
    steps = 0;
    Pointer::Press(Pointer::ScreenPoint(plus) + Vec2{0, above});
    Step(0.05, frames + 1);
    end();
    Step(0.01, 20);
    return steps;
  };
  EXPECT_EQ(hold(2, [] { Pointer::Release(); }), 1);
  EXPECT_EQ(hold(21, [] { Pointer::Release(); }), 6);
  EXPECT_EQ(hold(13, [&] { plus.SetActive(false); }), 1);
  Pointer::Release();
  Step();

  plus.SetActive(true);
  const auto pull = [&] {
    // 4 pixels are too few to begin a drag, the next 20 are enough.
    for (const float way : {4, 20}) {
      Pointer::Move(Pointer::Position() + Vec2{0, way});
      Step(0.05, 3);
    }
    Pointer::Release();
  };
  // The button reaches one unit up from its middle, a tenth of the screen's height. Starting 2
  // pixels below that edge, the pull leaves the button; from the middle it stays on it.
  const float nearEdge = Screen::Size().y / 10 - 2;
  for (const float above : {0.f, nearEdge}) EXPECT_EQ(hold(2, pull, above), 1);
  // From here on the same pull scrolls the list, which takes the press from the button.
  list.Add<ScrollView>().content = plus;
  for (const float above : {0.f, nearEdge}) EXPECT_EQ(hold(2, pull, above), 0);
  const auto pullOnTheButton = [&] {
    Pointer::Move(Pointer::Position() + Vec2{0, 24});
    // The finger rests on the button for 0.9 seconds after the pull, and a press lost to scrolling
    // must not start to repeat.
    Step(0.1, 9);
    Pointer::Release();
  };
  EXPECT_EQ(hold(2, pullOnTheButton), 0);
}

}  // namespace
