#include "story/reader/small_controllers.h"

#include "core/text.h"
#include "engine/templates/templates.h"
#include "resources/audio_manager.h"
#include "story/reader/mission_views.h"
#include "story/reader/z8_story_scene_controller.h"

using Manager::AudioManager;

namespace story {

static const KnownComponent<Z8MusicController> knownMusic;
static const KnownComponent<Z8OtherController> knownOther;
static const KnownComponent<Z8TitleController> knownTitle;

static Z8StorySceneController& Player() { return *Z8StorySceneController::Instance(); }

// ---- sound

void Z8MusicController::PlayCommand(const Command& command) {
  using C = Commands;
  Dispatch<C::BGMPlay, C::BGMStop, C::SE, C::StopSE, C::Voice>(command, [this](const auto& one) { Play(one); });
}

void Z8MusicController::PlayCommandOnSkip(const Command& command) {
  command.Visit<Commands::BGMPlay, Commands::BGMStop>([this](const auto& one) { Play(one); });
}

void Z8MusicController::Play(const Commands::BGMPlay& music) {
  AudioManager::Instance()->PlayBgm(music.filename, {}, music.time);
}

void Z8MusicController::Play(const Commands::BGMStop& stop) { AudioManager::Instance()->StopBgm(stop.time); }

void Z8MusicController::Play(const Commands::SE& sound) {
  if (Player().fast_mode) return;
  AudioManager::Instance()->PlaySe(sound.filename, {*this, [this](AudioSource& source) { lastSe = source; }});
}

void Z8MusicController::Play(const Commands::StopSE& stop) {
  if (!lastSe || !lastSe->IsPlaying()) return;
  TweenTo(*lastSe, &AudioSource::Volume, &AudioSource::SetVolume, 0, stop.time);
  Destroy(*lastSe, stop.time);
}

void Z8MusicController::Play(const Commands::Voice& voice) {
  if (!Player().fast_mode && Player().IsVoice()) AudioManager::Instance()->PlayVoice(voice.filename);
}

// ---- waits

Task<> Z8OtherController::PlayWaitCommand(Command command) {
  if (const auto* wait = command.As<OtherCommandType::Wait>()) {
    co_await Seconds(ParseFadeTime(wait->time));
  } else if (command.As<OtherCommandType::Touch>()) {
    Player().touched = false;
    Player().need_wait = true;
  } else if (command.As<OtherCommandType::EndScript>()) {
    Player().skip_flag = true;
  } else {
    command.LogUnregistered();
  }
}

// ---- titles

std::string TitleText(std::string_view title) { return Strings::Replace(title, "<br>", "\n"); }

void StoryTitleObj::Describe(Description& d) {
  using T = StoryTitleObj;
  d.Members<&T::title_text, &T::subtitle_text, &T::canvas_group>();
}

void Z8TitleController::Init() {
  if (card) Destroy(card->object);  // of a play that was stopped
}

Task<> Z8TitleController::PlayWaitCommand(Command command) {
  constexpr double fadeTime = 0.6, holdTime = 1.8;
  const auto* show = command.As<TitleCommandType::Show>();
  if (!show) co_return command.LogUnregistered();
  card = Instantiate<StoryTitleObj>(&object);
  card->title_text->SetText(TitleText(show->title));
  card->subtitle_text->SetText(show->subTitle);
  CanvasGroup& group = *card->canvas_group;
  group.SetAlpha(0);
  Sequence(*card).Append(FadeTo(group, 1, fadeTime)).Wait(holdTime).Append(FadeTo(group, 0, fadeTime));
  co_await Seconds(fadeTime + holdTime + fadeTime);
  Destroy(card->object);
}

void Z8TitleController::FadeMissionHeader() {
  constexpr double fadeTime = 0.7;
  if (!headerObj) return;
  FadeTo(*headerObj->bodyCanvas, 0, fadeTime).OnComplete([header = headerObj] { Destroy(header->object); });
}

}  // namespace story
