/*
 * Ties coroutines to the job that runs them: what an awaited task inherits, how a wait begins,
 * ends or is cancelled, and how several tasks share one job. Event and cancellation both lead to
 * Finish, which hands the wait to its job. Since job->current names the running coroutine, each
 * entry into one and each return must set it.
 */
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
  // A token from With is joined with the parent's, so it adds a reason to stop and can't shield
  // the task from the parent's cancellation.
  if (!cancel.CanCancel())
    cancel = parent.cancel;
  else if (parent.cancel.CanCancel())
    cancel = CancelSource({cancel, parent.cancel}).Token();
  job->current = this;
}

void TaskState::Reenter() { job->current = this; }

// ---- started work

bool Work::IsRunning() const {
  const auto job = job_.lock();
  return job && job->task_ && !job->stopping_;
}

FrameWait Work::End() const {
  // The copied handle is weak, so the wait doesn't keep the job alive.
  return Until([work = *this] { return !work.IsRunning(); });
}

void Work::Stop() {
  if (const auto job = job_.lock()) job->Stop();
}

Work StartChild(Task<> task) {
  Job* const parent = Job::Running();
  if (!parent) throw std::logic_error("StartChild is called outside a task");
  // The task is destroyed unstarted, and the empty Work counts as not running.
  if (!parent->home_) return {};
  return Job::Start(std::move(task), *parent->home_, parent->owner_.Get(), parent->ends_, parent->current->cancel);
}

Work StartGlobalTask(Task<> task) {
  return Job::Start(std::move(task), World::Current().jobs, nullptr, Job::Ends::WhenDestroyed);
}

// ---- waits

Wait::~Wait() {
  if (subscribed_) state_->cancel.state_->Remove(*this);
  // Finish gave the job a reference to this wait, which must not outlast it.
  if (finished_) state_->job->Forget(*this);
}

bool Wait::Begin(std::coroutine_handle<> waiting, TaskState& state) {
  waiting_ = waiting;
  state_ = &state;
  // Already cancelled: false lets the coroutine go on at once, and await_resume throws.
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
  // Event and cancellation may both arrive, but the first one alone counts.
  if (std::exchange(finished_, true)) return;
  state_->job->Finish(*this);
}

void Wait::Cancel() {
  // Cleared before Finish, which may destroy this wait: the destructor then leaves the cancel
  // state alone.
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

FrameWait NextFrame() {
  return FrameWait([] { return true; });
}

FrameWait Frames(int count) {
  // Counted from this call, not from the co_await: 3 in frame 10 ends in frame 13.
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

// ---- tasks side by side

// Runs tasks in the job of the task that awaits this, until enough of them have ended.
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
    // A branch may end inside resume, while this wait is still beginning. Finish would be too
    // early then, so the returned value reports the end instead.
    starting_ = true;
    for (size_t i = 0; i < tasks_.size() && !IsOver(); ++i) {
      branches_.push_back(Watch(std::move(tasks_[i]), i));
      TaskState& branch = branches_.back().frame_.promise();
      // Done by hand, because no coroutine awaits the branch. Its `waiting` stays the no-op one,
      // so at its end control returns to whoever resumed it.
      branch.EnterFrom(*state_);
      branches_.back().frame_.resume();
    }
    starting_ = false;
    // The branches have left job->current pointing at themselves.
    state_->Reenter();
    return !IsOver();
  }

  bool IsOver() const { return error_ || ended_ >= enough_; }

  Task<> Watch(Task<> task, size_t index) {
    try {
      co_await task;
    } catch (...) {
      // Any exception, even one branch's Cancelled, ends the whole wait and is rethrown at its
      // co_await.
      error_ = std::current_exception();
    }
    ++ended_;
    last_ = index;
    // The job is running, and continues with the waiting task when this branch has ended.
    if (IsOver() && !starting_) Finish();
  }

  // Unfinished branches are destroyed with this wait, which is how Any stops the others.
  std::vector<Task<>> tasks_, branches_;
  size_t enough_, ended_ = 0, last_ = 0;
  bool starting_ = false;
};

Task<> All(std::vector<Task<>> tasks) {
  // Taken beforehand, since the arguments below have no fixed order and the move may empty the
  // vector first.
  const size_t count = tasks.size();
  co_await Branches(std::move(tasks), count);
}

Task<size_t> Any(std::vector<Task<>> tasks) { co_return co_await Branches(std::move(tasks), 1); }
