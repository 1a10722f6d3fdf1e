// TaskScope: the owner of tasks and callbacks in a class that is not a component, such as a presenter.
//
//   class ShopPresenter {
//     void Open() { scope.StartTask(Load()); }
//     void Buy() { Post(api, {scope, [this] { Refresh(); }}); }
//     ...
//     TaskScope scope;  // the last member: its tasks end before the other members are destroyed
//   };
#pragma once

#include "engine/job.h"

class TaskScope : public Watched {
 public:
  Work StartTask(Task<> task) { return Job::Start(std::move(task), jobs_, nullptr, Job::Ends::WhenDestroyed); }
  void StopAll() { jobs_.StopAll(); }

 private:
  JobList jobs_;
};
