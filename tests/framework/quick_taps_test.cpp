/*
 * Checks which taps a button refuses because they came too soon after the screen changed below the
 * finger. Buttons write their names into one string when they are clicked, and the tests compare
 * it after taps with exact pauses between them. A refused tap leaves no name. How long a button
 * refuses depends on its distance from the last tap, on what kind of button it is and on whether
 * the player has paused since. The tests therefore step half a second or more before they start
 * afresh.
 */
#include "framework/controls/quick_taps.h"
#include "engine/draw/renderer.h"
#include "engine/draw/screen.h"
#include "framework/controls/back_key_binding.h"
#include "framework/controls/z8_button.h"
#include "framework/reading_time.h"
#include "framework/windows/z8_window.h"
#include "tests/engine/input/touch_test.h"

namespace {

class QuickTapsTest : public TouchTest {
 protected:
  QuickTapsTest() {
    // Only input and time matter here, so nothing needs to be painted.
    world.renderer->paintsNothing = true;
    world.renderer->ShowIn(std::make_shared<RenderTexture>(1440, 2560));  // two pixels a canvas unit
  }

  // The handler keeps the name as a view, so the text has to outlive the button; the tests pass
  // literals.
  Z8Button& AddButton(std::string_view name, Vec2 at, Object* parent = nullptr) {
    auto& button = AddPlate(name, parent, at, {200, 100}).Add<Z8Button>();
    button.OnClick.Add(Unowned{[this, name] { clicked += std::string(name) + ' '; }});
    return button;
  }
  // Returns the names clicked since the last call and clears them, so that each check sees its own
  // taps.
  std::string Clicked() { return std::exchange(clicked, ""); }

  std::string clicked;
};

// What the button in the new window is like: WayBack and KeepsKey have a BackKeyBinding, the
// latter with SetNotingHappens, and the last two are as large or as wide as the canvas.
enum Kind { Plain, WayBack, KeepsKey, FillsScreen, FillsWidth };

// "ask" or, at its place, "leave" opens a window with one button, which is touched soon after.
struct QuickTap {
  const char* name;
  Vec2 at;         // from "ask"
  double seconds;  // after it was pressed
  Kind kind;
  bool counts;
  Kind first = Plain;   // what opens the window
  double frame = 0.02;  // how long the frames take in which the finger comes down
};

TEST_F(QuickTapsTest, ATapCountsUnlessItMayMeanWhatAWindowHasJustCovered) {
  // At the place just tapped a plain button refuses at 0.4 s and accepts at 0.5 s. Two cases are
  // quicker and accept at 0.25 s: a way back after a way back, and a button that fills the screen.
  // A button 150 units away still counts as the same place, one 500 away does not.
  const QuickTap cases[] = {
      {"a double tap", {0, 0}, 0.2, Plain, false},
      {"a hasty second tap", {0, 0}, 0.4, Plain, false},
      {"a second look", {0, 0}, 0.5, Plain, true},
      {"a hasty second tap, on a wide row", {0, 0}, 0.4, FillsWidth, false},
      {"over its neighbour", {0, 150}, 0.4, Plain, false},
      {"over its neighbour, after a look", {0, 150}, 0.5, Plain, true},
      {"over a button far away", {0, 500}, 0.2, Plain, true},
      {"where no button was seen", {0, -150}, 0.2, Plain, true},
      {"back, with a double tap", {0, 0}, 0.16, WayBack, false, WayBack},
      {"back and back", {0, 0}, 0.25, WayBack, true, WayBack},
      {"back from what a double tap has opened", {0, 0}, 0.25, WayBack, false},
      {"what the back key leaves alone, after a show", {0, 0}, 0.25, KeepsKey, false, WayBack},
      {"a show's double tap", {0, 0}, 0.16, FillsScreen, false},
      {"one show after the other", {0, 0}, 0.25, FillsScreen, true},
      {"a double tap that began in a slow frame", {0, 0}, 0.2, Plain, false, Plain, 0.3},
      {"back and back in slow frames", {0, 0}, 0.2, WayBack, true, WayBack, 0.1},
  };
  // Both stand at the same place with "leave" on top, so it is switched on only for the cases that
  // begin with it.
  Z8Button &ask = AddButton("ask", {0, 0}), &leave = AddButton("leave", {0, 0});
  leave.object.Add<BackKeyBinding>();
  AddButton("neighbour", {0, 150});
  AddButton("far", {0, 500});
  AddButton("hidden", {0, -150});
  // Comes after "hidden" and covers it. A player can't have aimed at a button that wasn't seen, so
  // a tap at this place counts at once.
  AddPlate("page", nullptr, {0, -150}, {200, 100});
  for (const QuickTap& tap : cases) {
    auto& window = AddPlate("window", nullptr, {0, 0}, Screen::CanvasSize()).Add<Z8Window>();
    Z8Button& found = AddButton("found", tap.at, &window.object);
    if (tap.kind == WayBack) found.object.Add<BackKeyBinding>();
    if (tap.kind == KeepsKey) found.object.Add<BackKeyBinding>().SetNotingHappens();
    if (tap.kind == FillsScreen) found.object.SetSize(Screen::CanvasSize());
    if (tap.kind == FillsWidth) found.object.SetSize({Screen::CanvasSize().x, 100});
    window.object.SetActive(false);
    leave.object.SetActive(tap.first == WayBack);
    Z8Button& opener = tap.first == WayBack ? leave : ask;
    // The buttons outlive the windows and get one more handler in each case, so the handler is
    // tied to the window that it opens.
    opener.OnClick.Add(window, [&window] { window.Open(); });
    Tap(opener.object, tap.frame);
    // The time runs from the press of the opener, so two frames are taken off for that tap: 0.2 s
    // gives 10 - 2 = 8 frames. Rounding keeps a quotient such as 0.16 / 0.02 from losing a frame.
    Step(0.02, int(std::lround(tap.seconds / 0.02)) - 2);
    // Drops the click of the opener, which isn't what the case is about.
    Clicked();
    Tap(found.object, tap.frame);
    EXPECT_EQ(Clicked(), tap.counts ? "found " : "") << tap.name;
    Destroy(window.object);
    // A pause of 0.6 s, so that the taps of this case don't count against the next one.
    Step(0.1, 6);
  }
}

// The window's button lies within the wide row that was tapped, but 200 units from the finger. The
// distance to the tap decides, not the size of the button that was pressed, so it accepts after
// 0.2 s.
TEST_F(QuickTapsTest, AnAnswerOverTheFarEndOfAWideRowCounts) {
  Z8Button& row = AddButton("row", {0, 0});
  row.object.SetSize({700, 100});
  AddButton("icon", {-200, 0}, &row.object);
  auto& window = AddPlate("window", nullptr, {0, 0}, Screen::CanvasSize()).Add<Z8Window>();
  Z8Button& no = AddButton("no", {-200, 0}, &window.object);
  window.object.SetActive(false);
  row.OnClick.Add(window, [&window] { window.Open(); });
  Tap(row.object);
  Step(0.02, 10);
  Tap(no.object);
  EXPECT_EQ(Clicked(), "row no ");
}

TEST_F(QuickTapsTest, ADoubleTapThatWandersPressesNothingInANewWindow) {
  Z8Button& sell = AddButton("sell", {0, 0});
  auto& window = AddPlate("window", nullptr, {0, 0}, Screen::CanvasSize()).Add<Z8Window>();
  Object& frame = AddPlate("frame", &window.object, {0, 0}, {400, 400});
  frame.Add<Z8Window>();  // it is there as soon as the one around it is
  // "sell" reaches up to 50 and "ok" begins at 55, so a finger that moves slightly can change from
  // one to the other.
  Z8Button& ok = AddButton("ok", {0, 105}, &frame);
  window.object.SetActive(false);
  sell.OnClick.Add(window, [&window] { window.Open(); });
  const Vec2 between = (Pointer::ScreenPoint(sell.object) + Pointer::ScreenPoint(ok.object)) / 2;
  const Vec2 aLittle = (Pointer::ScreenPoint(ok.object) - Pointer::ScreenPoint(sell.object)) / 10;
  // The two points lie at 52.5 - 10.5 = 42 and 52.5 + 10.5 = 63 above the middle of "sell", the
  // first on "sell" and the second on "ok". The second press follows 0.25 s after the first.
  for (const Vec2 point : {between - aLittle, between + aLittle}) {
    Pointer::Press(point);
    Step(0.05);
    Release();
    Step(0.05, 4);
  }
  EXPECT_EQ(Clicked(), "sell ");
}

TEST_F(QuickTapsTest, WhatAClosedPageUncoversTakesNoDoubleTap) {
  Z8Button &below = AddButton("below", {0, 0}), &neighbour = AddButton("neighbour", {0, 110});
  Z8Button& page = AddButton("page", {0, 0});
  page.OnClick.Add(Unowned{[&page] { page.object.SetActive(false); }});
  Tap(page.object);
  Step(0.1);
  // "below" was covered until a moment ago, so it refuses. "neighbour" was in view beside the page
  // all the time and takes its tap.
  Tap(below.object);
  Tap(neighbour.object);
  EXPECT_EQ(Clicked(), "page neighbour ") << "a quick player aims elsewhere";
  Step(0.1, 6);
  page.object.SetActive(true);
  Tap(page.object);
  Pointer::Press(Pointer::ScreenPoint(below.object));
  // One frame of half a second follows the press. The long frame must not pass for a pause of the
  // player.
  Step(0.5);
  Release();
  EXPECT_EQ(Clicked(), "page ") << "the tap came early in a slow frame";

  Step(0.1, 6);
  page.object.SetActive(true);
  // No frame passes between these three taps, so they reach the game together. The first closes
  // the page, and the other two must not go through to "below".
  for (int i = 0; i < 3; ++i) {
    Pointer::Press(Pointer::ScreenPoint(page.object));
    Pointer::Release();
  }
  Step(0.3, 7);
  EXPECT_EQ(Clicked(), "page ") << "slow frames have held them up";
}

TEST_F(QuickTapsTest, WhoTapsOnAndOnPressesNothingNewBeforeAPause) {
  Z8Button &spend = AddButton("spend", {0, 0}), &page = AddButton("page", {0, 0});
  page.OnClick.Add(Unowned{[&page] { page.object.SetActive(false); }});
  Tap(page.object);
  // The taps are 0.3 s or more apart and go on for over a second. The last ones would come late
  // enough after the page has closed, so each refused tap has to start the wait anew.
  for (const double frame : {0.02, 0.3, 0.02, 0.02}) {
    Step(0.1, 3);
    Tap(spend.object, frame);
  }
  EXPECT_EQ(Clicked(), "page ");
  Step(0.1, 5);
  Tap(spend.object);
  EXPECT_EQ(Clicked(), "spend ");
}

TEST_F(QuickTapsTest, TapsOnAButtonThatRestsAreNoPause) {
  Z8Button &spend = AddButton("spend", {0, 0}), &page = AddButton("page", {0, 0});
  Tap(page.object);
  Step(0.05, 4);
  // This tap clicks nothing but still starts the wait anew. The test then hides the page itself,
  // and "spend" refuses although the tap that did click is longer ago.
  Tap(page.object);  // it still rests
  page.object.SetActive(false);
  Step(0.05, 5);
  Tap(spend.object);
  EXPECT_EQ(Clicked(), "page ");
}

TEST_F(QuickTapsTest, WhoTapsOnThroughACurtainPressesNothingNewBeforeAPause) {
  Z8Button &spend = AddButton("spend", {0, 0}), &page = AddButton("page", {0, 0});
  // A plain plate without a button, added last so that it covers the others once it is switched
  // on.
  Object& curtain = AddPlate("curtain", nullptr, {0, 0}, Screen::CanvasSize());
  curtain.SetActive(false);
  page.OnClick.Add(Unowned{[&] {
    page.object.SetActive(false);
    curtain.SetActive(true);
  }});
  for (int taps = 0; taps < 4; ++taps) {
    // From the second time on the page is hidden and the finger meets the curtain. These taps
    // press no button, yet they keep the wait going.
    Tap(page.object);
    Step(0.1, 2);
  }
  curtain.SetActive(false);
  Tap(spend.object);
  EXPECT_EQ(Clicked(), "page ");
  Step(0.1, 5);
  Tap(spend.object);
  EXPECT_EQ(Clicked(), "spend ");
}

TEST_F(QuickTapsTest, ARowThatStandsForTheNextOneTakesNoTapBeforeAPause) {
  Z8Button& row = AddButton("row", {0, 0});
  // The row stays the same object but stands for something new after a tap, so NoteChange has to
  // say that what its parent holds has changed. Without it no button would appear or vanish that
  // could show the change.
  row.OnClick.Add(Unowned{[&row] { QuickTaps::NoteChange(*row.object.Parent()); }});
  for (int taps = 0; taps < 4; ++taps) {
    Tap(row.object);
    Step(0.1, 3);
  }
  EXPECT_EQ(Clicked(), "row ");
  // With the 0.3 s at the end of the loop this makes a pause of 0.6 s.
  Step(0.1, 3);
  Tap(row.object);
  EXPECT_EQ(Clicked(), "row ");
}

TEST_F(QuickTapsTest, ACoverThatDoesNothingIsNoPress) {
  Z8Button& button = AddButton("button", {0, 0});
  Object& cover = AddPlate("cover", nullptr, {0, 0}, {400, 400});
  // This button has no handler, so tapping it isn't a press, and the button below accepts 0.2 s
  // later.
  cover.Add<Z8Button>();
  for (int taps = 0; taps < 2; ++taps) Tap(cover);
  Step(0.1, 2);
  cover.SetActive(false);
  Tap(button.object);
  EXPECT_EQ(Clicked(), "button ");
}

TEST_F(QuickTapsTest, WhoTapsTextsAwayPressesNothingThatAppearsBelowTheFinger) {
  Z8Button &rest = AddButton("rest", {0, 0}), &train = AddButton("train", {0, 300});
  // Plays a tap that turns a page of text, then the end of the text after the given pauses, then
  // half a second more. The pointer is cancelled so that the tap doesn't become a click on "rest".
  const auto readUntilTurn = [&](int pauses) {  // of 0.1 s
    Press(rest.object);
    NoteReadingTap();
    Pointer::Cancel();
    Step(0.1, pauses);
    NoteEndOfReading();
    Step(0.1, 5);
    Clicked();
  };
  readUntilTurn(5);
  // Half a second after the end isn't enough here: "rest" lies where the reader tapped and
  // refuses, while "train" lies 300 units away and accepts.
  Tap(rest.object);
  Tap(train.object);
  EXPECT_EQ(Clicked(), "train ");
  Step(0.1, 8);
  readUntilTurn(5);
  Tap(rest.object);
  Step(0.1, 3);
  // The first tap after reading is refused, but a second one at the same place 0.3 s later is
  // accepted.
  Tap(rest.object);
  EXPECT_EQ(Clicked(), "rest ") << "who tries again means it";
  Step(0.1, 8);
  // Here two seconds pass between the last reading tap and the end, so the reader has stopped
  // tapping and the first tap counts.
  readUntilTurn(20);
  Tap(rest.object);
  EXPECT_EQ(Clicked(), "rest ") << "the last text was read long ago";
}

}  // namespace
