/*
 * Opens the game's dialogs through the calls that screens use, and checks their wording, their
 * buttons and what each answer sets off. An opener puts an ErrorWindow into the world's overlay,
 * where Dialog() finds it. Press then lets the world step, calls one of the window's methods and
 * steps on, so that the answer has arrived and the window is gone before the checks. Wording is
 * read from the log, where title and body are written on opening, or from the Text components
 * inside the window.
 */
#include "resources/dialogs.h"

#include "data/data_manager.h"
#include "data/house/mahousha_info.h"
#include "data/player/player_main_info.h"
#include "data/player/tutorial_util.h"
#include "engine/input/pointer.h"
#include "engine/text/text.h"
#include "framework/windows/error_window.h"
#include "resources/error_manager.h"
#include "shell/home_scene_controller.h"
#include "tests/engine/picture.h"
#include "tests/util/player_test.h"

namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Not;

class DialogsTest : public PlayerTest {
 protected:
  DialogsTest() {
    Object& managers = Object::Create("Managers");
    managers.Add<Manager::ErrorManager>();
    managers.Add<Manager::DataManager>();
    auto& home = managers.Add<HomeSceneController>();
    home.SetOn(false);  // or it would ask the server for the home data
    home.ScreenRect = Object::Create("Screen");
    TutorialUtil::SetForceTutorialValue(11);
    // Done last, so that a test sees only its own entries; the exact list in
    // ConditionsAreThoseStillOpen depends on it.
    log.clear();
  }

  // Null once the window has closed, which is how several tests recognise closing.
  static ErrorWindow* Dialog() { return World::Current().Overlay().GetInChildren<ErrorWindow>(); }
  static std::vector<std::string> ShownTexts() {
    std::vector<std::string> texts;
    for (const Text* text : Dialog()->object.GetAllInChildren<Text>(false)) texts.push_back(text->GetText());
    return texts;
  }
  // Takes the method as a pointer, so the buttons and the curtain go through the same steps. A
  // dialog must be open.
  void Press(void (ErrorWindow::*button)()) {
    Step();
    (Dialog()->*button)();
    Step(0.1, 10);
  }
};

// The body is a head followed by the conditions not yet met. With both open it is head, training,
// line break, mission, way; once the training is done, head and mission; at the end the head
// alone. The hint in "way" goes with the training condition and goes away with it.
TEST_F(DialogsTest, ConditionsAreThoseStillOpen) {
  constexpr std::string_view head =
                                 "料理機能\n\n<color=#ff1568>この機能を解放するためには\n"
                                 "下記の条件を満たす必要があります</color>\n\n",
                             training = "「育成」チュートリアルを行う",
                             mission = "鍛錬場の「訓練」チュートリアルを行う",
                             way = "\n\n<size=24>ホームの「育成」を押すと\n2回目の育成といっしょにはじまります</size>";
  // A static value that outlives the test, hence set here and put back to 0 at the end.
  TutorialUtil::ServerMissionTutorialStatus = 0;
  ReleaseConditionWin::OpenCookConfirmWin();
  EXPECT_THAT(log, ElementsAre("InstanceWindow : 解放条件", fmt::format("{}{}\n{}{}", head, training, mission, way)));
  ReleaseConditionWin::OpenTrialConditionWin();
  EXPECT_THAT(log.back(), Not(testing::HasSubstr(way)));  // the practice begins elsewhere
  TutorialUtil::EndKobetsuTutorial(TutorialUtil::KobetsuType::Ikusei);
  ReleaseConditionWin::OpenCookConfirmWin();
  EXPECT_EQ(log.back(), fmt::format("{}{}", head, mission));
  // At 60 the condition of the 訓練 tutorial counts as met, so no condition is left.
  TutorialUtil::ServerMissionTutorialStatus = 60;
  ReleaseConditionWin::OpenCookConfirmWin();
  EXPECT_EQ(log.back(), head);
  TutorialUtil::ServerMissionTutorialStatus = 0;
}

TEST_F(DialogsTest, Looks) {
  ReleaseConditionWin::OpenItemSynthesisConfirmWin();
  Step(0.1, 5);
  Render(world, 720, 1280, "dialog, conditions");
  EXPECT_THAT(ShownTexts(), testing::IsSupersetOf({"解放条件", "閉じる", "ホームへ"}));
  EXPECT_THAT(ShownTexts(), Contains(testing::HasSubstr("･｢室内修行場｣チュートリアルを行う")));
  // The first window has to be gone before the next opens, or ShownTexts could read the wrong one.
  Manager::ErrorManager::Instance()->CloseAllErrorWin();
  Step(0.1, 5);
  BuyWin::OpenBuyWinGoToPhonographWithGrayOut({}, true);
  Step(0.1, 5);
  Render(world, 720, 1280, "dialog, bought");
  // Here the list is complete: any further text in the window fails the test, whereas the
  // conditions dialog above may show more than is named.
  EXPECT_THAT(ShownTexts(), testing::UnorderedElementsAre("購入完了", "購入完了しました", "閉じる", "蓄声機へ"));
}

TEST_F(DialogsTest, TapsBesideItsButtonsCloseItOnlyOutsideItsFrame) {
  BuyWin::OpenBuyWin();
  Step(0.1, 10);
  // The step between press and release gives the world a frame in which the pointer is down.
  const auto tap = [this](Vec2 point) {
    Pointer::Press(point);
    Step();
    Pointer::Release();
    Step(0.1, 10);
  };
  // The tap inside the frame comes first, because the one at {5, 5}, near the corner of the
  // screen, closes the window.
  tap(Pointer::ScreenPoint(Dialog()->object));
  ASSERT_NE(Dialog(), nullptr);
  tap({5, 5});
  EXPECT_EQ(Dialog(), nullptr);
}

TEST_F(DialogsTest, StaminaIsRecoveredAtHome) {
  Manager::Store().main_info->tp_max_val = 50;
  // Puts the next recovery out of reach of any step made here.
  Manager::Store().main_info->tp_next_recover_time = DateTime::Max;
  WindowsUtil::ShowTPNotEnoughWin();
  Press(&ErrorWindow::Button1);
  // Must be checked before the second window: the log is not cleared in between, and Button2 then
  // writes this very message, as there is no item to recover with.
  EXPECT_THAT(log, Not(Contains("TP回復に必要なアイテムが不足しています")));
  WindowsUtil::ShowTPNotEnoughWin();
  Press(&ErrorWindow::Button2);
  EXPECT_THAT(log, Contains("TP回復に必要なアイテムが不足しています"));
}

TEST_F(DialogsTest, ThePopupIsWaitedFor) {
  const Work popup = StartGlobalTask(WindowsUtil::ShowTrainingAutoReleasePopup());
  // Ten steps without an answer show that the task does not end by itself; only the button ends
  // it.
  Step(0.1, 10);
  EXPECT_TRUE(popup.IsRunning());
  Press(&ErrorWindow::Button1);
  EXPECT_FALSE(popup.IsRunning());
}

TEST_F(DialogsTest, TheBackKeyAnswersForTheFirstButton) {
  std::string answers;
  BuyWin::OpenBuyWinGoToPhonograph(Unowned{[&] { answers += "close "; }}, Unowned{[&] { answers += "phonograph "; }});
  // The curtain has to run the first callback, just as Button1 would.
  Press(&ErrorWindow::OnClickCurtin);
  BuyWin::OpenBuyWinGoToPhonograph(Unowned{[&] { answers += "close "; }}, Unowned{[&] { answers += "phonograph "; }});
  Press(&ErrorWindow::Button2);
  // Answers are appended in order, so this one text also proves that each window ran exactly one
  // callback, and only once.
  EXPECT_EQ(answers, "close phonograph ");
  BuyWin::OpenBuyWin();
  Press(&ErrorWindow::Button1);
  EXPECT_EQ(Dialog(), nullptr);
}

}  // namespace
