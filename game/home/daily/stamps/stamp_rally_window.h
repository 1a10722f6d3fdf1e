// StampRallyWindow: a stamp card for each part of the main story. If there are new stamps, the window shows how they
// are pressed on.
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
  // setPage `none` opens the page of the story part partIdValue; if that is 0, the first page that isn't complete.
  // forceReceivePage opens the page with the newest stamp instead, if there is one.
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
  std::map<int, Ref<StampRallyImageSet>> stamps;  // the stamps of the current page, by id
  Callback<> closeCallback;
  Work stamping;
};

}  // namespace Home
