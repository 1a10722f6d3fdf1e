// The titles that play earns. Call::Progress and Call::Reach keep their tallies.
#pragma once

#include "data/tasks/irai_table.h"
#include "server/base/call.h"

namespace Server {

struct TitleTallies {
  static constexpr auto savedAs = "titles";
  bool isOff = false;  // for walks that are about something else
  std::map<IraiType, int> counts;
};

void RaiseTally(Call& call, IraiType type, int64_t to);  // and grants what that earns

}  // namespace Server
