// Title::TitleSceneController: the title screen. A tap registers a new player, asks for consent to changed terms, or
// logs in; then the tutorial router chooses the next scene.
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
  void CreateNewUser();             // with the names and birthday that the player has entered in newUserManager
  void NextFuncLoginAPICallback();  // called when the player is logged in, to open the next scene
  void CloseApplication();
  void PlayTitleVoice();
  // Shows the button of the April game (a minigame on the title in early April), if this player may play it.
  void CheckShowAf();
  bool IsForceAFMinigame() const;  // whether the April game starts before the player can go Home

  Ref<Object> root_canvas_rect;  // the parent of objects that anniversaries and April games add to the title

  void OnUpdate() override;
  void OnAppPause(bool paused) override;  // reloads the title on a new day, whose pictures may differ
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

  void Enter();  // after the tap: opens the sign-up or the changed terms, or logs in
  void OpenTerms();
  void SendLoginAPI();
  void LoginAPICallback();

  Ref<Image> title_image, logo_image, tap_to_start;
  Ref<Text> versionText;
  Ref<Object> title_ui_rect;
  Vec2 nocth_rect_pos{0, -14}, nocth_rect_size{100, 235};  // position and size of title_ui_rect on tall screens
  std::vector<Asset<AudioClip>> title_voice;               // one of them is played at random
  Ref<NewUserManager> newUserManager;
  Ref<WarningUserWindow> warningUserWindow;
  Ref<AfTitleSceneController> afTitleController;  // null unless an April game is on
  Ref<TitleDebugController> debug_obj;            // for developers only

  std::optional<DateTime> day;  // the day on which the title's data was received
  bool isPostTitleAPI = true;   // false: the screen opens without asking the server
  bool initialize = false;
  bool isNewUser = false;
  bool login_success = false;  // the player has logged in, and the next scene is loading
};

}  // namespace Title
