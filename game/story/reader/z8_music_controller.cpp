/*
 * Sends each music command to the Play overload for its type. Skipping still starts and stops the
 * music, so the right track is playing where the skip ends, but leaves out sounds and voices.
 */
#include "story/reader/z8_music_controller.h"

#include "resources/audio_manager.h"
#include "story/reader/z8_story_scene_controller.h"

using Manager::AudioManager;

namespace story {

static const KnownComponent<Z8MusicController> knownZ8MusicController;

void Z8MusicController::PlayCommand(const Command& command) {
  using C = Commands;
  // A new command type needs an entry here and its own overload of Play.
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
  // Only the latest sound is remembered, so StopSE can't reach an earlier one that is still
  // playing.
  AudioManager::Instance()->PlaySe(sound.filename, {*this, [this](AudioSource& source) { lastSe = source; }});
}

void Z8MusicController::Play(const Commands::StopSE& stop) {
  if (!lastSe || !lastSe->IsPlaying()) return;
  TweenTo(*lastSe, &AudioSource::Volume, &AudioSource::SetVolume, 0, stop.time);
  // Destroyed after the same time as the fade takes, so the sound isn't cut off before it is
  // silent.
  Destroy(*lastSe, stop.time);
}

void Z8MusicController::Play(const Commands::Voice& voice) {
  if (!Player().fast_mode && Player().IsVoice()) AudioManager::Instance()->PlayVoice(voice.filename);
}

}  // namespace story
