/*
 * Runs the scene from loading to leaving. MissionSetUp creates the playback, loads what the battle
 * needs, prepares the views and then starts them together; the views share that one playback and
 * reach each other through it. The playback ends by itself or through the skip button, and both
 * ways enable the touch screen. A tap on it starts Leave, which shows the results or goes straight
 * on.
 */
#include "mission/battle/mission_scene_controller.h"

#include "battle/speed_button.h"
#include "data/data_manager.h"
#include "data/stories/story_to_read_info.h"
#include "engine/draw/image.h"
#include "engine/motion/tween.h"
#include "engine/widgets/canvas_group.h"
#include "framework/windows/loading_curtain.h"
#include "mission/battle/mission_base_camp_view.h"
#include "mission/battle/mission_battlefield_view.h"
#include "mission/battle/mission_characters_view.h"
#include "mission/battle/mission_debug_manager.h"
#include "mission/battle/mission_frame_counter.h"
#include "mission/battle/mission_gauge_view.h"
#include "mission/battle/mission_top_info_view.h"
#include "mission/battle/resources.h"
#include "mission/battle/result_windows.h"
#include "mission/result/mission_disaster_result.h"
#include "popup/popup_manager.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "util/servers/environment.h"

namespace Mission {

using namespace Manager;

static const KnownComponent<MissionSceneController> knownMissionSceneController;

// ---- setting up

Task<> MissionSceneController::MissionSetUp() {
  // The developer's settings are taken out of the static slot, so they hold for this start alone
  // and the next one is an ordinary battle.
  const std::optional<MissionDebugManager> debug = std::exchange(MissionDebugManager::next, {});
  isDeveloperStart = debug.has_value();
  // The views and fighters keep the address of this object, so it must not be replaced while they
  // live.
  playback.emplace(Playback{.battle = debug ? debug->MakeBattle(Random::Shared()) : CurrentBattle(Random::Shared()),
                            .owner = *this});
  // These have to be set before the views are prepared, because the fighters report their hits
  // through playback->gauge.
  playback->characters = characters;
  playback->gauge = gaugeView;
  // Nothing can be skipped while the views are still being built.
  ShowButtons(false);
  touchScreen->SetActive(false);
  const Vec2 screen = mainCanvasRect->Size();
  // Loading comes before the views, which create figures and effects from these resources. It also
  // picks the background that the battlefield gets below.
  co_await LoadResourceCo();
  gaugeView->Initialize(*playback);
  topInfo->Initialize(playback->battle.own[0]);
  co_await characters->Initialize(*playback);
  co_await baseCampView->Initialize(*playback, screen);
  co_await battlefieldView->Initialize(*playback, screen, battlefieldBackgroundSpriteName);
  co_await Seconds(1);
  SceneManager::Instance()->FadeCurtainOut();
  AudioManager::Instance()->PlayBgm(playback->battle.IsDisaster() ? CommonBGM::yakusai : CommonBGM::kunren);
  PlayAnimation();
}

Task<> MissionSceneController::LoadResourceCo() {
  ResourceManager& resources = *ResourceManager::Instance();
  const Battle& battle = playback->battle;
  // A draw of 3 gives "mission_bg3". The name is kept, because the results use the same
  // background.
  battlefieldBackgroundSpriteName = fmt::format("mission_bg{}", Random::Shared().Int(1, 4));
  // The place is held between 1 and 8, so that 0 loads the first start picture and 12 the eighth.
  co_await resources.LoadSpritesbyListAsync(
      {battlefieldBackgroundSpriteName, fmt::format("mission_start_butai_{}", std::clamp(battle.stage.place, 1, 8))});
  co_await resources.LoadObjectbyListAsync(ResourcesOf(battle));
  if (battle.IsDisaster()) co_await resources.LoadObjectbyListAsync(DisasterEffectsOf(battle));
}

// ---- the playback

void MissionSceneController::PlayAnimation() {
  // The views start in one go, so that the times they count from here agree with each other and
  // with the schedule.
  characters->PlayAnimation();
  baseCampView->PlayAnimation();
  battlefieldView->PlayAnimation();
  gaugeView->PlayAnimation();
  if (playback->battle.IsTraining() && playback->schedule.playBaseCamp) {  // a disaster's gauge is in the same corner
    topInfo->PlayAnimation();
    playback->At(playback->schedule.leaders + 693 * filmFrame, [this] { topInfo->Hide(); });
  }
  ShowButtons(true);
  if (Util::IsDebug() && SceneManager::Instance()->fps_visual->object.IsActive())
    Instantiate<MissionFrameCounter>(mainCanvasRect.Get()).object.SetLocalPosition({0, -600});
  playback->At(playback->schedule.end, [this] { touchScreen->SetActive(true); });
  // The buttons fade 2.7 seconds before the end, the same time SkipToResult waits before a tap is
  // accepted. With an end at 60 they go at 57.3.
  if (playback->battle.CanSkip()) playback->At(playback->schedule.end - 2.7, [this] { HideSpeedAndSkipButton(); });
}

void MissionSceneController::ShowButtons(bool isShown) {
  speedButton->object.SetActive(isShown);
  skipButton->SetActive(isShown && playback->battle.CanSkip());
}

void MissionSceneController::HideSpeedAndSkipButton() {
  // Taps are refused at once, because the buttons remain visible during the fade.
  buttons->SetTakesTaps(false);
  FadeTo(*buttons, 0, 0.2);
}

void MissionSceneController::OnClickSkipButton() {
  if (!playback->battle.CanSkip()) return;
  // A raised speed would otherwise carry on into the result.
  speedButton->SetNormalSpeed();
  SkipToResult();
}

void MissionSceneController::SkipToResult() {
  // Must come first: steps still planned would play over the result, and the wait at the end has
  // to be planned after the old ones are gone.
  StopAll();
  ShowButtons(false);
  characters->SkipToResult();
  battlefieldView->SkipToResult();
  gaugeView->SkipToResult();
  baseCampView->SkipToResult();
  playback->At(2.7, [this] { touchScreen->SetActive(true); });
}

// ---- after the playback

void MissionSceneController::OnClickTouchScreen() {
  // Hidden before anything else, so that a second tap can't start Leave twice.
  touchScreen->SetActive(false);
  ShowButtons(false);
  speedButton->SetNormalSpeed();
  StartTask(Leave());
}

Task<> MissionSceneController::Leave() {
  LoadingCurtain& curtain = *SceneManager::Instance()->GetCurtain();
  curtain.object.SetActive(true);
  curtain.Show();
  // The curtain gets time to close, so that the player doesn't see the figures vanish.
  co_await Seconds(0.4);
  characters->object.SetActive(false);
  baseCampView->HideBaseCampResult();
  // This comes before the results, since a developer's battle has none to show and goes back to
  // the home scene.
  if (isDeveloperStart) co_return SceneManager::Instance()->LoadScene("Home");
  // A lost battle against a disaster skips the result screen, and the curtain stays closed until
  // the next place opens.
  if (playback->battle.IsDisaster() && !playback->battle.isWin) {
    PopupManager::Instance()->PushPopup();
    co_return FinishMissionScene();
  }
  SceneManager::Instance()->FadeCurtainOut();
  AudioManager::Instance()->PlayBgm(CommonBGM::result);
  // The callback for the windows uses this controller, so it must live until they have been
  // opened. onFinish is static and needs no controller.
  MissionDisasterResult::Open(
      *resultParent, {.place = battlefieldBackgroundSpriteName,
                      .afterwards = [this] { return ShowResultWindows(resultParent, playback->battle.own[0].charaId); },
                      .onFinish = &MissionSceneController::FinishMissionScene});
}

// Where the player goes next is up to this callback, which must have been set before the scene
// ends.
void MissionSceneController::FinishMissionScene() { Store().story_to_read->miss_info.GetNextPlaceCallback()(); }

void MissionSceneController::Describe(Description& d) {
  using T = MissionSceneController;
  d.Members<&T::mainCanvasRect, &T::touchScreen, &T::speedButton, &T::skipButton, &T::buttons, &T::resultParent,
            &T::characters, &T::baseCampView, &T::battlefieldView, &T::gaugeView, &T::topInfo, &T::OnClickTouchScreen,
            &T::OnClickSkipButton>();
}

}  // namespace Mission
