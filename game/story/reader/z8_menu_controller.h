// Z8MenuController: the reader's menu in a story: automatic reading, skip, favourite, backlog and options.
#pragma once

#include "engine/callback.h"
#include "engine/component.h"
#include "util/platform/screen.h"

class GameOptionWin;
class ScrollView;
class Sprite;
class Z8Window;

namespace story {

class FavoriteMarks;

class Z8MenuController : public Component {
 public:
  void Init(const std::string& main_title, const std::string& sub_title);
  void SetFavoriteUsable(bool usable);
  void SetSkipUsable(bool usable);
  bool CanUseSkip() const { return canUseSkip; }
  void SetMovieMode(bool isMovieMode);  // leaves only the skip usable
  void SetTutorialAction(Callback<> action) { endTutorial = std::move(action); }
  bool MenuOpenFlag() const { return menuOpenFlag; }
  Z8Window& GetLogWindow() const;
  Object& LogParent() const { return *logParent; }  // of the backlog's rows

  void DisableMenuButton();
  void ShowMenuButton();
  void HideMenuButton();  // moves it off the screen

  void AutoButton();  // toggles automatic reading
  void DisableAuto();
  void UpdateAutoButton();

  void MenuButton() { ActiveMenu(!menuOpenFlag); }
  void CloseButton() { ActiveMenu(false); }
  void SkipButton();
  void FavoriteButton();
  void OpenGameOptionWin();
  void OpenLog();
  void CloseLog();
  void SetLogStartPos();  // scrolls the backlog to its end

  static void Describe(Description& d);

 private:
  void ActiveMenu(bool active);
  void FadeMenuButton(bool isShown, double seconds);
  void SetAuto(bool isAuto);
  void PauseMovie(bool isPause);
  void SkipOKButton();
  void ApplyFavoriteGrayOut(bool isGrayOut);

  Ref<Object> menu_button_group, AutoObj, logParent;
  Ref<Image> menu_button, auto_button, logButtonImage, skipButtonImage, optionButtonImage, favoriteButtonImage;
  std::array<Asset<Sprite>, 2> menu_button_spr, auto_button_spr;  // off, on
  Ref<FavoriteMarks> favoriteMarks;
  Ref<Z8Window> logWindow;
  Ref<ScrollView> logScroll;
  Ref<Text> LogTitleMain, LogTitleSub;
  Ref<GameOptionWin> option_win;

  Callback<> endTutorial;
  bool menuOpenFlag = false, isButtonShown = true, canUseFavorite = false, canUseSkip = true;
  Tween logScrolling;
  std::optional<Util::StayAwake> awake;
};

}  // namespace story
