/*
 * Performs a story script, one command after another. Initialize fetches and reads the script,
 * empties the stage and loads the files that the script needs. Play then steps through it and
 * waits for each command, so the commands themselves set the pace; PlayCommand hands them to the
 * models, the chat, the effects or PlaySound according to their type.
 */
#include "engine/motion/tween.h"
#include "engine/time.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"
#include "specialvoice/scene/special_voice_chat.h"
#include "specialvoice/scene/special_voice_models.h"
#include "specialvoice/scene/special_voice_players.h"
#include "story/importer.h"
#include "story/script/cursor.h"
#include "story/stage/z8_effect_controller.h"

using Manager::AudioManager;
using Manager::ResourceManager;
using ScenarioPlayer = SpecialVoiceScenarioPlayer;
namespace Types = story::MainCommandTypes;

static const KnownComponent<ScenarioPlayer> knownScenarioPlayer;

// Always downloads the script, so that corrections take effect at once.
Task<bool> ScenarioPlayer::Initialize(Voice voice) {
  const std::string file = voice.scenario_file_name + std::string(story::scriptExtension);
  Debug::Log(file);
  const auto bytes = co_await ResourceManager::Instance()->GetScriptAsync(file, true, true);
  Debug::LogFormat("story_data.Length:{}", bytes ? bytes->size() : 0);
  // A failed download and an unreadable script both give nullopt and share the error path below.
  // storyInfo is replaced only after that check.
  auto story = bytes ? story::StoryToolScriptImporter(*bytes).LoadScript(false) : std::nullopt;
  if (!story) {
    story::ReportUnreadableScript();
    co_return false;
  }
  storyInfo = std::make_shared<story::StoryInfo>(std::move(*story));

  effects->Init();
  // Looks the model up on each call instead of handing over pointers, since the script's commands
  // create and remove models.
  effects->GetCharaModelController = [this](const std::string& name) { return models->FindModel(name); };
  // The stage has to be empty before the script's first Show. A single model is merely faded out
  // within a frame and keeps its place; several are removed, so that Show creates them at the
  // script's positions.
  models->Characters.size() < 2 ? co_await models->Fade(0, Time::Delta()) : co_await models->AllClose();
  co_await ResourceManager::Instance()->LoadMultipleByListAsync(story::FilesOf(*storyInfo, true));
  co_return true;
}

Task<> ScenarioPlayer::Play() {
  constexpr double openingTime = 0.4;
  co_await Seconds(openingTime);
  // The copy keeps the script alive for the cursor, even if storyInfo is replaced meanwhile.
  const auto story = storyInfo;
  story::FrameBudget budget;
  for (story::StoryCursor cursor(*story); cursor.Step();) {
    // Many commands return without waiting. The budget spreads a long run of them over several
    // frames instead of holding up a single one.
    if (budget.IsSpent()) co_await NextFrame();
    if (cursor.Object().As<story::OtherCommandType::EndScript>()) co_return;
    if (cursor.Object()) co_await PlayCommand(cursor.Current().CommandType, cursor.Object());
  }
}

// Ignores the script's background and music, since the player has chosen their own.
Task<> ScenarioPlayer::PlayCommand(std::string type, story::Command command) {
  // A Wait is recognised by its object, whatever its type says, unless a branch above has taken
  // it. Touch is passed over without a log entry, so the script runs on without a tap.
  if (type == Types::Layered2D)
    co_await models->PlayWaitCommand(command);
  else if (type == Types::Chat)
    co_await chat->PlayWaitCommand(command);
  else if (type == Types::Effect)
    co_await effects->PlayWaitCommand(command);
  else if (type == Types::Music)
    PlaySound(command);
  else if (const auto* wait = command.As<story::OtherCommandType::Wait>())
    co_await Seconds(wait->time);
  else if (type == Types::Other && !command.As<story::OtherCommandType::Touch>())
    command.LogUnregistered();
}

void ScenarioPlayer::PlaySound(const story::Command& command) {
  using Sounds = story::MusicCommandType;
  AudioManager& audio = *AudioManager::Instance();
  // Only the latest source of each kind is remembered. StopSE therefore ends the last sound effect
  // that was started, not earlier ones that still play.
  if (const auto* sound = command.As<Sounds::SE>()) {
    audio.PlaySe(sound->filename, {*this, [this](AudioSource& source) { lastSe = source; }});
  } else if (const auto* voice = command.As<Sounds::Voice>()) {
    audio.PlayVoice(voice->filename, {*this, [this](AudioSource& source) { lastVoice = source; }});
  } else if (const auto* stop = command.As<Sounds::StopSE>()) {
    if (!lastSe || !lastSe->IsPlaying()) return;
    // The fade and the delay of Destroy use the same time, so the source disappears when it has
    // become silent.
    TweenTo(*lastSe, &AudioSource::Volume, &AudioSource::SetVolume, 0, stop->time);
    Destroy(*lastSe, stop->time);
  } else {
    command.LogUnregistered();
  }
}

void ScenarioPlayer::Silence() {
  chat->StopChatVoice();
  if (const auto voice = std::exchange(lastVoice, nullptr)) voice->Stop();
  effects->DeleteAllParticle();
}
