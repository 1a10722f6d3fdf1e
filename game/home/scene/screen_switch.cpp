// The tabs of Home: their list, the conditions for opening them, and the change from one to another.
#include "data/april/af_util.h"
#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "data/game_data.h"
#include "data/home/home_screen_display_info.h"
#include "data/home/login_bonus_info.h"
#include "data/player/tutorial_util.h"
#include "data/stories/event_story_tables.h"
#include "engine/guard.h"
#include "framework/controls/player_waits.h"
#include "framework/windows/dialog.h"
#include "home/banners/home_banners.h"
#include "minigames/shell/af_takeovers.h"
#include "resources/audio_manager.h"
#include "resources/dialogs.h"
#include "resources/scene_manager.h"
#include "shell/home_main_game_screen.h"
#include "shell/home_scene_controller.h"
#include "shell/home_tab_bar.h"

using namespace Manager;
using TutorialUtil::KobetsuType;

namespace {

// With unchanged, none of PlayMusic's branches applies, so whatever is playing goes on when such a
// tab opens.
enum class Music { unchanged, home, training, trainingGround };

struct Tab {
  std::string_view name;
  HomeTabBar::Button button;
  Music music;
};

// SetUpGameScreen creates one screen per entry in this order, so an index found here also serves
// for the controller's screens. Home has to stay first, because IndexOf falls back to 0.
constexpr Tab tabs[] = {
    {"Home", HomeTabBar::home, Music::home},
    {"Story", HomeTabBar::story, Music::home},
    {"Party", HomeTabBar::party, Music::home},
    {"Gacha", HomeTabBar::gacha, Music::home},
    {"Menu", HomeTabBar::menu, Music::home},
    {"Ikusei", HomeTabBar::none, Music::training},
    {"Mission", HomeTabBar::none, Music::trainingGround},
    {"MissionChallenge", HomeTabBar::none, Music::unchanged},
    {"MissionLimitedStage", HomeTabBar::none, Music::trainingGround},
    {"Event", HomeTabBar::none, Music::unchanged},
    {"CollectItemCp", HomeTabBar::none, Music::unchanged},
    {"MagicalHouse", HomeTabBar::house, Music::home},
    {"AfMiniGame", HomeTabBar::none, Music::unchanged},
};

// Gives the place in both tabs and screens: "Party" yields 2, while a name that isn't listed
// yields 0 and so leads to Home.
size_t IndexOf(std::string_view screenName) {
  const Tab* const tab = std::ranges::find(tabs, screenName, &Tab::name);
  return tab == std::end(tabs) ? 0 : size_t(tab - tabs);
}

HomeScreenDisplayInfo& Remembered() { return *Store().homeScreenDisplayInfo; }

// Whether the story tab opens with the event's stories, and therefore plays the event's music.
bool IsRestoreEventScenarioScreen() {
  using enum HomeScreenDisplayInfo::StoryScreenName;
  const DataManager& store = Store();
  const int storyId = Remembered().actual_story_id;
  if (storyId == 0) return false;
  // A login story counts as an event story unless its chapter is a campaign chapter, which takes a
  // lookup by story id. The other kinds are decided by the remembered screen name alone.
  if (Remembered().story_screen_name == LoginStory) {
    const int chapter = int(store.login_story_table->GetSingleLoginStoryInfo(storyId).event_scenario_chapter_id);
    return !store.event_scenario_chapter_table->IsCampaignScenarioChapter(chapter);
  }
  constexpr std::array ofEvents{EventStory,          SpecialIkuseiMainStory, SpecialIkuseiSubStory, CaulisStory,
                                DevereruDuoDialogue, StoryRallyStory,        StoryRallyPeekStory};
  return std::ranges::count(ofEvents, Remembered().story_screen_name) > 0;
}

void PlayMusic(const Tab& tab) {
  AudioManager& audio = *AudioManager::Instance();
  // Story's entry asks for the Home music, which must not start here when event stories are about
  // to be restored.
  if (tab.name == "Story" && IsRestoreEventScenarioScreen()) return;
  if (tab.music == Music::home) audio.PlayHomeBgm({}, AudioManager::bgm_fade_time, false);
  if (tab.music == Music::training) audio.PlayBgm(CommonBGM::ikuseistart);
  if (tab.music == Music::trainingGround) audio.PlayBgm(CommonBGM::kunren);
}

// Names the tutorials still to be done, with a line break only between two of them. Both flags can
// be false, when CanEventScreen refuses because of TutorialEnd() alone; the heading is then
// followed directly by WayToTraining().
void OpenEventTopWarning(bool needsTraining, bool needsMission) {
  std::string text = "<color=#ff1568>イベントに参加するためには　\n下記の条件を満たす必要があります</color>\n\n";
  if (needsTraining) text += "「育成」チュートリアルを行う";
  if (needsTraining && needsMission) text += "\n";
  if (needsMission) text += "鍛錬場の「訓練」チュートリアルを行う";
  text += ReleaseConditionWin::WayToTraining();
  Dialog::Notice("イベント参加条件", text).BlueTitle().OrTapBeside().Show();
}

void InsEndMultipleEventWin() { Dialog::Notice("イベント終了", "選択復刻イベントは終了しました").BlueTitle().Show(); }

}  // namespace

// at() throws while screens is empty, so this can be used only once SetUpGameScreen has created
// the tabs.
HomeGameScreen& HomeSceneController::Screen(std::string_view screenName) const {
  return *screens.at(IndexOf(screenName));
}

// ---- conditions

HomeGameScreen& HomeSceneController::GetCanOpenScreenByName(std::string_view screenName) {
  // Choosing a screen has side effects: the checks can show a dialog or start a tutorial, so call
  // this only for a real request. A refusal of Ikusei or Mission leads to Home, whereas a refusal
  // of Event or MagicalHouse keeps the open screen, or Home while none is open yet.
  HomeGameScreen& home = Screen("Home");
  HomeGameScreen& open = actualScreen ? *actualScreen : home;
  if (screenName == "Ikusei" && IkuseiKobetsuTutorialCheck()) return home;
  if (screenName == "Mission" && !TutorialUtil::CanMission()) return home;
  if (screenName == "Event" && !CanEventScreen()) return open;
  return CanLoadScene(screenName) ? Screen(screenName) : open;
}

bool HomeSceneController::CanEventScreen() {
  const EventInfo& events = *Store().event_info;
  if (!events.IsEvent()) {
    Debug::Log(
        "未実装の処理(イベントは終了しています)\n"
        "イベントはHomeAPIが更新されるまで開催中と判定されるが、更新後はボタンは表示されなくなるためここに来ることはない。");
    return false;
  }
  const bool needsTraining = TutorialUtil::NeedKobetsuTutorial(KobetsuType::Ikusei);
  const bool needsMission = TutorialUtil::NeedKobetsuTutorial(KobetsuType::PreMission);
  // Comes before the look at the event's type, so a player with unfinished tutorials gets the
  // warning and not the choice of a replay event.
  if (!TutorialUtil::TutorialEnd() || needsTraining || needsMission) {
    OpenEventTopWarning(needsTraining, needsMission);
    return false;
  }
  // Only a multiple replay event whose id is still 0 goes on from here. With an id of 3, for
  // example, the tab opens at once, whether or not the event has ended.
  if (events.GetEventType() != EventType::multipleReplayEvent || int(events.GetMultipleReplayId()) != 0) return true;
  if (events.IsEndEvent()) {
    InsEndMultipleEventWin();
    return false;
  }
  // The result is false although the event is running: the player gets the selection window
  // instead of the tab.
  home_screen->homeEventStart->OpenMultipleReplayEventWindow();
  if (actualScreen != home_screen.Get())
    Debug::Log("未実装の処理(ホームシーン以外で選択復刻イベント選択ウインドウを表示しようとしています)");
  return false;
}

// Names other than MagicalHouse pass without a check. The flag is tested before the tutorial
// condition, so while it is off the player sees only that notice and not the release conditions.
bool HomeSceneController::CanLoadScene(std::string_view sceneName) {
  if (sceneName != "MagicalHouse") return true;
  if (!Store().maho_sha_open_flag) {
    Dialog::Notice("確認", "公開期間外です").BlueTitle().Show();
    return false;
  }
  if (TutorialUtil::CanMahousha()) return true;
  ReleaseConditionWin::OpenMagicalHouseConfirmWin();
  return false;
}

// Reflects the tutorial condition alone; maho_sha_open_flag is looked at in CanLoadScene, when the
// tab is requested.
void HomeSceneController::SetEnabledMahoushaButton() {
  tabBar->SetGrey(HomeTabBar::house, !TutorialUtil::CanMahousha());
}

// ---- switching

void HomeSceneController::SetUpGameScreen() {
  // Until Open sets Ready, ChangeScreen ignores requests.
  screenState = ScreenState::Initializing;
  // Restarts an interrupted tutorial from the beginning, because its later steps depend on the earlier ones.
  if (TutorialUtil::NeedKobetsuTutorial(KobetsuType::CardSeichou))
    TutorialUtil::DoingCardSeichouKobetsuTutorial = false;
  for (const Tab& tab : tabs) screens.emplace_back(HomeTabs::Create(tab.name, *screenParent));
  home_screen = Screen<HomeMainGameScreen>("Home");
  // The loops are separate so that all screens exist and home_screen is set before the first
  // InitScreen, and none is hidden before all have had their turn.
  for (const auto& screen : screens) Guard(&screen->object, [&] { screen->InitScreen(); });
  for (const auto& screen : screens) screen->object.SetActive(false);

  // Has to precede GetNextScreenName, or a tab remembered from before would still be chosen when a
  // login bonus is due.
  if (Store().login_bonus_info->IsShowLoginBonus()) Remembered().ResetScreenName();
  actual_screen_name = Remembered().GetNextScreenName();
  Debug::Log("screenName  " + actual_screen_name);
  SetScreenPushSpriteAndPlayBGM(actual_screen_name);
  StartTask(Open(GetCanOpenScreenByName(actual_screen_name)));
}

void HomeSceneController::ChangeScreen(std::string screenName) {
  // Tested before the conditions, so a tap during a change is dropped without opening any of their
  // dialogs.
  if (screenState != ScreenState::Ready) return;
  HomeGameScreen& next = GetCanOpenScreenByName(screenName);
  // Also reached when a refused tab falls back to the open screen: a refused Event tab on Party
  // resets Party. The callbacks, the music and the tab bar are left alone.
  if (actualScreen == &next) return next.ResetScreen();

  // Emptied before it is called, so it runs for one change only, and a callback set during the
  // call is kept for the next.
  std::exchange(ChangeScreenCallBack, {})();
  actual_screen_name = std::move(screenName);
  SetBGActive(true);
  // The prefix covers Mission, MissionChallenge and MissionLimitedStage, so moving among these
  // keeps the remembered mission screen.
  if (!actual_screen_name.starts_with("Mission")) Remembered().ResetMissionScreen();
  SetScreenPushSpriteAndPlayBGM(actual_screen_name);
  screenState = ScreenState::Changing;
  StartTask(Switch(next));
}

// Turns an exception into a result because C++ allows no co_await inside a catch block; the
// callers can then run their fallback, which in Open is itself awaited.
static Task<bool> Succeeds(Ref<HomeGameScreen> screen, Task<> (HomeGameScreen::*step)()) {
  try {
    co_await (*screen.*step)();
    co_return true;
  } catch (...) {
    LogCaught(&screen->object);
    co_return false;
  }
}

Task<> HomeSceneController::Switch(Ref<HomeGameScreen> next) {
  const PlayerWaits untilClosed;
  // A screen whose closing failed may still be visible, so it is hidden directly and the change
  // goes on.
  if (!co_await Succeeds(actualScreen, &HomeGameScreen::CloseScreen)) actualScreen->object.SetActive(false);
  // Taken out before Open starts, so it runs once. It is called after Open has been started,
  // without waiting for the new screen to finish opening.
  const Callback<> onOpening = std::exchange(ScreenOpenCallback, {});
  StartTask(Open(next));
  onOpening();
}

Task<> HomeSceneController::Open(Ref<HomeGameScreen> screen) {
  const PlayerWaits untilOpen;
  actualScreen = screen;
  if (!co_await Succeeds(screen, &HomeGameScreen::OpenScreen)) {
    // The failed screen may not have got as far as lifting the curtain itself, and the player
    // would be left behind it.
    SceneManager::Instance()->FadeCurtainOut();
    // Any other screen that fails is replaced by Home, with name, music and tab bar following. If
    // Home fails too, it is not tried again, so the recursion is at most one step deep and still
    // reaches Ready.
    if (screen != home_screen.Get()) {
      screen->object.SetActive(false);
      actual_screen_name = "Home";
      SetScreenPushSpriteAndPlayBGM(actual_screen_name);
      co_return co_await Open(home_screen);
    }
  }
  screenState = ScreenState::Ready;
  // ChangeScreen switches the background on for the length of the change; afterwards only Home
  // keeps it.
  SetBGActive(screen == home_screen.Get());
}

void HomeSceneController::SetScreenPushSpriteAndPlayBGM(std::string_view screenName) {
  const Tab& tab = tabs[IndexOf(screenName)];
  PlayMusic(tab);
  tabBar->Select(tab.button);
}

// ---- ways to certain tabs

void HomeSceneController::SetMissionTopVoice() {
  if (TutorialUtil::TutorialEnd()) Remembered().SetMissionTopVoice(true);
}

// If DateChangeCheck() returns true, the second check is not even made and the tab stays as it is.
void HomeSceneController::OpenAfMiniGame() {
  if (!AfUtil::DateChangeCheck() && AfHomeSceneController::CheckIsPlayedMiniGame()) ChangeScreen("AfMiniGame");
}

void HomeSceneController::SetUpGameScreenReturnFromHomePartnerSelectWin() { home_screen->ResizeSlider(); }

// During automatic training only the notice appears and setAction isn't run. Otherwise the
// remembered values are stored before the change, since a freshly loaded Home picks its first tab
// from them in SetUpGameScreen.
void ChangeScreenUtil::GoIkusei(bool missionTopVoice, const std::function<void()>& setAction) {
  if (GameData::trainingAutoHomeInfo->IsTrainingAuto()) return WindowsUtil::ShowTrainingAutoDoingNotMoveWin();
  if (missionTopVoice) Remembered().SetMissionTopVoice(true);
  if (setAction) setAction();
  if (SceneManager::Instance()->actualScene == "Home") return HomeSceneController::Instance()->ChangeScreen("Ikusei");
  SceneManager::Instance()->LoadScene("Home");
}

void ChangeScreenUtil::GoIkuseiWithSetScreen(KuniType nextCountry, ResinId nextResinId, bool missionTopVoice) {
  GoIkusei(missionTopVoice, [=] { Remembered().SetScreenIkuseiScreen(nextCountry, nextResinId); });
}
