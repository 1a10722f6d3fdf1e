// Which stories a player has unlocked, read and marked as favourites.
#pragma once

#include <set>

#include "data/story_to_read_info.h"
#include "server/base/call.h"

namespace Server {

struct Stories {
  static constexpr auto savedAs = "stories";
  using Ids = std::set<int>;
  struct Favorite {  // ToJson gives what clients read
    StoryType type{};
    int id = 0;
    bool operator==(const Favorite&) const = default;
  };

  std::map<StoryType, Ids> unlocked, read;  // for good
  std::map<StoryType, Ids> lent;            // by campaigns: readable, but not paid
  std::vector<Favorite> favorites;          // the oldest first
  std::vector<float> sharedParts;           // of the main story, whose reward for sharing was received
};

bool UnlockStory(const Call& call, StoryType type, int id);  // false: it was unlocked already
Json ScenarioStatus(const Call& call);  // "scenario_status"; first unlocks the main stories that rank and time allow

}  // namespace Server
