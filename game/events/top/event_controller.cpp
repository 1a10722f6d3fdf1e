/*
 * Moves the event tab between its screens and loads what they need. Initialize and
 * ReloadEventControllerWithFade both go through Load, which has to finish before the top screen
 * appears, since its view takes pictures that Load fetched. After that, ChangeScreen starts
 * Switch, which fades the old canvas out and the new one in. actualScreen is the state they share:
 * it names the screen that is shown and stays none until the first switch has ended. Switch and
 * the reload block taps while they run.
 */
#include "events/top/event_controller.h"

#include "data/campaigns/campaign_info.h"
#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "data/events/event_tables.h"
#include "data/events/event_vote_info.h"
#include "data/home/home_screen_display_info.h"
#include "engine/answer.h"
#include "engine/widgets/canvas_group.h"
#include "events/top/event_top_controller.h"
#include "events/top/event_top_view.h"
#include "events/top/event_tops.h"
#include "framework/controls/tap_block.h"
#include "framework/windows/error_window.h"
#include "framework/windows/loading_curtain.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "shell/home_scene_controller.h"
#include "util/names.h"

using namespace Manager;

namespace Events {

constexpr double fadeSeconds = 0.2;

// Reloads the scene if there is news about the vote, since only that fetches it. Returns true if it does.
static bool FetchVote() {
  const bool isVote = Store().event_info->GetEventType() == EventType::vote;
  if (!isVote || !Store().event_vote_info->HasNews()) return false;
  Store().homeScreenDisplayInfo->SetEventScreen();
  SceneManager::Instance()->LoadScene("Home");
  return true;
}

// Waits for open dialogs, because the one about a new day leads to the title.
static Task<> FetchVoteAfterDialogs() {
  co_await ErrorWindow::UntilNoneIsOpen();
  // The result can be ignored: without news there is nothing to do, and with news the whole scene
  // is replaced.
  FetchVote();
}

void EventController::OnAppPause(bool paused) {
  // Only the return to the app matters, as the vote may have moved on while the app was in the
  // background.
  if (!paused) StartTask(FetchVoteAfterDialogs());
}

Task<> EventController::Initialize() {
  // If the scene is about to be loaded again, loading pictures and showing a screen here would be
  // wasted.
  if (FetchVote()) co_return;
  co_await Load();
  // actualScreen is still none here, so Switch has nothing to fade out and only fades the top
  // screen in.
  ChangeScreen(Screen::top);
}

static std::vector<std::string> PicturesOfEvent() {
  const EventInfo& events = *Store().event_info;
  const int resources = int(events.GetReplayEventId());
  std::vector<std::string> names{fmt::format("event_main_bg_{}", resources), fmt::format("event_logo_{}", resources)};
  std::ranges::copy(Store().eventTable->GetEventTopBackgroundName(EventId(resources)), std::back_inserter(names));
  // EventTopView picks one of these backgrounds at random each time it is set up, so every variant
  // has to be loaded beforehand.
  if (events.GetEventId() == withManyBackgrounds)
    for (int i = 1; i <= backgroundCount; ++i)
      names.push_back(fmt::format("event_main_bg_{}_{}", int(withManyBackgrounds), i));
  return names;
}

Task<> EventController::Load() {
  const EventInfo& events = *Store().event_info;
  ResourceManager& resources = *ResourceManager::Instance();
  std::vector<std::string> pictures = PicturesOfEvent();
  // ViewFor creates the view if needed but leaves it inactive, so it can name its pictures before
  // its Init runs.
  std::ranges::copy(eventTopController->ViewFor(events.GetEventType()).GetLoadFileNames(),
                    std::back_inserter(pictures));
  co_await resources.LoadSpritesbyListAsync(std::move(pictures));
  co_await resources.LoadObjectbyListAsync({events.GetReplayEventBgmName()});
  if (events.IsEvent()) AudioManager::Instance()->PlayBgm(events.GetReplayEventBgmName());
  if (Store().campaign_info->GetCampaign(CampaignType::CollectItem).first)
    co_await WithLoadingScreen(resources.LoadSpritesFromSpriteAtlasAsync(std::string(Util::atlas_collect_item_cp)));
  // Has to come last, because the Init of the view fetches sprites directly from what was loaded
  // above.
  eventTopController->InitEventTop();
}

void EventController::ChangeScreen(Screen screen, std::function<void()> prepare) {
  // If the screen is already shown, `prepare` is dropped too, not just the fade.
  if (screen != actualScreen) StartTask(Switch(screen, std::move(prepare)));
}

void EventController::BackToTop() {
  ChangeScreen(Screen::top, [this] { eventTopController->Refresh(); });
}

Task<> EventController::Switch(Screen screen, std::function<void()> prepare) {
  // Lives as long as the coroutine, so taps stay blocked across both fades and the player can't
  // start a second switch in between.
  const TapBlock untilShown(dontTouchCurtain);
  if (actualScreen != Screen::none) {
    co_await FadeTo(CanvasOf(actualScreen), 0, fadeSeconds);
    CanvasOf(actualScreen).object.SetActive(false);
  }
  CanvasOf(screen).object.SetActive(true);  // still transparent at this point
  // Runs before the fade in, so the player never sees the screen with its former contents.
  if (prepare) prepare();
  HomeScreenDisplayInfo& remembered = *Store().homeScreenDisplayInfo;
  // The flag works once: it is read, then reset, and makes this one fade take 0 instead of 0.2
  // seconds.
  const bool isImmediate = remembered.GetContinuousBattleSelectOpen();
  remembered.ResetContinuousBattleSelectOpen();
  co_await FadeTo(CanvasOf(screen), 1, isImmediate ? 0 : fadeSeconds);
  actualScreen = screen;
}

Task<> EventController::ReloadEventControllerWithFade() {
  if (actualScreen == Screen::none) co_return co_await Initialize();
  const TapBlock untilLoaded(dontTouchCurtain);
  const Ref<LoadingCurtain> curtain = SceneManager::Instance()->GetCurtain();
  curtain->object.SetActive(true);
  // These turn the callbacks of the curtain into something the coroutine can wait for.
  const Signal shown, hidden;
  curtain->Show([shown] { shown.Give(); });
  co_await shown;
  CanvasOf(actualScreen).object.SetActive(false);
  // Leaves the canvas as a normal fade out would. Otherwise the next Switch to it would show it at
  // once instead of fading it in.
  CanvasOf(actualScreen).SetAlpha(0);
  co_await Load();
  // Set directly rather than through Switch, since the curtain hides the change. The reload ends
  // at the top screen whichever screen was shown before.
  actualScreen = Screen::top;
  CanvasOf(actualScreen).object.SetActive(true);
  CanvasOf(actualScreen).SetAlpha(1);
  curtain->Hide([hidden] { hidden.Give(); });
  co_await hidden;
  curtain->object.SetActive(false);
}

void EventController::BackHome() { HomeSceneController::Instance()->ChangeScreen("Home"); }

void EventController::Describe(Description& d) {
  using T = EventController;
  // screenCanvases has to follow the order of Screen without none, because CanvasOf subtracts 1:
  // top is at index 0, rewards at 1, boxGacha at 2 and bingo at 3.
  d.Members<&T::eventTopController, &T::screenCanvases, &T::dontTouchCurtain>();
}

}  // namespace Events
