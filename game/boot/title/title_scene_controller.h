// Title::TitleSceneController: the title screen. A tap there signs a new player up, asks for consent to new terms, or
// logs in; then the tutorial router leads on.
#pragma once

#include "core/date_time.h"
#include "core/geometry.h"
#include "engine/asset.h"
#include "util/singleton_component.h"

class AfTitleSceneController;
class AudioClip;
class Image;
class NewUserManager;
class Text;
class WarningUserWindow;

namespace Title {

class TitleDebugController;

class TitleSceneController : public SingletonComponent<TitleSceneController> {
 public:
  void OnWindowBtnTap();
  void CreateNewUser();             // as the player has written themselves into the registration
  void NextFuncLoginAPICallback();  // the player is logged in and may go on
  void CloseApplication();
  void PlayTitleVoice();
  void CheckShowAf();              // shows the April game's button, if there is one for this player
  bool IsForceAFMinigame() const;  // the April game comes before all else

  Ref<Object> root_canvas_rect;  // the parent of what anniversaries and April games add to the title

  void OnUpdate() override;
  void OnAppPause(bool paused) override;  // the next day's title may look different
  static void Describe(Description& d);

 private:
  void Initialize();
  void LoadAndSetImage();
  void FitTallScreen();
  void SetImages();
  void LoadAndSetImageCallback();
  void DebugUIInitialize();
  void Show();
  void StartTapToStart();

  void Enter();  // the title's reply is there, even if it failed as the screen opened
  void OpenTerms();
  void SendLoginAPI();
  void LoginAPICallback();

  Ref<Image> title_image, logo_image, tap_to_start;
  Ref<Text> versionText;
  Ref<Object> title_ui_rect;
  Vec2 nocth_rect_pos{0, -14}, nocth_rect_size{100, 235};  // of that, on tall screens
  std::vector<Asset<AudioClip>> title_voice;               // one of them is heard
  Ref<NewUserManager> newUserManager;
  Ref<WarningUserWindow> warningUserWindow;
  Ref<AfTitleSceneController> afTitleController;  // while an April game is on
  Ref<TitleDebugController> debug_obj;            // for developers only

  std::optional<DateTime> day;  // that the title's reply came on
  bool isPostTitleAPI = true;   // off: the screen opens without asking the server
  bool initialize = false;
  bool isNewUser = false;
  bool login_success = false;  // the next scene is on its way
};

}  // namespace Title
