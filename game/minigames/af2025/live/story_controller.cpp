/*
 * Runs a live stream from loading to its end as one task. Prepare fills the screen's data,
 * connects the callbacks, loads the script and comments, and sets the volumes; only if it succeeds
 * does the curtain open and the story play. The player's volumes come back after the story, on
 * cancelling, and when the component is destroyed. Returning from a pause can also end the stream
 * early.
 */
#include "minigames/af2025/live/story_controller.h"

#include "data/april/af2025_tables.h"
#include "data/master/lookups.h"
#include "engine/time.h"
#include "minigames/af2025/af2025_util.h"
#include "minigames/af2025/live/comment_controller.h"
#include "minigames/af2025/live/story_scene_ui_controller.h"
#include "minigames/af2025/live/stream_story_player.h"
#include "resources/audio_manager.h"
#include "resources/scene_manager.h"
#include "story/importer.h"
#include "util/names.h"

using namespace Manager;

namespace AF2025 {

using Live = AF2025LiveDataInfoTable::AF2025LiveDataInfo;

static const KnownComponent<StoryController> knownStoryController;

static void RestoreVolumes() {
  // The check lets this run from OnDestroy even if the audio manager no longer exists.
  if (const auto& audio = AudioManager::Instance()) audio->SwitchVolume(VolumeType::General);
}

void StoryController::OnStart() { run = StartTask(Run()); }
void StoryController::OnDestroy() { RestoreVolumes(); }

Task<> StoryController::Run() {
  if (!co_await Prepare()) co_return;
  SceneManager::Instance()->FadeCurtainOut();
  // Started before the story is awaited, because the line after Play runs only when the story is
  // over.
  storySceneUIController->Comments().StartComment();
  co_await streamStoryPlayer->Play();
  RestoreVolumes();
  storySceneUIController->OnEndStream();
}

// Returns false if the live stream can't be shown; the player is then led to another scene.
Task<bool> StoryController::Prepare() {
  StorySceneUIController& screen = *storySceneUIController;
  screen.liveData = {.playingId = FanClub().Af2025ReadStoryId, .hasCoin = FanClub().Info.CurrentCoinCount};
  // Set before the first wait, so the screen can cancel while the rest is still loading.
  screen.storyCancelCallBack = [this] { Cancel(); };
  streamStoryPlayer->SelectionStartCallback = [&screen] { screen.DoBeforeSelectProcessing(); };
  streamStoryPlayer->SelectionCallback = [&screen](int index, const std::string& text) {
    screen.DoAfterSelectProcessing(index, text);
  };

  const auto* live = FindRow(FanClub().LiveDataInfoTable->InfoList, &Live::live_id, screen.liveData.playingId);
  // A missing row and an empty script name are treated alike: there is nothing to play, so the
  // scene closes.
  if (!live || live->script_name.empty()) {
    screen.closeScene();
    co_return false;
  }
  if (!co_await streamStoryPlayer->Initialize(live->script_name)) {
    story::ReportUnreadableScript();
    co_return false;
  }
  co_await screen.Initialize();
  const LiveCommentPlan plan = co_await screen.Comments().Initialized(screen.liveData);
  AudioManager& audio = *AudioManager::Instance();
  // The plan holds per cent, so 80 becomes a factor of 0.8.
  audio.SetBGMVolumeCustom(float(plan.volume_BGM) / 100, Util::DefaultValueSoundSetting[0]);
  audio.SetSEVolumeCustom(float(plan.volume_SE) / 100, Util::DefaultValueSoundSetting[1]);
  audio.SetVoiceVolumeCustom(float(plan.volume_VOICE) / 100, Util::DefaultValueSoundSetting[2]);
  co_return true;
}

// Does nothing once the task has ended. Stopping the task skips the rest of Run, so the stage is
// cleared and the volumes are restored here, and OnEndStream isn't called from there.
void StoryController::Cancel() {
  if (!run.IsRunning()) return;
  run.Stop();
  streamStoryPlayer->ClearStage();
  RestoreVolumes();
}

// If the app was paused for more than five minutes, closes the live stream without reporting it, so its gifts cost
// nothing.
void StoryController::OnAppPause(bool paused) {
  constexpr double pausedMaxTimeToReturnTop = 300;
  if (paused) return void(startPauseTime = Time::Real());
  if (storySceneUIController->IsEndStream) return;
  // Real time is compared: a pause of 299 s continues the stream, one of 300 s closes it. This is
  // tested before the date, so a long pause past the change of day takes the cancelling path, not
  // EndForNewDay.
  const bool isLong = Time::Real() - startPauseTime >= pausedMaxTimeToReturnTop;
  if (isLong) return storySceneUIController->CancelStoryOnlyAndCloseScene();
  if (SceneManager::Instance()->DateChangeCheck()) storySceneUIController->EndForNewDay();
}

void StoryController::Describe(Description& d) {
  using T = StoryController;
  d.Members<&T::streamStoryPlayer, &T::storySceneUIController>();
}

}  // namespace AF2025
