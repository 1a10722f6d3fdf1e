/*
 * Plays music on two looping sources that take turns, so that one piece can fade out while the
 * next fades in. A request loads its clip through ResourceManager, and the callback then starts a
 * coroutine that fades and waits; a newer request for music replaces one that is still loading.
 * Effects and voices get a source of their own for each sound. Volumes go from the stored settings
 * through VolumeRateToDb to the mixer's groups. OnCreate must have added the two music sources
 * before Initialize puts them into their group.
 */
#include "resources/audio_manager.h"

#include <cmath>

#include "data/april/af2025_data.h"
#include "data/april/af_util.h"
#include "data/data_manager.h"
#include "data/items/bgm_table.h"
#include "data/player/player_main_info.h"
#include "engine/motion/tween.h"
#include "framework/windows/dialog.h"
#include "resources/request_of.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "util/servers/environment.h"
#include "util/storage/settings.h"

namespace Manager {

static const KnownComponent<AudioManager> knownAudioManager;

static ResourceManager& Resources() { return *ResourceManager::Instance(); }

// The newest request for music. A piece that is loaded too late doesn't play.
static LatestRequest& MusicRequest() { return RequestOf<AudioManager>(AudioManager::Instance()->object); }

void AudioManager::OnCreate() {
  SingletonComponent::OnCreate();
  for (Ref<AudioSource>* music : {&audioBgm, &storyBgm}) {
    *music = object.Add<AudioSource>();
    (*music)->SetLoops(true);
    (*music)->SetVolume(0);
  }
}

void AudioManager::Initialize() {
  constexpr auto general = VolumeType::General;
  // Reads the stored volumes and sets them again, which brings them to the mixer; the saving that
  // goes with it only stores the same values or, at first, the defaults.
  SetVolume(GetVolume_BGM(general), GetVolume_SE(general), GetVolume_Voice(general), general);
  audioBgm->SetGroup(MixGroup::BGM);
  storyBgm->SetGroup(MixGroup::BGM);
  World::Current().mixer->outputChanged.Add(*this, [this] { OnAudioConfigurationChanged(); });
}

// ---- music

// Fades in real time, whatever the game's speed is.
static Tween FadeVolume(AudioSource& source, float volume, float seconds) {
  // An older fade of this source has to go first, or two tweens would set its volume against each
  // other.
  KillTweensOf(source);
  return TweenTo(source, &AudioSource::Volume, &AudioSource::SetVolume, volume, seconds).SetUnscaled();
}

// Starts the piece at volume 0, so that it can fade in.
static void Begin(AudioSource& source, const Asset<AudioClip>& clip) {
  source.SetClip(clip);
  source.SetVolume(0);
  source.Play();
}

void AudioManager::PlayBgm(CommonBGM bgm, SourceCallback callback, float fadeTime) {
  // In the order of CommonBGM, whose value is the index: gacha is 2 and gives gacha_bgm. A new
  // piece must be added at the same place in both.
  static constexpr std::string_view names[] = {"title",  "home",        "gacha",   "mission", "kunren", "yakusai",
                                               "result", "ikuseistart", "central", "north",   "east",   "west",
                                               "south",  "cook",        "heion",   "dungeon"};
  PlayBgm(std::string(names[size_t(bgm)]) + "_bgm", std::move(callback), fadeTime);
}

void AudioManager::PlayBgm(BgmId id, SourceCallback callback, float fadeTime) {
  const std::string filename = Store().bgm_table->GetInfo(id, false).file_name;
  if (!filename.empty()) PlayBgm(filename, std::move(callback), fadeTime);
}

void AudioManager::PlayBgm(std::string_view filename, SourceCallback callback, float fadeTime) {
  // Runs when the clip is loaded, so a preview goes on until then. The name is copied because
  // filename may no longer be valid at that time.
  const auto play = [=, this, name = std::string(filename)](const Asset<AudioClip>& clip) {
    if (!clip) return Debug::LogWarning("BGM null");
    demo.Stop();
    isPlayingDemo = false;
    playBGMName = name;
    StartRoutine(StartMusic(clip, fadeTime, callback));
  };
  Resources().GetObject(filename, {MusicRequest().Renew(), play});
}

void AudioManager::PlayHomeBgm(SourceCallback callback, float fadeTime, bool isHomeSetting) {
  const DataManager& store = Store();
  std::string filename = store.bgm_table->GetInfo(store.main_info->bgm_id, false).file_name;
  if (filename.empty()) filename = "home_bgm";
  const auto play = [=, this] { PlayBgm(filename, callback, fadeTime); };
  isHomeSetting ? Resources().LoadObjectbyList({filename}, {MusicRequest().Renew(), play}) : play();
}

// If both sources play, in the middle of a fade, the softer one is cut off.
std::pair<AudioSource&, AudioSource&> AudioManager::FadeInAndOut() const {
  // A source that doesn't play counts as -1, below one that plays at volume 0, so a free source is
  // preferred to one in a fade. With audioBgm at 0.7 and storyBgm at 0.3, the next piece gets
  // storyBgm; if neither plays, it gets audioBgm.
  const auto heard = [](const AudioSource& source) { return source.IsPlaying() ? source.Volume() : -1; };
  if (heard(*audioBgm) > heard(*storyBgm)) return {*storyBgm, *audioBgm};
  return {*audioBgm, *storyBgm};
}

Task<> AudioManager::StartMusic(Asset<AudioClip> clip, float fadeTime, SourceCallback callback) {
  const auto plays = [&](const AudioSource& source) { return source.IsPlaying() && source.Clip()->name == clip->name; };
  // StopAudio clears currentBgm, so a piece that is fading out passes this check and can be
  // brought back.
  if (currentBgm && plays(*currentBgm)) co_return;
  isBgmFading = true;
  const auto [free, busy] = FadeInAndOut();
  const bool comesBack = plays(busy);  // the piece was just fading out, and fades in again
  AudioSource &next = comesBack ? busy : free, &former = comesBack ? free : busy;
  // A source that still plays the piece keeps its position and its present volume; starting it
  // again would jump to the beginning and to silence.
  if (!plays(next)) Begin(next, clip);
  currentBgm = next;
  FadeVolume(next, max_volume, fadeTime);
  StopAudio(former, fadeTime);
  co_await UnscaledSeconds(fadeTime);
  if (callback) callback(next);
  isBgmFading = false;
}

// Returns at once while the fade goes on. currentBgm is cleared now rather than at the end, and
// the clip is let go only when the volume has reached 0.
void AudioManager::StopAudio(const Ref<AudioSource>& source, float fadeTime) {
  if (!source || !source->IsPlaying()) return;
  if (source == currentBgm) currentBgm = nullptr;
  FadeVolume(*source, 0, fadeTime).OnComplete([source] { source->SetClip(nullptr); });
}

void AudioManager::StopBgm(float fadeTime, Callback<> callback) {
  // Without this, a piece that is still loading would start after the music was stopped.
  MusicRequest().Cancel();
  demo.Stop();
  StartRoutine(StopMusic(fadeTime, callback));
}

// Fades both sources, as either may be playing; StopAudio passes over an idle one. The callback
// waits for the whole fadeTime even if nothing played.
Task<> AudioManager::StopMusic(float fadeTime, Callback<> callback) {
  isBgmFading = true;
  StopAudio(audioBgm, fadeTime);
  StopAudio(storyBgm, fadeTime);
  co_await UnscaledSeconds(fadeTime);
  isBgmFading = false;
  if (callback) callback();
}

void AudioManager::AudioStoryInit() {
  audioBgm->SetClip(nullptr);
  storyBgm->SetClip(nullptr);
}

std::string AudioManager::CurrentBgmName() const {
  return audioBgm->IsPlaying() || storyBgm->IsPlaying() ? playBGMName : "";
}

// ---- previews

void AudioManager::PlayBgmDemo(BgmId id, float loopTime, float fadeTime) {
  const std::string filename = Store().bgm_table->GetInfo(id, true).file_name;
  const auto play = [=, this](const Asset<AudioClip>& clip) {
    if (!clip) return Debug::LogWarning("BGM null");
    playBGMName = filename;
    isPlayingDemo = true;
    demo.Stop();
    demo = StartRoutine(LoopDemo(clip, loopTime, fadeTime));
  };
  const auto get = [=, this] { Resources().GetObject(filename, {*this, play}); };
  Resources().LoadObjectbyList({filename}, {MusicRequest().Renew(), get});
}

// Repeats the piece until isPlayingDemo is false or demo is stopped. The first round fades in over
// the former music; a later one waits until the last has faded out, and 0.4 s more. With loopFade
// 1 and loopTime 10, a later round takes 1.4 + 1 + 10 = 12.4 s.
Task<> AudioManager::LoopDemo(Asset<AudioClip> clip, float loopTime, float loopFade) {
  constexpr float silence = 0.4f;
  for (bool isFirst = true; isPlayingDemo; isFirst = false) {
    const float fade = isFirst ? bgm_fade_time : loopFade;
    isBgmFading = true;
    const auto [next, former] = FadeInAndOut();
    StopAudio(former, fade);
    if (!isFirst) co_await UnscaledSeconds(fade + silence);
    Begin(next, clip);
    FadeVolume(next, max_volume, fade);
    co_await UnscaledSeconds(fade);
    isBgmFading = false;
    co_await UnscaledSeconds(loopTime);
  }
}

void AudioManager::StopBgmDemo(float fadeTime, Callback<> callback) {
  const auto end = [=, this] {
    isPlayingDemo = false;
    callback();
  };
  demo.Stop();
  StartRoutine(StopMusic(fadeTime, {MusicRequest().Renew(), end}));
}

// ---- sound effects and voices

AudioSource& AudioManager::Sound(const Asset<AudioClip>& clip, MixGroup group) {
  // Each sound gets a new source, and the caller has to see to its end: PlayOnce starts EndOnce
  // for it, while a looping effect lasts until StopSe.
  auto& source = object.Add<AudioSource>();
  source.SetClip(clip);
  source.SetGroup(group);
  source.Play();
  return source;
}

// Used to skip a sound that has just begun: played twice at once, it would only be twice as loud.
bool AudioManager::HasJustBegun(const Asset<AudioClip>& clip) const {
  constexpr double heardAsOne = 0.03;
  return std::ranges::any_of(object.GetAllInChildren<AudioSource>(), [&](const AudioSource* source) {
    return source->Clip() == clip && source->IsPlaying() && source->Time() < heardAsOne;
  });
}

void AudioManager::PlaySe(CommonSE effect) {
  if (effect != CommonSE::none) PlaySe(FileOf(effect));
}

void AudioManager::PlaySe(std::string_view filename, SourceCallback callback) {
  const auto play = [=, this](const Asset<AudioClip>& clip) {
    if (!clip) return Debug::LogWarning("SE null");
    if (callback || !HasJustBegun(clip)) PlayOnce(clip, MixGroup::SE, callback, {});
  };
  Resources().GetObject(filename, {*this, play});
}

void AudioManager::PlayLoopSe(std::string_view filename, SourceCallback callback) {
  const auto play = [=, this](const Asset<AudioClip>& clip) {
    if (!clip) return;
    AudioSource& source = Sound(clip, MixGroup::SE);
    source.SetLoops(true);
    if (callback) callback(source);
  };
  Resources().GetObject(filename, {*this, play});
}

void AudioManager::StopSe(const Ref<AudioSource>& source, bool isImmidiate) {
  if (!source) return;
  FadeVolume(*source, 0, isImmidiate ? 0 : SeStopDuration).OnComplete([source] { Destroy(*source); });
}

void AudioManager::PlayVoice(std::string_view filename, SourceCallback audio_callback, Callback<> voice_end_callback,
                             Callback<> error_callback) {
  const auto play = [=, this](const Asset<AudioClip>& clip) {
    PlayVoice(clip, audio_callback, voice_end_callback, error_callback);
  };
  Resources().GetObject(filename, {*this, play});
}

void AudioManager::PlayVoice(const Asset<AudioClip>& clip, SourceCallback audio_callback, Callback<> voice_end_callback,
                             Callback<> error_callback) {
  if (clip) return PlayOnce(clip, MixGroup::Voice, audio_callback, voice_end_callback);
  if (error_callback) error_callback();
  Debug::LogWarning("Voice null");
}

void AudioManager::StopVoice() {
  // Only stops the sources: EndOnce is still waiting for each and destroys it later.
  for (Component* one : object.Components())
    if (auto* source = dynamic_cast<AudioSource*>(one); source && source->Group() == GetMixerVoice()) source->Stop();
}

void AudioManager::PlayOnce(const Asset<AudioClip>& clip, MixGroup group, const SourceCallback& callback,
                            Callback<> endCallback) {
  AudioSource& source = Sound(clip, group);
  if (callback) callback(source);
  // The sound runs in real time but Seconds counts game time, hence the scale: at double speed, a
  // clip of 3 s waits 0.4 + 3 * 2 = 6.4 game seconds.
  StartRoutine(EndOnce(source, time_offset + clip->Length() * Time::Scale(), std::move(endCallback)));
}

Task<> AudioManager::EndOnce(Ref<AudioSource> source, double seconds, Callback<> callback) {
  co_await Seconds(seconds);
  // The callback runs even if the source was destroyed in the meantime, as by StopSe; the source
  // is tested only for its own removal.
  if (callback) callback();
  if (source) Destroy(*source);
}

// ---- volumes

namespace {

struct Channel {
  MixGroup group;
  std::string_view generalKey, storyKey;
  float missing;  // the volume until the player sets one
  int knee;       // see VolumeRateToDb
};
using namespace Util::PPKeys;
// Each default equals its knee, so until the player changes it a channel lies where the two curves
// of VolumeRateToDb meet: about -10.5 dB for bgm, -4.4 dB for se and 0 dB for voice.
constexpr Channel bgm{MixGroup::BGM, VOLUME_BGM, VOLUME_BGM_STORY, 0.15f, 15};
constexpr Channel se{MixGroup::SE, VOLUME_SE, VOLUME_SE_STORY, 0.3f, 30};
constexpr Channel voice{MixGroup::Voice, VOLUME_VOICE, VOLUME_VOICE_STORY, 0.5f, 50};

std::string_view KeyOf(const Channel& channel, VolumeType type) {
  return type == VolumeType::General ? channel.generalKey : channel.storyKey;
}
float Stored(const Channel& channel, VolumeType type) { return Util::LoadFloat(KeyOf(channel, type), channel.missing); }

void Apply(const Channel& channel, float volume, int knee) {
  World::Current().mixer->SetDecibels(channel.group, AudioManager::VolumeRateToDb(volume, knee));
}
void Set(const Channel& channel, float volume, VolumeType type) {
  Apply(channel, volume, channel.knee);
  Util::SaveFloat(KeyOf(channel, type), volume);
}

}  // namespace

float AudioManager::GetVolume_BGM(VolumeType type) { return Stored(bgm, type); }
float AudioManager::GetVolume_SE(VolumeType type) { return Stored(se, type); }
float AudioManager::GetVolume_Voice(VolumeType type) { return Stored(voice, type); }

void AudioManager::SetBGMVolume(float volume, VolumeType type) { Set(bgm, volume, type); }
void AudioManager::SetSEVolume(float volume, VolumeType type) { Set(se, volume, type); }
void AudioManager::SetVoiceVolume(float volume, VolumeType type) { Set(voice, volume, type); }
void AudioManager::SetVolume(float bgmVolume, float seVolume, float voiceVolume, VolumeType type) {
  SetBGMVolume(bgmVolume, type);
  SetSEVolume(seVolume, type);
  SetVoiceVolume(voiceVolume, type);
}

void AudioManager::SetBGMVolumeCustom(float volume, int dbMax) { Apply(bgm, volume, dbMax); }
void AudioManager::SetSEVolumeCustom(float volume, int dbMax) { Apply(se, volume, dbMax); }
void AudioManager::SetVoiceVolumeCustom(float volume, int dbMax) { Apply(voice, volume, dbMax); }

void AudioManager::SwitchVolume(VolumeType type) {
  currentType = type;
  for (const Channel& channel : {bgm, se, voice}) Apply(channel, Stored(channel, type), channel.knee);
}

float AudioManager::VolumeRateToDb(float rate, int defaultValue) {
  const float knee = float(defaultValue) / 100;
  // Written as a negation so that NaN is caught, too. A bad rate counts as 0.5, or gives 0 dB
  // directly if the knee is at least 50 percent.
  if (!(rate >= 0 && rate <= 1)) {
    Debug::LogError("VolumeRateは0~1で指定してください");
    if (knee >= 0.5f) return 0;
    rate = 0.5f;
  }
  // The logarithm of 0 would be minus infinity.
  if (rate == 0) return Mixer::silence;
  if (rate <= knee) return 20 * std::log10(2 * rate);
  // A straight line from the first curve's value at the knee to 0 dB at a rate of 1. With
  // defaultValue 15, a rate of 0.1 gives about -14 dB by the line above, 0.15 gives -10.5 dB, and
  // 0.575 gives half of that, -5.2 dB. With defaultValue 100 this isn't reached, so the divisor
  // isn't 0.
  return 20 * std::log10(2 * knee) * (1 - rate) / (1 - knee);
}

// ---- another output

static void TellOfNewOutput() {
  AfUtil::ResetTopOpenFlag();
  Dialog("確認", "機器の接続を検知しました\nタイトルへ戻ります")
      .BlueTitle()
      .Button("タイトルへ", Dialog::pink, ToScene("Title"))
      .ClosesWith(1)
      .Show();
}

void AudioManager::OnAudioConfigurationChanged() {
  if (!Util::isAndroid) return;
  if (AfUtil::HasAF2025Data() && Store().AF2025Data->Info.IsOpenTop) return TellOfNewOutput();
  // Drops the scene's cached assets first, so that PlayBgm loads the clip anew unless it is
  // permanent. If no piece has been played yet, the name is empty, and PlayBgm ends with a
  // warning.
  Resources().UnloadSceneResources();
  PlayBgm(playBGMName);
}

}  // namespace Manager
