// EpisodeResources: an episode's script, and what it shows and plays, loaded for as long as it lasts.
#pragma once

#include "data/training/run_values.h"
#include "engine/task.h"
#include "story/script/story_info.h"

namespace Ikusei {

class IkuseiDataManager;

bool IsPlayVoice();  // the player wants to hear stories

class EpisodeResources {
 public:
  // Nothing, after an error in the log, for a script that can't be had or read.
  static Task<std::optional<story::StoryInfo>> GetStoryInfo(IkuseiDataManager& data, IkuEpiId id);

  Task<> LoadEpisodeResource(const story::StoryInfo& info);  // only what isn't loaded yet ...
  void UnLoadEpisodeResource();                              // ... and so only that is let go

 private:
  std::vector<std::string> loadObjectNameList, loadSpriteNameList;
};

}  // namespace Ikusei
