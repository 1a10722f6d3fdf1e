// ErrorWinInfo: the record of a message dialog, shown by ErrorManager::InstanceWindow. Build it with Dialog
// (framework/windows/dialog.h), unless you need one of its rare fields. Then start from one of its two forms:
//
//   ErrorWinInfo info;                             // all zero: blue buttons, and taps beside the dialog do nothing
//   ErrorWinInfo info = ErrorWinInfo::Defaults();  // blue, pink and orange buttons, and taps beside the dialog count
#pragma once

#include "engine/callback.h"
#include "util/common_se.h"

enum class WinButtonColor : int32_t { blue, pink, orange, white };
enum class WinButtonTextColor : int32_t { white, black, brown };
enum class WinTitleBackColor : int32_t { pink, blue };

struct ErrorWinInfo {
  static ErrorWinInfo Defaults();  // also has the title and text of a general error

  Callback<> func1, func2, func3;
  Callback<> funcUnanswered;  // the dialog goes without any of its buttons, as when the scene changes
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
  Callback<> funcBackKey;
  Manager::CommonSE BackKeySE{};
  bool isDotLine = false;  // a dotted line across the dialog, at this height
  float dotLineY = 0;
  bool IsCurtainActive = false;  // taps beside the dialog count
};
