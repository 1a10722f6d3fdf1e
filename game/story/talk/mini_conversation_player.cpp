/*
 * Plays a mini conversation by stepping a cursor through the script in the task Walk. The files
 * are loaded first, then StartPlayStory sets up the cursor and starts Walk, which plays one
 * command after the other and pauses at waits and touches. A skip stops this task, shows the
 * messages up to the next touch at once and starts a new Walk from there. Both ways share the
 * cursor and resumeId, which tells where an interrupted walk has to go on.
 */
#include "story/talk/mini_conversation_player.h"

#include <set>

#include "core/contains.h"
#include "data/player/story_texts.h"
#include "engine/answer.h"
#include "engine/time.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"
#include "story/importer.h"
#include "story/talk/message_list.h"
#include "story/talk/talk_stage.h"
#include "util/debug.h"
#include "util/text.h"

using namespace Manager;
using namespace StringExtension;

namespace story {

static const KnownComponent<MiniConversationPlayer> knownMiniConversationPlayer;

using Player = MiniConversationPlayer;
using Touch = OtherCommandType::Touch;

void Player::Initialize(std::string_view messageTemplate) {
  messages->Initialize(messageTemplate);
  // The touch button is shown only during a touch command; the skip button is the one available
  // otherwise.
  TouchButton->SetActive(false);
  AnimationSkipButton->SetActive(true);
}

// Returns the number of the speaker's icon; 0 is the player.
static std::optional<int> SpeakerOf(const Z8ChatCommandType::Show& show) {
  // Only the first character of the icon text counts.
  return show.icon.empty() ? std::nullopt : IconNumber(show.icon[0]);
}

// Loads all files first: an AudioSource is available at once only for a loaded sound, and cells show only loaded icons.
Task<> Player::DownLoadStoryResources(std::shared_ptr<const StoryInfo> storyInfo, std::string place) {
  using enum ParamResourceType;
  ResourceManager& resources = *ResourceManager::Instance();
  ResourceManager::Resources sounds;
  for (const ParamResourceType kind : {Voice, SE, BGM})
    for (const std::string& name : storyInfo->GetResourceList(kind))
      sounds.emplace_back(name, ResourceManager::FileType::Object);
  co_await resources.LoadMultipleByListAsync(std::move(sounds));
  co_await resources.LoadSpritesFromSpriteAtlasAsync("minitalk_icon_sheet");
  ResourceManager::Names pictures = storyInfo->GetResourceList(Image);
  std::vector<int> speakers;
  // Looks through the chat messages in advance for their icons and speakers.
  for (const CommandInfo& info : storyInfo->Commands) {
    if (info.CommandType != MainCommandTypes::Chat) continue;
    const Command command = storyInfo->GetCommandClass(info);
    const auto* const show = command.As<Z8ChatCommandType::Show>();
    if (!show) continue;
    pictures.push_back(IconOf(*show));
    // The player, 0, and messages without a speaker are left out, and each speaker is entered
    // once: 2, 0, 1, 2 gives the list 2, 1.
    if (const int speaker = SpeakerOf(*show).value_or(0); speaker > 0 && !Contains(speakers, speaker))
      speakers.push_back(speaker);
  }
  // IconOf returns an empty name for messages without an icon, and these can't be loaded.
  std::erase(pictures, "");
  co_await resources.LoadSpritesbyListAsync(std::move(pictures));
  co_await stage->Show(std::move(place), std::move(speakers));
}

void Player::StartPlayStory(std::shared_ptr<const StoryInfo> storyInfo) {
  AudioManager::Instance()->SwitchVolume(VolumeType::General);
  // The member must be set before the cursor is made from it.
  story = std::move(storyInfo);
  cursor.emplace(*story);
  walk = StartTask(Walk());
}

// Ignores commands of other types.
bool Player::IsPlayable() const {
  const std::string& type = cursor->Current().CommandType;
  const Command& command = cursor->Object();
  if (!command ||
      (type != MainCommandTypes::Chat && type != MainCommandTypes::Music && type != MainCommandTypes::Other))
    return false;
  // The empty function does nothing; Visit is used only to learn whether the command is one of
  // these types.
  const bool isKnown = command.Visit<Z8ChatCommandType::Show, MusicCommandType::Voice, MusicCommandType::SE,
                                     OtherCommandType::Wait, Touch>([](const auto&) {});
  if (!isKnown) command.LogUnregistered();
  return isKnown;
}

Task<> Player::Walk() {
  try {
    for (FrameBudget budget; cursor->Step();) {
      // Set before the command is played and before the pause below, so a walk that is stopped
      // during either names the command that still has to be done.
      resumeId = cursor->Current().Id;
      // Commands without a wait could follow each other in one long frame; the budget spreads them
      // over several.
      if (budget.IsSpent()) co_await NextFrame();
      if (IsPlayable()) co_await PlayCommand(cursor->Object());
    }
  } catch (const std::exception& error) {
    Debug::Log(ToRed(fmt::format("ミニ会話再生中にエラーが発生しました。 error occured Command ID : {}", resumeId)));
    Debug::LogException(error);
  }
  // Also reached after an exception, so the close button still appears when a command fails.
  EndStory();
}

// The command is taken by value, so it stays in the coroutine across the waits, along with what
// the pointers below refer to.
Task<> Player::PlayCommand(Command command) {
  AudioManager& audio = *AudioManager::Instance();
  if (const auto* show = command.As<Z8ChatCommandType::Show>()) ShowMessage(*show, true);
  // The callback keeps the source, so that IsAnimating can wait for the voice and a skip can stop
  // it. Sound effects are handled in the same way.
  if (const auto* voice = command.As<MusicCommandType::Voice>(); voice && IsPlayVoice)
    audio.PlayVoice(voice->filename, {*this, [this](AudioSource& source) { _cacheVoiceSources.emplace_back(source); }});
  if (const auto* sound = command.As<MusicCommandType::SE>())
    audio.PlaySe(sound->filename, {*this, [this](AudioSource& source) { _cacheSeSources.emplace_back(source); }});
  // Cuts the time down to whole milliseconds: 1.2345 becomes 1.234 seconds.
  if (const auto* wait = command.As<OtherCommandType::Wait>()) co_await Seconds(std::trunc(wait->time * 1000) / 1000);
  if (command.As<Touch>()) co_await WaitForTouch();
}

std::string Player::IconOf(const Z8ChatCommandType::Show& show) const {
  const std::optional<int> icon = SpeakerOf(show);
  return icon && OnGetIconFileName ? OnGetIconFileName(*icon) : "";
}

void Player::ShowMessage(const Z8ChatCommandType::Show& show, bool isAnimated) {
  const MiniConversationMessageInfo message{Util::SelfNameTransForm(show.chatTitle), Util::SelfNameTransForm(show.chat),
                                            IconOf(show)};
  // Returns before stage->Speak, so messages shown by a skip don't make anyone on the stage speak.
  if (!isAnimated) return messages->ShowMessageImmediately(message);
  messages->ShowMessage(message);
  stage->Speak(SpeakerOf(show).value_or(0));
}

bool Player::IsAnimating() const {
  const auto plays = [](const Ref<AudioSource>& source) { return source && source->IsPlaying(); };
  return messages->IsAnimating() || std::ranges::any_of(_cacheVoiceSources, plays) ||
         std::ranges::any_of(_cacheSeSources, plays);
}

Task<> Player::WaitForTouch() {
  // Reset before the button appears. A tap while messages and sounds are still running is kept,
  // and then ends the wait below at once.
  _touched = false;
  TouchButton->SetActive(true);
  while (IsAnimating()) co_await NextFrame();
  // These sounds have ended, so they no longer need to be watched or stopped.
  _cacheVoiceSources.clear();
  _cacheSeSources.clear();
  // There is nothing left to skip while only the tap is awaited.
  AnimationSkipButton->SetActive(false);
  // The time limit is computed here, so it counts from the end of the animations, not from the
  // start of the command.
  co_await Until([this, end = Time::Now() + touchWaitLimit] { return _touched || Time::Now() >= end; });
  AnimationSkipButton->SetActive(true);
  TouchButton->SetActive(false);
}

void Player::TouchScreen() {
  Debug::Log(ToOrange("Tap Touch Screen"));
  _touched = true;
}

void Player::EndStory() {
  if (OnShowCloseButton) OnShowCloseButton();
  TouchButton->SetActive(false);
  AnimationSkipButton->SetActive(false);
}

// ---- interruptions

void Player::OnAnimationSkipButton() {
  Debug::Log(ToBlue("Tap Animation Skip Button"));
  if (!walk.IsRunning()) return;
  Debug::Log(ToBlue("アニメーション演出中止"));
  // The walk is stopped first, so that it can't go on while the cursor is moved. Running messages
  // are completed before the next ones are added without animation.
  walk.Stop();
  messages->CompleteAnimations();
  StopAllAudioSource();
  StartPlayStoryWithoutAnimation();
  walk = StartTask(Walk());
}

// Shows all messages up to the next touch command, and stops in front of it or at the end. An endless loop without a
// touch command ends the conversation.
void Player::StartPlayStoryWithoutAnimation() {
  // Each command can be passed once; the second visit to the same Id ends the loop.
  std::set<StoryCommandId> passed;
  for (cursor->next = resumeId; passed.insert(cursor->next).second && cursor->Step();) {
    if (!IsPlayable()) continue;
    if (const auto* show = cursor->Object().As<Z8ChatCommandType::Show>()) ShowMessage(*show, false);
    // Points the cursor back at the touch command, so that the new Walk plays it and waits there.
    if (cursor->Object().As<Touch>()) return void(cursor->next = cursor->Current().Id);
  }
  // Nothing is left to play, so the Walk started next goes on to EndStory.
  cursor->next = noCommand;
}

void Player::StopAllAudioSource() {
  AudioManager& audio = *AudioManager::Instance();
  for (const Ref<AudioSource>& source : std::exchange(_cacheVoiceSources, {})) audio.StopAudio(source, 0);
  for (const Ref<AudioSource>& source : std::exchange(_cacheSeSources, {})) audio.StopSe(source, true);
}

// Only stops the walk. EndStory isn't called from here, so OnShowCloseButton isn't either.
void Player::ForceEndStory() {
  if (walk.IsRunning()) Debug::Log(ToRed("ミニ会話再生中止"));
  walk.Stop();
}

void Player::OnDestroy() {
  // The audio manager may already be gone when the object is destroyed.
  if (const auto& audio = AudioManager::Instance()) audio->SwitchVolume(VolumeType::General);
}

void Player::Describe(Description& d) {
  d.Members<&Player::messages, &Player::stage, &Player::TouchButton, &Player::AnimationSkipButton, &Player::TouchScreen,
            &Player::OnAnimationSkipButton>();
}

}  // namespace story
