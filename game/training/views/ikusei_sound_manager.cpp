/*
 * Passes the music, sounds and voices of a run on to the AudioManager. It keeps two things between
 * calls: the last scenario music, to resume it after an episode, and the source of the current
 * voice, to stop it before another starts. Episode commands are sorted by type and end in the same
 * calls.
 */
#include "training/views/ikusei_sound_manager.h"

#include "resources/audio_manager.h"
#include "story/script/commands.h"
#include "training/services/episode_resources.h"

namespace Ikusei::IkuseiSoundManager {

using Music = story::MusicCommandType;

// Outlives accounts: what sounds.
static std::optional<Manager::CommonBGM> lastBGM;
static Ref<AudioSource> voiceSource;

static Manager::AudioManager& Audio() { return *Manager::AudioManager::Instance(); }

static void StopVoice() {
  if (voiceSource) voiceSource->Stop();
}

void PlayScenarioBGM(Manager::CommonBGM bgm) {
  lastBGM = bgm;
  Audio().PlayBgm(bgm);
}

void PlayLastScenarioBGM() {
  if (lastBGM) Audio().PlayBgm(*lastBGM);
}

void PlaySE(Manager::CommonSE se) { Audio().PlaySe(se); }
void PlaySE(std::string_view fileName) { Audio().PlaySe(fileName); }

void PlayVoice(std::string_view filename, Callback<AudioSource&> audio_callback) {
  StopVoice();
  Audio().PlayVoice(filename, Unowned{[audio_callback](AudioSource& source) {
                      SetVoiceAudioSource(source);
                      audio_callback(source);
                    }});
}

void SetVoiceAudioSource(AudioSource& source) {
  // Registering the same source again must not silence it, so only a different one stops the old
  // voice.
  if (voiceSource != &source) StopVoice();
  voiceSource = source;
}

std::string GetKakuseiSerif(MissionCharaId missionCharaId) {
  return fmt::format("missionchara_voice_{}", int(missionCharaId));
}

std::string GetRankUpSerif(CharaId charaId) { return fmt::format("voice_{}_rank_up_1", int(charaId)); }

void PlayCommand(const story::Command& command, float playSpeed) {
  // The fade scales with playSpeed: a time of 2 at 0.5 gives 1, and at 0 there is no fade.
  if (const auto* play = command.As<Music::BGMPlay>())
    return Audio().PlayBgm(play->filename, {}, play->time * playSpeed);
  if (const auto* stop = command.As<Music::BGMStop>()) return Audio().StopBgm(stop->time * playSpeed);
  if (const auto* effect = command.As<Music::SE>()) return PlaySE(effect->filename);
  const auto* voice = command.As<Music::Voice>();
  if (!voice) return command.LogUnregistered();
  if (IsPlayVoice()) PlayVoice(voice->filename);
}

void PlayCommandInBackground(const story::Command& command) {
  // Commands of unknown type still reach PlayCommand, which logs them.
  if (!command.As<Music::SE>() && !command.As<Music::Voice>()) PlayCommand(command, 0);
}

}  // namespace Ikusei::IkuseiSoundManager
