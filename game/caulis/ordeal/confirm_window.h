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

// Tells the player when the event ends; onOk runs if they go on. Call it only shortly before the end. If the event has
// already ended, tells them so and returns to Home.
void OpenEventEndConfirmWindow(Object& parent, DateTime eventEndTime, Callback<> onOk);

}  // namespace Home
