// HomeSceneController: the Home scene, as other features see it. Instance() is empty in every other scene.
// Members that need certain tabs or windows are defined in home/.
//
// From back to front the scene is: the background, the open tab, the header and tab bar, ScreenRect. All of it is drawn
// in tree order, so models and effects in a tab need no sorting order.
#pragma once

#include "core/geometry.h"
#include "engine/asset.h"
#include "engine/event.h"
#include "engine/motion/tween.h"
#include "util/ids.h"
#include "util/singleton_component.h"

class CanvasGroup;
class HomeGameScreen;
class HomeHeader;
class HomeMainGameScreen;
class HomeTabBar;
class Image;
class Sprite;
class StaminaRecovery;
enum class StampRallyPage : int32_t;

class HomeSceneController : public SingletonComponent<HomeSceneController> {
 public:
  // ---- tabs: "Home", "Story", "Party", "Gacha", "Menu", "Ikusei", "Mission", "MissionChallenge",
  // "MissionLimitedStage", "Event", "CollectItemCp", "MagicalHouse", "AfMiniGame". Any other name means "Home".
  enum class ScreenState { Initializing, Ready, Changing };
  void ChangeScreen(std::string screenName);  // dropped unless the state is Ready
  ScreenState screenState = ScreenState::Initializing;
  std::string actual_screen_name;  // the tab that is open, or opening
  Ref<HomeGameScreen> actualScreen;
  std::string last_screen;          // "Home" while the login bonus has taken over the opening
  Callback<> ChangeScreenCallBack;  // runs once, before the next switch closes the open tab
  Callback<> ScreenOpenCallback;    // runs once, when the next switch has begun to open its tab

  HomeGameScreen& Screen(std::string_view screenName) const;  // doesn't check whether it may be opened
  template <class T>
  T& Screen(std::string_view screenName) const {
    return dynamic_cast<T&>(Screen(screenName));
  }
  Ref<HomeMainGameScreen> home_screen;
  // Returns another screen if this one can't be opened yet. May then show a notice or start a tutorial.
  HomeGameScreen& GetCanOpenScreenByName(std::string_view screenName);
  void SetEnabledMahoushaButton();   // greys the tab of the magical house until it is unlocked
  static void SetMissionTopVoice();  // a character greets the player when they visit the training ground next
  void OpenAfMiniGame();
  void SetUpGameScreenReturnFromHomePartnerSelectWin();  // restores the partner's zoom on the main screen
  static void LoadOtherScene(std::string_view sceneName);

  // ---- parents for windows that cover the bars, too
  Ref<Object> SCENE_CANVAS_RECT, ScreenRect;

  // ---- the header
  void TPMPGageControl();  // shows TP and MP as the store has them
  std::string GetTpTimeText() const;
  std::string GetMpTimeText() const;
  StaminaRecovery* TPPlusButton();  // null, after a notice, when the gauge is full
  StaminaRecovery* MPPlusButton();
  void OpenManaIshiShop();
  static void WindowDisPlay(std::string_view desc);  // shows a notice
  Ref<HomeHeader> header;
  Ref<HomeTabBar> tabBar;
  Ref<Object> DupPartyButton;  // the copy of the party tab that the growth tutorial points at

  // ---- hiding and locking the bars
  void FadeMainUi(int alpha, float time);  // both bars
  void SetActiveUpUI(bool isActive);
  // isActiveBlockRaycast: even a hidden bar catches taps.
  void SetDownUIHide(bool isHide, bool isActiveBlockRaycast);
  void SetActiveInteractableUpperLowerSideUIs(bool isActive);  // whether both bars take taps
  void SetActiveUpUiCurtain(bool isActive);                    // isActive: a transparent curtain takes the bar's taps
  void SetActiveDownUiCurtain(bool isActive);
  Vec3 GetUpUIAnchoredPos() const;
  Vec3 GetDownUIAnchoredPos() const;

  // ---- the player's background; only the main screen leaves it on
  void SetBackGround(std::string_view bgName);
  void SetBackGround(const Asset<Sprite>& sprite);
  void SetBGActive(bool isActive);
  const Asset<Sprite>& HomeBGSprite() const;
  std::string bg_name_cache;

  // ---- the training run
  bool CheckIkuseiData();  // true: the run can be resumed. One that can't is stopped
  // showMessage: a dialog says that the run has been stopped, and `then` runs when it closes.
  void StopIkusei(bool showMessage, Callback<> then);
  // The second part of StopIkusei, when the server has stopped the run.
  void IkuseiStopResultWin(bool showMessage, Callback<> then);
  void DeleteIkuFukkiData();  // deletes the run that this device has saved
  void GoIkuseiSpot();        // resumes the run
  static void OpenCheckCardCountTutorialWin();
  static bool CheckMissionCardLimit();  // true: there is no room for another awakened character, as a notice says

  // ---- raised when a disaster has left the store because nobody fought it in time
  Event<> onDisasterOver;

  // ---- raised when the player has bought something in the header, such as an event's pass, or used items
  Event<> onStockChanged;

  // ---- windows over a tab
  // currentScreenName: the tab over which the cards of stamps open. partValue: the part of the main story whose card is
  // shown. forceReceivePage: shows the card with the newest stamp instead, if there is one.
  void OpenStampRallyWindow(std::string_view currentScreenName, StampRallyPage page, float partValue,
                            bool forceReceivePage);

  void OnStart() override { StartTask(Load()); }
  static void Describe(Description& d);

 private:
  Task<> Load();
  void EndLoad();
  Task<> ForgetLateDisasters();
  void SetUpGameScreen();
  static bool CanLoadScene(std::string_view sceneName);
  bool CanEventScreen();
  Task<> Switch(Ref<HomeGameScreen> next);
  Task<> Open(Ref<HomeGameScreen> screen);
  void SetScreenPushSpriteAndPlayBGM(std::string_view screenName);
  bool IkuseiTutorialCheck();
  bool IkuseiKobetsuTutorialCheck();

  Ref<Object> screenParent, backdrop;
  std::vector<Ref<HomeGameScreen>> screens;  // in the order of the table of tabs
  Ref<Image> HomeBG;
  LatestRequest backgroundRequest;
  Ref<CanvasGroup> main_ui_group, upUICanvasGroup, downUICanvasGroup;
  Ref<Object> up_ui_clear_cutain, down_ui_clear_cutain;
  Tween fadeMainUiSequence;
};

// The ways to the training tab, from any scene. missionTopVoice: a character greets the player when they visit the
// training ground next. setAction runs before the tab opens, unless an automatic training is on: then only a dialog
// says so.
namespace ChangeScreenUtil {
void GoIkusei(bool missionTopVoice, const std::function<void()>& setAction = {});
void GoIkuseiWithSetScreen(Manager::KuniType nextCountry, Manager::ResinId nextResinId, bool missionTopVoice);
}  // namespace ChangeScreenUtil
