/*
 * Plays the script of a live stream. Initialize fetches it and loads its resources, then Play
 * moves a cursor through it and passes each command to the controller or method for its kind.
 * Voiced lines, waits and questions hold the story up, while music and sounds are started and left
 * to run. Answers are kept in _conditionParamDic, where later conditions look them up to choose a
 * branch. Play needs an Initialize that returned true, as it reads _storyInfo without testing it.
 */
#include "minigames/af2025/live/stream_story_player.h"

#include "data/player/story_texts.h"
#include "engine/motion/tween.h"
#include "minigames/af2025/af2025_util.h"
#include "minigames/af2025/live/stream_story_selection_command.h"
#include "resources/audio_manager.h"
#include "resources/models/chara_model_controller.h"
#include "resources/resource_manager.h"
#include "story/importer.h"
#include "story/script/effect_names.h"
#include "story/stage/z8_effect_controller.h"
#include "story/stage/z8_image_controller.h"
#include "story/stage/z8_layered2d_story_controller.h"
#include "util/debug.h"

using namespace Manager;
using namespace story;

namespace AF2025 {

static const KnownComponent<StreamStoryPlayer> knownStreamStoryPlayer;

// ---- loading

Task<bool> StreamStoryPlayer::Initialize(std::string scriptName) {
  _storyInfo = co_await FetchScript(std::move(scriptName));
  // Without a script, nothing is loaded and the controllers stay uninitialized, so the caller has
  // to stop here.
  if (!_storyInfo) co_return false;
  co_await LoadResources();
  _layered2DStoryController->Init();
  _imageController->Init();
  _effectController->Init();
  _selectionController->Init();
  _effectController->GetCharaModelController = [this](const std::string& name) {
    return _layered2DStoryController->Find(name);
  };
  _effectController->modelLayer = _layered2DStoryController->object;
  _effectController->imageLayer = _imageController->object;
  co_return true;
}

Task<> StreamStoryPlayer::LoadResources() {
  using enum ParamResourceType;
  using FileType = ResourceManager::FileType;
  ResourceManager::Resources files;
  for (const ParamResourceType kind : {Layered2D, BGM, SE, Voice, Effect, Image})
    for (const std::string& name : _storyInfo->GetResourceList(kind))
      files.emplace_back(kind == Effect ? GetEffectName(name) : name,
                         kind == Image ? FileType::Sprite : FileType::Object);
  // Select plays this sound by itself, so it is added here rather than expected in the script's
  // own lists.
  files.emplace_back(AF2025Util::SE_CHOICE, FileType::Object);
  co_await ResourceManager::Instance()->LoadMultipleByListAsync(std::move(files));
}

// ---- playing

Task<> StreamStoryPlayer::Play() {
  cursor.emplace(*_storyInfo);
  try {
    for (FrameBudget budget; cursor->Step();) {
      // Many commands finish without waiting. This gives the frame back now and then, so that a
      // long run of them doesn't freeze the screen.
      if (budget.IsSpent()) co_await NextFrame();
      co_await PlayCommand();
    }
  } catch (const std::exception& error) {
    // An error ends the story but not the program. The stage is still cleared below, and the
    // caller sees the same as at a normal end.
    Debug::LogErrorFormat("ストーリー再生 error : {}", error.what());
  }
  ClearStage();
}

void StreamStoryPlayer::ClearStage() {
  if (_lastPlayedVoiceSource) AudioManager::Instance()->StopAudio(_lastPlayedVoiceSource, 0.25f);
  AudioManager::Instance()->StopBgm(0.5f);
  _selectionController->ClearSelection();
  _effectController->DeleteAllParticle();
  _layered2DStoryController->ClearLayered2D();
}

// Carries out the current command. Ignores commands that have no meaning in a live stream.
Task<> StreamStoryPlayer::PlayCommand() {
  const std::string& type = cursor->Current().CommandType;
  const Command command = cursor->Object();
  if (!command) co_return;
  if (type == MainCommandTypes::Image) _imageController->PlayCommand(command);
  if (type == MainCommandTypes::Layered2D) _layered2DStoryController->PlayCommand(command);
  if (type == MainCommandTypes::Effect) co_await _effectController->PlayWaitCommand(command);
  if (type == MainCommandTypes::Music) PlayMusic(command);
  if (const auto* line = command.As<Z8ChatCommandType::Show>()) co_await ChatCommandProcess(*line);
  if (const auto* wait = command.As<OtherCommandType::Wait>()) co_await Seconds(wait->time);
  if (const auto* choice = command.As<SelectionCommandType::Show>()) co_await Select(*choice);
  if (const auto* branch = command.As<ConditionCommandType::Param>()) {
    const auto answer = _conditionParamDic.find(branch->paramName);
    // Branches by the number of the answer: if the second answer was chosen, that is 1. If the
    // question never came up, the script's own value for this case, unasked, decides.
    cursor->Branch(answer == _conditionParamDic.end() ? branch->unasked : answer->second);
  }
}

Task<> StreamStoryPlayer::ChatCommandProcess(Z8ChatCommandType::Show line) {
  constexpr double _chatCommandInterval = 0.35;
  // Stored before the test for a voice, so that a silent line can also serve as the question of
  // the next choice. Such a line takes no time otherwise.
  _lastChatText = Util::SelfNameTransForm(line.chat);
  if (line.voiceName.empty()) co_return;
  AudioManager::Instance()->PlayVoice(line.voiceName,
                                      {*this, [this](AudioSource& source) { _lastPlayedVoiceSource = source; }});
  if (_lastPlayedVoiceSource) {
    for (const std::string& name : line.charaSystemName)
      if (CharaModelControllerZ8* model = _layered2DStoryController->Find(name))
        model->SetLipsAudioSource(*_lastPlayedVoiceSource);
    // Holds its own copy of the source, so a voice started later doesn't change what is waited
    // for. A source that has disappeared also ends the wait, which could otherwise last forever.
    co_await Until([source = _lastPlayedVoiceSource] { return !source || !source->IsPlaying(); });
  }
  co_await UnscaledSeconds(_chatCommandInterval);
}

// Both callbacks must be set. The first runs before the panel opens and the second after the
// answer, so the owner can clear the screen and restore it. A later question with the same
// paramName replaces the earlier answer.
Task<> StreamStoryPlayer::Select(SelectionCommandType::Show choice) {
  SelectionStartCallback();
  const int answer = co_await _selectionController->PlayWaitCommand(choice, _lastChatText);
  AF2025Util::PlaySe(AF2025Util::SE_CHOICE);
  SelectionCallback(answer, choice.Messages()[answer]);
  _conditionParamDic[choice.paramName] = answer;
}

// ---- sound

void StreamStoryPlayer::PlayMusic(const Command& command) {
  AudioManager& audio = *AudioManager::Instance();
  if (const auto* music = command.As<MusicCommandType::BGMPlay>()) audio.PlayBgm(music->filename, {}, music->time);
  if (const auto* end = command.As<MusicCommandType::BGMStop>()) audio.StopBgm(end->time);
  // Unlike the voice of a line, this one doesn't hold up the story or move a character's lips.
  if (const auto* voice = command.As<MusicCommandType::Voice>()) audio.PlayVoice(voice->filename);
  if (const auto* sound = command.As<MusicCommandType::SE>())
    audio.PlaySe(sound->filename, {*this, [this](AudioSource& source) { _lastPlayedSeSource = source; }});
  // Applies to the sound effect that was started last, and does nothing if there has been none.
  if (const auto* end = command.As<MusicCommandType::StopSE>(); end && _lastPlayedSeSource)
    audio.StopAudio(_lastPlayedSeSource, end->time);
}

void StreamStoryPlayer::Describe(Description& d) {
  using T = StreamStoryPlayer;
  d.Members<&T::_layered2DStoryController, &T::_effectController, &T::_imageController, &T::_selectionController>();
}

}  // namespace AF2025
