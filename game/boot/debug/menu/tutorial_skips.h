// Skips the tutorials of a test account: does on the server what they would have done, and sets the client's own state
// to match. A request that fails cancels the whole chain; running it again goes on from the step that was reached.
#pragma once

#include "boot/debug/menu/debug_window.h"

namespace Title {

Task<> SendHome();  // cancels its task when there is no user, or the request fails

namespace TutorialSkips {

enum ForcedStep { UntilDraw, UntilTraining, Whole };
Task<> SkipKyouseiTutorial(ForcedStep step);  // the forced tutorial
Task<> ClickSkipKobetsuTutorial();            // and those of all features

}  // namespace TutorialSkips

class DebugTutorialWindow : public DebugWindow {
 public:
  static void Describe(Description& d);

 private:
  void Skip(std::string name);  // one of those that tutorial_skips.cpp lists
  void ClickNewComerTasksAllClear();
  Task<> ClearNewComerTasks();

  Ref<Text> newcomer_tasks_result_text;
};

}  // namespace Title
