#include "framework/controls/control_sound.h"

#include "resources/audio_manager.h"

void PlayControlSound(Manager::CommonSE sound) {
  if (const auto& audio = Manager::AudioManager::Instance()) audio->PlaySe(sound);
}

// For controls of the engine, which knows no sounds: check boxes, say.
class TapSound : public Component {
 public:
  void OnPointerClick(PointerEvent&) override {
    if (object.InGroups().interactable) PlayControlSound(Manager::CommonSE::tap);
  }
};

static const KnownComponent<TapSound> knownTapSound;
