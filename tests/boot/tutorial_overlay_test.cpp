/*
 * Tests the guides that are laid over a screen and lift controls, or copies of them, out of their
 * places. SetUp builds a small screen whose row buttons write to a shared log, which the guides'
 * callbacks use as well, so one string shows the order of taps and callbacks. A test starts a
 * guide through the store, holds a reference to its controller and waits until that reference
 * turns empty, which marks the end. Afterwards the row must have its old order, and a control its
 * old place.
 */
#include "framework/controls/z8_button.h"
#include "framework/windows/z8_window.h"
#include "tests/popup/popup_test.h"
#include "tutorial/kobetsu_tutorial_notice.h"
#include "tutorial/mini_tutorial_controller.h"
#include "tutorial/text_tutorial_controller.h"

using Manager::MissionCharaId;
using Status = TutorialOverlay::Status;

namespace {

class TutorialOverlayTest : public PopupTest {
 protected:
  void SetUp() override {
    GoHome();
    screen = Instantiate(TemplateNamed("Lesson"));
    row = screen->Find("Row");
    // Just the buttons of the row are wired. Ok in the window isn't, so the test that lifts it has
    // to skip the guide itself.
    for (Z8Button* button : row->GetAllInChildren<Z8Button>())
      button->OnClick.Add(Unowned{[this, button] {
        // The name is logged before the guide is skipped, so a tap stands ahead of the closing
        // callbacks it sets off.
        events += button->object.Name() + " ";
        MiniTutorialController::SkipIfRunning();
      }});
    player.Wait(0.1);
  }
  Ref<Object> Button(const std::string& name) { return row->Find(name); }
  // Adds the event and a space, the same form the buttons use, so that both read as one sequence.
  Callback<> Note(std::string event) {
    return Unowned{[this, event] { events += event + " "; }};
  }
  // Lists the children in their order in the row, which is also the order of the layout. A copy
  // that holds a place shows up as "B(Clone)".
  std::string Order() {
    std::string names;
    for (const Object* child : row->Children()) names += child->Name() + " ";
    return names;
  }
  // Lets another second pass after the overlay calls itself ready, before positions are compared
  // or pictures taken.
  void AwaitReady(const TutorialOverlay& overlay) {
    Await("the step", [&] { return overlay.GetStatus() == Status::Ready; });
    player.Wait(1);
  }

  // The row has a layout, so a button taken out without a replacement would make its neighbours
  // move. The window offers a control whose parent changes its scale while it closes.
  const TemplateFile lesson{"lesson.ui", R"(
template Lesson canvas layer=UI
  Row group @c 0,120 700x100
    + HorizontalLayout spacing=10 align=centre
    A btn.blue "編成"
    B btn.pink "成長"
    C btn.white "お別れ"
  Window popup @c 0,-200 600x400
    Ok btn.pink "OK" @b 100,40
)"};
  Ref<Object> screen, row;
  std::string events;
};

TEST_F(TutorialOverlayTest, AGuideLeadsToALiftedControlAndPutsAllBack) {
  // Measured before the guide starts, for comparison once A and C are lifted.
  const Vec2 place = Button("B")->AnchoredPosition();
  // Three steps: the first highlights A and C and waits for Next, the second passes by itself and
  // just calls back, the third lifts B and accepts a tap on it alone.
  Store().InitTutorialController(
      MissionCharaId(54),
      {{.serifu = "カードを成長させるためには\n別のカード、もしくは\n特別なアイテムが必要となる。",
        .mini_pos = {-222, -450},
        .serifu_pos_ref = PosRef::down,
        .highlight_images = {Button("A"), Button("C")}},
       {.end_auto_next_pass = true, .click_callback = Note("passed")},
       {.serifu = "うむ、素晴らしいポチッと\nじゃった。\n続いて「成長」をポチッ！じゃ。",
        .mini_pos = {150, -450},
        .arrow_pos = {0, 230},
        .arrow_pos_ref = PosRef::down,
        .serifu_pos_ref = PosRef::up,
        .copy_highlight_images = {Button("B")},
        .return_all_images = true,
        .restrict_tap_highlight = true}},
      screen.Get());
  const Ref<MiniTutorialController> overlay = MiniTutorialController::Instance();
  // Added while the guide is already running; its callbacks come after those of the steps.
  overlay->AddFinalInfo(
      {{.end_auto_next_pass = true, .close_callback = Note("closes"), .destroy_callback = Note("gone")}});
  AwaitReady(*overlay);
  // B hasn't moved although both its neighbours are lifted, so their places in the layout are
  // being held.
  EXPECT_EQ(Button("B")->AnchoredPosition(), place);
  KeepPictures("guide_below");
  Tap("Front/Next");
  player.See({"Lifted/B"});
  player.Wait(1.6);
  KeepPictures("guide");
  // B itself is in the overlay now and its copy stands in the row. A and C from the first step are
  // back.
  EXPECT_EQ(Order(), "A B(Clone) C ");
  Tap("Lifted/B");
  Await("its end", [&] { return !overlay; });
  // The second step reports first, then the tapped button, and then the end of the guide, closing
  // before it is destroyed.
  EXPECT_EQ(events, "passed B closes gone ");
  EXPECT_EQ(Order(), "A B C ");
}

TEST_F(TutorialOverlayTest, AControlComesBackToItsPlaceWhileItsWindowShrinks) {
  const Ref<Z8Window> window = screen->Find("Window")->Get<Z8Window>();
  const Ref<Object> ok = screen->Find("Window/Ok");
  const Vec3 place = ok->WorldPosition();
  Store().InitTutorialController(MissionCharaId(54),
                                 {{.mini_pos = {0, -400}, .highlight_images = {ok}, .restrict_tap_highlight = true}},
                                 screen.Get());
  player.See({"Lifted/Ok"});
  player.Wait(1);
  EXPECT_LT((ok->WorldPosition() - place).Flat().Length(), 0.001f);
  window->Close();
  // The guide is skipped a twentieth of a second into the closing, while the window is changing
  // its scale.
  player.Wait(0.05);
  MiniTutorialController::SkipIfRunning();
  player.Wait(0.5);
  window->Open();
  player.Wait(0.5);
  EXPECT_LT((ok->WorldPosition() - place).Flat().Length(), 0.001f);
  // Position alone wouldn't do. If Ok kept its world size when put back into a window shrunk to
  // half, it would be twice too large once the window is open again.
  EXPECT_EQ(ok->WorldScale().x, window->object.WorldScale().x);
}

TEST_F(TutorialOverlayTest, AReplacedGuideStillEndsAndLeavesNoOrphans) {
  Store().InitTutorialController(
      MissionCharaId(24),
      {{.mini_pos = {0, -400}, .highlight_images = {Button("A")}, .destroy_callback = Note("gone")}}, screen.Get());
  const Ref<MiniTutorialController> first = MiniTutorialController::Instance();
  // Taken before the row is destroyed, as Button looks in the row and couldn't find A afterwards.
  const Ref<Object> lifted = Button("A");
  AwaitReady(*first);
  // A is in the overlay at this moment, so the place it should return to disappears under it.
  Destroy(*row);
  player.Wait(0.1);
  Store().InitTutorialController(MissionCharaId(44), {{.serifu = "次じゃ"}}, screen.Get());
  // The new guide is the instance at once, while the first one is still ending.
  EXPECT_NE(MiniTutorialController::Instance(), first);
  Await("its end", [&] { return !first; });
  EXPECT_EQ(events, "gone ");
  // With no row to go back to, the lifted button has to go along with its guide.
  EXPECT_FALSE(lifted);
  EXPECT_TRUE(MiniTutorialController::Instance());
}

TEST_F(TutorialOverlayTest, TextStepsShowCopiesOrLift) {
  KobetsuTutorialNotice& notice = Instantiate<KobetsuTutorialNotice>(screen.Get());
  notice.Init("カードを育成しよう");
  notice.Show();
  Store().InitTutorialController({{.text = {"ここでカードを成長させられます"},
                                   .text_pos = {{0, -40}},
                                   .point_pos = {{0, 30}},
                                   .point_rotation = {90},
                                   .arrow_pos = {0, 230},
                                   .arrow_pos_ref = PosRef::down,
                                   .highlight_images = {Button("B")},
                                   .highlight_image_copy = true},
                                  {.text = {"おしまい"}, .highlight_images = {Button("A")}, .close_end = true}},
                                 screen.Get());
  const Ref<TextTutorialController> overlay = TextTutorialController::Instance();
  AwaitReady(*overlay);
  KeepPictures("text_tutorial");
  // The first step shows a copy of B, so the row stays as it was.
  EXPECT_EQ(Order(), "A B C ");
  Tap("Next");
  player.See({"Lifted/A"});
  // Nothing is tapped in the last step: it lifts A, ends by itself and puts A back.
  Await("its end", [&] { return !overlay; });
  EXPECT_EQ(Order(), "A B C ");
  // The tap on Next belongs to the overlay and mustn't reach a button of the row.
  EXPECT_EQ(events, "");
}

}  // namespace
