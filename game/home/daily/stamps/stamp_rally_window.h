// StampRallyWindow: a card of stamps for each part of the main story. New stamps are pressed on while the player looks.
#pragma once

#include "framework/windows/passing_window.h"
#include "shell/daily_parts.h"

class Image;
class Text;
class Z8ButtonSlide;
class Z8TabButton;

enum class StampRallyPage : int32_t { none, page1, page1_5, page2 };

namespace Home {

class StampRallyImageSet;

class StampRallyWindow : public PassingWindow {
 public:
  // Without a page it shows that of the part, if that is above 0; else the first that isn't complete.
  // forceReceivePage: the page of the newest stamp comes before all that.
  void InitOpen(StampRallyPage setPage, float partIdValue, Callback<> closeCallback, bool forceReceivePage);
  static void Describe(Description& d);

 private:
  Task<> Open(bool forceReceivePage);
  void OnChangeTab(int page);
  void OnChangeSlide(float leftwards);
  void RedrawStampImage();
  void RedrawRewardTitle();
  Task<> StampAnimation();

  void OpenHelpWindow();
  void OpenMainStory();
  void OpenStampRallyRewardWindow();
  void OnClosing() override;

  Ref<Image> backImage, pageImage, titleIcon;
  Ref<Text> clearText;
  Ref<Object> cantTouchObj, stampParent, stampRallyClearText;
  Ref<Z8ButtonSlide> swipeCurtain;
  std::vector<Ref<Z8TabButton>> TabButtons;

  int currentPage = 0, pageCount = 0;
  std::map<int, Ref<StampRallyImageSet>> stamps;  // of the page that is shown, by id
  Callback<> closeCallback;
  Work stamping;
};

}  // namespace Home
