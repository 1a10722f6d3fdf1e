/*
 * Presses the back key in small scenes and compares what came of it: a pressed button, the
 * question whether to quit, or nothing. The fixture sets up the managers and one button without a
 * binding; the tests add bound buttons, covers or windows and call PressBack. Handlers write into
 * the shared events, which PressBack empties while it also closes the question, so that one press
 * doesn't colour the next.
 */
#include "engine/input/keyboard.h"
#include "engine/widgets/canvas_group.h"
#include "engine/widgets/dropdown.h"
#include "engine/widgets/toggle.h"
#include "framework/controls/back_key_binding.h"
#include "framework/controls/tap_block.h"
#include "framework/controls/z8_button.h"
#include "framework/windows/error_window.h"
#include "framework/windows/z8_window.h"
#include "resources/error_manager.h"
#include "tests/engine/input/touch_test.h"

namespace {

using enum BackKeyManager::PosType;

class BackKeyTest : public TouchTest {
 protected:
  BackKeyTest() {
    Object& managers = Object::Create("Managers");
    managers.Add<Manager::ErrorManager>();
    managers.Add<BackKeyManager>();
    // A button that a finger can reach but that has no binding for the key. It lies between y -625
    // and -575, below a curtain 1000 high, which ends at -500. So such a curtain leads to "quit?",
    // and one of 1280, which covers this button too, to nothing.
    AddPlate("tab", nullptr, {-300, -600}, {50, 50}).Add<Z8Button>().OnClick.Add(Unowned{[] {}});
  }

  Object& AddButton(std::string name, Vec2 at, BackKeyManager::PosType type = Normal) {
    Object& plate = AddPlate(name, nullptr, at, {200, 100});
    plate.Add<Z8Button>().OnClick.Add(Unowned{[this, name] { events += name; }});
    plate.Add<BackKeyBinding>().SetType(type);
    return plate;
  }
  // What the key did: the name of a button, "quit?" or nothing.
  std::string PressBack() {
    Keyboard::PressBack();
    Step(0.1, 4);
    const bool asks = world.Overlay().GetInChildren<ErrorWindow>();
    Manager::ErrorManager::Instance()->CloseAllErrorWin();
    Step(0.1, 3);
    return std::exchange(events, "") + (asks ? "quit?" : "");
  }

  std::string events;
};

TEST_F(BackKeyTest, PressesTheFirstButtonThatThePlayerCanReach) {
  EXPECT_EQ(PressBack(), "quit?");
  Object& back = AddButton("back", {0, 400});
  Step();
  EXPECT_EQ(PressBack(), "back");
  Object& close = AddButton("close", {0, 0}, OverScene);
  Step();
  EXPECT_EQ(PressBack(), "close") << "what lies over the scene comes first";
  close.SetActive(false);
  EXPECT_EQ(PressBack(), "back");
  Press(back);
  EXPECT_EQ(PressBack(), "") << "while a button is held";
  Release();
  Keyboard::PressBack();
  Step(0.02);
  EXPECT_EQ(std::exchange(events, ""), "back") << "by the finger, not by the key as well";
  Step(0.1, 4);
  Object& curtain = AddPlate("curtain", nullptr, {0, 0}, {720, 1000});
  EXPECT_EQ(PressBack(), "quit?") << "it is covered";
  curtain.SetSize({720, 1280});
  EXPECT_EQ(PressBack(), "") << "all is covered: something runs";
  Destroy(curtain);
  Step();
  EXPECT_EQ(PressBack(), "back");
  Destroy(back);
  Step();
  EXPECT_EQ(PressBack(), "quit?");
}

TEST_F(BackKeyTest, ClosesADropdownsListFirst) {
  AddButton("back", {0, 400});
  Object& plate = AddPlate("dropdown", nullptr, {0, 0}, {200, 40});
  auto& dropdown = plate.Add<Dropdown>();
  dropdown.list = AddPlate("list", &plate, {0, -100}, {200, 100});
  dropdown.item = AddPlate("item", &Object::Create("content", &*dropdown.list), {}, {200, 50}).Add<Toggle>();
  dropdown.SetOptions({"1", "2"});
  Step();
  Tap(plate);
  ASSERT_TRUE(dropdown.IsOpen());
  EXPECT_EQ(PressBack(), "");
  EXPECT_FALSE(dropdown.IsOpen());
  EXPECT_EQ(PressBack(), "back");
}

TEST_F(BackKeyTest, DoesNothingWhileAWindowOpens) {
  Object& plate = AddPlate("window", nullptr, {0, 0}, {400, 400});
  plate.Add<Z8Window>().Open();
  // Catches the window 0.05 s into its opening. The steps inside the first PressBack, 0.7 s in
  // all, let it finish before the second.
  Step(0.05);
  EXPECT_EQ(PressBack(), "");
  EXPECT_EQ(PressBack(), "quit?") << "it is open, and has no button for the key";
}

TEST_F(BackKeyTest, DoesNothingWhileAScreenTakesNoTaps) {
  AddButton("back", {0, 400});
  Object& cover = AddPlate("cover", nullptr, {0, 0}, {720, 1000});
  cover.SetActive(false);
  auto& screen = canvas.Add<CanvasGroup>();
  {
    // The cover leaves "tab" free, like the curtain of the same size in the first test, where the
    // key asks whether to quit. Here nothing happens, so the block itself counts. It needs a name
    // to last until the brace; a temporary would end at once.
    const TapBlock covered{Ref(cover)};
    Step();
    EXPECT_EQ(PressBack(), "");
  }
  {
    const TapBlock off{Ref(screen)};
    Step();
    EXPECT_EQ(PressBack(), "");
  }
  Step();
  EXPECT_EQ(PressBack(), "back");
}

TEST_F(BackKeyTest, AButtonCanKeepTheKeyFromDoingAnything) {
  AddButton("back", {0, 400});
  // Its handler would write "wait", so an empty result means that the key neither pressed it nor
  // went on to "back".
  AddButton("wait", {0, 0}).Get<BackKeyBinding>()->SetNotingHappens();
  Step();
  EXPECT_EQ(PressBack(), "");
}

TEST_F(BackKeyTest, AButtonBesideTheScreenIsLookedForInTheMiddle) {
  const Object& hidden = AddButton("hidden", {3000, 0}, Outside);
  Step();
  const Vec2 place = hidden.AnchoredPosition();
  EXPECT_EQ(PressBack(), "hidden");
  EXPECT_EQ(hidden.AnchoredPosition(), place);
  // Covers the middle but not x 3000, where the button really is.
  AddPlate("curtain", nullptr, {0, 0}, {720, 1000});
  EXPECT_EQ(PressBack(), "quit?");
}

}  // namespace
