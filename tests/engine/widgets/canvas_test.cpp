/*
 * Pins down how a canvas sizes itself to the render target, how a canvas nested in another changes
 * what lies in front and takes taps, and how the CanvasGroups above an object combine. Results are
 * read straight after the setters, with no frame stepped in between, so they must not wait for
 * one.
 */
#include "engine/widgets/canvas.h"

#include "engine/draw/renderer.h"
#include "engine/widgets/canvas_group.h"
#include "tests/engine/input/touch_test.h"

namespace {

using testing::ElementsAre;

class CanvasTest : public TouchTest {};

TEST_F(CanvasTest, CoversEveryScreen) {
  Object& above = Object::Create("Dialogs", &world.Overlay()).Add<Canvas>().object;
  EXPECT_EQ(canvas.Size(), (Vec2{720, 1280}));
  EXPECT_FLOAT_EQ(canvas.WorldScale().x, 1 / 128.f);
  world.renderer->ShowIn(std::make_shared<RenderTexture>(1125, 2436));
  // The width is the tight side: 1125 / 720 = 1.5625 pixels a unit, which leaves 2436 / 1.5625 =
  // 1559.04 units of height.
  EXPECT_FLOAT_EQ(canvas.Size().y, 1559.04f);
  EXPECT_FLOAT_EQ(canvas.WorldCorners()[2].y, 5);
  EXPECT_FLOAT_EQ(above.Size().y, 1559.04f);
  EXPECT_EQ(above.WorldCorners()[2].Flat(), (Vec2{1125, 2436}));
  world.renderer->ShowIn(std::make_shared<RenderTexture>(1536, 2048));
  // Now the height is tight: 2048 / 1280 = 1.6 pixels a unit, so the width grows to 1536 / 1.6 =
  // 960.
  EXPECT_EQ(canvas.Size(), (Vec2{960, 1280}));
}

TEST_F(CanvasTest, OneBelowAnotherCanLieInFrontAndRefuseTaps) {
  Object& panel = AddPlate("panel", nullptr, {}, {100, 100});
  Object& icon = AddPlate("icon", &panel, {}, {50, 50});
  Object& cover = AddPlate("cover", nullptr, {}, {100, 100});
  const Vec2 middle = Pointer::ScreenPoint(panel);
  EXPECT_THAT(Pointer::WidgetsAt(middle), ElementsAre(&cover, &icon, &panel));
  auto& lifted = icon.Add<Canvas>();
  EXPECT_EQ(&lifted.Root().object, &canvas);
  EXPECT_EQ(icon.Size(), (Vec2{50, 50}));
  // Icon was made before cover and so lies behind it, until an order of its own lifts it.
  lifted.SetOrder(3);
  EXPECT_THAT(Pointer::WidgetsAt(middle), ElementsAre(&icon, &cover, &panel));
  lifted.SetOverridesOrder(false);
  EXPECT_THAT(Pointer::WidgetsAt(middle), ElementsAre(&cover, &icon, &panel));
  lifted.SetTakesTaps(false);
  EXPECT_THAT(Pointer::WidgetsAt(middle), ElementsAre(&cover, &panel));
}

TEST_F(CanvasTest, GroupsOnOneObjectAddUp) {
  Object& panel = Object::Create("panel", &canvas);
  Object& icon = Object::Create("icon", &panel);
  auto& fade = panel.Add<CanvasGroup>();
  auto& lock = panel.Add<CanvasGroup>();
  fade.SetAlpha(0.5f);
  lock.SetInteractable(false);
  EXPECT_EQ(icon.InGroups(), (Object::Group{.alpha = 0.5f, .interactable = false}));
  icon.Add<CanvasGroup>().SetIgnoresParents(true);
  EXPECT_EQ(icon.InGroups(), Object::Group());
  EXPECT_EQ(Instantiate(panel, &canvas).InGroups().alpha, 0.5f);
  // A group that is off no longer counts, just like a destroyed one.
  lock.SetOn(false);
  EXPECT_TRUE(panel.InGroups().interactable);
  DestroyNow(fade);
  EXPECT_EQ(panel.InGroups(), Object::Group());
}

}  // namespace
