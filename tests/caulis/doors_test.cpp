/*
 * Drags the doors of an ordeal room twice with pointer events and sums the steps that the room
 * scroll reports once it has settled. The scroll has to take a step only if the pointer still
 * moved in the event that ended the drag.
 */
#include "caulis/ordeal/room_scroll.h"
#include "engine/input/pointer.h"
#include "engine/widgets/canvas.h"
#include "tests/engine/world_test.h"

using OrdealDoorsTest = WorldTest;

TEST_F(OrdealDoorsTest, FlyOnOnlyWhenTheyAreThrown) {
  Object& canvas = Object::Create("Canvas");
  canvas.Add<Canvas>();
  auto& scroll = Object::Create("Doors", &canvas).Add<CaulisEventRoomScroll>();
  int passed = 0;
  scroll.ValueChangeCallbackForIndex = Unowned{[&](int step) { passed += step; }};
  const auto dragAndRelease = [&](Vec2 lastMove) {
    PointerEvent event{.position = {300, 500}, .delta = {80, 0}};
    scroll.OnBeginDrag(event);
    scroll.OnDrag(event);
    // Both drags move by 80 first, so the delta of the release alone makes the difference.
    event.delta = lastMove;
    scroll.OnEndDrag(event);
    Step(1. / 60, 200);
    return std::exchange(passed, 0);
  };
  EXPECT_EQ(dragAndRelease({}), 0) << "the finger rested";
  EXPECT_EQ(dragAndRelease({80, 0}), 1);
}
