/*
 * Logs the file of a requested effect; CommonSE::none is passed over silently.
 */
#include "resources/audio_manager.h"

namespace Manager {

static const KnownComponent<AudioManager> known;

void AudioManager::PlaySe(CommonSE effect) {
  if (effect != CommonSE::none) Debug::LogFormat("no sound yet: {}", FileOf(effect));
}

}  // namespace Manager
