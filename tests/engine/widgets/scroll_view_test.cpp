/*
 * Drags, flicks and scrolls a list of 20 rows and checks where its content ends up. The rows are
 * 100 high in a view of 500, so there are 1500 units to scroll; position 1 is the top, 0 the
 * bottom, and Top() is 1500 * (1 - position). Where a finger's first drag is 20, that part just
 * gets over the threshold and moves nothing.
 */
#include "engine/widgets/scroll_view.h"

#include "engine/draw/mask.h"
#include "engine/widgets/button.h"
#include "engine/widgets/layout.h"
#include "engine/widgets/slider.h"
#include "tests/engine/input/touch_test.h"

namespace {

class ScrollViewTest : public TouchTest {
 protected:
  ScrollViewTest() {
    content.SetPivot({0.5f, 1});
    content.SetAnchors({{0.5f, 1}, {0.5f, 1}});
    content.Add<VerticalLayout>();
    content.Add<SizeFitter>();
    for (int i = 0; i < 20; ++i)
      AddPlate("row", &content, {}, {400, 100}).Add<Button>().click.Add(Unowned{[this] { ++clicks; }});
    view.content = content;
    Step();
  }
  float Top() const { return content.AnchoredPosition().y; }  // how much lies above the view

  int clicks = 0;
  ScrollView& view = AddPlate("view", nullptr, {}, {400, 500}).Add<ScrollView>();
  // Has to come after `view`, whose object is its parent: members are initialised in the order
  // they are declared.
  Object& content = AddPlate("content", &view.object, {}, {400, 100});
};

TEST_F(ScrollViewTest, PositionsRunFromTheTopToTheBottom) {
  EXPECT_EQ(view.VerticalPosition(), 1);
  view.SetVerticalPosition(0.5f);
  EXPECT_EQ(Top(), 750);
  content.Children()[0]->SetSize({400, 600});
  view.SetVerticalPosition(0);  // of the new height
  // The first row grew from 100 to 600, so 2500 less the view's 500 can be scrolled, though no
  // frame has passed.
  EXPECT_EQ(Top(), 2000);
  for (Object* row : content.Children()) row->SetActive(row == content.Children()[1]);
  // One row of 100 is shorter than the view, so the content glides back to the top.
  Step(0.02, 50);
  EXPECT_NEAR(Top(), 0, 0.01);
  EXPECT_EQ(view.VerticalPosition(), 0);
}

TEST_F(ScrollViewTest, ATapClicksAndADragScrolls) {
  Object& row = *content.Children()[2];
  view.object.Add<RectMask>();
  Tap(row);
  EXPECT_EQ(clicks, 1);
  Tap(*content.Children()[7]);  // below the view's edge
  EXPECT_EQ(clicks, 1);
  Press(row);
  Drag({3, 20});
  Drag({3, 50});
  EXPECT_EQ(Top(), 50);  // and sideways it doesn't move
  EXPECT_EQ(content.AnchoredPosition().x, 0);
  Release();
  EXPECT_EQ(clicks, 1);
}

TEST_F(ScrollViewTest, AFlickGlidesOnUntilItIsCaught) {
  Press(*content.Children()[4]);
  for (int i = 0; i < 6; ++i) Drag({0, 20});
  Release();
  const float letGo = Top();
  Step(0.02, 10);
  EXPECT_GT(Top(), letGo + 100);
  Press(view.object);
  const float caught = Top();
  Step(0.02, 5);
  EXPECT_EQ(Top(), caught);
  Drag({0, 30});
  Step(0.02, 20);
  Release();
  EXPECT_LT(view.velocity.y, 1);  // it rested before it was let go
}

TEST_F(ScrollViewTest, AFingerKeepsItsHoldWhenCodeMovesTheContent) {
  Press(*content.Children()[4]);
  Drag({0, 20});
  Drag({0, 300});
  Step(0.02, 20);
  view.SetVerticalPosition(1);
  Step(0.02);
  EXPECT_LT(std::abs(view.velocity.y), 1);
  Drag({0, 30});
  // The drag goes on from where the code put the content, not from the 300 it had before.
  EXPECT_EQ(Top(), 30);
}

TEST_F(ScrollViewTest, EndsGiveWayAndSpringBackUnlessClamped) {
  Press(*content.Children()[0]);
  Drag({0, -20});
  Drag({0, -200});
  // Past the end the content follows, but by less than the full 200.
  EXPECT_LT(Top(), -50);
  EXPECT_GT(Top(), -150);
  Release();
  Step(0.02, 50);
  EXPECT_NEAR(Top(), 0, 0.01);
  view.ends = ScrollEnds::Clamped;
  Press(*content.Children()[0]);
  Drag({0, -20});
  Drag({0, -200});
  EXPECT_NEAR(Top(), 0, 0.01);
}

TEST_F(ScrollViewTest, TellsOnceAFrameWhatHasChanged) {
  std::vector<Vec2> told;
  view.changed.Add(Unowned{[&](Vec2 position) { told.push_back(position); }});
  Step(0.02, 3);
  EXPECT_TRUE(told.empty());
  view.SetVerticalPosition(0.2f);
  view.SetVerticalPosition(0.4f);
  Step(0.02, 3);
  // Two changes within a frame are told once, with the last value.
  EXPECT_EQ(told, (std::vector{Vec2{0, 0.4f}}));
  Pointer::Scroll(Pointer::ScreenPoint(view.object), {0, -1});
  Step();
  EXPECT_EQ(told.size(), 2);
  // 0.4 stands for 900; one step of the wheel adds 80.
  EXPECT_EQ(Top(), 980);
}

TEST_F(ScrollViewTest, TheBarFollowsAndLeads) {
  Object& track = AddPlate("track", nullptr, {300, 0}, {20, 400});
  Object& handle = AddPlate("handle", &track, {}, {20, 0});
  auto& bar = track.Add<ScrollBar>();
  bar.handle = handle;
  view.SetVerticalBar(bar);
  Step();
  EXPECT_EQ(bar.Value(), 1);
  EXPECT_EQ(handle.Size(), (Vec2{20, 100}));  // a quarter of the rows is seen
  bar.SetValue(0.5f);
  EXPECT_EQ(Top(), 750);
  Press(handle);
  Drag({0, 30});
  // The handle of 100 has 300 of the track to travel, so 30 upwards are 0.1: the bar is at 0.6 and
  // 600 lie above.
  EXPECT_EQ(Top(), 600);
  Release();
  view.SetVerticalPosition(0);
  Step();
  EXPECT_EQ(bar.Value(), 0);
}

}  // namespace
