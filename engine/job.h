// The engine's side of started work; see task.h.
#pragma once

#include "engine/ref.h"
#include "engine/task.h"

class JobList;

// One started task with all that it awaits.
class Job : public std::enable_shared_from_this<Job> {
 public:
  enum class Ends { WhenHidden, WhenDestroyed };
  // home: the list that keeps the job until its end, and stops it when the list is destroyed.
  static Work Start(Task<> task, JobList& home, const Component* owner, Ends ends, const CancelToken& cancel = {});
  static Job* Running();  // returns the innermost running job, or null

  void Resume(std::coroutine_handle<> frame, TaskState& state);
  void Finish(Wait& wait);  // resumes the task of a wait: at once, or after the current run if this job is running
  void Forget(Wait& wait) { std::erase(ready_, &wait); }
  void Stop();

  TaskState* current = nullptr;  // the coroutine that runs or ran last

 private:
  friend class JobList;
  friend class Work;
  friend Work StartChild(Task<> task);
  Job(Task<> task, JobList& home, const Component* owner, Ends ends);
  void Settle();
  void LogError() const;

  std::optional<Task<>> task_;
  JobList* home_;  // null once the list is destroyed
  Ref<const Component> owner_;
  Ends ends_;
  std::vector<Wait*> ready_;
  bool running_ = false;
  bool stopping_ = false;
};

// The work of one object, of a TaskScope or of the world; all of it stops with its list.
class JobList {
 public:
  ~JobList();
  void Add(std::shared_ptr<Job> job) { jobs_.push_back(std::move(job)); }
  void Remove(const Job& job);
  void StopAll();
  void StopHidden();                        // stops the routines, because their object is hidden
  void StopOf(const Component& component);  // stops all work that this component started

 private:
  void StopWhere(const std::function<bool(const Job&)>& matches);
  std::vector<std::shared_ptr<Job>> jobs_;
};

// Waits that are polled once in every round of their phase, in the order in which they began.
class FrameWaits {
 public:
  void BeginRound() { ++round_; }
  void Run();  // ends the waits that are over; a wait that begins in this round is first polled in the next
  void Add(FrameWait& wait);
  void Remove(FrameWait& wait);

 private:
  FrameWait *first_ = nullptr, *last_ = nullptr, *next_ = nullptr;
  int64_t round_ = 0;
};
