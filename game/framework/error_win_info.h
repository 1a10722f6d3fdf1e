// ErrorWinInfo: what a message dialog says and offers. Show it with ErrorManager::InstanceWindow.
//
//   ErrorWinInfo info;
//   info.titleText = "確認";
//   info.wintext = "ホームへ戻ります";
//   info.Button1Text = "OK";
//   info.func1 = ToScene("Home");
#pragma once

#include "resources/common_se.h"

enum class WinButtonColor : int32_t { blue, pink, orange, white };
enum class WinButtonTextColor : int32_t { white, black, brown };
enum class WinTitleBackColor : int32_t { pink, blue };

struct ErrorWinInfo {
  static ErrorWinInfo Error();  // the defaults of an error dialog: its texts, colours and a curtain that takes taps

  std::function<void()> func1, func2, func3;
  std::function<void()> funcUnanswered;  // the dialog goes without any of its buttons, as when the scene changes
  std::string Button1Text, Button2Text, Button3Text;  // a button without a label is hidden
  WinButtonTextColor Button1TextColor{}, Button2TextColor{}, Button3TextColor{};
  WinButtonColor Button1Color{}, Button2Color{}, Button3Color{};
  Manager::CommonSE Button1SE{}, Button2SE{}, Button3SE{};  // none: the sound of the colour
  bool showButton1Mask = false, showButton2Mask = false, showButton3Mask = false;
  WinTitleBackColor WinTitleColor{};
  std::string wintext;
  std::string errorNum;  // shown, and dialogs with the same one become one; empty: neither
  std::string titleText;
  int closeFuncNo = 0;          // the button that the back key and a tap beside the dialog press; 0: none
  bool IsCloseBackKey = false;  // then the back key closes it in its own way:
  std::function<void()> funcBackKey;
  Manager::CommonSE BackKeySE{};
  bool isDotLine = false;  // a dotted line across the dialog, at this height
  float dotLineY = 0;
  bool IsCurtainActive = false;  // taps beside the dialog count
};
