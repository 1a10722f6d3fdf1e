/*
 * Checks three kinds of widgets on a small template each: a column of tabs with arrows and ticking
 * sounds, a dropdown that reports its steps, and a component that moves rectangles to given
 * positions. The fixtures build the screen and collect what the callbacks tell in a vector, so the
 * tests can compare order as well as content. Positions are read after some frames, because
 * scrolling and arrows follow with time.
 */
#include "engine/sound/audio_source.h"
#include "engine/templates/template_file.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "engine/widgets/layout.h"
#include "engine/widgets/scroll_view.h"
#include "engine/widgets/toggle.h"
#include "framework/controls/dropdown_extension.h"
#include "framework/controls/z8_button.h"
#include "framework/iphone_x_position_ui_manager.h"
#include "framework/lists/vertical_tab_scroll_rect.h"
#include "resources/audio_manager.h"
#include "tests/engine/input/touch_test.h"
#include "tests/engine/picture.h"
#include "tests/engine/sound/sounds.h"
#include "tests/resources/resources_test.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// The tabs stand 80 units apart and the column can scroll by 7 * 80 = 560, so even the last of the
// eight can come to the top. In "Movable", entry 1 has no rectangle and entry 2 repeats the one of
// entry 0; both are faults that the component has to report.
const TemplateFile scrollTemplates("scroll_widgets_test.ui", R"(
template Harbours
  Back     image @fill colour=#6f8fa8
  Column   use:VerticalTabScrollRect @c 0,0
    Tabs/Content
      North  btn.white "北の港" 190x72 -> VerticalTabScrollRect.tabButtons[]
      East   btn.white "東の港" 190x72 -> VerticalTabScrollRect.tabButtons[]
      South  btn.white "南の港" 190x72 -> VerticalTabScrollRect.tabButtons[]
      West   btn.white "西の港" 190x72 -> VerticalTabScrollRect.tabButtons[]
      Island btn.white "小島"   190x72 -> VerticalTabScrollRect.tabButtons[]
      River  btn.white "川岸"   190x72 -> VerticalTabScrollRect.tabButtons[]
      Lake   btn.white "湖畔"   190x72 -> VerticalTabScrollRect.tabButtons[]
      Open   btn.white "沖"     190x72 -> VerticalTabScrollRect.tabButtons[]

template Seasons
  Back     image @fill colour=#f4ead2
  Month    dropdown @t 0,-300

template Movable
  + IphoneXPositionUIManager
  = _iphoneXUIPositions[0].pos 0,40
  = _iphoneXUIPositions[2].pos 0,80
  Header   image badge -> _iphoneXUIPositions[0].rec -> _iphoneXUIPositions[2].rec
)");

class TabsTest : public ResourcesTest {
 protected:
  TabsTest() {
    // The sound lasts five seconds, longer than a test runs in game time. A tick once started is
    // therefore still playing when Ticks counts the sources.
    Keep("story_select_se", WritePackage({{"sound", "story_select_se", {Encode({.seconds = 5, .rate = 8000})}}}));
    tabs.Init([this](float index) { chosen.push_back(index); });
    Step(0.02);
  }
  // Gives the visible arrows as words. "up " keeps its blank even when it stands alone.
  std::string ArrowsAt(float position) {
    scroll.SetVerticalPosition(position);
    Step(0.02);
    const auto shows = [this](std::string_view arrow) { return tabs.object.Find(arrow)->IsActive(); };
    return std::string(shows("Up") ? "up " : "") + (shows("Down") ? "down" : "");
  }
  int Ticks() const {
    return int(std::ranges::count_if(audio.object.GetAllInChildren<AudioSource>(), &AudioSource::IsPlaying));
  }

  Manager::AudioManager& audio = *Manager::AudioManager::Instance();
  Object& canvas = Object::Create("Canvas").Add<Canvas>().object;
  Object& screen = Instantiate(TemplateNamed("Harbours"), &canvas);
  VerticalTabScrollRect& tabs = *screen.GetInChildren<VerticalTabScrollRect>();
  ScrollView& scroll = *screen.GetInChildren<ScrollView>();
  std::vector<float> chosen;
};

TEST_F(TabsTest, ArrowsShowWhereMoreTabsAre) {
  EXPECT_EQ(ArrowsAt(1), "down");
  EXPECT_EQ(ArrowsAt(0.5f), "up down");
  EXPECT_EQ(ArrowsAt(0.3f), "up ");
  // Two tabs are left, and without the padding they fit into the view, so there is nothing to
  // point to.
  for (int i = 2; i < 8; ++i) tabs.SetActiveButton(i, false);
  scroll.content->Get<VerticalLayout>()->SetPadding({});
  EXPECT_EQ(ArrowsAt(1), "");
}

TEST_F(TabsTest, AChosenTabComesToTheTop) {
  // The click reports the tab but doesn't scroll yet, so the position is still 1. SetButtonScale
  // then starts the way to the tab, which takes some frames.
  tabs.TabButtons()[2]->OnClick.Raise();
  EXPECT_THAT(chosen, ElementsAre(2));
  EXPECT_EQ(scroll.VerticalPosition(), 1);
  tabs.SetButtonScale(2);
  Step(0.1, 5);
  // Tab 2 is 2 * 80 = 160 units down, and 160 / 560 = 2 / 7.
  EXPECT_FLOAT_EQ(scroll.VerticalPosition(), 1 - 2 / 7.f);
  EXPECT_FLOAT_EQ(scroll.content->AnchoredPosition().y, 160);
  Render(world);
  Render(world, 720, 1559, "tabs in a column, tall screen");
  // Both directions wrap round: after the last tab comes the first, and before the first the last.
  EXPECT_EQ(tabs.GetNextButton(7), tabs.TabButtons()[0].Get());
  EXPECT_EQ(tabs.GetPreviousButton(0), tabs.TabButtons()[7].Get());
}

TEST_F(TabsTest, DraggingTicksAtEachHalfOfTheWay) {
  const auto ticksAt = [this](float position) {
    scroll.SetVerticalPosition(position);
    Step(0.02);
    return Ticks();
  };
  // The way counts from the place of the last tick, not from the middle. From 1 to 0.6 is 0.4 and
  // makes no sound; at 0.4 the distance is 0.6 and it ticks. Back at 0.8 it is 0.4 away again,
  // which is silent although the middle was crossed, and at 1 it is 0.6 and ticks.
  EXPECT_EQ(ticksAt(0.6f), 0);
  EXPECT_EQ(ticksAt(0.4f), 1);
  EXPECT_EQ(ticksAt(0.8f), 1);
  EXPECT_EQ(ticksAt(1), 2);
  // This crosses the whole column, but the tabs move by themselves, so the number of ticks stays
  // the same.
  tabs.ScrollToButton(7);
  Step(0.1, 5);
  EXPECT_EQ(Ticks(), 2) << "it wasn't the player";
}

class DropdownExtensionTest : public TouchTest {
 protected:
  DropdownExtensionTest() {
    dropdown.SetOptions({"一月", "二月", "三月", "四月", "五月", "六月", "七月", "八月", "九月", "十月"});
    dropdown.Init([this] { steps.push_back("open"); }, [this] { steps.push_back("closed"); });
    // Notes whether the list is still open when a choice is reported, so the order of picking and
    // closing shows in the steps.
    dropdown.SetOnItemClick([this] { steps.push_back(dropdown.IsOpen() ? "pick" : "pick of a closed list"); });
    Step(0.02);
  }
  // Presses a point of the screen instead of an object, for taps beside the list.
  void TapAt(Vec2 point) {
    Pointer::Press(point);
    Step(0.02);
    Release();
  }
  ScrollView& List() const { return *canvas.GetInChildren<ScrollView>(); }

  Object& screen = Instantiate(TemplateNamed("Seasons"), &canvas);
  RichTextDropdownExtension& dropdown = *screen.GetInChildren<RichTextDropdownExtension>();
  std::vector<std::string> steps;
};

TEST_F(DropdownExtensionTest, TellsItsSteps) {
  Tap(dropdown.object);
  EXPECT_THAT(steps, ElementsAre("open"));
  EXPECT_EQ(dropdown.arrow->LocalScale().y, -1);
  // The children stand in the order of the options, so child 1 is the second option and gives the
  // value 1.
  Tap(*List().content->Children()[1]);
  EXPECT_THAT(steps, ElementsAre("open", "pick", "closed"));
  EXPECT_EQ(dropdown.arrow->LocalScale().y, 1);
  EXPECT_EQ(dropdown.Value(), 1);
}

TEST_F(DropdownExtensionTest, ATapClosesItOnlyInsideTheBlocker) {
  // The blocker has its centre 100 units below the middle. On a screen 1280 high it reaches from
  // 540 - 500 = 40 to 540 + 500 = 1040, so a tap at 1100 misses it and one at 1000 closes the
  // list.
  dropdown.SetBlockerRecttransform({0, -100}, {720, 1000});
  Tap(dropdown.object);
  TapAt({100, 1100});
  EXPECT_TRUE(dropdown.IsOpen());
  TapAt({100, 1000});
  EXPECT_FALSE(dropdown.IsOpen());
  EXPECT_THAT(steps, ElementsAre("open", "closed"));
}

TEST_F(DropdownExtensionTest, OpensWhereTheChosenOptionIs) {
  const auto positionFor = [this](int option) {
    dropdown.SetQuietly(option);
    Tap(dropdown.object);
    const float position = List().VerticalPosition();
    if (option == 3) Render(world);
    dropdown.Close();
    Step(0.02);
    return position;
  };
  // Ten options of 60 units and 12 units of padding make 612, of which 330 are in view, so 282 can
  // be scrolled.
  const float hidden = 10 * 60 + 12 - 330;
  EXPECT_EQ(positionFor(0), 1);
  // Option 3 begins 3 * 60 = 180 units down and comes to the top. Option 9 would need 540, more
  // than 282, so the list stops at its end.
  EXPECT_FLOAT_EQ(positionFor(3), 1 - 180 / hidden);
  EXPECT_NEAR(positionFor(9), 0, 1e-6);
}

class SafeAreaTest : public TouchTest {};

TEST_F(SafeAreaTest, TheFirstPositionOfARectangleCounts) {
  Object& screen = Instantiate(TemplateNamed("Movable"), &canvas);
  auto& positions = *screen.Get<IphoneXPositionUIManager>();
  // The second round shows that calling it again doesn't move the rectangle further. It does
  // report both faults again, hence four lines in the log.
  for (int times : {1, 2}) {
    positions.SetIphoneXPosition();
    EXPECT_EQ(screen.Find("Header")->AnchoredPosition(), (Vec2{0, 40})) << times;
  }
  EXPECT_THAT(log, ElementsAre(HasSubstr("Element 1</color> が"), HasSubstr("Element 2"),
                               HasSubstr("Element 1</color> が"), HasSubstr("Element 2")));
  EXPECT_TRUE(positions.CheckIsKeyDuplicateOrNull_Inspector());
}

}  // namespace
