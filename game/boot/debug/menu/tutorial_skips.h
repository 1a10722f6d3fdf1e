// Skips the tutorials of a test account: sends the server the requests that playing them would have sent, and updates
// the client's own state to match. A failed request cancels the whole skip; running it again continues from the step
// that was reached.
#pragma once

#include "boot/debug/menu/debug_window.h"

namespace Title {

Task<> SendHome();  // requests Home's data; cancels the calling task if there is no account or the request fails

namespace TutorialSkips {

enum ForcedStep { UntilDraw, UntilTraining, Whole };
Task<> SkipKyouseiTutorial(ForcedStep step);  // skips the forced tutorial of new players, up to this step
Task<> ClickSkipKobetsuTutorial();            // also skips the tutorials of all features

}  // namespace TutorialSkips

class DebugTutorialWindow : public DebugWindow {
 public:
  static void Describe(Description& d);

 private:
  void Skip(std::string name);  // runs the skip that tutorial_skips.cpp lists under this name
  void ClickNewComerTasksAllClear();
  Task<> ClearNewComerTasks();

  Ref<Text> newcomer_tasks_result_text;
};

}  // namespace Title
