// CacheDeleteManager: the title menu's dialog that deletes all downloaded files.
#pragma once

#include "boot/title/title_dialog.h"

// Declares the dialog's steps: Open shows the first window, OK there starts the deletion, and both
// Cancel and the OK of the last window end the dialog through Finish.
class Image;
class Text;

class CacheDeleteManager : public TitleDialog {
 public:
  void Open(std::function<void()> closeAction);

  void OnClickOKButton();
  void OnClickCancelButton() { Finish(); }
  void OnClickCompleteOKButton() { Finish(); }

  void OnUpdate() override;
  static void Describe(Description& d);

 private:
  Task<> DeleteCache();

  Ref<Z8Window> win, progressWin, completeWin;
  Ref<Image> progressBar;
  Ref<Text> progressPercent;
};
