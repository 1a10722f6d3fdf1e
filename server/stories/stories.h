// Which stories a player has unlocked, read and marked as favourites.
#pragma once

#include <set>

#include "data/stories/story_types.h"
#include "server/base/call.h"

namespace Server {

struct Stories {
  static constexpr auto savedAs = "stories";
  using Ids = std::set<int>;
  struct Favorite {  // ToJson gives what clients read
    StoryType type{};
    int id = 0;
    bool operator==(const Favorite&) const = default;
    MemberList<&Favorite::type, &Favorite::id> members;
  };
  struct Known {
    int unlocked = 0, rankExp = 0;  // the number of unlocked stories; the rank experience, which unlocks some
    bool operator==(const Known&) const = default;
    MemberList<&Known::unlocked, &Known::rankExp> members;
  };

  std::map<StoryType, Ids> unlocked, read;  // both are permanent
  // Stories that were unlocked in former turns, for the kinds that are withheld while their event runs.
  std::map<StoryType, Ids> ofFormerTurns;
  std::map<int, int> keyExpStart;   // the rank experience when each group of main stories became the next to open
  Ids recommended;                  // event stories that the welcome campaign lends
  std::vector<Favorite> favorites;  // the oldest first
  std::vector<float> sharedParts;   // parts of the main story whose reward for sharing was received
  Known known;                      // the values that the last reply gave to the client
  MemberList<&Stories::unlocked, &Stories::read, &Stories::ofFormerTurns, &Stories::keyExpStart, &Stories::recommended,
             &Stories::favorites, &Stories::sharedParts, &Stories::known>
      members;
};
extern template const SavedState savedState<Stories>;

bool UnlockStory(Call& call, StoryType type, int id);  // returns false if the story was unlocked already
bool NoteReading(Call& call, StoryType type, int id);  // returns whether it was the first, which counts for tasks
void NoteFormerStories(Call& call);                    // when a new event begins: keeps former events' stories readable
void UnlockEarnedStories(Call& call);                  // without announcing them
Stories::Ids LentStories(const Call& call, StoryType type);  // by running campaigns, without those that the player owns
bool WasLent(const Call& call, StoryType type, int id);      // by any campaign that has begun
Json ScenarioStatus(Call& call);                             // "scenario_status"; first unlocks what is earned

}  // namespace Server
