/*
 * Runs the tab of the magical house. Opening it refreshes the house's data if needed, and then
 * chooses between the map of the rooms, the greeting and the hall. From the hall, SwitchScreen
 * creates a registered sub-screen and Enter brings it in, while Return fades it out and shows the
 * hall again. At most one sub-screen is held at a time, and both ways run as the one task in
 * switching. Taps are blocked during these changes.
 */
#include "room/magicalhouse/magical_house_game_screen.h"

#include "core/random.h"
#include "core/registry.h"
#include "data/master/server_now.h"
#include "engine/sound/audio_source.h"
#include "engine/widgets/canvas_group.h"
#include "net/magical_house_api.h"
#include "net/post_and_wait.h"
#include "resources/audio_manager.h"
#include "resources/scene_manager.h"
#include "room/magicalhouse/house.h"
#include "room/magicalhouse/magical_house_top_controller.h"
#include "shell/home_scene_controller.h"

using namespace Manager;
using namespace House;

namespace {

const HomeTab<MagicalHouseGameScreen> tab("MagicalHouse");

Registry<HouseScreen, MagicalHouseGameScreen::Factory> subScreens("screen of the house");

bool IsReceived(const MahoushaInfo& house) { return house.item_next_reset_time != DateTime::Min; }

// Returns the tutorial status to report to the server when the tab opens. 0 only refreshes the data; none if the data
// is up to date.
std::optional<int> OpeningRequest(const MahoushaInfo& house, DateTime now) {
  // Comes first, because the other fields say nothing before the first answer has arrived.
  if (!IsReceived(house)) return 0;
  if (house.tutorial_status == MagicalHouseTutorial::NadeNade) return int(MagicalHouseTutorial::NadeNade);
  if (house.IsTutorialUntouched()) return {};
  // Once the reset time has passed, the data is requested again: with a reset at 5:00, opening at
  // 5:01 returns 0, which differs from the empty result that sends nothing.
  const bool isStale = house.GetIsTutorial() || now > house.item_next_reset_time || house.cooking_tutorial_status < 2;
  return isStale ? std::optional(0) : std::nullopt;
}

}  // namespace

void MagicalHouseGameScreen::Register(HouseScreen screen, Factory create) { subScreens.Add(screen, create); }

// Opens the hall even if the request fails, with the old data. Its error dialog then leads the player away.
Task<> MagicalHouseGameScreen::OpenScreen() {
  object.SetActive(true);
  co_await topController->CommonInit();
  // Has to be read before the request, whose answer may set the reset time.
  const bool isFirst = !IsReceived(HouseInfo());
  const auto status = OpeningRequest(HouseInfo(), ServerNow());
  // With nothing to request, the data counts as up to date.
  const bool isUpToDate = !status || co_await PostAndWait(MahoShaInfoAPI(*status));

  const MahoushaInfo& house = HouseInfo();
  // During the tutorial, a stored wish for another screen is replaced by the hall. This must
  // precede the next line, which reads that wish.
  if (house.GetIsTutorial()) SetScreenName(HouseScreen::MagicalHouseTop);
  const bool wantsTop = !Store().homeScreenDisplayInfo->LeadsPastHall();

  const bool isRoomDue =
      house.tutorial_status == MagicalHouseTutorial::NadeNade || (isFirst && house.IsTutorialHalfDone());
  if (isUpToDate && isRoomDue)
    SceneManager::Instance()->LoadScene("WizardRoomMap");  // continues the tutorial of the rooms
  else if (!house.GetIsTutorial() && wantsTop && CheckShowGreeting(meetPercent))
    topController->InitGreetingComment();
  else
    topController->InitTop();
  co_await FadeIn();
}

Task<> MagicalHouseGameScreen::CloseScreen() {
  // Stopped first, so that a switch still under way can't open a screen while the tab is closing.
  switching.Stop();
  const TapBlock untilClosed = BlockTaps();
  co_await FadeOut();
  topController->ResetTop();
  DropSubScreen();
  StopChatVoice();
  HomeSceneController::Instance()->FadeMainUi(1, 0.25);
}

bool MagicalHouseGameScreen::CheckShowGreeting(float percent) {
  // With 30, about 30 of 100 visits get the greeting. With 0, only the debug setting brings it up.
  return Store().mahousha_debug->GetDebugGreeting() || Random::Shared().Float(0, 100) < percent;
}

bool MagicalHouseGameScreen::SwitchScreen(HouseScreen screen) {
  const Factory create = subScreens.Get(screen);
  // An unregistered screen is refused before anything has changed, so the current one stays.
  if (!create) return false;
  DropSubScreen();
  subScreen = create(*subScreenParent);
  // Set before Enter starts, because the sub-screen reaches the tab through it, for example to
  // block taps or to go back.
  subScreen->gameScreen = *this;
  switching = StartTask(Enter());
  return true;
}

// Requests the house's data again if that failed when the tab opened, since the sub-screens need it for their
// tutorials.
Task<> MagicalHouseGameScreen::Enter() {
  // Held until Open has ended, so a sub-screen's Open must not wait for a tap.
  const TapBlock untilOpen = BlockTaps();
  if (!IsReceived(HouseInfo()) && !co_await PostAndWait(MahoShaInfoAPI())) co_return co_await Return();
  HomeSceneController::Instance()->FadeMainUi(0, 0.25);
  co_await subScreen->Prepare();
  // The hall is hidden only after Prepare, so it stays visible while the sub-screen loads.
  co_await topController->HideView();
  if (subScreen->HasCalmMusic()) AudioManager::Instance()->PlayBgm(CommonBGM::heion);
  SceneManager::Instance()->FadeCurtainOut();
  co_await subScreen->Open();
}

void MagicalHouseGameScreen::SwitchMagicalHouseTopScreen() {
  // Ignored while a switch is running, so that tapping back twice doesn't start a second return.
  if (!switching.IsRunning()) switching = StartTask(Return());
}

Task<> MagicalHouseGameScreen::Return() {
  const TapBlock untilClosed = BlockTaps();
  // Needs a CanvasGroup on the root object of the sub-screen, which is destroyed only after the
  // fade.
  co_await FadeGroup(*subScreen->object.Get<CanvasGroup>(), false);
  DropSubScreen();
  AudioManager::Instance()->PlayHomeBgm({}, AudioManager::bgm_fade_time, false);
  topController->InitTop();
}

void MagicalHouseGameScreen::DropSubScreen() {
  if (subScreen) Destroy(subScreen->object);
  subScreen = nullptr;
}

void MagicalHouseGameScreen::SetAudioSource(const Ref<AudioSource>& source) {
  if (audioSource) audioSource->Stop();
  audioSource = source;
}

bool MagicalHouseGameScreen::IsVoicePlaying() const { return audioSource && audioSource->IsPlaying(); }

void MagicalHouseGameScreen::Describe(Description& d) {
  using T = MagicalHouseGameScreen;
  d.Members<&T::topController, &T::subScreenParent, &T::dontTouchCurtain, &T::meetPercent>();
}
