// The titles that players earn by playing. After each call the server grants those that are due. Call::Progress and
// Call::Reach count for them.
#pragma once

#include "data/tasks/irai_table.h"
#include "server/base/call.h"

namespace Server {

struct TitleTallies {
  static constexpr auto savedAs = "titles";
  bool isOff = false;  // no titles, for walks that test something else
  std::map<IraiType, int> counts;
  MemberList<&TitleTallies::isOff, &TitleTallies::counts> members;
};

void RaiseTally(Call& call, IraiType type, int64_t to);  // does nothing if the tally is higher already

}  // namespace Server
