// OrdealRoomChallengePreparationBaseConfirmWindow: a notice on the way into the ordeal rooms, perhaps with a button
// that leads on. Its templates differ in their texts.
#pragma once

#include "framework/windows/passing_window.h"

class Text;

namespace Home {

class OrdealRoomChallengePreparationBaseConfirmWindow : public PassingWindow {
 public:
  // Of the template with this name. onGo runs when the window has closed by its action's button.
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

// The event ends within half an hour. If it has ended meanwhile, the player is told so and led home.
void OpenEventEndConfirmWindow(Object& parent, DateTime eventEndTime, Callback<> onOk);

}  // namespace Home
