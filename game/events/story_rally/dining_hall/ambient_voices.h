// AmbientVoices: what is heard from the other tables, now and then.
#pragma once

#include <map>

#include "data/events/story_rally/dining_hall_tables.h"
#include "engine/component.h"

class AudioSource;

namespace StoryRally {

class AmbientVoices {
 public:
  using Info = Manager::EventStoryRallyCookingAmbientVoiceTable::Info;
  void SetVoices(std::vector<Info> voices) { this->voices = std::move(voices); }

  void Play(Component& owner);  // which this belongs to. One after the other, until Stop
  void Stop();                  // the last one fades
  // One that was picked is left out of the next picks, as often as its row says.
  const Info* PickVoice();

 private:
  Task<> PlayVoices(Ref<Component> owner);

  std::vector<Info> voices;
  std::map<std::string, int> excluded;  // for so many more picks
  Ref<AudioSource> current;
  Work loop;
};

}  // namespace StoryRally
