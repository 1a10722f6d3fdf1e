// The titles that players earn by playing. They are checked after each call. Call::Progress and Call::Reach keep their
// tallies.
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

void RaiseTally(Call& call, IraiType type, int64_t to);

}  // namespace Server
