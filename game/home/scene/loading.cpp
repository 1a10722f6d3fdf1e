// The loading of the Home scene, from its start until the first tab is open. A step that ends it early must open the
// curtain or load another scene.
#include "data/cards/my_card.h"
#include "data/cards/my_card_last_check_level.h"
#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "data/gacha/gacha_info.h"
#include "data/game_data.h"
#include "data/home/home_screen_display_info.h"
#include "data/home/login_bonus_info.h"
#include "data/mission/mission_select_info.h"
#include "data/player/player_main_info.h"
#include "data/player/tutorial_util.h"
#include "data/stories/story_to_read_info.h"
#include "home/daily/login_bonus/login_bonus.h"
#include "home/daily/stamps/stamp_rally_window.h"
#include "net/gacha_api.h"
#include "net/home_api.h"
#include "net/post_and_wait.h"
#include "popup/popup_manager.h"
#include "resources/error_manager.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "shell/home_main_game_screen.h"
#include "shell/home_scene_controller.h"
#include "shell/preload.h"
#include "util/features.h"
#include "util/storage/of_account.h"

using namespace Manager;
using namespace TutorialUtil;

namespace {

// Home has started a login story, but still has the reply that lists it as unread.
Util::OfAccount<bool> login_stories_read;

// Starts the next unread login story. Returns false if there is none.
bool CheckLoginStoryRead() {
  DataManager& store = Store();
  if (!TutorialEnd() || !store.login_bonus_info->HasLoginStories()) return false;
  const std::vector<int> ids = store.login_bonus_info->HasUnreadLoginStories();
  if (ids.empty()) return false;
  const int id = ids.front();
  Debug::LogFormat("loginstory read id{}", id);
  login_stories_read = true;
  store.story_to_read = {.story_type = StoryType::LoginStory,
                         .story_id = id,
                         .script_name = fmt::format("scenario_login_{}", id),
                         .is_voice = true};
  SceneManager::Instance()->LoadScene("Story");
  LoginBonusInfo::SetLoginStoryReadS(id);
  return true;
}

Task<bool> FetchHome() {
  if (std::exchange(*login_stories_read, false) && SceneManager::Instance()->lastScene == "Story")
    co_return !CheckLoginStoryRead();
  if (co_await PostAndWait(HomeApi())) co_return true;
  Store().homeScreenDisplayInfo->ResetMissionScreen();
  co_return false;
}

// An error dialog's button "back to Home" may come here before a new player has reached Home. In that case, returns
// false and loads the title, which continues with the right step.
bool IsPastOpeningStories() {
  if (TutorialValue() < flag_story1 || TutorialValue() >= flag_gacha) return true;
  SceneManager::Instance()->LoadScene("Title");
  return false;
}

// Completes the draw of the tutorial if it was interrupted. Returns false if the player leaves Home.
Task<bool> SettleTutorialDraw() {
  const DataManager& store = Store();
  const bool hasCards = store.my_card->GetCardCount() > 0;
  if (!hasCards && (TutorialValue() == flag_gacha || TutorialValue() == flag_gacha_result))
    store.homeScreenDisplayInfo->SetScreenGacha(tutorial_gacha);  // also needed when an error dialog has led here
  if (TutorialValue() == flag_gacha_result && !hasCards) {
    const auto& buttons = store.gacha_info->GetGachaButton(tutorial_gacha);
    const TutorialGachaRollApi lastDraw(buttons.empty() ? GachaButtonId::none : buttons.front().id, tutorial_gacha,
                                        true);
    if (!co_await PostAndWait(lastDraw)) co_return false;
    if (store.my_card->GetCardCount() > 0) co_return true;
    ErrorManager::Instance()->FatalError("1113", "", false);
    co_return false;
  }
  const bool holdsResult = !store.gacha_info->result.empty();
  const bool isPastDraw = TutorialValue() == flag_gacha || (TutorialValue() == flag_gacha_result && !holdsResult);
  if (!isPastDraw || !hasCards) co_return true;
  SetForceTutorialValue(flag_movie);
  LoadNextTutorial();
  co_return false;
}

Task<> Preload(std::string background) {
  const DataManager& store = Store();
  ResourceManager& resources = *ResourceManager::Instance();
  co_await resources.LoadSpritesbyListAsync(Home::PermanentSprites(), true);
  co_await resources.LoadSpritesbyListAsync(Home::SceneSprites(store, background));
  co_await resources.LoadObjectbyListAsync(Home::PermanentAtlases(store), true);
}

}  // namespace

Task<> HomeSceneController::Load() {
  if (!co_await FetchHome() || !IsPastOpeningStories() || !co_await SettleTutorialDraw()) co_return;
  const DataManager& store = Store();
  SetEnabledMahoushaButton();
  TPMPGageControl();
  store.my_card_last_check_level->Load();

  bg_name_cache = Home::BackgroundName(store, store.main_info->background_id);
  Debug::Log(bg_name_cache);
  co_await Preload(bg_name_cache);

  if (TutorialValue() == flag_ikusei && IkuseiTutorialCheck()) co_return;
  if (CheckLoginStoryRead()) co_return;
  SetBackGround(std::string(bg_name_cache));
  CheckIkuseiData();
  SetUpGameScreen();
  StartTask(ForgetLateDisasters());
  EndLoad();
}

// Runs all the time, since the app may be paused for hours.
Task<> HomeSceneController::ForgetLateDisasters() {
  for (;; co_await Seconds(1)) Features::ForgetLateDisaster();
}

void Features::ForgetLateDisaster() {
  HomeData::MissionSelectInfo& battles = *Store().mission_select_info;
  if (!battles.HaveYakusai() || !battles.GetSingleYakusai().IsTimeOver()) return;
  battles.StopYakusai();
  GameData::trainingAutoHomeInfo->UpdateData();
  if (const auto& home = HomeSceneController::Instance()) home->onDisasterOver.Raise();
}

void HomeSceneController::EndLoad() {
  const DataManager& store = Store();
  const HomeScreenDisplayInfo& remembered = *store.homeScreenDisplayInfo;
  const auto isOpen = [this](std::string_view name) { return actualScreen == &Screen(name); };

  if (TutorialEnd() && store.login_bonus_info->HasBonus()) {
    last_screen = "Home";  // the login bonus then continues with the popups
    return Instantiate<Home::LoginBonus>(ScreenRect.Get()).LoginBonusInit();  // it goes on with the popups
  }
  if (TutorialEnd()) PopupManager::Instance()->PushPopup();
  // These tabs open the curtain themselves.
  const bool isStoryPage = isOpen("Story") && remembered.IsMoveStorySelect();
  const bool isStoryRally = isOpen("Event") && store.event_info->GetEventType() == EventType::StoryRallyEvent;
  const bool isSpecialShop = isOpen("Home") && remembered.special_shop_open;
  if (!isStoryPage && !isStoryRally && !isSpecialShop && !isOpen("AfMiniGame") && !isOpen("MagicalHouse"))
    SceneManager::Instance()->FadeCurtainOut();
}

void HomeSceneController::OpenStampRallyWindow(std::string_view currentScreenName, StampRallyPage page, float partValue,
                                               bool forceReceivePage) {
  Object& screen = GetCanOpenScreenByName(currentScreenName).object;
  if (screen.GetAllInChildren<Home::StampRallyWindow>().empty())
    Instantiate<Home::StampRallyWindow>(&screen).InitOpen(page, partValue, {}, forceReceivePage);
}
