// EpisodeResources: loads an episode's script, pictures and sounds for as long as the episode lasts.
#pragma once

#include "data/training/run_values.h"
#include "engine/task.h"
#include "story/script/story_info.h"

namespace Ikusei {

class IkuseiDataManager;

bool IsPlayVoice();  // whether the player wants to hear the voices in stories

class EpisodeResources {
 public:
  // None, with an error in the log, if the script can't be loaded or read.
  static Task<std::optional<story::StoryInfo>> GetStoryInfo(IkuseiDataManager& data, IkuEpiId id);

  Task<> LoadEpisodeResource(const story::StoryInfo& info);  // loads what isn't loaded yet ...
  void UnLoadEpisodeResource();                              // ... and unloads only that

 private:
  std::vector<std::string> loadObjectNameList, loadSpriteNameList;
};

}  // namespace Ikusei
