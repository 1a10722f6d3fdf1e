// What a player was paid for reaching the steps of a table: points, votes or levels that each bring a reward once. The
// table can change at any time: steps come, go and move, and give something else.
#pragma once

#include "server/base/call.h"

namespace Server {

struct Paid {  // a member of the feature's own state, so that it begins anew with that
  struct Step {
    int64_t need = 0;
    RewardGroupId group{};
    bool operator==(const Step&) const = default;
    MemberList<&Step::need, &Step::group> members;
  };
  int64_t upTo = 0;         // what the player had reached when it was last looked at
  std::vector<Step> steps;  // what was paid, as it was then
  MemberList<&Paid::upTo, &Paid::steps> members;

  // Returns the steps with a reward that are reached and were not paid yet, from the lowest to the highest, and notes
  // them as paid. Call it with each gain and at each visit: steps that are new below are due then.
  //
  // Builds before this record know only how far they have paid. That is `before`: what they save, or the count before
  // this gain. What lies between `upTo` and there was paid by such a build.
  std::vector<Step> Take(std::vector<Step> table, int64_t before, int64_t now);
};

}  // namespace Server
