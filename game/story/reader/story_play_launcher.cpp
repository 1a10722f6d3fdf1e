#include "story/reader/story_play_launcher.h"

#include "data/data_manager.h"
#include "data/stories/story_to_read_info.h"
#include "engine/templates/templates.h"
#include "engine/widgets/canvas.h"
#include "framework/controls/back_key_binding.h"
#include "resources/audio_manager.h"
#include "story/reader/z8_story_scene_controller.h"
#include "util/debug.h"

using namespace Manager;

namespace story {

static const KnownComponent<StoryPlayLauncher> knownStoryPlayLauncher;

void StoryPlayLauncher::OnCreate() {
  if (!backKey) return Debug::LogError("[StoryPlayLauncher] backKeyが未設定のため、バックキーでスキップできない");
  backKey->SetOutside();
}

void StoryPlayLauncher::OnStart() {
  if (storyInstance && !isPlaying) CloseStoryPrefab();
}

void StoryPlayLauncher::PlayStoryRallyStory(std::string scriptName, bool isVoice, bool skipWithoutConfirm,
                                            bool stopSkipAtSelection) {
  Play({std::move(scriptName), StoryType::StoryRally, isVoice, skipWithoutConfirm, stopSkipAtSelection});
}

void StoryPlayLauncher::Play(const StoryPlayData& playData) {
  if (isPlaying) return Debug::LogWarning("[StoryPlayLauncher] 再生中のため無視する");
  if (!storyInstance) return Debug::LogError("[StoryPlayLauncher] storyInstanceを設定すること");
  if (playData.ScriptName.empty()) return Debug::LogError("[StoryPlayLauncher] scriptNameが空のため再生できない");

  DataManager& store = Store();
  store.story_to_read = {
      .story_type = playData.StoryType, .script_name = playData.ScriptName, .is_voice = playData.IsVoice};
  store.storyIsAuto = false;
  isPlaying = true;
  storyInstance->object.SetActive(true);
  storyInstance->SetSortingOrder(sortingOrderBase);
  PrepareBackdrop();
  storyInstance->onSelected = onSelected;
  previousBgmName = AudioManager::Instance()->CurrentBgmName();
  AudioManager::Instance()->SwitchVolume(VolumeType::Story);
  storyInstance->Play(playData, {*this, [this] { onReadyToShow(); }}, {*this, [this] { Close(); }});
}

void StoryPlayLauncher::PrepareBackdrop() {
  constexpr int sortingOffset = -2;
  if (backdrop) return backdrop->SetActive(true);
  backdrop = Instantiate(TemplateNamed("StoryBackdrop"), &storyInstance->object);
  backdrop->SetName("StoryBackdrop");
  backdrop->SetAsFirst();
  backdrop->Get<Canvas>()->SetOrder(sortingOrderBase + sortingOffset);
}

void StoryPlayLauncher::Close() {
  if (!isPlaying || !storyInstance) return;
  isPlaying = false;
  storyInstance->CancelPlay();
  storyInstance->onSelected = {};
  storyInstance->ChatOffButton();

  AudioManager& audio = *AudioManager::Instance();
  if (previousBgmName.empty())
    audio.StopBgm(AudioManager::bgm_fade_time);
  else
    audio.PlayBgm(std::exchange(previousBgmName, ""));
  audio.SwitchVolume(VolumeType::General);
  Store().storyIsAuto = false;
  std::invoke(Callback<>(onClosed));  // calls a copy, because the owner may set the callback for the next story
}

void StoryPlayLauncher::CloseStoryPrefab() {
  storyInstance->ClearDisplay();
  storyInstance->object.SetActive(false);
}

void StoryPlayLauncher::Describe(Description& d) {
  using T = StoryPlayLauncher;
  d.Members<&T::sortingOrderBase>();
  d.OptionalMembers<&T::storyInstance, &T::backKey>();
}

}  // namespace story
