// AudioManager: music, sound effects and voices by name, and the player's three volumes.
//
//   AudioManager::Instance()->PlayBgm(CommonBGM::home);
//   AudioManager::Instance()->PlaySe("door_se", {*this, [this](AudioSource& source) { door = source; }});
//
// The source that a callback gets is destroyed some time after its sound has ended: keep it in a Ref.
#pragma once

#include "engine/sound/audio_source.h"
#include "util/common_se.h"
#include "util/ids.h"
#include "util/singleton_component.h"

namespace Manager {

enum class CommonBGM : int32_t {  // "home" plays "home_bgm"
  title,
  home,
  gacha,
  mission,
  kunren,
  yakusai,
  result,
  ikuseistart,
  central,
  north,
  east,
  west,
  south,
  cook,
  heion,
  dungeon,
};
enum class VolumeType : int32_t { General, Story };  // the player sets the volumes of stories separately

class AudioManager : public SingletonComponent<AudioManager> {
 public:
  using SourceCallback = Callback<AudioSource&>;
  static constexpr float bgm_fade_time = 0.7f, SeStopDuration = 0.3f;
  static constexpr float time_offset = 0.4f;  // the seconds for which a source outlives its sound
  static constexpr float max_volume = 1;      // the volume of a source that has faded in

  void Initialize();  // once, at the start

  // ---- music: a piece loops until it fades into the next.
  // The callback runs after the fade. It doesn't run if the piece plays already.
  void PlayBgm(std::string_view filename, SourceCallback callback = {}, float fadeTime = bgm_fade_time);
  void PlayBgm(CommonBGM bgm, SourceCallback callback = {}, float fadeTime = bgm_fade_time);
  void PlayBgm(BgmId id, SourceCallback callback = {}, float fadeTime = bgm_fade_time);
  // Plays the piece that the player has chosen for the home screen. isHomeSetting: shows the loading window until the
  // piece is loaded.
  void PlayHomeBgm(SourceCallback callback, float fadeTime, bool isHomeSetting);
  void StopBgm(float fadeTime, Callback<> callback = {});
  void StopAudio(const Ref<AudioSource>& source, float fadeTime);
  void AudioStoryInit();               // stops the music at once, before a story
  std::string CurrentBgmName() const;  // empty in silence
  bool IsBgmFading() const { return isBgmFading; }

  // ---- previews: they repeat the beginning of a piece
  void PlayBgmDemo(BgmId id, float loopTime, float fadeTime);
  void StopBgmDemo(float fadeTime, Callback<> callback);
  bool IsPlayingDemo() const { return isPlayingDemo; }

  // ---- sound effects
  void PlaySe(CommonSE effect);
  void PlaySe(std::string_view filename, SourceCallback callback = {});
  void PlayLoopSe(std::string_view filename, SourceCallback callback);  // until StopSe
  void StopSe(const Ref<AudioSource>& source, bool isImmidiate);        // isImmidiate: without fading out
  static std::string_view GetSENameByEnum(CommonSE effect) { return FileOf(effect); }

  // ---- voices
  void PlayVoice(std::string_view filename, SourceCallback audio_callback = {}, Callback<> voice_end_callback = {},
                 Callback<> error_callback = {});
  void PlayVoice(const Asset<AudioClip>& clip, SourceCallback audio_callback = {}, Callback<> voice_end_callback = {},
                 Callback<> error_callback = {});
  void StopVoice();  // voice_end_callback still runs, at the time at which the voice would have ended
  static constexpr MixGroup GetMixerVoice() { return MixGroup::Voice; }

  // ---- volumes, from 0 to 1. The setters save them for the next start; ...Custom and SwitchVolume only apply them
  static float GetVolume_BGM(VolumeType type);
  static float GetVolume_SE(VolumeType type);
  static float GetVolume_Voice(VolumeType type);
  void SetVolume(float bgmVolume, float seVolume, float voiceVolume, VolumeType type);
  void SetBGMVolume(float volume, VolumeType type);
  void SetSEVolume(float volume, VolumeType type);
  void SetVoiceVolume(float volume, VolumeType type);
  // dbMax: the percentage up to which the loudness grows evenly with the volume, as defaultValue in VolumeRateToDb.
  void SetBGMVolumeCustom(float volume, int dbMax);
  void SetSEVolumeCustom(float volume, int dbMax);
  void SetVoiceVolumeCustom(float volume, int dbMax);
  void SwitchVolume(VolumeType type);
  VolumeType CurrentType() const { return currentType; }
  // Converts a volume from 0 to 1 to decibels. Up to defaultValue percent the loudness grows evenly with the volume;
  // from there on the decibels rise evenly to 0.
  static float VolumeRateToDb(float rate, int defaultValue);

  void OnCreate() override;
  // The sound's output has changed, as when headphones are connected: the music starts anew. In the April game of 2025
  // this leads to the title instead.
  void OnAudioConfigurationChanged();

 private:
  Task<> StartMusic(Asset<AudioClip> clip, float fadeTime, SourceCallback callback);
  Task<> StopMusic(float fadeTime, Callback<> callback);
  Task<> LoopDemo(Asset<AudioClip> clip, float loopTime, float loopFade);
  std::pair<AudioSource&, AudioSource&> FadeInAndOut() const;  // the source for the next music, and the other one
  AudioSource& Sound(const Asset<AudioClip>& clip, MixGroup group);
  bool HasJustBegun(const Asset<AudioClip>& clip) const;
  void PlayOnce(const Asset<AudioClip>& clip, MixGroup group, const SourceCallback& callback, Callback<> endCallback);
  Task<> EndOnce(Ref<AudioSource> source, double seconds, Callback<> callback);

  Ref<AudioSource> audioBgm, storyBgm;
  Ref<AudioSource> currentBgm;  // the source that fades in or plays; null once it has been told to stop
  std::string playBGMName;      // the latest piece's name
  bool isPlayingDemo = false, isBgmFading = false;
  Work demo;
  VolumeType currentType{};
};

}  // namespace Manager
