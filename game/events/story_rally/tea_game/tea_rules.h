// The rules of the tea minigame: how the tea is judged, and which talk is played before it.
#pragma once

#include "data/events/story_rally/rally_tables.h"

namespace StoryRally {

// All values are shares of the cup, from 0 to 1.
struct TeaBands {
  float successFrom = 0, successTo = 0;
  float greatFrom = 0, greatTo = 0;
};
TeaBands BandsAround(float middle);
StoryRallyMiniGameRank Judge(float level, const TeaBands& bands);

// Chooses a random talk of a group. None is repeated before all have been played.
class TalkChooser {
 public:
  std::string Choose(const std::vector<std::string>& names);

 private:
  std::vector<std::string> played;
};

}  // namespace StoryRally
