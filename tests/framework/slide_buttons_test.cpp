/*
 * Drives the sliding and swiping controls with a simulated finger and checks which callbacks they
 * raise. The plates lie around the middle of the screen, pixel 360,640, and frames run between
 * presses and moves so that the controls notice them. Apart from the first test, the callbacks
 * append words to one string of the fixture; an expectation takes that string and empties it, so
 * order and repetition are checked too.
 */
#include <fmt/format.h>

#include "engine/description.h"
#include "framework/controls/swipe_button.h"
#include "framework/controls/swipe_move_button.h"
#include "framework/controls/z8_button.h"
#include "framework/controls/z8_button_slide.h"
#include "framework/windows/window_slide_controller.h"
#include "tests/engine/input/touch_test.h"

namespace {

class SlideButtonsTest : public TouchTest {
 protected:
  std::string Events() { return std::exchange(events, ""); }

  std::string events;
};

struct SlideCase {
  Vec2 way;  // pixels, of which a phone has half as many again
  double seconds;
  bool isUsual, isHighSensitivity;  // whether it counts
};

TEST_F(SlideButtonsTest, ASlideIsLongAndQuickEnoughAndGoesToASide) {
  // In 0.04 s the usual sensitivity takes 7 pixels but not 6, and the high one takes 4 but not 3.
  // 200 pixels in 2 s are too slow for the usual one alone. The last case fails for both because
  // it goes further along y than along x, while -140,100 passes.
  const SlideCase cases[] = {
      {{6, 0}, 0.04, false, true},  {{-7, 0}, 0.04, true, true},    {{4, 0}, 0.04, false, true},
      {{3, 0}, 0.04, false, false}, {{200, 0}, 2, false, true},     {{200, 0}, 1, true, true},
      {{-140, 100}, 1, true, true}, {{-100, 140}, 1, false, false},
  };
  Object& plate = AddPlate("area", nullptr, {0, 0}, {700, 700});
  auto& area = plate.Add<Z8ButtonSlide>();
  std::optional<Vec2> slid;
  area.OnSlide.Add(Unowned{[&](const PointerEvent& slide) { slid = slide.delta; }});
  for (const SlideCase& slide : cases)
    for (const bool isHigh : {false, true}) {
      area.IsHighSensitivity = isHigh;
      const std::string name = fmt::format("{},{} in {} s, {}", slide.way.x, slide.way.y, slide.seconds, isHigh);
      Pointer::Press(Pointer::ScreenPoint(plate));
      // No time passes in this frame, so the slide lasts exactly the seconds of its case.
      Step(0);
      Pointer::Move(Pointer::Position() + slide.way);
      Step(slide.seconds);
      Pointer::Release();
      Step(0);
      const bool counts = isHigh ? slide.isHighSensitivity : slide.isUsual;
      // The delta points from the release back to the press, hence the minus. Taking the value out
      // keeps a slide of this round from being counted in the next.
      EXPECT_EQ(std::exchange(slid, {}), counts ? std::optional(-slide.way) : std::nullopt) << name;
      // All rounds press the same plate, so it has to be back at its full size before the next
      // one.
      Step(0.1, 2);
      EXPECT_EQ(plate.LocalScale(), (Vec3{1, 1, 1})) << name;
    }
}

TEST_F(SlideButtonsTest, ASlideCountsOnceWhereItRunsOntoAnArrow) {
  Object& plate = AddPlate("area", nullptr, {0, 0}, {700, 200});
  plate.Add<Z8ButtonSlide>().OnSlide.Add(Unowned{[this](const PointerEvent&) { events += "slide "; }});
  Object& arrow = AddPlate("arrow", nullptr, {200, 0}, {70, 100});
  arrow.Add<Z8Button>().OnClick.Add(Unowned{[this] { events += "click "; }});
  Press(plate);
  Drag({100, 0});
  EXPECT_EQ(Events(), "");
  // The arrow covers x from 165 to 235. This move goes from 100 to 200 and ends on it, and the
  // next leaves it again for 300.
  Drag({100, 0});
  Drag({100, 0});
  Release();
  EXPECT_EQ(Events(), "slide ");
  Press(plate);
  Drag({100, 0});
  Pointer::Cancel();
  Step(0.02);
  EXPECT_EQ(Events(), "") << "the system has taken the finger away";
}

TEST_F(SlideButtonsTest, NothingSlidesWhileAButtonIsHeld) {
  Pointer::SetMultiTouch(true);
  Object& plate = AddPlate("area", nullptr, {0, 0}, {700, 300});
  plate.Add<Z8ButtonSlide>().OnSlide.Add(Unowned{[this](const PointerEvent&) { events += "slide "; }});
  Object& button = AddPlate("button", nullptr, {0, 400}, {200, 100});
  button.Add<Z8Button>();
  // Slides with finger 2, so that the fixture's own finger is free to hold the button. What
  // happens meanwhile falls between the press and the move.
  const auto slide = [&](const std::function<void()>& meanwhile) {
    Pointer::Press(Pointer::ScreenPoint(plate), 2);
    Step(0.02);
    meanwhile();
    Pointer::Move(Pointer::ScreenPoint(plate) + Vec2{100, 0}, 2);
    Pointer::Release(2);
    Step(0.02, 2);
  };
  // Here the button goes down after the slide has begun; in the next slide it is held from the
  // start. Neither may count.
  slide([&] { Press(button); });
  slide([] {});
  EXPECT_EQ(Events(), "");
  Release();
  Step(0.1, 2);
  slide([] {});
  EXPECT_EQ(Events(), "slide ");
}

// The centres lie at pixels 210, 360 and 510, so each drag leads from one button to its neighbour.
// The first button counts on the press alone, and button 1 counts again when the stroke comes back
// to it.
TEST_F(SlideButtonsTest, AStrokeSwipesEachButtonOnItsWay) {
  for (const int i : {0, 1, 2}) {
    Object& plate = AddPlate("button", nullptr, {i * 150.0f - 150, 0}, {100, 100});
    plate.Add<SwipeButton>().OnSwipe.Add(Unowned{[this, i] { events += std::to_string(i); }});
  }
  Pointer::Press({210, 640});
  Step(0.02);
  EXPECT_EQ(Events(), "0");
  Drag({150, 0});
  Drag({150, 0});
  Drag({-150, 0});
  Release();
  EXPECT_EQ(Events(), "121");
}

// Places are measured from the middle of the plate: a press at 380 is 20 to the right of 360, and
// the drag by 100,50 makes the release 120,50, which lies beyond the edge at 50. The move itself
// tells nothing.
TEST_F(SlideButtonsTest, ASwipeMoveButtonFollowsTheFinger) {
  Object& plate = AddPlate("plate", nullptr, {0, 0}, {100, 100});
  plate.Add<SwipeMoveButton>().Initialize(
      [this](Vec2 at) { events += fmt::format("touch {:.0f},{:.0f} ", at.x, at.y); },
      [this](Vec2 at) { events += fmt::format("release {:.0f},{:.0f} ", at.x, at.y); });
  Pointer::Press({380, 640});
  Step(0.02);
  Drag({100, 50});
  EXPECT_EQ(Events(), "touch 20,0 ");
  Release();
  EXPECT_EQ(Events(), "release 120,50 ");

  Press(plate);
  plate.Get<Plate>()->SetTakesTaps(false);  // the finger is lifted beside it
  Release();
  Events();
  // Without a release that reaches the button, one is told after a short wait, with the place told
  // last, 120,50, and not the middle that was pressed now.
  Step(0.05);
  EXPECT_EQ(Events(), "");
  Step(0.05);
  EXPECT_EQ(Events(), "release 120,50 ");
}

TEST_F(SlideButtonsTest, ADragTurnsThePageOnceAPressAndDoesNotClick) {
  Object& plate = AddPlate("page", nullptr, {0, 0}, {700, 700});
  Object& left = AddPlate("left", nullptr, {-300, 500}, {50, 50});
  Object& right = AddPlate("right", nullptr, {300, 500}, {50, 50});
  auto& button = plate.Add<Z8Button>();
  button.OnClick.Add(Unowned{[this] { events += "click "; }});
  auto& control = plate.Add<WindowSlideController>();
  // Fills a field by its name through the type's description: a number is given as text, a
  // reference as an object beside an empty text.
  const auto set = [&](std::string_view field, const FieldInput& value) {
    control.Type().Members().FindField(field)->fill(&control, "", value);
  };
  set("moveThreshold", {"100"});
  set("z8Button", {"", &plate});
  set("leftArrow", {"", &left});
  set("rightArrow", {"", &right});
  control.SetSlideAction([this] { events += "before "; }, [this] { events += "next "; });
  // Goes one and a half times the given way in three equal moves. For 210 these end at 105, 210
  // and 315: the first already passes the threshold of 100, the others must not turn another page,
  // and 315 is still on the plate, whose edge is at 350, so a click would be possible.
  const auto drag = [&](float way) {
    Press(plate);
    Drag({way / 2, 0});
    Drag({way / 2, 0});
    Drag({way / 2, 0});
    Release();
    Step(0.1, 4);
    return Events();
  };
  EXPECT_EQ(drag(-210), "next ");
  EXPECT_EQ(drag(210), "before ");
  // The finger gets no further than 60, which is below the threshold, so the press remains a
  // click.
  EXPECT_EQ(drag(40), "click ");
  // Without an active left arrow there is no page to go back to, and the same long drag counts as
  // a click.
  left.SetActive(false);
  EXPECT_EQ(drag(210), "click ");
}

}  // namespace
