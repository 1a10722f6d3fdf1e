/*
 * Builds the drawn practice stage and the rival lists from replies; the limited pick extends the
 * practice pick, so both parse and search their rivals with the same code.
 */
#include "data/forging/picks.h"

#include "core/json.h"
#include "data/master/rows.h"
#include "data/reply.h"

namespace Forging {

ForgingPracticeStagePick::ForgingPracticeStagePick(const Json& reply)
    : stage(Environment::Read(reply["stage"])), forging_drop_group_id(reply.Int("forging_drop_group_id")) {}

ForgingPracticeRivalPick::ForgingPracticeRivalPick(const Json& reply)
    : rival_list(Reply::ToList(reply["rival_list"].Items(), Rival::Read)) {}

const Rival* ForgingPracticeRivalPick::Find(int no) const { return Manager::FindRow(rival_list, &Rival::no, no); }

}  // namespace Forging

namespace Manager {

ForgingLimitedRivalPickInfo::ForgingLimitedRivalPickInfo(const Json& reply) : ForgingPracticeRivalPick(reply) {
  // Without the key the rating stays empty, which keeps a rating that wasn't sent apart from a
  // rating of 0.
  if (reply.Has("debug_self_ave_base_pt")) debugSelfAveBasePt = reply.Int("debug_self_ave_base_pt");
}

}  // namespace Manager
