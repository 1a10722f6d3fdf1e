// AmbientVoices: the voices of guests who sit at other tables in the dining hall. Plays one after another, with pauses.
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

  // Plays one voice after another until Stop; `owner` must be the component that contains this object.
  void Play(Component& owner);
  void Stop();  // fades out the current voice
  // Picks a random voice. It is then left out of the next picks, as many as its row says.
  const Info* PickVoice();

 private:
  Task<> PlayVoices(Ref<Component> owner);

  std::vector<Info> voices;
  std::map<std::string, int> excluded;  // for each left-out voice, the number of picks until it may return
  Ref<AudioSource> current;
  Work loop;
};

}  // namespace StoryRally
