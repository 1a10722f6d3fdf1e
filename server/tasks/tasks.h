// How far a player is with each task. Call::Progress and Call::Reach move them.
#pragma once

#include "data/tasks/irai_table.h"
#include "server/base/call.h"

namespace Server {

struct TaskProgress {
  enum Status { Doing, Complete, Received };
  Status status = Doing;
  int progress = 0;
  DateTime period;  // the day or week that it counts for
};

using TaskInfo = IraiTable::Info;

int TaskId(const TaskInfo& task);  // the two halves of its unique id
int TaskNo(const TaskInfo& task);

std::vector<const TaskInfo*> OpenTasks(const Call& call);       // all that have not ended
TaskProgress& StateOf(const Call& call, const TaskInfo& task);  // begins anew with each day or week of those tabs
Json TaskReply(const Call& call, const TaskInfo& task);         // an entry of "tasks" or "!task"

}  // namespace Server
