/*
 * Checks lists that show many elements with few cells, which are filled anew as they scroll into
 * view. Most tests fill a list with consecutive numbers, move it by position or by finger, step
 * the world and compare what Seen reads from the cells inside the view. As a number is also its
 * place in the list, the expected ranges follow from the sizes in the templates. The last part
 * fills a list with pictures and renders it in mid-flight.
 */
#include <map>
#include <numeric>

#include "engine/description.h"
#include "engine/templates/template_file.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "engine/widgets/scroll_view.h"
#include "framework/controls/z8_button.h"
#include "framework/lists/content_loop_horizontal.h"
#include "framework/lists/content_loop_vertical.h"
#include "framework/lists/present_item.h"
#include "tests/engine/input/touch_test.h"
#include "tests/engine/picture.h"
#include "tests/framework/network_picture.h"

namespace Numbers {

using testing::ElementsAre;
using testing::HasSubstr;

struct Cell : LoopContentBase<int> {
  // Binds entry 0 of the functions passed to the list's Init. The cell is bound once but filled
  // many times, so a tap has to report the number it holds at that moment.
  void Init(const FuncList& funcList) override { button->OnClick.Add(Calls(funcList, 0)); }
  void Show(int number) { label->SetText(std::to_string(number)); }
  static void Describe(Description& d) { d.Members<&Cell::label, &Cell::button>(); }
  Ref<Text> label;
  Ref<Z8Button> button;
};

// Counts how often a cell is given an element. That tells cells which were filled anew from cells
// which kept their element during a scroll.
template <class Loop>
struct List : Loop {
  void ContentSetInfo(Cell& cell, const int& number) override {
    Loop::ContentSetInfo(cell, number);
    ++fills;
  }
  int fills = 0;
};
struct Rows : List<ContentLoopVertical<int, Cell>> {};
struct Columns : List<ContentLoopHorizontal<int, Cell>> {};

// The tests calculate with these sizes. A line of Rows takes 110 + 10 = 120 units, so 100 numbers
// in 34 lines need 20 + 34 * 120 + 30 = 4130, of which 500 are in view. A column of Columns takes
// 180 + 20 = 200 units after the 15 at the left.
const TemplateFile listTemplates("numbers.ui", R"(
template Numbers::Cell image.tap window_s 180x110
  + Z8Button -> button
  Label rich.num @fill -> label
template Numbers::Rows list 600x500
  + Numbers::Rows contentBaseTemplate=Numbers::Cell horizontalContentCount=3 verticalSpace=10 topSpace=20 bottomSpace=30
template Numbers::Columns list 500x600 horizontal=1 vertical=0
  + Numbers::Columns contentBaseTemplate=Numbers::Cell verticalContentCount=2 horizontalSpace=20 leftSpace=15
)");

class ListTest : public TouchTest {
 protected:
  static std::vector<int> From(int first, int count) {
    std::vector<int> numbers(count);
    std::iota(numbers.begin(), numbers.end(), first);
    return numbers;
  }

  // The numbers that can be seen, in reading order.
  template <class List>
  static std::vector<int> Seen(const List& list) {
    const ScrollView& scroll = list.GetScrollRect();
    std::vector<std::pair<std::pair<int, int>, int>> seen;
    for (const auto& cell : list.GetContentsList()) {
      // Places are taken relative to the scroll view, so that they don't depend on where it stands
      // in the world.
      const Vec2 place = (scroll.object.ToWorld().Inverse() * cell->object.WorldPosition()).Flat();
      // Two rectangles overlap when their centres are closer than half the sum of their sizes. In
      // Rows that is (500 + 110) / 2 = 305 vertically; a cell that just touches the edge doesn't
      // count as seen.
      const Vec2 reach = (scroll.object.Size() + cell->object.Size()) / 2;
      if (!cell->object.IsActive() || std::abs(place.x) >= reach.x || std::abs(place.y) >= reach.y) continue;
      // A cell in view must also show its own number, so a cell that was moved but not filled
      // fails here.
      EXPECT_EQ(cell->label->GetText(), std::to_string(cell->Info()));
      // The y axis points up, so the negative y sorts the top line first, and x then orders the
      // cells within a line.
      seen.push_back({{-int(place.y), int(place.x)}, cell->Info()});
    }
    std::ranges::sort(seen);
    std::vector<int> numbers;
    for (const auto& [place, number] : seen) numbers.push_back(number);
    return numbers;
  }
  static int CountActive(const Rows& list) {
    return int(std::ranges::count_if(list.GetContentsList(), [](const auto& cell) { return cell->object.IsActive(); }));
  }
  // Moves the list and returns how many cells this has filled. The cells are counted after a
  // frame, and the counter starts at zero for each call.
  int FillsOf(Rows& list, float position) {
    list.fills = 0;
    list.GetScrollRect().SetVerticalPosition(position);
    Step(0.02);
    return list.fills;
  }
};

TEST_F(ListTest, FewCellsShowManyElements) {
  Rows& list = Instantiate<Rows>(&canvas);
  list.Init(From(0, 100));
  EXPECT_EQ(list.GetContentsList().size(), 18) << "five lines can be seen, and one more comes in";
  EXPECT_EQ(list.GetScrollRect().content->Size(), (Vec2{600, 20 + 34 * 120 + 30}));
  Step(0.02);
  // The fifth line starts at 20 + 4 * 120 = 500, exactly at the lower edge, so four lines are
  // seen.
  EXPECT_EQ(Seen(list), From(0, 12));

  // The share of the scroll position that moves the content by one unit: 4130 - 500 = 3630 units
  // lie between position 1 and 0.
  const float unit = 1.f / (4130 - 500);
  // The view now spans 125 to 625. The first line ends at 130 and the sixth starts at 620, so both
  // are just inside and the 18 cells suffice as they are.
  EXPECT_EQ(FillsOf(list, 1 - 125 * unit), 0);
  EXPECT_EQ(Seen(list), From(0, 18)) << "an edge of the first and of the last line";
  // From 145 on the first line is out of view, and its three cells are filled for the seventh
  // line.
  EXPECT_EQ(FillsOf(list, 1 - 145 * unit), 3);
  EXPECT_EQ(Seen(list), From(3, 15));
  // The last six lines hold 5 * 3 + 1 = 16 elements. The view starts at 3630, after the end of the
  // line of 87 to 89 at 3610, so 90 is the first number seen.
  EXPECT_EQ(FillsOf(list, 0), 16) << "the last line has one element";
  EXPECT_EQ(Seen(list), From(90, 10));
  // Half way down none of the lines from the end is in use, so all 18 cells change. One unit
  // further the same lines are needed and nothing is filled.
  EXPECT_EQ(FillsOf(list, 0.5f), 18);
  EXPECT_EQ(FillsOf(list, 0.5f + unit), 0);
  EXPECT_EQ(FillsOf(list, 1), 18);
  EXPECT_EQ(Seen(list), From(0, 12));
}

TEST_F(ListTest, ChangesWhileItFlies) {
  Rows& list = Instantiate<Rows>(&canvas);
  std::vector<int> tapped;
  list.Init(From(0, 100), {[&](int number) { tapped.push_back(number); }});
  Step(0.02);
  const auto flick = [&] {
    Press(list.object);
    // Six steps of 40 move the content by 240 units, and letting go while it moves sends it
    // flying.
    for (int i = 0; i < 6; ++i) Drag({0, 40});
    Release();
  };
  flick();
  Step(0.02, 15);
  const std::vector<int> flying = Seen(list);
  EXPECT_GT(flying.front(), 9);
  EXPECT_EQ(flying, From(flying.front(), int(flying.size())));

  // New elements stop the flight and bring the list back to its top: four lines are seen, and five
  // frames later they are still the same.
  list.RefreshInfoList(From(500, 40));
  Step(0.02, 5);
  EXPECT_EQ(Seen(list), From(500, 12));
  Tap(list.GetContentsList()[4]->object);
  EXPECT_THAT(tapped, ElementsAre(504));

  Step(0.1, 5);
  flick();
  // With two elements the other 16 cells have to be switched off, even if the list was flying when
  // they came.
  list.RefreshInfoList(From(900, 2));
  Step(0.02, 5);
  EXPECT_THAT(Seen(list), ElementsAre(900, 901));
  EXPECT_EQ(CountActive(list), 2);
  list.RefreshInfoList({});
  EXPECT_EQ(CountActive(list), 0);
}

TEST_F(ListTest, KeepsItsPlaceWhenItIsRefreshedInPlace) {
  Rows& list = Instantiate<Rows>(&canvas);
  list.Init(From(0, 100));
  const auto refreshed = [&](std::vector<int> numbers) {
    list.RefreshInPlace([&] { list.RefreshInfoList(std::move(numbers)); });
    Step(0.02);
    return Seen(list);
  };
  FillsOf(list, 0.5f);
  const int first = Seen(list).front();
  EXPECT_GT(first, 30);
  EXPECT_EQ(refreshed(From(2, 100)).front(), first + 2) << "as many as before";
  EXPECT_EQ(refreshed(From(1, 99)).front(), first + 1);
  EXPECT_EQ(refreshed(From(0, 20)).back(), 19) << "the end, when there are fewer than that";
  EXPECT_EQ(refreshed(From(0, 3)), From(0, 3));
}

// The list starts with two elements, so cell 7 has none during Init. Its button must be bound all
// the same, as a later refresh doesn't pass the functions again.
TEST_F(ListTest, CellsThatWereEmptyAtFirstTakeTaps) {
  std::vector<int> tapped;
  Rows& list = Instantiate<Rows>(&canvas);
  list.Init(From(0, 2), {[&](int number) { tapped.push_back(number); }});
  list.RefreshInfoList(From(0, 20));
  Step();
  Tap(list.GetContentsList()[7]->object);
  EXPECT_THAT(tapped, ElementsAre(7));
}

TEST_F(ListTest, FindsAnElement) {
  Rows& list = Instantiate<Rows>(&canvas);
  list.Init(From(0, 100));
  const auto positionFor = [&](int number) {
    list.UpdateVerticalScrollbar(number);
    return list.GetScrollRect().VerticalPosition();
  };
  EXPECT_EQ(positionFor(2), 1);
  EXPECT_FLOAT_EQ(positionFor(43), 1 - 14 * 120 / 3630.f) << "its row comes first, with its distance to the edge";
  EXPECT_EQ(positionFor(98), 0);
  EXPECT_EQ(positionFor(1), 1);
  EXPECT_EQ(positionFor(100), 0);
  Step(0.02);
  // A refresh alone goes back to the top. A position set after it in the same frame must win over
  // that.
  list.RefreshInfoList(From(0, 100));
  positionFor(100);
  Step(0.02);
  EXPECT_EQ(Seen(list).back(), 99) << "also where it was before it was filled anew in the same frame";
}

TEST_F(ListTest, AListSidewaysGoesColumnByColumn) {
  Columns& list = Instantiate<Columns>(&canvas);
  list.Init(From(0, 21));
  Step(0.02);
  // Three columns are at least partly in the 500 units of view, and one more is kept ready: 4 * 2
  // = 8 cells. Numbers run down a column first, hence 0, 2, 4 in the upper line.
  EXPECT_EQ(list.GetContentsList().size(), 8);
  EXPECT_THAT(Seen(list), ElementsAre(0, 2, 4, 1, 3, 5));
  for (const bool isFilledAnew : {false, true}) {
    if (isFilledAnew) list.RefreshInfoList(From(0, 21));
    // Horizontally, position 1 is the far end. 21 numbers make 11 columns, the last of which holds
    // 20 alone.
    list.GetScrollRect().SetHorizontalPosition(1);
    Step(0.02);
    EXPECT_THAT(Seen(list), ElementsAre(16, 18, 20, 17, 19));
  }
}

TEST_F(ListTest, SaysThatItHasNoCells) {
  AllowError("does not derive from LoopContentBase");
  const TemplateFile file("wrong.ui", R"(
template Wrong list
  + Numbers::Rows contentBaseTemplate=Plain
template Plain image window_s 100x100
)");
  Rows& list = *Instantiate(TemplateNamed("Wrong"), &canvas).Get<Rows>();
  list.Init(From(0, 5));
  EXPECT_THAT(log, ElementsAre(HasSubstr("LoopContentBase")));
  // The cell template has no component that the list could fill. Init reports this in the log and
  // carries on, while a later refresh throws.
  EXPECT_ANY_THROW(list.RefreshInfoList(From(0, 5)));
}

// ---- a list as players see it

struct ItemCell : LoopContentBase<int> {
  static void Describe(Description& d) { d.Members<&ItemCell::icon>(); }
  Ref<PresentItem> icon;
};
struct Bag : ContentLoopVertical<int, ItemCell> {
  void ContentSetInfo(ItemCell& cell, const int& item) override {
    // Keeps the pictures by name, so that a picture which was found is unpacked once and not each
    // time a cell is filled in flight.
    const auto picture = [this](const std::string& name) {
      Asset<Sprite>& loaded = pictures[name];
      return loaded ? loaded : loaded = NetworkPicture(name);
    };
    // Frames repeat after 4 items and icons after 12. Item 7 gets frame 7 % 4 + 1 = 4 and icon 7 %
    // 12 + 1 = 8, and its number serves as the count.
    const std::string rarity = std::to_string(item % 4 + 1);
    cell.icon->Init(picture("item_icon-frame_" + rarity), picture("item_icon-" + std::to_string(item % 12 + 1)),
                    picture("item_icon-frame_count_" + rarity), item, {}, false);
  }
  std::map<std::string, Asset<Sprite>> pictures;
};
const KnownComponent<ItemCell> knownItemCell;
const KnownComponent<Bag> knownBag;

const TemplateFile bag("bag.ui", R"(
template Numbers::ItemCell 128x128
  Icon use:PresentItem @fill -> icon
template BagWindow
  Back  image @fill colour=#6f8fa8
  Frame win.l "もちもの" @c 0,0
    Items list @c 0,-40 600x800
      + Numbers::Bag contentBaseTemplate=Numbers::ItemCell horizontalContentCount=4 horizontalSpace=14 verticalSpace=14
)");

TEST_F(ListTest, LooksTidyInMidFlick) {
  Bag& items = *Instantiate(TemplateNamed("BagWindow"), &canvas).GetInChildren<Bag>();
  items.Init(From(1, 300));
  Step(0.02);
  Press(items.object);
  for (int i = 0; i < 8; ++i) Drag({0, 45});
  Release();
  Step(0.02, 10);
  Render(world);
  Render(world, 720, 1559, "list in mid-flick, tall screen");
  // An empty log shows that filling and drawing the cells has reported nothing; the look itself is
  // left to the two rendered pictures.
  EXPECT_THAT(log, testing::IsEmpty());
}

}  // namespace Numbers
