// OrdealRoomChallengePreparationBaseConfirmWindow: a notice shown before the player enters the ordeal rooms. Its
// templates have different texts, and some have a button that leads on.
#pragma once

#include "framework/windows/passing_window.h"

class Text;

namespace Home {

class OrdealRoomChallengePreparationBaseConfirmWindow : public PassingWindow {
 public:
  // Opens the template with this name. onGo runs if the player leaves the window by the button that leads on.
  static OrdealRoomChallengePreparationBaseConfirmWindow& Open(std::string_view name, Object& parent,
                                                               Callback<> onGo = {});
  void SetDescription(const std::vector<std::string>& descriptions);
  void Go();
  static void Describe(Description& d);

 private:
  void OnClosed() override;

  std::vector<Ref<Text>> _descriptionTexts;
  Callback<> onGo;
  bool goes = false;
};

// Warns that the event ends within half an hour. If it has already ended, tells the player so and returns to Home.
void OpenEventEndConfirmWindow(Object& parent, DateTime eventEndTime, Callback<> onOk);

}  // namespace Home
