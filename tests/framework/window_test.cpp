/*
 * Checks how windows open and close over time. A window grows or shrinks for a tenth of a second
 * and then calls back, while a menu window calls back at once and is destroyed later. The
 * callbacks append words to one string, so the tests can compare their order and number.
 */
#include "framework/windows/z8_window.h"

#include "engine/description.h"
#include "engine/widgets/canvas_group.h"
#include "framework/windows/home_game_window.h"
#include "tests/engine/world_test.h"

namespace {

class WindowTest : public WorldTest {
 protected:
  std::function<void()> Tell(std::string event) {
    return [this, event] { events += event + " "; };
  }
  bool TakesTaps() const { return object.InGroups().takesTaps && object.InGroups().interactable; }

  std::string events;
  // Has to stand before the window, which is added to it while the members are initialized in this
  // order.
  Object& object = Object::Create("window");
  Z8Window& window = object.Add<Z8Window>();
};

TEST_F(WindowTest, GrowsTakesTapsAndShrinks) {
  object.SetActive(false);
  object.SetLocalScale({1, 1, 2});
  window.Open(Tell("open"));
  EXPECT_TRUE(object.IsActive());
  EXPECT_EQ(object.LocalScale(), (Vec3{0.3f, 0.3f, 2}));
  // Runs a frame without time, so that the growth begins before the 0.05 s steps are counted.
  Step(0);
  Step(0.05);
  EXPECT_FALSE(TakesTaps());
  Step(0.05);
  EXPECT_TRUE(TakesTaps());
  // An open window has a z scale of 0, whatever it was before; closing brings back the 2.
  EXPECT_EQ(object.LocalScale(), (Vec3{1, 1, 0}));
  window.Close(Tell("closed"));
  Step(0);
  Step(0.05);
  EXPECT_TRUE(TakesTaps()) << "none falls through to what lies behind";
  EXPECT_EQ(events, "open ");
  Step(0.05);
  EXPECT_EQ(events, "open closed ");
  EXPECT_FALSE(object.IsActive());
  EXPECT_EQ(object.LocalScale(), (Vec3{1, 1, 2}));
}

TEST_F(WindowTest, TheLastCallWins) {
  const Vec3 scale = object.LocalScale();
  window.Open(Tell("open"));
  window.Close(Tell("closed"));
  Step(0.1, 3);
  EXPECT_FALSE(object.IsActive());
  window.Open(Tell("open"));
  Step(0.1, 3);
  window.Close(Tell("closed"));
  Step(0.05);
  // Interrupts the closing halfway. The interrupted call still tells its event, so none is missing
  // from the list below.
  window.Open(Tell("open"));
  Step(0.1, 3);
  EXPECT_TRUE(object.IsActive());
  EXPECT_TRUE(TakesTaps());
  // Only the flat part can be compared, as z differs while the window is open.
  EXPECT_EQ(object.LocalScale().Flat(), scale.Flat());
  EXPECT_EQ(events, "open closed open closed open ");
}

// Overriding one Init hides the base's other overloads, which the using declaration brings back.
struct MenuWindow : HomeGameWindow {
  void Init() override { isFilled = true; }
  using HomeGameWindow::Init;
  bool isFilled = false;
};

TEST_F(WindowTest, AMenuWindowGoesHalfASecondAfterItClosed) {
  const Ref<MenuWindow> menu = object.Add<MenuWindow>();
  menu->Type().Members().FindField("this_win")->fill(menu.Get(), "", {"", &object});
  menu->SetUp(Unowned{Tell("callback")});
  EXPECT_TRUE(menu->isFilled);
  Step(0.1, 3);
  EXPECT_EQ(events, "");
  menu->Close();
  menu->Close();
  EXPECT_EQ(events, "callback ") << "once";
  EXPECT_FALSE(object.InGroups().interactable);
  // The object is still there after 0.4 s and gone after 0.6 s, so the half second lies between
  // the two checks.
  Step(0.1, 4);
  EXPECT_TRUE(menu);
  Step(0.1, 2);
  EXPECT_FALSE(menu);
}

}  // namespace
