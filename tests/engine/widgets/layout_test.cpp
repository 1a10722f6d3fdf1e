/*
 * Checks how rows, columns and grids place their children and how fitters and texts size
 * themselves, also when one sits inside another. A changed size moves no neighbours until the next
 * Step or LayoutNow, so the tests change something, run the layout and then compare sizes and
 * corners.
 */
#include "engine/widgets/layout.h"

#include "engine/text/text.h"
#include "tests/engine/world_test.h"

namespace {

class WidgetLayoutTest : public WorldTest {
 protected:
  Object& Add(Object& parent, Vec2 size) {
    Object& made = Object::Create("child", &parent);
    made.SetSize(size);
    return made;
  }
  // The upper left corner, from that of the parent, downwards.
  static Vec2 CornerOf(const Object& child) {
    const Rect rect = child.LocalRect(), outer = child.Parent()->LocalRect();
    const Vec2 at = child.LocalPosition().Flat();
    return {at.x + rect.x - outer.x, outer.Max().y - (at.y + rect.Max().y)};
  }

  Object& list = Object::Create("list");
};

TEST_F(WidgetLayoutTest, PlacesChildrenOneBelowTheOtherInTheSameFrame) {
  list.SetSize({300, 500});
  auto& layout = list.Add<VerticalLayout>();
  // Left, bottom, right, top. The middle of the remaining width is 10 + 260 / 2 = 140, which puts
  // a child 100 wide at 90; below the 40 on top come 50 of height and 5 of spacing, so the next
  // child starts at 95.
  layout.SetPadding({10, 20, 30, 40});
  layout.SetSpacing(5);
  layout.SetAlign(Align::Top);
  Object& first = Add(list, {100, 50});
  Object& hidden = Add(list, {100, 70});
  hidden.SetActive(false);
  Object& last = Add(list, {200, 60});
  Step();
  EXPECT_EQ(CornerOf(first), (Vec2{90, 40}));
  EXPECT_EQ(CornerOf(last), (Vec2{40, 95}));
  hidden.SetActive(true);
  LayoutNow();
  EXPECT_EQ(CornerOf(last), (Vec2{40, 170}));
  Destroy(hidden);
  LayoutNow();
  // What is destroyed gives up its place at once, without waiting for a frame.
  EXPECT_EQ(CornerOf(last), (Vec2{40, 95}));
  first.SetSize({100, 150});
  EXPECT_EQ(CornerOf(last), (Vec2{40, 95}));
  Step();
  EXPECT_EQ(CornerOf(last), (Vec2{40, 195}));
  // Switched off, the layout leaves the children where it last put them.
  layout.SetOn(false);
  first.SetSize({100, 50});
  Step();
  EXPECT_EQ(CornerOf(last), (Vec2{40, 195}));
}

TEST_F(WidgetLayoutTest, SizesTravelOutwardsAndInwards) {
  list.SetSize({400, 0});
  list.Add<SizeFitter>();
  auto& column = list.Add<VerticalLayout>();
  column.SetChildWidth(ChildSize::Fill);
  Object& row = Add(list, {0, 0});
  row.Add<SizeFitter>();
  auto& cells = row.Add<GridLayout>();
  cells.SetCell({90, 50});
  cells.SetSpacing({10, 10});
  for (int i = 0; i < 6; ++i) Add(row, {});
  Object& below = Add(list, {100, 30});
  Step();
  // 4 cells and 3 gaps take 390 of the 400, so 6 cells need two rows of 50 with a gap of 10. The
  // width has to come in from the list before this height can go back out to it.
  EXPECT_EQ(row.Size(), (Vec2{400, 110}));  // as wide as the list: four cells a row
  EXPECT_EQ(list.Size(), (Vec2{400, 140}));
  EXPECT_EQ(CornerOf(*row.Children()[5]), (Vec2{100, 60}));
  EXPECT_EQ(CornerOf(below), (Vec2{0, 110}));
  list.SetSize({300, 140});
  Step();
  // At 300 just 3 cells fit, taking 290, so the sixth moves to the third column.
  EXPECT_EQ(row.Size(), (Vec2{300, 110}));
  EXPECT_EQ(CornerOf(*row.Children()[5]), (Vec2{200, 60}));
}

TEST_F(WidgetLayoutTest, AChildCanStayOutOrNameItsSize) {
  list.SetSize({300, 100});
  auto& layout = list.Add<HorizontalLayout>();
  layout.SetAlign(Align::Right);
  layout.SetChildWidth(ChildSize::Preferred);
  Add(list, {999, 100}).Add<LayoutElement>().SetIgnored(true);
  Object& named = Add(list, {10, 20});
  // -1 names no height, so the child's own 20 stays.
  named.Add<LayoutElement>().SetPreferred({80, -1});
  Step();
  EXPECT_EQ(named.Size(), (Vec2{80, 20}));
  EXPECT_EQ(CornerOf(named), (Vec2{220, 40}));
}

TEST_F(WidgetLayoutTest, FitsTextsAndWhatHoldsThem) {
  list.SetSize({200, 0});
  auto& column = list.Add<VerticalLayout>();
  column.SetChildWidth(ChildSize::Fill);
  column.SetPadding({10, 10, 10, 10});
  list.Add<SizeFitter>();
  Object& line = Add(list, {});
  line.Add<SizeFitter>();
  auto& text = line.Add<Text>();
  text.SetText("短い");
  Step();
  const float one = line.Size().y;
  EXPECT_EQ(list.Size(), (Vec2{200, one + 20}));
  text.SetText("箱の幅よりもずっと長いので三行になる文章");
  Step();
  EXPECT_EQ(text.LineCount(), 3);
  EXPECT_FLOAT_EQ(list.Size().y, 3 * one + 20);
  auto& fitter = *line.Get<SizeFitter>();
  column.SetChildWidth(ChildSize::Own);
  fitter.SetFitsWidth(true);
  Step();
  EXPECT_EQ(text.LineCount(), 1);
  EXPECT_EQ(line.Size(), text.PreferredSize());
}

TEST_F(WidgetLayoutTest, LayoutsThatContradictEachOtherEndInALogLine) {
  AllowError("list/child: its layout finds no end");
  list.SetSize({300, 100});
  list.Add<VerticalLayout>().SetChildWidth(ChildSize::Fill);
  Object& child = Add(list, {10, 10});
  // The column wants the child 300 wide, its fitter wants 50; each undoes the other, so the layout
  // has to give up at some point.
  child.Add<SizeFitter>().SetFitsWidth(true);
  child.Add<LayoutElement>().SetPreferred({50, 50});
  Step();
  EXPECT_THAT(log, testing::ElementsAre(testing::HasSubstr("its layout finds no end")));
  child.Get<SizeFitter>()->SetFitsWidth(false);
  Step();
  EXPECT_EQ(child.Size(), (Vec2{300, 50}));
}

struct Counting : VerticalLayout {
  Vec2 ContentSize() const override {
    ++runs;
    return VerticalLayout::ContentSize();
  }
  // Static, so that the const method can raise it; the test sets it back after the first layout.
  static inline int runs = 0;
};

TEST_F(WidgetLayoutTest, CostsNothingWhileNothingChanges) {
  list.Add<Counting>();
  list.Add<SizeFitter>();
  Object& child = Add(list, {10, 10});
  Step();
  Counting::runs = 0;
  // New positions alone must not bring about a layout; the new size further down must.
  child.SetAnchoredPosition({5, 5});
  list.SetLocalPosition({7, 7});
  Step(0.1, 3);
  EXPECT_EQ(Counting::runs, 0);
  child.SetSize({20, 20});
  Step(0.1, 3);
  EXPECT_GT(Counting::runs, 0);
}

}  // namespace
