// Which stories a player has unlocked, read and marked as favourites.
#pragma once

#include <set>

#include "data/stories/story_to_read_info.h"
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
    int unlocked = 0, rankExp = 0;  // how many, and the experience that opens some
    bool operator==(const Known&) const = default;
    MemberList<&Known::unlocked, &Known::rankExp> members;
  };

  std::map<StoryType, Ids> unlocked, read;  // for good
  std::map<StoryType, Ids>
      ofFormerTurns;                // of the kinds that are withheld while their event runs: those unlocked before
  std::map<StoryType, Ids> lent;    // beside those of the running campaigns: readable, but not paid
  std::map<int, int> keyExpStart;   // the rank experience when each group of main stories became the next to open
  Ids recommended;                  // event stories that the welcome campaign lends
  std::vector<Favorite> favorites;  // the oldest first
  std::vector<float> sharedParts;   // of the main story, whose reward for sharing was received
  Known known;                      // to the client, by the last reply
  MemberList<&Stories::unlocked, &Stories::read, &Stories::ofFormerTurns, &Stories::lent, &Stories::keyExpStart,
             &Stories::recommended, &Stories::favorites, &Stories::sharedParts, &Stories::known>
      members;
};
extern template const SavedState savedState<Stories>;

bool UnlockStory(const Call& call, StoryType type, int id);  // false: it was unlocked already
void NoteFormerStories(const Call& call);                    // when a new event begins: those of events stay readable
void UnlockEarnedStories(const Call& call);                  // without announcing them
Stories::Ids LentStories(const Call& call, StoryType type);  // those that the player doesn't own anyway
bool WasLent(const Call& call, StoryType type, int id);      // by any campaign that has begun
Json ScenarioStatus(const Call& call);                       // "scenario_status"; first unlocks what is earned

}  // namespace Server
