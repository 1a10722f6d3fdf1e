// The player's progress with each task, which Call::Progress and Call::Reach advance.
#pragma once

#include "data/tasks/irai_table.h"
#include "server/base/call.h"

namespace Server {

struct TaskProgress {
  enum Status { Doing, Complete, Received };
  Status status = Doing;
  int progress = 0;
  DateTime period;  // the day, week or event that it counts for
  MemberList<&TaskProgress::status, &TaskProgress::progress, &TaskProgress::period> members;
};

using TaskInfo = IraiTable::Info;

int TaskId(const TaskInfo& task);  // the first half of its unique_id, "ID#NO"
int TaskNo(const TaskInfo& task);  // the second half

// A campaign's rules for the tasks of its tab. They register themselves.
struct CampaignTasks {
  struct Rules {
    bool (*isOffered)(const Call&, const TaskInfo&) = [](const Call&, const TaskInfo&) { return true; };
    DateTime (*end)(const Call&) = [](const Call&) { return DateTime::Max; };  // of both tasks and collecting rewards
    void (*collected)(Call&, const TaskInfo&) = [](Call&, const TaskInfo&) {};
  };
  CampaignTasks(IraiTab tab, Rules rules);
  static const Rules& Of(const TaskInfo& task);
};

DateTime EndOf(const Call& call, const TaskInfo& task);    // the task's end, from its row or its campaign
std::vector<const TaskInfo*> OpenTasks(const Call& call);  // all that are offered and have not ended
bool HasOnlyBeginnersTasks(const Call& call);  // the other tabs are locked until a new player has received all of them
TaskProgress StateOf(const Call& call, const TaskInfo& task);  // begins anew with each later day, week or event
TaskProgress& RenewState(Call& call, const TaskInfo& task);    // brings that state up to date, to be changed
Json TaskReply(const Call& call, const TaskInfo& task);        // an entry of "tasks" or "!task"

}  // namespace Server
