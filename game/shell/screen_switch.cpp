// The tabs of Home: their list, and the change from one to another.
#include "data/data_manager.h"
#include "data/game_data.h"
#include "data/home/home_screen_display_info.h"
#include "data/home/login_bonus_info.h"
#include "data/player/tutorial_util.h"
#include "data/stories/event_story_tables.h"
#include "engine/guard.h"
#include "framework/controls/player_waits.h"
#include "resources/audio_manager.h"
#include "resources/dialogs.h"
#include "resources/scene_manager.h"
#include "shell/home_main_game_screen.h"
#include "shell/home_scene_controller.h"
#include "shell/home_tab_bar.h"

using namespace Manager;
using TutorialUtil::KobetsuType;

namespace {

// With unchanged, PlayMusic starts nothing, so whatever is playing goes on.
enum class Music { unchanged, home, training, trainingGround };

struct Tab {
  std::string_view name;
  HomeTabBar::Button button;
  Music music;
};

// The position of a row is also the index of its screen in HomeSceneController::screens. Home has
// to stay first, because IndexOf answers 0 for a name that it doesn't find.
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

// For example "Gacha" gives 3, and a name that isn't in the table gives 0, the row of Home. The
// result is therefore a valid index into tabs for every input.
size_t IndexOf(std::string_view screenName) {
  const Tab* const tab = std::ranges::find(tabs, screenName, &Tab::name);
  return tab == std::end(tabs) ? 0 : size_t(tab - tabs);
}

// A tab that can't be opened yet may lead to Home instead.
std::string NameOf(const HomeGameScreen& opened, std::string requested) {
  // Compares the screens themselves and not their names, so home_screen must already be set. If
  // "Party" was requested but the Home screen came back, the result is "Home", and the bar and the
  // music follow the screen that really opens.
  return &opened == HomeSceneController::Instance()->home_screen.Get() ? "Home" : std::move(requested);
}

HomeScreenDisplayInfo& Remembered() { return *Store().homeScreenDisplayInfo; }

// Whether the story tab opens with the event's stories, and therefore plays the event's music.
bool IsRestoreEventScenarioScreen() {
  using enum HomeScreenDisplayInfo::StoryScreenName;
  const DataManager& store = Store();
  const int storyId = Remembered().actual_story_id;
  if (storyId == 0) return false;
  // Login stories have an id of their own kind, so the chapter is looked up first. Those of a
  // campaign chapter don't count as event stories.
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
  // Returns before the home music of the Story row is started, so that it doesn't replace or
  // briefly interrupt the event's music.
  if (tab.name == "Story" && IsRestoreEventScenarioScreen()) return;
  if (tab.music == Music::home) audio.PlayHomeBgm({}, AudioManager::bgm_fade_time, false);
  if (tab.music == Music::training) audio.PlayBgm(CommonBGM::ikuseistart);
  if (tab.music == Music::trainingGround) audio.PlayBgm(CommonBGM::kunren);
}

}  // namespace

// Relies on screens having been filled in the order of tabs. Before SetUpGameScreen has done that,
// at() throws.
HomeGameScreen& HomeSceneController::Screen(std::string_view screenName) const {
  return *screens.at(IndexOf(screenName));
}

void HomeSceneController::SetEnabledMahoushaButton() {
  tabBar->SetGrey(HomeTabBar::house, !TutorialUtil::CanMahousha());
}

// ---- switching

void HomeSceneController::SetUpGameScreen() {
  // Until Open sets Ready, ChangeScreen ignores its calls.
  screenState = ScreenState::Initializing;
  // Restarts an interrupted tutorial from the beginning, because its later steps depend on the earlier ones.
  if (TutorialUtil::NeedKobetsuTutorial(KobetsuType::CardSeichou))
    TutorialUtil::DoingCardSeichouKobetsuTutorial = false;
  // Keeps the order of the table, on which Screen() depends.
  for (const Tab& tab : tabs) screens.emplace_back(HomeTabs::Create(tab.name, *screenParent));
  home_screen = Screen<HomeMainGameScreen>("Home");
  // The steps run in separate loops so that all screens exist and home_screen is set before the
  // first InitScreen runs, and none is switched off before all have had their turn.
  for (const auto& screen : screens) Guard(&screen->object, [&] { screen->InitScreen(); });
  for (const auto& screen : screens) screen->object.SetActive(false);

  // Has to come before the name is read on the next line: a login bonus discards the remembered
  // tab.
  if (Store().login_bonus_info->IsShowLoginBonus()) Remembered().ResetScreenName();
  actual_screen_name = Remembered().GetNextScreenName();
  Debug::Log("screenName  " + actual_screen_name);
  HomeGameScreen& first = GetCanOpenScreenByName(actual_screen_name);
  // The name is corrected before the button and the music are chosen from it.
  actual_screen_name = NameOf(first, actual_screen_name);
  if (actual_screen_name != "MagicalHouse") Remembered().SetMagicalHouseStatus({});  // the player has left its screens
  SetScreenPushSpriteAndPlayBGM(actual_screen_name);
  StartTask(Open(first));
}

void HomeSceneController::ChangeScreen(std::string screenName) {
  // A request during the setup or during another change is dropped, not queued.
  if (screenState != ScreenState::Ready) return;
  HomeGameScreen& next = GetCanOpenScreenByName(screenName);
  // Choosing the open tab again only resets it. Both callbacks stay in place for the next real
  // change.
  if (actualScreen == &next) return next.ResetScreen();

  // The member is emptied before the call, so the callback runs once, and one that it registers
  // itself is kept for the following change.
  std::exchange(ChangeScreenCallBack, {})();
  actual_screen_name = NameOf(next, std::move(screenName));
  // The background is on while the tabs change. Open leaves it on only if the new tab is Home.
  SetBGActive(true);
  // Covers Mission, MissionChallenge and MissionLimitedStage: moving between them keeps the
  // remembered mission screen, and any other tab clears it.
  if (!actual_screen_name.starts_with("Mission")) Remembered().ResetMissionScreen();
  SetScreenPushSpriteAndPlayBGM(actual_screen_name);
  // Set before the task starts, so that a second tap can't begin another change while this one
  // closes and opens screens.
  screenState = ScreenState::Changing;
  StartTask(Switch(next));
}

// Turns an exception from the step into false after logging it, so that the caller can continue
// with a fallback instead of leaving screenState stuck at Changing.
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
  // A screen that failed to close is switched off directly; otherwise it would stay active beside
  // the next one.
  if (!co_await Succeeds(actualScreen, &HomeGameScreen::CloseScreen)) actualScreen->object.SetActive(false);
  // Taken out before Open starts, so that a callback registered while the new screen opens isn't
  // run for this change. Open isn't awaited: onOpening runs once the opening has started, not when
  // it is finished.
  const Callback<> onOpening = std::exchange(ScreenOpenCallback, {});
  StartTask(Open(next));
  onOpening();
}

// Opens the screen and makes the controller ready again. If a tab other than Home fails, Home is
// opened in its place by a nested call, which then does the last two steps. If Home fails too, the
// method carries on to Ready, so the nesting ends after one level.
Task<> HomeSceneController::Open(Ref<HomeGameScreen> screen) {
  const PlayerWaits untilOpen;
  actualScreen = screen;
  if (!co_await Succeeds(screen, &HomeGameScreen::OpenScreen)) {
    SceneManager::Instance()->FadeCurtainOut();
    if (screen != home_screen.Get()) {
      screen->object.SetActive(false);
      // The bar and the music were already set for the tab that failed, so they are set again for
      // Home.
      actual_screen_name = "Home";
      SetScreenPushSpriteAndPlayBGM(actual_screen_name);
      co_return co_await Open(home_screen);
    }
  }
  screenState = ScreenState::Ready;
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

void HomeSceneController::SetUpGameScreenReturnFromHomePartnerSelectWin() { home_screen->ResizeSlider(); }

void ChangeScreenUtil::GoIkusei(bool missionTopVoice, const std::function<void()>& setAction) {
  // Returns before anything is stored, so a refused move leaves the remembered screen and the
  // voice setting as they were.
  if (GameData::trainingAutoHomeInfo->IsTrainingAuto()) return WindowsUtil::ShowTrainingAutoDoingNotMoveWin();
  if (missionTopVoice) Remembered().SetMissionTopVoice(true);
  // Runs before the change of tab or scene, so that the target is already remembered when the new
  // screen opens.
  if (setAction) setAction();
  if (SceneManager::Instance()->actualScene == "Home") return HomeSceneController::Instance()->ChangeScreen("Ikusei");
  SceneManager::Instance()->LoadScene("Home");
}

void ChangeScreenUtil::GoIkuseiWithSetScreen(KuniType nextCountry, ResinId nextResinId, bool missionTopVoice) {
  GoIkusei(missionTopVoice, [=] { Remembered().SetScreenIkuseiScreen(nextCountry, nextResinId); });
}
