// How a beginner enters a veteran's code, and accepts the invitation.
#pragma once

#include "framework/windows/passing_window.h"
#include "shell/daily_parts.h"

class InputField;

namespace WelcomeCp {

// Leads on to the confirmation, and closes itself when the invitation is accepted.
class WelcomeCodeInputWindow : public PassingWindow {
 public:
  void Init(Callback<> acceptSuccessCallback);
  static void Describe(Description& d);

 private:
  void OnClickOk();
  Task<> Search();

  Ref<InputField> codeInputField;
  Callback<> accepted;
  bool isClickOK = false;
};

// Confirms the acceptance, below the list of what it has brought.
class InviteSuccessWindow : public PassingWindow {
 public:
  void Init();

 private:
  void CheckIsItemMax();
};

}  // namespace WelcomeCp
