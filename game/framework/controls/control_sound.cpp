#include "framework/controls/control_sound.h"

#include "resources/audio_manager.h"

void PlayControlSound(Manager::CommonSE sound) {
  if (const auto& audio = Manager::AudioManager::Instance()) audio->PlaySe(sound);
}
