// The greeting of a character whom the player sometimes meets in the magical house: a voiced line in a text window.
#pragma once

#include "data/voices/voice_type.h"
#include "util/ids.h"

class CanvasGroup;
class GameOptionWin;
class MagicalHouseLayered2DController;
class ScrollView;
class Z8Window;

Manager::VoiceType GreetingOfHour(int hour);

class GreetingCommentController : public Component {
 public:
  Task<> Play();  // shows the greeting, and ends when it has been hidden
  void ResetGreetingComment();

  static void Describe(Description& d);

 private:
  void Init();
  Task<> ShowMessage(std::string comment);
  Task<> WaitForUserTouch();
  void AddLog();
  void TouchScreen();
  void OnBackKey() { chatOffFlag ? TouchScreen() : OnSkipButton(); }
  void ChatOffButton();
  void OnceMoreVoice();

  // ---- the menu
  void SetAuto(bool isOn);
  void OnAutoButton() { SetAuto(!is_auto); }
  void OnSkipButton();
  void OpenGameOptionWin();
  void OpenLogWindow();
  void CloseLog();

  Ref<MagicalHouseLayered2DController> layered2DController;
  Ref<CanvasGroup> view, chatGroup;
  Ref<Text> chatBox, charaName;
  Ref<Image> chatBackImg, sentenceEnd, autoButton;
  Ref<Object> autoObj, logParent;
  Ref<Z8Window> logWindow;
  Ref<GameOptionWin> optionWin;
  std::array<Asset<Sprite>, 2> charaIcon, autoButtonSpr;

  Manager::CharaId saveCharaId{};
  std::string saveVoiceName;
  float textSpeed = 0.1f;  // in seconds per letter
  bool isTouched = false;  // a tap has ended the typing, or the waiting after it
  bool chatOffFlag = false, skip_flag = false, is_auto = false;
};
