// Disasters are monsters that the player meets on training runs, and fights with a party of ten. One stays for an hour,
// and keeps its damage from battle to battle; others may wait behind it.
#pragma once

#include "server/mission/stage.h"

namespace Server {

struct Disasters {
  static constexpr auto savedAs = "met_disasters";
  struct Standing {
    int rank = 0, level = 0;
    int hp = 0, maxHp = 0;
    std::vector<int> hpHistory;  // at the start, then after each battle
    MissionStage stage;
    DateTime until;
    MemberList<&Standing::rank, &Standing::level, &Standing::hp, &Standing::maxHp, &Standing::hpHistory,
               &Standing::stage, &Standing::until>
        members;
  };
  std::optional<Standing> standing;
  std::vector<int> chain;  // the ranks of the disasters that automatic training has left
  int chainIndex = 0;      // the standing disaster's place in the chain, from 1
  int strength = 0;        // of new disasters: grows with each victory, and falls when one is given up
  int bestScore = 0;
  std::map<int, int> won;  // by rank
  std::map<EventId, int> wonInEvents;
  MemberList<&Disasters::standing, &Disasters::chain, &Disasters::chainIndex, &Disasters::strength,
             &Disasters::bestScore, &Disasters::won, &Disasters::wonInEvents>
      members;
};
extern template const SavedState savedState<Disasters>;

enum class Chain : bool { No, Yes };
// Lets the player meet a disaster of the first rank now. With Chain::Yes the other ranks follow one after another.
void Raise(Call& call, std::vector<int> ranks, Chain chain = Chain::No);
void CalmDisasters(Call& call);                          // ends all of the player's disasters
Disasters::Standing* StandingDisaster(Call& call);       // null when there is none, or time is up
void ReplyStanding(Call& call, const std::string& key);  // replies the standing disaster at this path, if any
void RaiseNext(Call& call);  // raises the next disaster of the chain; after the last one none stands

// The ingredients that a beaten disaster drops; none outside an event of disasters.
std::vector<RewardInfo> DisasterIngredients(const Call& call);

}  // namespace Server
