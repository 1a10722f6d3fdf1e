/*
 * Plays randomly picked voices one after another, with a pause after each, until Stop is called or
 * there are no voices. `voices` mustn't change while the loop runs, because it keeps a pointer to
 * the current entry across its waits.
 */
#include "events/story_rally/dining_hall/ambient_voices.h"

#include "core/random.h"
#include "engine/answer.h"
#include "engine/sound/audio_source.h"
#include "resources/audio_manager.h"

using namespace Manager;

namespace StoryRally {

void AmbientVoices::Play(Component& owner) {
  Stop();
  loop = owner.StartTask(PlayVoices(owner));
}

void AmbientVoices::Stop() {
  constexpr float fadeSeconds = 0.5f;
  // The loop ends first, so that it can't start another voice while the current one fades.
  loop.Stop();
  if (current) AudioManager::Instance()->StopAudio(current, fadeSeconds);
  current = nullptr;
}

static double SecondsAfter(const AmbientVoices::Info& voice) {
  constexpr int usualLeast = 3000, usualMost = 8000;
  const int most = std::max(voice.interval_min_ms, voice.interval_max_ms);
  Random& chance = Random::Shared();
  // The upper bound is excluded, hence the + 1. A minimum of 2000 with a maximum of 0 gives
  // exactly 2 seconds; if neither is positive, the pause is 3 to 8 seconds.
  return (most <= 0 ? chance.Int(usualLeast, usualMost + 1) : chance.Int(voice.interval_min_ms, most + 1)) / 1000.0;
}

Task<> AmbientVoices::PlayVoices(Ref<Component> owner) {
  while (const Info* voice = PickVoice()) {
    const Signal ended;
    const auto end = [ended] { ended.Give(); };
    const auto keep = [this](AudioSource& source) { current = source; };
    AudioManager::Instance()->PlayVoice(voice->voice_name, {*owner, keep}, Unowned{end}, Unowned{end});
    co_await ended;
    co_await Seconds(SecondsAfter(*voice));
  }
}

const AmbientVoices::Info* AmbientVoices::PickVoice() {
  std::vector<const Info*> candidates;
  for (const Info& voice : voices)
    if (!excluded.contains(voice.voice_name)) candidates.push_back(&voice);
  if (candidates.empty())
    for (const Info& voice : voices) candidates.push_back(&voice);
  if (candidates.empty()) return nullptr;
  const Info* const picked = candidates[size_t(Random::Shared().Int(0, int(candidates.size())))];
  // Older counts drop before the new one is added, so an exclude_count of 2 keeps a voice out of
  // exactly the next two picks. The cap below lets a single voice repeat.
  for (auto& [name, count] : excluded) --count;
  std::erase_if(excluded, [](const auto& one) { return one.second < 1; });
  if (const int count = std::min(picked->exclude_count, int(voices.size()) - 1); count > 0)
    excluded[picked->voice_name] = count;
  return picked;
}

}  // namespace StoryRally
