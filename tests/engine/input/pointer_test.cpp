/*
 * Checks which widgets the pointer finds and which events they get, in what order. Small
 * components write their events into one shared list through Note, and the tests compare that list
 * after pressing, dragging and stepping frames. Others ask Pointer, SeenWidgets and Keyboard
 * directly, where a frame decides what counts as new.
 */
#include "engine/draw/mask.h"
#include "engine/input/hits.h"
#include "engine/input/keyboard.h"
#include "tests/engine/input/touch_test.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Shared by the components of all tests here, so the fixture clears it before each one.
std::vector<std::string> events;

void Note(const Component& component, const char* what) { events.push_back(component.object.Name() + " " + what); }

struct Button : Component {
  void OnPointerDown(PointerEvent&) override { Note(*this, "down"); }
  void OnPointerUp(PointerEvent&) override { Note(*this, "up"); }
  void OnPointerClick(PointerEvent&) override { Note(*this, "click"); }
  void OnPointerEnter(PointerEvent&) override { Note(*this, "enter"); }
  void OnPointerExit(PointerEvent&) override { Note(*this, "exit"); }
};

// Has no OnPointerDown, which is what sets it apart from Button when a press looks for its taker.
struct ClickOnly : Component {
  void OnPointerClick(PointerEvent&) override { Note(*this, "click"); }
};

// Sums up the way it is dragged and keeps the delta that comes with the end.
struct Draggable : Component {
  void OnBeginDrag(PointerEvent&) override { Note(*this, "begin"); }
  void OnDrag(PointerEvent& event) override { way += event.delta; }
  void OnEndDrag(PointerEvent& event) override {
    Note(*this, "end");
    lastDelta = event.delta;
  }
  Vec2 way, lastDelta;
};

struct Target : Component {
  void OnDrop(PointerEvent&) override { Note(*this, "drop"); }
  void OnScroll(PointerEvent& event) override { Note(*this, event.delta.y > 0 ? "away" : "near"); }
};

class PointerTest : public TouchTest {
 protected:
  PointerTest() { events.clear(); }
  Object& AddButton(std::string_view name, Object* parent, Vec2 at, Vec2 size) {
    Object& made = AddPlate(name, parent, at, size);
    made.Add<Button>();
    return made;
  }
};

TEST_F(PointerTest, AClickComesBeforeTheExitAndOnlyWherePressed) {
  Object& a = AddButton("a", nullptr, {0, 0}, {100, 100});
  Object& label = AddPlate("label", &a, {0, 0}, {50, 50});
  AddButton("b", nullptr, {100, 0}, {100, 100});
  Tap(label);
  // The label handles nothing itself, so its parent gets the events, the click before the exit.
  EXPECT_THAT(events, ElementsAre("a enter", "a down", "a up", "a click", "a exit"));
  events.clear();
  Press(label);
  Drag({100, 0});
  EXPECT_THAT(events, ElementsAre("a enter", "a down", "a exit", "b enter"));
  Release();
  // The release goes to a, where the press began, but without a click; b was only entered and gets
  // no down or up.
  EXPECT_THAT(events, ElementsAre("a enter", "a down", "a exit", "b enter", "a up", "b exit"));
}

TEST_F(PointerTest, WhatOnlyWaitsForClicksTakesThePressFromWhatLiesAbove) {
  Object& row = AddButton("row", nullptr, {}, {300, 100});
  Object& box = AddPlate("box", &row, {100, 0}, {50, 50});
  box.Add<ClickOnly>();
  Tap(box);
  // The row is entered because the pointer is over its child, but it gets neither down nor up: the
  // box takes the press for the sake of its click.
  EXPECT_THAT(events, ElementsAre("row enter", "box click", "row exit"));
}

TEST_F(PointerTest, ADragTakesThePressAwayFromWhatLiesInside) {
  Object& list = AddPlate("list", nullptr, {}, {400, 400});
  auto& draggable = list.Add<Draggable>();
  Object& row = AddButton("row", &list, {}, {400, 100});
  Object& target = AddPlate("target", nullptr, {0, 400}, {100, 100});
  target.Add<Target>();
  Press(row);
  Drag({0, 6});
  // 6 pixels are not yet a drag; the next 6 make it 12 and begin one.
  EXPECT_THAT(events, ElementsAre("row enter", "row down"));
  Drag({0, 6});
  Drag({0, 10});
  Release();
  // The row is let go before the list begins, and gets no click.
  EXPECT_THAT(events, ElementsAre("row enter", "row down", "row up", "list begin", "list end", "row exit"));
  // 6 + 10: the first 6 pixels, before the drag began, are not handed on.
  EXPECT_EQ(draggable.way, (Vec2{0, 16}));
  EXPECT_EQ(draggable.lastDelta, (Vec2{0, 10}));  // so that what was thrown flies on
  events.clear();
  row.SetActive(false);
  Press(list);
  Drag({0, 400});
  Release();
  // The drop comes before the end of the drag, so the target can still ask what is being dragged.
  EXPECT_THAT(events, ElementsAre("list begin", "target drop", "list end"));
}

TEST_F(PointerTest, AButtonThatIsDraggedItselfStillClicks) {
  Object& card = AddButton("card", nullptr, {}, {200, 200});
  card.Add<Draggable>();
  Press(card);
  Drag({50, 0});
  Release();
  // Here the dragged object is the pressed one, so it keeps its press and gets its click between
  // up and end.
  EXPECT_THAT(events,
              ElementsAre("card enter", "card down", "card begin", "card up", "card click", "card end", "card exit"));
}

TEST_F(PointerTest, FindsWidgetsWhereTheyAreNow) {
  Object& low = AddPlate("low", nullptr, {}, {100, 100});
  Object& high = AddPlate("high", nullptr, {20, 0}, {100, 100});
  const Vec2 middle = Pointer::ScreenPoint(low);
  EXPECT_EQ(middle, (Vec2{360, 640}));
  // Front to back, and no Step lies between the changes below: each call has to see the tree as it
  // is now.
  EXPECT_THAT(Pointer::WidgetsAt(middle), ElementsAre(&high, &low));
  high.SetAnchoredPosition({300, 0});
  EXPECT_THAT(Pointer::WidgetsAt(middle), ElementsAre(&low));
  high.SetAnchoredPosition({60, 0});
  // Upright, the plate would start at 60 - 50 = 10. Its corner is 71 from its centre, so now it
  // reaches to -11.
  high.SetLocalRotation({0, 0, 45});  // its corner now reaches the middle
  EXPECT_THAT(Pointer::WidgetsAt(middle), ElementsAre(&high, &low));
  high.SetAsFirst();
  EXPECT_THAT(Pointer::WidgetsAt(middle), ElementsAre(&low, &high));
  low.SetGroup(Object::Group{.takesTaps = false});
  EXPECT_THAT(Pointer::WidgetsAt(middle), ElementsAre(&high));
  high.Get<Plate>()->SetTakesTaps(false);
  low.SetGroup({});
  EXPECT_THAT(Pointer::WidgetsAt(middle), ElementsAre(&low));
  Destroy(low);  // already gone for the player
  EXPECT_THAT(Pointer::WidgetsAt(middle), IsEmpty());
}

TEST_F(PointerTest, KnowsWhatWasSeenThereWhileTheNextFrameIsAwaited) {
  const Object &tab = AddPlate("tab", nullptr, {0, 0}, {100, 100}),
               &side = AddPlate("side", nullptr, {200, 0}, {50, 50});
  Object& window = AddPlate("window", nullptr, {0, 0}, {100, 100});
  // First the window opens after the note and covers the tab, then it closes and bares it. Both
  // ways the middle now hits something that was not seen there, while the plate at the side is
  // unaffected.
  for (const bool hasClosed : {false, true}) {
    window.SetActive(hasClosed);
    SeenWidgets seen;
    seen.Note();
    EXPECT_TRUE(seen.HadThereWhatIsHit(Pointer::ScreenPoint(tab)));
    window.SetActive(!hasClosed);
    EXPECT_FALSE(seen.HadThereWhatIsHit(Pointer::ScreenPoint(tab))) << hasClosed;
    EXPECT_TRUE(seen.HadThereWhatIsHit(Pointer::ScreenPoint(side)));
  }
}

TEST_F(PointerTest, ATabAboveAListWasSeenWhereRowsAreScrolledOut) {
  const Object& tab = AddPlate("tab", nullptr, {0, 100}, {100, 100});
  Object& list = AddPlate("list", nullptr, {0, 0}, {100, 100});
  list.Add<RectMask>();
  AddPlate("row", &list, {0, 80}, {100, 100});
  SeenWidgets seen;
  seen.Note();
  // The row spans 30 to 130 and would cover the tab's middle at 100, but the list cuts it off at
  // 50. Counting it as seen there would make the tab look new.
  EXPECT_TRUE(seen.HadThereWhatIsHit(Pointer::ScreenPoint(tab)));
}

TEST_F(PointerTest, TheOverlayIsMeasuredInPixelsAndHitFirst) {
  Object& button = AddButton("button", nullptr, {}, {100, 100});
  Object& curtain = AddPlate("curtain", &world.Overlay(), {}, {720, 1280});
  EXPECT_THAT(Pointer::WidgetsAt({360, 640}), ElementsAre(&curtain, &button));
  Tap(button);
  // The curtain handles no events, yet being hit first it keeps them from the button, which is not
  // its parent.
  EXPECT_THAT(events, IsEmpty());
}

TEST_F(PointerTest, APressAndItsReleaseAreSeenInDifferentFrames) {
  Pointer::Press({100, 200});
  Pointer::Release();
  Step();
  // Both came before the first Step; the release waits a frame, or nobody asking once a frame
  // would see the press.
  EXPECT_TRUE(Pointer::WentDown() && Pointer::IsHeld() && !Pointer::WentUp());
  Step();
  EXPECT_TRUE(!Pointer::WentDown() && !Pointer::IsHeld() && Pointer::WentUp());
  Step();
  EXPECT_FALSE(Pointer::WentUp());
  EXPECT_EQ(Pointer::Position(), (Vec2{100, 200}));
}

TEST_F(PointerTest, OnlyTheFirstFingerCountsUnlessSwitched) {
  Pointer::Press({10, 10}, 0);
  Pointer::Press({20, 10}, 1);
  Step();
  // The second finger is dropped while several are not allowed. Both are released before the
  // switch so that the next presses start afresh.
  EXPECT_EQ(Pointer::Touches().size(), 1);
  Pointer::Release(0);
  Pointer::Release(1);
  Step();
  Pointer::SetMultiTouch(true);
  Pointer::Press({10, 10}, 0);
  Pointer::Press({20, 10}, 1);
  Step();
  Pointer::Move({60, 10}, 1);
  Step();
  const auto touches = Pointer::Touches();
  ASSERT_EQ(touches.size(), 2);
  // Only the finger that moved reports it: 60 - 20 = 40.
  EXPECT_EQ(touches[0].phase, Pointer::TouchPhase::Still);
  EXPECT_EQ(touches[1].phase, Pointer::TouchPhase::Moved);
  EXPECT_EQ(touches[1].delta, (Vec2{40, 0}));
}

TEST_F(PointerTest, SwitchingEventsOffLetsGoWithoutAClick) {
  Object& button = AddButton("button", nullptr, {}, {100, 100});
  Press(button);
  Pointer::SetEventsOn(false);
  // No Step is needed: switching off lets go at once, so the button does not stay pressed.
  EXPECT_THAT(events, ElementsAre("button enter", "button down", "button up", "button exit"));
  Release();
  Tap(button);
  // Still the 4 from before, as neither the late release nor a tap brings events while they are
  // off.
  EXPECT_EQ(events.size(), 4);
  Pointer::SetEventsOn(true);
  Tap(button);
  EXPECT_EQ(events.back(), "button exit");
  // A whole tap adds five: enter, down, up, click and exit.
  EXPECT_EQ(events.size(), 9);
}

TEST_F(PointerTest, AnAppThatGoesToTheBackgroundLosesItsFingers) {
  Press(AddButton("button", nullptr, {}, {100, 100}));
  world.Pause(true);
  world.Pause(false);
  Pointer::Release();  // comes late
  Step();
  // The pause already let go of the button, so the late release must not bring a second up or a
  // click.
  EXPECT_THAT(events, ElementsAre("button enter", "button down", "button up", "button exit"));
  EXPECT_EQ(Pointer::Touches()[0].phase, Pointer::TouchPhase::Cancelled);
}

TEST_F(PointerTest, TheBackKeyIsDownForOneFrame) {
  Keyboard::PressBack();
  // A pressed key counts from the next Step on, not at once.
  EXPECT_FALSE(Keyboard::BackWentDown());
  Step();
  EXPECT_TRUE(Keyboard::BackWentDown());
  Step();
  EXPECT_FALSE(Keyboard::BackWentDown());
}

TEST_F(PointerTest, BackKeysBeforeTheNextFrameCountAsOne) {
  Keyboard::PressBack();
  Keyboard::PressBack();
  Step();
  EXPECT_TRUE(Keyboard::BackWentDown());
  Keyboard::PressBack();  // while that frame still lasted
  for (int frames = 0; frames < 3; ++frames) {
    Step();
    // The key pressed during that frame is dropped and not kept for a later one, so one impatient
    // user does not go back twice.
    EXPECT_FALSE(Keyboard::BackWentDown());
  }
  Keyboard::PressBack();
  Step();
  EXPECT_TRUE(Keyboard::BackWentDown());
}

TEST_F(PointerTest, ATouchRightAfterTheBackKeyMeetsWhatThatHasLeft) {
  Keyboard::PressBack();
  Pointer::Press({100, 200});
  Step();
  // The press waits a frame longer than the key, so it hits what is there once the key has been
  // answered.
  EXPECT_TRUE(Keyboard::BackWentDown() && !Pointer::IsHeld());
  Step();
  EXPECT_TRUE(!Keyboard::BackWentDown() && Pointer::WentDown());
}

TEST_F(PointerTest, TheWheelReachesWhatLiesBelowThePointer) {
  Object& list = AddPlate("list", nullptr, {}, {100, 100});
  list.Add<Target>();
  Object& row = AddButton("row", &list, {}, {100, 100});
  Pointer::Scroll(Pointer::ScreenPoint(row), {0, -1});
  Step();
  // The row in front has no OnScroll, so the wheel goes on to its parent; a negative y is what
  // Target notes as near.
  EXPECT_THAT(events, ElementsAre("list near"));
}

}  // namespace
