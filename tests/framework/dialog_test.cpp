/*
 * Opens error windows and dialogs, answers them by button, back key, a tap beside or by force, and
 * checks who is told what. Question builds a dialog whose three possible ends write the dialog's
 * name and the answer into events; Show opens it and waits, and PressButton answers the newest
 * one. Dialogs with the same error number share one window, so the tests watch both the words and
 * the number of open windows. The later tests cover the awaitable Dialog, the sizes and the looks.
 */
#include "framework/windows/dialog.h"
#include "engine/input/keyboard.h"
#include "engine/templates/template_file.h"
#include "framework/controls/back_key_manager.h"
#include "framework/controls/z8_button.h"
#include "framework/windows/error_window.h"
#include "resources/error_manager.h"
#include "tests/engine/input/touch_test.h"
#include "tests/engine/picture.h"

namespace {

using Manager::ErrorManager;
using testing::HasSubstr;

class DialogTest : public TouchTest {
 protected:
  DialogTest() {
    Object& managers = Object::Create("Managers");
    managers.Add<ErrorManager>();
    managers.Add<BackKeyManager>();
  }
  void TearDown() override { Errors().CloseAllErrorWin(); }  // while there are events to which dialogs tell their end
  static ErrorManager& Errors() { return *ErrorManager::Instance(); }

  std::vector<ErrorWindow*> Dialogs() { return world.Overlay().GetAllInChildren<ErrorWindow>(); }

  // Two buttons, each of which tells that it was pressed.
  ErrorWinInfo Question(const std::string& name, std::string errorNum = "") {
    ErrorWinInfo info;
    info.wintext = name;
    info.errorNum = std::move(errorNum);
    info.buttons[0].label = "no";
    info.buttons[0].action = Unowned{[this, name] { events += name + ":no "; }};
    info.buttons[1].label = "yes";
    info.buttons[1].action = Unowned{[this, name] { events += name + ":yes "; }};
    info.funcUnanswered = Unowned{[this, name] { events += name + ":unanswered "; }};
    return info;
  }
  void Show(const ErrorWinInfo& info) {
    Errors().InstanceWindow(info);
    Step(0.1, 3);
  }
  void PressButton(std::string_view name) {
    // Takes the last dialog in the overlay, the one opened most recently. "One" belongs to
    // buttons[0], here "no", and "Two" to buttons[1], here "yes".
    Tap(*Dialogs().back()->object.Find("Body/Frame/Buttons/" + std::string(name)));
    Step(0.1, 4);
  }
  void PressBack() {
    Keyboard::PressBack();
    Step(0.1, 4);
  }
  std::string Events() { return std::exchange(events, ""); }

  std::string events;
};

TEST_F(DialogTest, OneAnswerCountsForAllWithTheSameNumber) {
  Show(Question("first", "1008"));
  Show(Question("second", "1008"));
  Show(Question("other"));
  // "first" and "second" share a window, and "other" without a number has its own. The one answer
  // to the shared window then runs the "yes" of both, in the order in which they were asked.
  EXPECT_EQ(Dialogs().size(), 2);
  PressButton("One");
  EXPECT_EQ(Events(), "other:no ");
  PressButton("Two");
  EXPECT_EQ(Events(), "first:yes second:yes ");
  EXPECT_TRUE(Dialogs().empty());
}

TEST_F(DialogTest, AnAnswerMayOpenTheNextDialogWithTheSameNumber) {
  ErrorWinInfo retry = Question("first", "1008");
  // Runs while the answered dialog is still being dealt with. The new question must get a window
  // of its own instead of joining the one that goes away, and from then on "meanwhile" joins the
  // new one.
  retry.buttons[1].action = Unowned{[this] { Errors().InstanceWindow(Question("again", "1008")); }};
  Show(retry);
  PressButton("Two");
  Show(Question("meanwhile", "1008"));
  EXPECT_EQ(Dialogs().size(), 1);
  PressButton("Two");
  EXPECT_EQ(Events(), "again:yes meanwhile:yes ");
}

TEST_F(DialogTest, ADialogThatIsTakenAwayTellsWhoWaitsForIt) {
  Show(Question("first", "1008"));
  Show(Question("second", "1008"));
  Errors().CloseAllErrorWin();
  // Closing twice must not tell anybody twice. Afterwards the number is free again, so "next"
  // opens a window instead of waiting for the one that is gone.
  Errors().CloseAllErrorWin();
  Step(0.1, 3);
  EXPECT_EQ(Events(), "first:unanswered second:unanswered ");
  EXPECT_TRUE(Dialogs().empty());
  Show(Question("next", "1008"));
  EXPECT_EQ(Dialogs().size(), 1);
}

// How a dialog is set up and what it should tell after the back key and after a tap beside it.
// closeFuncNo counts the buttons from 1, so 2 gives the "yes" of buttons[1], and 0 means that
// neither way closes it. Without the curtain a tap beside does nothing, though the key still
// works.
struct BackKeyCase {
  const char* name;
  int closeFuncNo;
  bool ownWay, curtain;
  const char *afterKey, *afterTapBeside;
};

TEST_F(DialogTest, TheBackKeyAndATapBesideAnswerAsTheDialogSays) {
  const BackKeyCase cases[] = {
      {"nothing", 0, false, true, "", ""},
      {"second button", 2, false, true, "?:yes ", "?:yes "},
      {"only the key", 2, false, false, "?:yes ", ""},
      {"its own way", 2, true, true, "?:unanswered own ", "?:unanswered own "},
  };
  const auto run = [this](const BackKeyCase& one, const std::function<void()>& act) {
    ErrorWinInfo info = Question("?", "5");
    info.closeFuncNo = one.closeFuncNo;
    info.IsCloseBackKey = one.ownWay;
    info.funcBackKey = Unowned{[this] { events += "own "; }};
    info.IsCurtainActive = one.curtain;
    Show(info);
    act();
    Step(0.1, 4);
    // Read before the dialog is closed by force, because that adds an "unanswered" of its own if
    // the dialog is still open. The second Events() throws this away before the next case.
    const std::string told = Events();
    EXPECT_EQ(Dialogs().size(), told.empty() ? 1 : 0) << one.name;
    Errors().CloseAllErrorWin();
    Step(0.1, 4);
    Events();
    return told;
  };
  for (const BackKeyCase& one : cases) {
    EXPECT_EQ(run(one, [this] { PressBack(); }), one.afterKey) << one.name;
    const auto tapBeside = [this] {
      Step(0.1, 4);  // reads it first
      Pointer::Press({360, 1200});
      Step(0.02);
      Release();
    };
    EXPECT_EQ(run(one, tapBeside), one.afterTapBeside) << one.name;
  }
}

TEST_F(DialogTest, TheBackKeyTakesTheQuestionWhetherToQuitBack) {
  BackKeyManager::ShowQuitWindow();
  Step(0.1, 4);
  ASSERT_EQ(Dialogs().size(), 1);
  PressBack();
  EXPECT_TRUE(Dialogs().empty());
}

TEST_F(DialogTest, ADialogThatCannotBeFilledIsReportedOnce) {
  for (const char* error : {"broken.ui:", "used an empty Ref", "Fatal Error   23984"}) AllowError(error);
  // Puts a template in place of the real one that lacks most of what the window looks for, so
  // filling it fails.
  const TemplateFile broken("broken.ui", "template ErrorWindow\n  + Canvas -> canvas\n  + Z8Window -> window\n");
  EXPECT_ANY_THROW(Errors().InstanceWindow(Question("lost", "1008")));
  Step();
  // The caller gets an exception, but whoever waits for an answer must still be told. The report
  // uses the same broken window, so it must appear once and not call for another; nothing may stay
  // filed under either number.
  EXPECT_EQ(Events(), "lost:unanswered ");
  EXPECT_TRUE(Dialogs().empty());
  EXPECT_EQ(std::ranges::count_if(log, [](const std::string& line) { return line.contains("23984"); }), 1);
  EXPECT_TRUE(Errors().TakeMerged("1008").empty());
  EXPECT_TRUE(Errors().TakeMerged("23984").empty());
}

Task<> AskToBuy(std::string& events) {
  // Ask gives the number of the button, counted from 1. ClosesWith(1) makes the back key answer
  // like the first button. If the dialog is taken away, the coroutine ends here and the line below
  // doesn't run.
  const int answer = co_await Dialog("確認", "買いますか？")
                         .Button("いいえ", Dialog::white)
                         .Button("はい", Dialog::pink)
                         .ClosesWith(1)
                         .Ask();
  events += std::to_string(answer);
}

TEST_F(DialogTest, AskGivesThePressedButtonOrEndsWithIt) {
  const std::function<void()> ways[] = {[&] { PressButton("Two"); }, [&] { PressBack(); },
                                        [&] { Errors().CloseAllErrorWin(); }};
  for (const auto& close : ways) {
    StartGlobalTask(AskToBuy(events));
    Step(0.1, 3);
    close();
  }
  // "2" from the second button, "1" from the back key, and nothing from the dialog that was closed
  // by force.
  EXPECT_EQ(events, "21");
}

static Task<> AskInVain(std::string& events) {
  const int answer = co_await Dialog("新しいコース", "?")
                         .Button("キャンセル", Dialog::white)
                         .Button("解放する", Dialog::pink)
                         .Masked()
                         .Ask();
  events += std::to_string(answer);
}

TEST_F(DialogTest, WhatIsGreyedOutTellsWhyOrTakesNoTaps) {
  StartGlobalTask(AskInVain(events));
  Step(0.1, 3);
  // The masked button gives no answer and leaves the dialog open, so the coroutine goes on waiting
  // until "One" is pressed.
  PressButton("Two");
  EXPECT_EQ(Dialogs().size(), 1u);
  PressButton("One");
  EXPECT_EQ(Events(), "1");

  ErrorWinInfo info = Question("locked");
  // Here the masked button has an action, and a press still runs it; this is how it can tell why
  // it is greyed out.
  info.buttons[1].isMasked = true;
  Show(info);
  PressButton("Two");
  EXPECT_EQ(Events(), "locked:yes ");
}

TEST_F(DialogTest, GrowsWithItsLinesItsCodeAndAThirdButton) {
  const auto sizeOf = [&](int lines, std::string code, std::string third) {
    // One line break fewer than lines, then the "?": 5 gives four breaks and thus five lines. The
    // earlier dialogs stay open, and back() finds the new one.
    ErrorWinInfo info = Question(std::string(lines - 1, '\n') + "?", code);
    info.buttons[2].label = third;
    Show(info);
    return Dialogs().back()->object.Find("Body/Frame")->Size();
  };
  // The height has a floor of 350, which two lines don't exceed, and a ceiling of 1040, which 30
  // lines reach. A code adds 50, as 494 and 544 show. A third button sets the width to 700.
  EXPECT_EQ(sizeOf(1, "", "").y, 350);
  EXPECT_EQ(sizeOf(2, "", "").y, 350);
  EXPECT_EQ(sizeOf(5, "", "").y, 494);
  EXPECT_EQ(sizeOf(5, "7", "").y, 544);
  EXPECT_EQ(sizeOf(30, "", "").y, 1040);
  EXPECT_LT(sizeOf(1, "", "").x, 700);
  EXPECT_EQ(sizeOf(1, "", "later").x, 700);
}

TEST_F(DialogTest, Looks) {
  ErrorWinInfo retry = ErrorWinInfo::Defaults();
  retry.errorNum = "1008";
  retry.wintext = "通信エラーが発生しました。\n電波の良いところで\nもう一度お試しください。";
  retry.buttons[0].label = "キャンセル";
  retry.buttons[1].label = "リトライ";
  ErrorWinInfo notice;
  notice.titleText = "確認";
  notice.WinTitleColor = WinTitleBackColor::blue;
  notice.wintext = "更新データがあります\nホームへ戻ります";
  notice.buttons[0].label = "OK";
  notice.buttons[0].colour = WinButtonColor::pink;
  ErrorWinInfo choice = notice;
  choice.titleText = "";
  choice.wintext = "どの港へ向かいますか？";
  choice.buttons[0].label = "北の港";
  choice.buttons[1].label = "南の港";
  choice.buttons[2].label = "やめる";
  choice.buttons[2].colour = WinButtonColor::orange;
  const std::pair<const char*, ErrorWinInfo> dialogs[] = {
      {"dialog, one button", notice}, {"dialog, two buttons", retry}, {"dialog, three buttons", choice}};
  for (const auto& [name, info] : dialogs) {
    Show(info);
    Render(world, 720, 1280, name);
    Errors().CloseAllErrorWin();
    Step(0.1, 3);
  }
  // 1440 is twice 720, while 3118 is about 2.4 times 1280. The dialog must follow the width, hence
  // the scale of 2 below.
  world.renderer->ShowIn(std::make_shared<RenderTexture>(1440, 3118));
  Show(retry);
  EXPECT_EQ(Dialogs()[0]->object.LocalScale().x, 2) << "it fills the same part of a finer screen";
  KeepPicture(world.renderer->ReadScreen(), "dialog, tall screen");
}

}  // namespace
