#include "engine/task.h"

#include "core/log.h"
#include "engine/answer.h"
#include "engine/cancel_state.h"
#include "engine/component.h"
#include "engine/guard.h"
#include "engine/job.h"
#include "engine/object.h"
#include "engine/world.h"

// ---- coroutines

void TaskState::EnterFrom(TaskState& parent) {
  job = parent.job;
  if (!cancel.CanCancel())
    cancel = parent.cancel;
  else if (parent.cancel.CanCancel())
    cancel = CancelSource({cancel, parent.cancel}).Token();
  job->current = this;
}

void TaskState::Reenter() { job->current = this; }

// ---- jobs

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
  const auto keep = shared_from_this();
  const RunsFor object(owner_ ? &owner_->object : nullptr);
  Job* const before = std::exchange(running, this);
  running_ = true;
  current = &state;
  frame.resume();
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
  if (!running_) Settle();
}

void Job::Settle() {
  if (!task_) return;
  const bool ended = task_->frame_.done();
  if (!ended && !stopping_) return;
  if (ended) LogError();
  const auto keep = shared_from_this();
  if (home_) home_->Remove(*this);
  const auto task = std::exchange(task_, std::nullopt);  // its destructors may call back into this job
}

void Job::LogError() const {
  const std::exception_ptr error = task_->frame_.promise().error;
  if (!error) return;
  Guard(owner_ ? &owner_->object : nullptr, [&] {
    try {
      std::rethrow_exception(error);
    } catch (const Cancelled&) {
    }
  });
}

bool Work::IsRunning() const {
  const auto job = job_.lock();
  return job && job->task_ && !job->stopping_;
}

void Work::Stop() {
  if (const auto job = job_.lock()) job->Stop();
}

Work StartChild(Task<> task) {
  Job* const parent = Job::Running();
  if (!parent) throw std::logic_error("StartChild is called outside a task");
  if (!parent->home_) return {};
  return Job::Start(std::move(task), *parent->home_, parent->owner_.Get(), parent->ends_, parent->current->cancel);
}

Work StartGlobalTask(Task<> task) {
  return Job::Start(std::move(task), World::Current().jobs, nullptr, Job::Ends::WhenDestroyed);
}

JobList::~JobList() {
  StopAll();
  for (const auto& job : jobs_) job->home_ = nullptr;  // it is running, and has destroyed its own owner
}

void JobList::Remove(const Job& job) {
  std::erase_if(jobs_, [&](const auto& one) { return one.get() == &job; });
}

void JobList::StopWhere(const std::function<bool(const Job&)>& matches) {
  const auto jobs = jobs_;  // stopping one may start or stop others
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

// ---- waits

Wait::~Wait() {
  if (subscribed_) state_->cancel.state_->Remove(*this);
  if (finished_) state_->job->Forget(*this);
}

bool Wait::Begin(std::coroutine_handle<> waiting, TaskState& state) {
  waiting_ = waiting;
  state_ = &state;
  if (state.cancel.IsCancelled()) {
    cancelled_ = true;
    OnCancel();
    return false;
  }
  if (state.cancel.CanCancel()) {
    state.cancel.state_->Add(*this);
    subscribed_ = true;
  }
  return OnBegin();
}

void Wait::Finish() {
  if (std::exchange(finished_, true)) return;
  state_->job->Finish(*this);
}

void Wait::Cancel() {
  subscribed_ = false;
  if (finished_) return;
  cancelled_ = true;
  OnCancel();
  Finish();
}

FrameWait::FrameWait(std::function<bool()> isOver, Phase phase) : isOver_(std::move(isOver)), phase_(phase) {}

FrameWait::~FrameWait() {
  if (begun_) World::Current().WaitsOf(phase_).Remove(*this);
}

bool FrameWait::OnBegin() {
  World::Current().WaitsOf(phase_).Add(*this);
  return true;
}

void FrameWaits::Add(FrameWait& wait) {
  wait.begun_ = round_ + 1;
  wait.before_ = last_;
  (last_ ? last_->after_ : first_) = &wait;
  last_ = &wait;
}

void FrameWaits::Remove(FrameWait& wait) {
  wait.begun_ = 0;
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
      wait->error_ = std::current_exception();
    }
    Remove(*wait);
    wait->Finish();
  }
  next_ = nullptr;
}

FrameWait NextFrame() {
  return FrameWait([] { return true; });
}

FrameWait Frames(int count) {
  return FrameWait([end = Time::Frame() + count] { return Time::Frame() >= end; });
}

FrameWait EndOfFrame() {
  return FrameWait([] { return true; }, Phase::FrameEnd);
}

static FrameWait UntilReached(const Nanoseconds Clock::* time, double length) {
  const Clock& clock = World::Current().clock;
  return FrameWait(
      [&clock, time, end = clock.*time + ToNanoseconds(length - timeSlack)] { return clock.*time >= end; });
}

FrameWait Seconds(double length) { return UntilReached(&Clock::now, length); }
FrameWait UnscaledSeconds(double length) { return UntilReached(&Clock::unscaledNow, length); }
FrameWait RealSeconds(double length) { return UntilReached(&Clock::real, length); }
FrameWait Until(std::function<bool()> isTrue) { return FrameWait(std::move(isTrue)); }

// ---- signals

struct SignalState {
  bool given = false;
  std::vector<Signal::Waiting*> waiting;
};

Signal::Signal() : state_(std::make_shared<SignalState>()) {}

bool Signal::IsGiven() const { return state_->given; }

void Signal::Give() const {
  const auto state = state_;
  state->given = true;
  while (!state->waiting.empty()) {
    Waiting* const next = state->waiting.front();
    state->waiting.erase(state->waiting.begin());
    next->Finish();
  }
}

Signal::Waiting::~Waiting() { std::erase(state_->waiting, this); }

bool Signal::Waiting::OnBegin() {
  if (state_->given) return false;
  state_->waiting.push_back(this);
  return true;
}

// ---- tasks side by side

// Runs tasks in the job of the one that awaits this, until enough of them have ended.
class Branches : public Wait {
 public:
  Branches(std::vector<Task<>> tasks, size_t enough) : tasks_(std::move(tasks)), enough_(enough) {}

  size_t await_resume() {
    state_->Reenter();
    Wait::await_resume();
    return last_;
  }

 private:
  bool OnBegin() override {
    starting_ = true;
    for (size_t i = 0; i < tasks_.size() && !IsOver(); ++i) {
      branches_.push_back(Watch(std::move(tasks_[i]), i));
      TaskState& branch = branches_.back().frame_.promise();
      branch.EnterFrom(*state_);
      branches_.back().frame_.resume();
    }
    starting_ = false;
    state_->Reenter();
    return !IsOver();
  }

  bool IsOver() const { return error_ || ended_ >= enough_; }

  Task<> Watch(Task<> task, size_t index) {
    try {
      co_await task;
    } catch (...) {
      error_ = std::current_exception();
    }
    ++ended_;
    last_ = index;
    if (IsOver() && !starting_) Finish();  // the job is running: it goes on there after this branch has ended
  }

  std::vector<Task<>> tasks_, branches_;
  size_t enough_, ended_ = 0, last_ = 0;
  bool starting_ = false;
};

Task<> All(std::vector<Task<>> tasks) {
  const size_t count = tasks.size();
  co_await Branches(std::move(tasks), count);
}

Task<size_t> Any(std::vector<Task<>> tasks) { co_return co_await Branches(std::move(tasks), 1); }
