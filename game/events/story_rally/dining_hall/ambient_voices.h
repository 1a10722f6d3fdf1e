// AmbientVoices: what is heard from the other tables, now and then.
#pragma once

#include <map>

#include "data/events/story_rally/dining_hall_tables.h"
#include "engine/component.h"

namespace StoryRally {

class AmbientVoices {
 public:
  using Info = Manager::EventStoryRallyCookingAmbientVoiceTable::Info;
  void SetVoices(std::vector<Info> voices) { this->voices = std::move(voices); }

  void Play(Component& owner);  // the hall's sound, and voices
  void Stop();                  // the voices; then the music of a meal
  // One that was picked is left out of the next picks, as often as its row says.
  const Info* PickVoice();

 private:
  Task<> PlayVoices();

  std::vector<Info> voices;
  std::map<std::string, int> excluded;  // for so many more picks
  Work loop;
};

}  // namespace StoryRally
