// The welcome campaign lets long-time players (veterans) invite new ones (beginners) with a code. In these windows, a
// beginner enters a veteran's code and accepts the invitation.
#pragma once

#include "framework/windows/passing_window.h"
#include "shell/daily_parts.h"

class InputField;

namespace WelcomeCp {

// Opens the confirmation for the entered code, and closes itself once the invitation has been accepted.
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

// Tells the beginner that the invitation has been accepted, with a list of the rewards.
class InviteSuccessWindow : public PassingWindow {
 public:
  void Init();

 private:
  void CheckIsItemMax();
};

}  // namespace WelcomeCp
