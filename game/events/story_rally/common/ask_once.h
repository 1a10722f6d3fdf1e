// A question with the checkbox "don't ask again in this event".
#pragma once

#include "engine/answer.h"
#include "framework/windows/passing_window.h"

class Image;
class Text;
class Toggle;
class Z8Button;

namespace StoryRally {

struct Question {
  std::string_view settingKey;  // the setting that stores the event in which the player has ticked the box
  std::string title, text;
  std::vector<std::string> pictures;  // up to three, shown above the text
  bool isAdvice = false;              // has no choice, only a button that closes it; a tap outside closes it, too
};
// Returns whether the player agrees; true without asking if they have ticked the box before.
Task<bool> AskOnce(Ref<Object> parent, Question question);

class AskOnceWindow : public PassingWindow {
 public:
  Answer<bool> Open(const Question& question);
  static void Describe(Description& d);

 private:
  void OnOk();
  void OnClosing() override;
  void OnClosed() override { answer.Give(false); }

  Ref<Text> titleText, messageText, checkText, cancelText;
  Ref<Object> cancelButton, okButton;
  std::vector<Ref<Image>> pictures;
  Ref<Toggle> check;
  Ref<Z8Button> beside;  // the area outside the window
  std::string_view settingKey;
  bool isAgreed = false;
  Answer<bool> answer;
};

}  // namespace StoryRally
