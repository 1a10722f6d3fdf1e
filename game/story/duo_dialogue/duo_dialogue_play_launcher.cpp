/*
 * Plays a whole dialogue over the current scene, from loading to closing. Play reads the data and
 * starts PlayAsync, which goes through the pages and ends in Close. isPlaying covers that whole
 * span and turns away further calls. Close restores the music but leaves the picture up until
 * CloseDialoguePrefab.
 */
#include "story/duo_dialogue/duo_dialogue_play_launcher.h"

#include "data/stories/story_to_read_info.h"
#include "engine/object.h"
#include "resources/audio_manager.h"
#include "story/duo_dialogue/duo_dialogue_controller.h"
#include "story/duo_dialogue/reaction_debug_window.h"

using namespace Manager;

namespace DuoDialogue {

static const KnownComponent<DuoDialoguePlayLauncher> knownDuoDialoguePlayLauncher;

void DuoDialoguePlayLauncher::OnStart() {
  // Play may run before OnStart; hiding the screen then would remove the dialogue that has just
  // begun.
  if (!isPlaying) CloseDialoguePrefab();
}

void DuoDialoguePlayLauncher::PlayStoryRallyDuoDialogue(int duoDialogueId) {
  Play(StoryType::StoryRally, duoDialogueId);
}

void DuoDialoguePlayLauncher::Play(StoryType storyType, int id) {
  if (isPlaying) return;
  std::optional<DuoDialogueData> data;
  if (storyType == StoryType::DevereruDuoDialogue) data = CreateDevereruDuoDialogue(id);
  if (storyType == StoryType::StoryRally) data = CreateStoryRallyDuoDialogue(id);
  // Also reached with story types other than the two above, which leave data empty.
  if (!data) return;
  isPlaying = true;
  if (storyType == StoryType::StoryRally) DuoDialogueReactionDebugWindow::TryCreate(*this, *duoDialogueInstance, id);
  AudioManager::Instance()->StopVoice();
  duoDialogueInstance->object.SetActive(true);
  duoDialogueInstance->SetSortingOrder(sortingOrderBase);
  StartTask(PlayAsync(std::move(*data)));
}

Task<> DuoDialoguePlayLauncher::PlayAsync(DuoDialogueData data) {
  DuoDialogueController& controller = *duoDialogueInstance;
  // Copied, because data is moved into the controller before the music starts.
  const std::string bgmName = data.BgmName;
  co_await controller.InitializeAsync(std::move(data));
  co_await controller.ToPageInitializeAsync(1);
  // Must be read before PlayBgm replaces it; Close goes back to this music.
  previousBgmName = AudioManager::Instance()->CurrentBgmName();
  if (!bgmName.empty()) AudioManager::Instance()->PlayBgm(bgmName);
  onReadyToShow();
  for (int page = 1; page <= controller.PageCount(); ++page) {
    // Page 1 was prepared before onReadyToShow, so that its background is already set when the
    // owner reveals the screen.
    if (page > 1) co_await controller.ToPageInitializeAsync(page);
    co_await controller.FrameInAsync(true);
    co_await controller.PlayPageAsync(page);
    co_await controller.FrameOutAsync(true);
  }
  Close();
}

void DuoDialoguePlayLauncher::Close() {
  // Cleared before the callback, so that onClosed can start the next dialogue; Play would ignore
  // it otherwise.
  isPlaying = false;
  if (previousBgmName.empty())
    AudioManager::Instance()->StopBgm(AudioManager::bgm_fade_time);
  else
    AudioManager::Instance()->PlayBgm(std::exchange(previousBgmName, ""));
  std::invoke(Callback<>(onClosed));  // calls a copy, because the owner may set the callback for the next dialogue
}

void DuoDialoguePlayLauncher::CloseDialoguePrefab() { duoDialogueInstance->HideUI(); }

void DuoDialoguePlayLauncher::Describe(Description& d) {
  using T = DuoDialoguePlayLauncher;
  d.Members<&T::duoDialogueInstance, &T::sortingOrderBase>();
}

}  // namespace DuoDialogue
