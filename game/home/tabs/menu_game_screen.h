// MenuGameScreen: Home's menu tab. Its windows derive from HomeGameWindow. Each registers itself in its own .cpp file:
//
//   static const MenuWindow<OptionWindow> entry(MenuEntry::option);
//
// The menu creates the window below Home's bars and calls SetUp. When the player leaves, it calls Close.
#pragma once

#include "core/geometry.h"
#include "framework/windows/home_game_window.h"
#include "shell/home_game_screen.h"

enum class MenuEntry : int32_t { library, help, item, item_shop, option, ikuseHelp, support, backup, profile, friends };

class MenuGameScreen : public HomeGameScreen {
 public:
  using Factory = HomeGameWindow& (*)(Object& parent);
  static void Register(MenuEntry entry, Factory create);

  void InitScreen() override;
  Task<> OpenScreen() override;
  Task<> CloseScreen() override;
  void ResetScreen() override;

  void OnMenuButton(int menuNum);  // menuNum: a MenuEntry, from library to backup
  void OpenProfile();
  void OpenFriendSelectWindow();  // waits until the menu is shown
  void OpenConfirmTitle();
  void OnBackupWindowOpen();

  static void Describe(Description& d);

 private:
  Ref<HomeGameWindow> OpenWindow(MenuEntry entry, Callback<> onClose);
  void CloseWindows();
  void ShowMenu(bool isShown);
  Task<> FadeInAnimation(bool skip);
  Task<> FadeMenu(float alpha);
  Task<> ShowProfile();
  Task<> ReOpenMenu();
  void StopProfileChange();
  Task<> ShowFriends();

  Ref<CanvasGroup> menu_canvas_group, dont_touch_curtain_back;
  std::vector<Ref<CanvasGroup>> icon_canvas_group;
  std::vector<Vec2> restingPlaces;
  Ref<Object> instantiate_win_parent;
  Ref<HomeGameWindow> last_win, profile_win, friendSelectWin;
  Work profileChange;           // the fade to the profile or back
  bool isChangeScreen = false;  // a window or the profile is open, so the menu's buttons do nothing
};

template <class T>
struct MenuWindow {
  explicit MenuWindow(MenuEntry entry) {
    MenuGameScreen::Register(entry, [](Object& parent) -> HomeGameWindow& { return Instantiate<T>(&parent); });
  }
};
