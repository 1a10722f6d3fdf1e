// ErrorWindow: the message dialog that ErrorManager makes of an ErrorWinInfo.
#pragma once

#include "engine/object.h"
#include "framework/windows/error_win_info.h"

class Canvas;
class HorizontalLayout;
class Image;
class Sprite;
class Text;
class Z8Button;
class Z8Window;

class ErrorWindow : public Component {
 public:
  void Initialize();
  void SetSortingOrder(int order);
  void SetWindow(const ErrorWinInfo& info);  // fills and opens it
  void OpenWindow();

  void Button1() { CloseWindow(0); }
  void Button2() { CloseWindow(1); }
  void Button3() { CloseWindow(2); }
  void CloseWindow(int num);  // closes the dialog as its button `num` does; 0 is the first
  void BackKey() { CloseBackKeyWindow(); }
  void OnClickCurtin();
  void StrictClose();  // closes the dialog without running a button's callback

  // Waits until no dialog is open, for notices that the player hasn't asked for. A screen's own dialogs come first,
  // since it opens them in the frame of the reply.
  static Task<> UntilNoneIsOpen();

  static Manager::CommonSE GetButtonSEByColor(WinButtonColor colour);
  static Colour GetButtonTextColor(WinButtonTextColor colour);

  void OnDestroy() override { Dismiss(); }
  static void Describe(Description& d);

 private:
  void Fill(const ErrorWinInfo& info);
  void FillText(const ErrorWinInfo& info);
  void FillButton(size_t num, const DialogButton& button);
  void BindBackKey(const ErrorWinInfo& info);
  void Resize(bool hasAllButtons);
  void CloseBackKeyWindow();
  void Close(Manager::CommonSE sound, std::function<void()> then);
  void Dismiss();  // runs funcUnanswered of all its records that are still unanswered
  // Returns the records of this dialog and of those merged into it; empty at the second call.
  std::vector<ErrorWinInfo> TakeShown();

  Ref<Text> description, errCodeText, title_text;
  Ref<Image> title_back_img;
  std::array<Ref<Image>, 3> buttons;
  std::array<Ref<Text>, 3> ButtonsTexts;
  std::array<Asset<Sprite>, 4> ButtonSprite;  // by WinButtonColor
  std::array<Ref<Object>, 3> ButtonsMasks;
  std::array<Asset<Sprite>, 2> TitleBackSprite;  // by WinTitleBackColor
  Ref<HorizontalLayout> buttonGroup;
  Ref<Z8Window> window;
  Ref<Canvas> canvas;
  Ref<Z8Button> backKeyButton;
  Ref<Image> dotLine;

  ErrorWinInfo shown;
  std::array<Manager::CommonSE, 3> button_se{};
  bool isPush = false;   // whether it is closing
  bool isTaken = false;  // whether TakeShown has been called
};
