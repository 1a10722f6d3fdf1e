// How tea is judged, and which talk goes before it.
#pragma once

#include "data/events/story_rally/rally_tables.h"

namespace StoryRally {

// All in shares of the cup.
struct TeaBands {
  float successFrom = 0, successTo = 0;
  float greatFrom = 0, greatTo = 0;
};
TeaBands BandsAround(float middle);
StoryRallyMiniGameRank Judge(float level, const TeaBands& bands);

// A shuffle bag of a group's talks: none comes again before all have been played.
class TalkChooser {
 public:
  std::string Choose(const std::vector<std::string>& names);

 private:
  std::vector<std::string> played;
};

}  // namespace StoryRally
