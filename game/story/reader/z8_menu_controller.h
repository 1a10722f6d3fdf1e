// Z8MenuController: the menu in a story, with automatic reading, skipping, the favourite mark, the log and the options.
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
  void SetMovieMode(bool isMovieMode);  // while a film is playing, only skipping is available
  // The action runs when the player closes the log during the tutorial for missions.
  void SetTutorialAction(Callback<> action) { endTutorial = std::move(action); }
  bool MenuOpenFlag() const { return menuOpenFlag; }
  Z8Window& GetLogWindow() const;
  Object& LogParent() const { return *logParent; }  // the parent of the log's rows

  void DisableMenuButton();
  void ShowMenuButton();
  void HideMenuButton();  // moves the button off the screen

  void AutoButton();  // switches automatic reading on or off
  void DisableAuto();
  void UpdateAutoButton();

  void MenuButton() { ActiveMenu(!menuOpenFlag); }
  void CloseButton() { ActiveMenu(false); }
  void SkipButton();
  void FavoriteButton();
  void OpenGameOptionWin();
  void OpenLog();
  void CloseLog();
  void SetLogStartPos();  // scrolls the log to its end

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
  std::array<Asset<Sprite>, 2> menu_button_spr, auto_button_spr;  // for off and on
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
