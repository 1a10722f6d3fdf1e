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

struct DialogButton {
  std::string label;  // without one the button is hidden
  WinButtonColor colour{};
  WinButtonTextColor labelColour{};
  Manager::CommonSE sound{};  // none: the colour's usual sound
  bool isMasked = false;      // greyed out: its action tells why, or it takes no taps
  Callback<> action;
};

struct ErrorWinInfo {
  static ErrorWinInfo Defaults();  // also has the title and text of a general error

  std::array<DialogButton, 3> buttons;
  Callback<> funcUnanswered;  // runs if the dialog closes without any of its buttons, as when the scene changes
  WinTitleBackColor WinTitleColor{};
  std::string wintext;
  // The number of an error, which the dialog shows. Open dialogs with the same number are merged into one. Empty: none.
  std::string errorNum;
  std::string titleText;
  int closeFuncNo = 0;  // the button that the back key and a tap beside the dialog press; 0: none
  // If true, the back key doesn't press a button, but closes the dialog with this callback and sound.
  bool IsCloseBackKey = false;
  Callback<> funcBackKey;
  Manager::CommonSE BackKeySE{};
  bool isDotLine = false;  // a dotted line across the dialog, at this height
  float dotLineY = 0;
  bool IsCurtainActive = false;  // taps beside the dialog count
};
