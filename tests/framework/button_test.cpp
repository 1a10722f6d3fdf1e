/*
 * Plays presses of different length, place and order on buttons and compares the clicks they
 * report. Handlers append words to the shared events, and Events() hands them over and empties the
 * string, so each check sees what came since the last one. Several tests let some 0.4 s pass
 * between presses, because a released button springs back first and meanwhile holds up the others.
 * ButtonUmpire keeps that state outside the single button, which is why many tests tap a second
 * one as well.
 */
#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/draw/screen.h"
#include "engine/templates/templates.h"
#include "engine/widgets/canvas_group.h"
#include "framework/controls/button_umpire.h"
#include "framework/controls/press_and_hold_button.h"
#include "framework/controls/usable.h"
#include "framework/controls/z8_button.h"
#include "framework/windows/window_curtain.h"
#include "tests/engine/input/touch_test.h"
#include "training/views/panels/action_buttons_view.h"

namespace {

using testing::IsEmpty;

// A button whose template sets these fields.
enum Kind { Plain, LongClick, Repeats };

class ButtonTest : public TouchTest {
 protected:
  Z8Button& AddButton(std::string_view name, Vec2 at, Kind kind = Plain) {
    auto& button = AddPlate(name, nullptr, at, {200, 100}).Add<Z8Button>();
    const auto set = [&](std::string_view field) {
      // Sets the field by its name with the text "1", the way a template would, so the button
      // needs no setter for it.
      button.Type().Members().FindField(field)->fill(&button, "", {"1"});
    };
    if (kind == LongClick) set("long_click");
    if (kind == Repeats) set("unlimited_click");
    button.OnClick.Add(Unowned{[this] { events += "click "; }});
    button.OnLongClick.Add(Unowned{[this] { events += "long "; }});
    return button;
  }
  std::string Events() { return std::exchange(events, ""); }

  std::string events;
};

// One press in the table: how long it lasts, how far the finger moves right after touching, and
// the words expected by the time it is released.
struct Hold {
  const char* name;
  Kind kind;
  double seconds;
  float moved;  // pixels, of which a phone has half as many again
  const char* events;
};

TEST_F(ButtonTest, TellsShortLongAndRepeatedPressesApart) {
  // The rows stand in pairs on both sides of a limit: 1.7 and 1.9 s for giving up a plain press,
  // 39 and 41 pixels for a long press that moved. A long press reports once, whether it ends at
  // 0.95 s or is held until 1.2 s. A repeating button clicks while held and once more on release,
  // hence four clicks after 0.6 s.
  const Hold cases[] = {
      {"a tap", Plain, 0.06, 0, "click "},
      {"a long press", Plain, 1.7, 0, "click "},
      {"given up after 1.8 s", Plain, 1.9, 0, ""},
      {"left", Plain, 0.1, 300, ""},
      {"short", LongClick, 0.5, 0, "click "},
      {"long, released", LongClick, 0.95, 39, "long "},
      {"long, still held", LongClick, 1.2, 0, "long "},
      {"long, moved", LongClick, 0.95, 41, ""},
      {"one of many", Repeats, 0.3, 0, "click "},
      {"three, and the release", Repeats, 0.6, 0, "click click click click "},
  };
  Z8Button& other = AddButton("other", {0, 300});
  for (const Hold& hold : cases) {
    Z8Button& button = AddButton(hold.name, {0, 0}, hold.kind);
    Pointer::Press(Pointer::ScreenPoint(button.object));
    Step(0);
    Drag({hold.moved, 0});
    // Takes off 0.02 s and rounds the rest to whole frames of 0.04 s: 1.9 s gives 47 steps, or
    // 1.88 s, and 0.06 s gives one.
    Step(0.04, int(std::lround((hold.seconds - 0.02) / 0.04)));
    Pointer::Release();
    Step(0);
    EXPECT_EQ(Events(), hold.events) << hold.name;
    Step(0.1, 4);
    EXPECT_EQ(button.object.LocalScale(), (Vec3{1, 1, 1})) << hold.name;
    // However the press ended, even given up or moved away, it must not leave the other buttons
    // locked.
    Tap(other.object);
    EXPECT_EQ(Events(), "click ") << "after " << hold.name;
    Destroy(button.object);
    Step(0.1, 4);
  }
}

TEST_F(ButtonTest, OnlyWhatIsMeantToBeTappedSeveralTimesTakesADoubleTap) {
  Z8Button &buy = AddButton("buy", {0, 0}), &more = AddButton("more", {0, 300});
  more.object.Add(*FindComponentType("DoubleTap"));
  for (Z8Button* button : {&buy, &more}) {
    for (int tap = 0; tap < 4; ++tap) {
      // The taps follow each other after 0.03 s, before the button has sprung back. Without the
      // added component the first one counts and the other three are lost.
      Press(button->object);
      Step(0.03);
      Release();
    }
    EXPECT_EQ(Events(), button == &buy ? "click " : "click click click click ");
    Step(0.1, 4);
    EXPECT_EQ(button->object.LocalScale(), (Vec3{1, 1, 1}));
  }
}

TEST_F(ButtonTest, AHeldOneStopsWhenItsClickSwitchesItOff) {
  Z8Button& plus = AddButton("plus", {0, 0}, Repeats);
  int count = 0;
  plus.OnClick.Add(Unowned{[&] {
    // Switches the button off from inside its own handler, in the middle of the repeating. The 1.6
    // s of holding would bring more than five clicks, and the release, which otherwise adds one,
    // must add none either. Later the count is past 5, so the sixth click leaves the button on.
    if (++count == 5) SetUsable(plus, false);
  }});
  Press(plus.object);
  Step(0.04, 40);
  EXPECT_EQ(count, 5);
  Release();
  EXPECT_EQ(count, 5);
  EXPECT_EQ(plus.object.LocalScale(), (Vec3{1, 1, 1}));
  SetUsable(plus, true);
  Step(0.1, 4);
  Tap(plus.object);
  EXPECT_EQ(count, 6);
}

// The next press comes when the last button has sprung back in real time, whatever the frames have shown of it.
TEST_F(ButtonTest, AnotherOneTakesAQuickTapWhileTheGameWaitsForPictures) {
  Z8Button &first = AddButton("first", {0, 0}), &second = AddButton("second", {0, 300});
  for (const double waited : {0.05, 0.15}) {
    Press(first.object);
    Pointer::Release();
    Step(0);
    // Lets real time go by without a frame. After 0.05 s the first button still blocks the second,
    // whose tap is lost; after 0.15 s both clicks count.
    world.clock.PassUnseen(waited);
    Tap(second.object, 0);
    EXPECT_EQ(Events(), waited > 0.1 ? "click click " : "click ") << waited;
    Step(0.1, 6);
  }
}

TEST_F(ButtonTest, AWideOneKeepsTheFingerAtItsEdgeThoughItShrinks) {
  constexpr float width = 600;
  Z8Button& button = AddButton("button", {0, 0});
  button.object.SetSize({width, 100});
  // Parts of the width, from the middle: 0.49 is 294 of the 300 units to the edge, and 0.51 is
  // 306, just outside. Once the button has shrunk by more than 2 %, its drawn edge lies inside the
  // finger at 294, yet the release must still click.
  for (const float fromMiddle : {-0.49f, 0.49f, 0.51f}) {
    // Pointer positions are in screen pixels but sizes in canvas units, so the width is converted
    // first.
    const float pixels = width * Screen::Size().y / Screen::CanvasSize().y;
    Pointer::Press(Pointer::ScreenPoint(button.object) + Vec2{fromMiddle * pixels, 0});
    Step(0.02, 8);
    Release();
    EXPECT_EQ(Events(), std::abs(fromMiddle) < 0.5f ? "click " : "") << fromMiddle;
    Step(0.1, 6);
  }
}

TEST_F(ButtonTest, ARoundOneTakesNoTapsAtItsCorners) {
  Z8Button& button = Instantiate<Ikusei::BasicActionButton>(&canvas).GetSpecialButton();
  button.OnClick.Add(Unowned{[this] { events += "click "; }});
  // In a square of side 1 this point is 0.45 off in both directions, about 0.64 from the middle
  // and so outside the circle of radius 0.5. The second press is 0.45 off in one direction only,
  // which is inside.
  const Vec2 corner = button.object.Size() * (0.45f * Screen::Size().y / Screen::CanvasSize().y);
  Step(0);
  Pointer::Press(Pointer::ScreenPoint(button.object) + corner);
  Step(0.02);
  Release();
  EXPECT_EQ(Events(), "");
  Pointer::Press(Pointer::ScreenPoint(button.object) + Vec2{0, corner.y});
  Step(0.02);
  Release();
  EXPECT_EQ(Events(), "click ");
}

TEST_F(ButtonTest, AWindowsCurtainTakesNoPartInTheTapsThatOpenedIt) {
  Z8Button& opener = AddButton("opener", {0, 0});
  auto& curtain = AddPlate("curtain", nullptr, {0, 0}, Screen::CanvasSize()).Add<WindowCurtain>();
  curtain.OnClick.Add(Unowned{[this] { events += "close "; }});
  curtain.object.SetActive(false);
  opener.OnClick.Add(Unowned{[&] { curtain.object.SetActive(true); }});
  const auto tapOn = [&](Vec2 fromOpener, int taps) {
    for (; taps > 0; --taps) {
      Pointer::Press(Pointer::ScreenPoint(opener.object) + fromOpener);
      Step(0.02);
      Release();
      Step(0.21);
    }
  };
  // The first tap opens the curtain, and the other four land on it at intervals of 0.23 s. They
  // belong to the same hasty tapping and must not close it, though the last comes 0.92 s after the
  // first.
  tapOn({0, 0}, 5);
  EXPECT_EQ(Events(), "click ");
  // Together with the 0.21 s after the last tap this makes a pause of 0.46 s, after which a tap in
  // the same place is a new one.
  Step(0.25);
  tapOn({0, 0}, 1);
  EXPECT_EQ(Events(), "close ");

  curtain.object.SetActive(false);
  Step(0.5);
  tapOn({0, 0}, 1);
  // Both taps hit the curtain away from the opener. The first is still ignored and the second
  // closes, with no longer pause between them.
  tapOn({0, 300}, 2);
  EXPECT_EQ(Events(), "click close ") << "the second tap beside the window is meant";
}

TEST_F(ButtonTest, OnlyOneIsPressedAtATime) {
  Pointer::SetMultiTouch(true);
  Z8Button& first = AddButton("first", {0, 0});
  Z8Button& second = AddButton("second", {0, 300});
  const auto tapSecond = [&] {
    // A second finger with its own number, so that the first can stay down on the other button.
    Pointer::Press(Pointer::ScreenPoint(second.object), 2);
    Step(0);
    Pointer::Release(2);
    Step(0);
    return Events();
  };
  Press(first.object);
  EXPECT_EQ(tapSecond(), "");
  Release();
  EXPECT_EQ(Events(), "click ");
  EXPECT_EQ(tapSecond(), "") << "while the first springs back";
  // After 0.15 s the other buttons are free again, but the one just pressed still refuses a tap.
  // Its own wait is longer than the one it imposes on others.
  Step(0.05, 3);
  Tap(first.object);
  EXPECT_EQ(Events(), "") << "the first cools down";
  EXPECT_EQ(tapSecond(), "click ");
}

TEST_F(ButtonTest, AHiddenOrDestroyedButtonFreesOnlyItsOwnPress) {
  Z8Button& held = AddButton("held", {0, 0});
  Z8Button& other = AddButton("other", {0, 300});
  Press(held.object);
  // Hiding a button that isn't held must not release the lock that belongs to the held one.
  other.object.SetActive(false);
  other.object.SetActive(true);
  EXPECT_FALSE(ButtonUmpire::isEnabled());
  held.object.SetActive(false);
  EXPECT_TRUE(ButtonUmpire::isEnabled());
  held.object.SetActive(true);
  Release();
  Step(0.1, 4);
  Tap(held.object);
  // One click, from the last tap: the press that was cut off by hiding gives none when the finger
  // lifts.
  EXPECT_EQ(Events(), "click ") << "it works again";
  Step(0.1, 4);
  Press(held.object);
  Destroy(held.object);
  Step();
  EXPECT_TRUE(ButtonUmpire::isEnabled());
}

TEST_F(ButtonTest, AGroupThatIgnoresItsParentsDoesNotShieldAButton) {
  Z8Button& button = AddButton("button", {0, 0});
  auto& inner = button.object.Add<CanvasGroup>();
  inner.SetIgnoresParents(true);
  Tap(button.object);
  EXPECT_EQ(Events(), "click ");
  Step(0.1, 4);
  // The button's own group ignores its parents, but that must not save the button from a canvas
  // that takes no taps. The tap before this line shows that the inner group alone does no harm.
  canvas.Add<CanvasGroup>().SetInteractable(false);
  Tap(button.object);
  EXPECT_EQ(Events(), "");
}

TEST_F(ButtonTest, ALabelPressesNoButtonThatCannotBeUsed) {
  Z8Button& button = AddButton("button", {0, 0});
  auto& image = button.object.Add<Image>();
  // The label covers the whole button, so the finger hits the label and the press has to find its
  // way up to the parent. It must stop there if the picture is marked as not usable.
  Object& label = AddPlate("label", &button.object, {0, 0}, {200, 100});
  for (const bool isUsable : {false, true}) {
    SetUsable(image, isUsable);
    Tap(label);
    EXPECT_EQ(Events(), isUsable ? "click " : "");
  }
}

TEST_F(ButtonTest, ACoverDimsItsButtonForAsLongAsItIsSeen) {
  auto& picture = AddButton("button", {0, 0}).object.Add<Image>();
  Object& cover = AddPlate("cover", &picture.object, {0, 0}, {200, 100});
  cover.Add<ButtonDimmer>();
  for (const bool isSeen : {true, false, true}) {
    cover.SetActive(isSeen);
    // The dimmer works through the material of the parent's picture: set while the cover is
    // active, null again when it is hidden, and set anew the next time.
    EXPECT_EQ(picture.GetMaterial() != nullptr, isSeen);
  }
}

TEST_F(ButtonTest, PressAndHoldTellsBothEndsOfAPress) {
  Object& plate = AddPlate("plate", nullptr, {0, 0}, {200, 100});
  auto& button = plate.Add<PressAndHoldButton>();
  button.OnClick.Add(Unowned{[this] { events += "press "; }});
  button.OnRelease.Add(Unowned{[this] { events += "release "; }});
  Tap(plate);
  EXPECT_EQ(Events(), "press release ");
  Press(plate);
  // Leaving the button already ends the press, so lifting the finger outside must not report a
  // second release.
  Drag({300, 0});
  EXPECT_EQ(Events(), "press release ");
  Release();
  EXPECT_EQ(Events(), "");
}

}  // namespace
