/*
 * Runs coroutines as jobs and keeps each in a list until it ends or is stopped. Start puts the job
 * on its list and runs it until it first waits; when a wait is over, Finish resumes its coroutine,
 * at once or from the queue of the run under way. A run ends in Settle, which takes a finished or
 * stopped job off its list and destroys its task. FrameWaits is a linked list of waits whose
 * conditions are polled round by round.
 */
#include "engine/job.h"

#include "engine/component.h"
#include "engine/guard.h"
#include "engine/world.h"

static Job* running = nullptr;

Job* Job::Running() { return running; }

Job::Job(Task<> task, JobList& home, const Component* owner, Ends ends)
    : task_(std::move(task)), home_(&home), owner_(owner), ends_(ends) {}

Work Job::Start(Task<> task, JobList& home, const Component* owner, Ends ends, const CancelToken& cancel) {
  const std::shared_ptr<Job> job(new Job(std::move(task), home, owner, ends));
  home.Add(job);
  TaskState above{.job = job.get(), .cancel = cancel};
  TaskState& state = job->task_->frame_.promise();
  state.EnterFrom(above);
  job->Resume(job->task_->frame_, state);
  return Work(job);
}

void Job::Resume(std::coroutine_handle<> frame, TaskState& state) {
  // Settle may drop the list's reference to this job, so this one keeps it alive until the call
  // returns.
  const auto keep = shared_from_this();
  const RunsFor object(owner_ ? &owner_->object : nullptr);
  Job* const before = std::exchange(running, this);
  running_ = true;
  current = &state;
  frame.resume();
  // Waits that finish during the run are resumed here in turn, not from inside one another. After
  // a stop the rest stay unresumed.
  while (!ready_.empty() && !stopping_) {
    Wait* wait = ready_.front();
    ready_.erase(ready_.begin());
    current = wait->state_;
    wait->waiting_.resume();
  }
  running_ = false;
  running = before;
  Settle();
}

void Job::Finish(Wait& wait) {
  if (running_)
    ready_.push_back(&wait);
  else
    Resume(wait.waiting_, *wait.state_);
}

void Job::Stop() {
  stopping_ = true;
  // A coroutine can't be destroyed while it executes, so a running job is settled at the end of
  // Resume.
  if (!running_) Settle();
}

void Job::Settle() {
  if (!task_) return;
  const bool ended = task_->frame_.done();
  if (!ended && !stopping_) return;
  if (ended) LogError();
  const auto keep = shared_from_this();
  if (home_) home_->Remove(*this);
  const auto task = std::exchange(task_, std::nullopt);  // the task's destructors may call back into this job
}

void Job::LogError() const {
  const std::exception_ptr error = task_->frame_.promise().error;
  if (!error) return;
  Guard(owner_ ? &owner_->object : nullptr, [&] {
    try {
      // Cancelled is a normal end and is dropped here; any other exception goes on to Guard.
      std::rethrow_exception(error);
    } catch (const Cancelled&) {
    }
  });
}

JobList::~JobList() {
  StopAll();
  for (const auto& job : jobs_) job->home_ = nullptr;  // this job is running, and has destroyed its own owner
}

void JobList::Remove(const Job& job) {
  std::erase_if(jobs_, [&](const auto& one) { return one.get() == &job; });
}

void JobList::StopWhere(const std::function<bool(const Job&)>& matches) {
  const auto jobs = jobs_;  // a copy, because stopping one job may start or stop others
  for (const auto& job : jobs)
    if (matches(*job)) job->Stop();
}

void JobList::StopAll() {
  StopWhere([](const Job&) { return true; });
}

void JobList::StopHidden() {
  StopWhere([](const Job& job) { return job.ends_ == Job::Ends::WhenHidden; });
}

void JobList::StopOf(const Component& component) {
  StopWhere([&](const Job& job) { return job.owner_ == &component; });
}

// ---- waits that are polled

void FrameWaits::Add(FrameWait& wait) {
  // A wait added in round 5 gets 6, so Run passes it over until BeginRound has counted on.
  wait.begun_ = round_ + 1;
  wait.before_ = last_;
  (last_ ? last_->after_ : first_) = &wait;
  last_ = &wait;
}

void FrameWaits::Remove(FrameWait& wait) {
  wait.begun_ = 0;
  // A wait that Run would visit next may be removed while another one finishes; Run then goes on
  // with its follower.
  if (next_ == &wait) next_ = wait.after_;
  (wait.before_ ? wait.before_->after_ : first_) = wait.after_;
  (wait.after_ ? wait.after_->before_ : last_) = wait.before_;
}

void FrameWaits::Run() {
  for (FrameWait* wait = first_; wait && wait->begun_ <= round_; wait = next_) {
    next_ = wait->after_;
    try {
      if (!wait->isOver_()) continue;
    } catch (...) {
      // A condition that throws ends the wait, too, and the wait carries the exception.
      wait->error_ = std::current_exception();
    }
    Remove(*wait);
    wait->Finish();
  }
  next_ = nullptr;
}
