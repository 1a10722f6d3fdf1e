#pragma once

#include "framework/windows/dialog.h"

namespace Home {

// A dialog whose one button closes it; so does the back key.
inline Dialog Notice(std::string_view title, std::string_view text, Callback<> onClose = {}) {
  return Dialog(title, text).Button("<color=#2f3549>閉じる</color>", Dialog::white, std::move(onClose)).ClosesWith(1);
}

}  // namespace Home
