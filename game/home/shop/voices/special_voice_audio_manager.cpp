/*
 * Plays a list of voice files as one sample under a single deadline, and lets a newer call end an
 * older one. PlayVoice keeps the value that trial has at its start and compares it after each
 * wait. StopVoice increments trial, so a waiting run notices the difference and returns without
 * touching the state of its successor.
 */
#include "home/shop/voices/special_voice_audio_manager.h"

#include "engine/sound/audio_source.h"
#include "engine/time.h"
#include "resources/audio_manager.h"

static const KnownComponent<SpecialVoiceAudioManager> knownSpecialVoiceAudioManager;

Task<> SpecialVoiceAudioManager::PlayVoice(std::vector<std::string> voiceNames) {
  StopVoice();
  // Read after StopVoice, which has just incremented trial; an earlier reading would make this run
  // look stopped at its first check.
  const int number = trial;
  const double deadline = Time::Now() + VOICE_PLAYBACK_TIMEOUT;
  for (const std::string& name : voiceNames) {
    // Stops a file that has loaded only after its sample was stopped.
    const auto started = [self = Ref(*this), number](AudioSource& source) {
      if (!self || self->trial != number) return source.Stop();
      self->currentVoiceAudioSource = source;
    };
    hasFileEnded = false;
    Manager::AudioManager::Instance()->PlayVoice(name, Unowned{started},
                                                 {file.Renew(), [this] { hasFileEnded = true; }});
    co_await Until([&] { return trial != number || hasFileEnded || Time::Now() >= deadline; });
    if (trial != number) co_return;
    // The deadline covers the whole sample: if the first file ends after 5 seconds, the second
    // starts at 6 and fades from 9.
    if (!hasFileEnded) co_return co_await FadeOutStopVoice(number);

    const double next = Time::Now() + DELAY_VOICE_TIME;
    // A file that ends at 8.2 seconds would put the next start at 9.2, so the sample ends at once,
    // with nothing left to fade.
    if (next >= deadline) co_return;
    co_await Until([&] { return trial != number || Time::Now() >= next; });
    if (trial != number) co_return;
  }
}

Task<> SpecialVoiceAudioManager::FadeOutStopVoice(int number) {
  for (double elapsed = 0; elapsed < fadeDuration && currentVoiceAudioSource;) {
    elapsed += Time::Delta();
    currentVoiceAudioSource->SetVolume(float(1 - elapsed / fadeDuration));
    co_await NextFrame();
    if (trial != number) co_return;
  }
  StopVoice();
}

void SpecialVoiceAudioManager::StopVoice() {
  ++trial;
  file.Cancel();
  if (const Ref<AudioSource> source = std::exchange(currentVoiceAudioSource, nullptr)) source->Stop();
}
