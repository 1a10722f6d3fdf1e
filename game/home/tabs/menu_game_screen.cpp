/*
 * Runs the menu tab: it animates the icons, opens the window that belongs to a button's number,
 * and replaces the menu with the profile on request. Windows come from a registry keyed by
 * MenuEntry, so the tab needn't know their types. isChangeScreen blocks further menu windows from
 * the tap until the open one reports that it has closed. The profile also needs fades, which run
 * as the task profileChange and must be stopped before another fade starts.
 */
#include "home/tabs/menu_game_screen.h"

#include "boot/account/backup_window.h"
#include "boot/support/support_window.h"
#include "core/registry.h"
#include "daily/account_link/dedo_id_web_views.h"
#include "data/account/dedo_id.h"
#include "data/data_manager.h"
#include "data/home/home_screen_display_info.h"
#include "engine/widgets/canvas_group.h"
#include "framework/objects.h"
#include "framework/windows/dialog.h"
#include "resources/scene_manager.h"
#include "shell/help_windows.h"
#include "shell/home_scene_controller.h"

// Stands above the objects below because statics in one file are constructed in order of
// declaration, so the registry exists before they do.
static Registry<MenuEntry, MenuGameScreen::Factory> menuWindows("menu window");

static const HomeTab<MenuGameScreen> menuTab("Menu");
static const MenuWindow<SupportWindow> support(MenuEntry::support);
static const MenuWindow<BackupWindow> backup(MenuEntry::backup);
static const MenuWindow<HelpWindow> help(MenuEntry::help);
static const MenuWindow<IkuseHelpWindow> trainingHelp(MenuEntry::ikuseHelp);

// Returns the menu window that another screen has asked to open, and forgets the request.
static std::optional<int> TakeRememberedWindow() {
  const Home::MenuScreenStatus status = Manager::Store().homeScreenDisplayInfo->GetMenuStatus();
  // A remembered status is one higher than the button's number, which leaves a value for none:
  // status 3 opens window 2.
  return status == Home::MenuScreenStatus::none ? std::nullopt : std::optional(int(status) - 1);
}

void MenuGameScreen::Register(MenuEntry entry, Factory create) { menuWindows.Add(entry, create); }

// ---- the tab

void MenuGameScreen::InitScreen() {
  // Saved before any animation moves the icons, so that each fade-in starts from and ends at the
  // same places.
  for (const auto& icon : icon_canvas_group) restingPlaces.push_back(icon->object.AnchoredPosition());
}

Task<> MenuGameScreen::OpenScreen() {
  object.SetActive(true);
  // The tab may have been left while the profile was open, and FadeMenu had then turned taps off.
  menu_canvas_group->SetTakesTaps(true);
  const std::optional<int> window = TakeRememberedWindow();
  ShowMenu(!window);  // the menu would be visible through the window while both fade in
  // Not awaited, so the icons move while the screen itself fades in.
  StartRoutine(FadeInAnimation(window.has_value()));
  if (window) OnMenuButton(*window);
  co_await FadeIn();
  if (window) ShowMenu(true);
}

void MenuGameScreen::ShowMenu(bool isShown) {
  for (const Ref<CanvasGroup>& part : {dont_touch_curtain_back, menu_canvas_group}) part->SetAlpha(isShown ? 1 : 0);
}

Task<> MenuGameScreen::FadeInAnimation(bool skip) {
  constexpr float drop = 30;
  // All icons are hidden and displaced before the first one moves; otherwise the later ones would
  // stand visibly at rest while they wait for their turn.
  for (size_t i = 0; i < icon_canvas_group.size(); ++i) {
    icon_canvas_group[i]->SetAlpha(0);
    icon_canvas_group[i]->object.SetAnchoredPosition(restingPlaces[i] + Vec2{0, drop});
  }
  for (size_t i = 0; i < icon_canvas_group.size(); ++i) {
    MoveAnchoredYTo(icon_canvas_group[i]->object, restingPlaces[i].y, fadeSeconds);
    FadeTo(*icon_canvas_group[i], 1, fadeSeconds);
    // Staggers the icons: the first starts at once, the second after 0.04 seconds, the fifth after
    // 0.16. With skip they all start together.
    if (!skip) co_await Seconds(0.04);
  }
}

Task<> MenuGameScreen::CloseScreen() {
  // Closing the profile may start ReOpenMenu through its callback, so the windows are closed
  // before the profile's task is stopped.
  CloseWindows();
  StopProfileChange();
  co_await FadeOut();
  StopProfileChange();  // again, because a profile may report late that it has closed
  // Stopping the task may have prevented ReOpenMenu from clearing this flag, and the menu would
  // ignore taps at the next visit.
  isChangeScreen = false;
  DestroyChildren(*instantiate_win_parent);
}

void MenuGameScreen::ResetScreen() {
  CloseWindows();
  if (profileChange.IsRunning()) {  // the profile hasn't opened yet
    StopProfileChange();
    // The menu is partly or wholly faded out at this point, so ReOpenMenu brings it back and
    // releases isChangeScreen.
    profileChange = StartTask(ReOpenMenu());
  }
  if (const std::optional<int> window = TakeRememberedWindow()) OnMenuButton(*window);
}

// ---- its windows

Ref<HomeGameWindow> MenuGameScreen::OpenWindow(MenuEntry entry, Callback<> onClose) {
  HomeGameWindow& window = menuWindows.at(entry)(*instantiate_win_parent);
  window.SetUp(std::move(onClose));
  return window;
}

void MenuGameScreen::CloseWindows() {
  for (Ref<HomeGameWindow>* window : {&profile_win, &last_win, &friendSelectWin})
    if (const Ref<HomeGameWindow> open = std::exchange(*window, nullptr)) open->Close();
}

void MenuGameScreen::OnMenuButton(int menuNum) {
  // Checked before the flag is set, so a wrong number can't leave the menu blocked.
  if (menuNum < 0 || menuNum > int(MenuEntry::backup)) return Debug::Log("そのようなボタンはありません");
  if (std::exchange(isChangeScreen, true)) return;
  last_win = OpenWindow(MenuEntry(menuNum), {*this, [this] { isChangeScreen = false; }});
}

void MenuGameScreen::OpenFriendSelectWindow() { StartTask(ShowFriends()); }

Task<> MenuGameScreen::ShowFriends() {
  while (!object.IsActive()) co_await NextFrame();
  // Checked only after the wait, since another window may have opened in the meantime. This window
  // doesn't set isChangeScreen; its own field prevents a second one.
  if (friendSelectWin || isChangeScreen) co_return;
  friendSelectWin = OpenWindow(MenuEntry::friends, {*this, [this] { friendSelectWin = nullptr; }});
}

void MenuGameScreen::OpenConfirmTitle() {
  Dialog::Confirm("確認", "タイトルに戻りますか？", Manager::ToScene("Title")).Show();
}

void MenuGameScreen::OnBackupWindowOpen() {
  const Callback<> openBackup{*this, [this] { OnMenuButton(int(MenuEntry::backup)); }};
  const Manager::DedoIdInfo& account = *Manager::Store().dedoIdInfo;
  // Without an offer to link an account the backup window opens directly. Otherwise the link view
  // comes first, and it receives openBackup so that it can still lead there.
  if (!account.IsOffered()) return openBackup();
  auto& link = Instantiate<dedo::DedoIdLinkWebView>(HomeSceneController::Instance()->ScreenRect.Get());
  link.NormalBackupWindowOpen = openBackup;
  if (account.IsDedoIdLinked()) return link.LinkedWindowOpen();
  link.Open({link, [&link] { link.BackupWindowOpen(); }});
}

// ---- the profile, which is shown in front of the player's background

void MenuGameScreen::OpenProfile() {
  if (std::exchange(isChangeScreen, true)) return;
  StopProfileChange();  // the menu may still be fading in
  profileChange = StartTask(ShowProfile());
}

Task<> MenuGameScreen::FadeMenu(float alpha) {
  constexpr double seconds = 0.5;
  // Taps go off as soon as the menu begins to vanish and come back as soon as it begins to return.
  // Both fades take equally long, so waiting for one is enough.
  menu_canvas_group->SetTakesTaps(alpha > 0);
  FadeTo(*dont_touch_curtain_back, alpha, seconds);
  co_await FadeTo(*menu_canvas_group, alpha, seconds);
}

Task<> MenuGameScreen::ShowProfile() {
  // The background is switched on first so that it shows through as the menu fades; the profile
  // opens only when the menu is gone.
  HomeSceneController::Instance()->SetBGActive(true);
  co_await FadeMenu(0);
  profile_win = OpenWindow(MenuEntry::profile, {*this, [this] { profileChange = StartTask(ReOpenMenu()); }});
}

Task<> MenuGameScreen::ReOpenMenu() {
  profile_win = nullptr;
  isChangeScreen = false;
  co_await FadeMenu(1);
  // The background goes only after the menu covers it again, and stays untouched if the tab was
  // left during the fade.
  if (object.IsActive()) HomeSceneController::Instance()->SetBGActive(false);
}

void MenuGameScreen::StopProfileChange() {
  // The fades are tweens apart from the task, so both are ended; a leftover tween would work
  // against the next change of alpha.
  profileChange.Stop();
  KillTweensOf(*dont_touch_curtain_back);
  KillTweensOf(*menu_canvas_group);
}

void MenuGameScreen::Describe(Description& d) {
  using T = MenuGameScreen;
  d.Members<&T::menu_canvas_group, &T::dont_touch_curtain_back, &T::icon_canvas_group, &T::instantiate_win_parent,
            &T::OnMenuButton, &T::OpenProfile, &T::OpenFriendSelectWindow, &T::OpenConfirmTitle,
            &T::OnBackupWindowOpen>();
}
