// Work that lasts longer than a call: coroutines that wait.
//
//   Task<> Counter::CountDown() {
//     for (int left = 3; left > 0; --left) {
//       label->SetText(std::to_string(left));
//       co_await Seconds(1);
//     }
//   }
//
// A task does nothing until it is started or awaited; then it runs inside that call up to its first wait.
//   owner.StartTask(task)          ends when its owner, a component or a TaskScope, is destroyed
//   component.StartRoutine(task)   ends when the component is destroyed, or its object is hidden
//   StartChild(task)               inside a task: runs beside it, with the same owner and cancellation
//   StartGlobalTask(task)          has no owner: it runs to its end, across scenes
// All that a task awaits ends with it, at whichever wait; its local objects are destroyed as at a return.
// Write coroutines as functions whose parameters are values, Refs or shared pointers. Pointers, views and const
// references to what can be copied don't compile, since what they lead to may be gone after a wait; tools/tidy finds
// other references and the captures of lambdas.
//
// A component's coroutine uses the component after each wait, whoever runs it. So let the component itself start it, or
// await it where the component outlives the wait.
#pragma once

#include <coroutine>
#include <exception>
#include <tuple>

#include "engine/cancel.h"

class Component;
class FrameWait;
class Job;
template <class T = void>
class Task;

template <class Parameter>
constexpr bool outlivesWaits = true;
template <class T>
constexpr bool outlivesWaits<T*> = std::is_function_v<T>;
template <>
inline constexpr bool outlivesWaits<std::string_view> = false;
template <class T, size_t N>
constexpr bool outlivesWaits<std::span<T, N>> = false;
// What can't be copied may be the object whose member function the coroutine is. Most lambdas are still incomplete
// here.
template <class T>
  requires requires { sizeof(T); }
constexpr bool outlivesWaits<const T&> = std::is_empty_v<T> || !std::is_copy_constructible_v<T>;

// The compiler looks here for every coroutine's promise, and so shows us its parameters.
template <class T, class... Parameters>
struct std::coroutine_traits<Task<T>, Parameters...> {
  static_assert(((outlivesWaits<Parameters> && outlivesWaits<std::remove_cvref_t<Parameters>>) && ...),
                "A coroutine's parameter may be gone after a wait: take a value, a Ref or a shared pointer");
  using promise_type = Task<T>::promise_type;
};

// The engine's data about one coroutine.
struct TaskState {
  Job* job = nullptr;
  CancelToken cancel;
  std::coroutine_handle<> waiting = std::noop_coroutine();  // resumed when this one has ended
  std::exception_ptr error;

  std::suspend_always initial_suspend() noexcept { return {}; }
  auto final_suspend() noexcept {
    struct Continue {
      std::coroutine_handle<> next;
      bool await_ready() noexcept { return false; }
      std::coroutine_handle<> await_suspend(std::coroutine_handle<>) noexcept { return next; }
      void await_resume() noexcept {}
    };
    return Continue{waiting};
  }
  void unhandled_exception() { error = std::current_exception(); }

  void EnterFrom(TaskState& parent);  // takes over the parent's job and cancellation
  void Reenter();                     // an awaited task has ended: this one runs again
};

template <class T>
struct TaskResult : TaskState {
  std::optional<T> value;
  template <class U = T>
  void return_value(U&& result) {
    value.emplace(std::forward<U>(result));
  }
  T Take() { return std::move(*value); }
};

template <>
struct TaskResult<void> : TaskState {
  void return_void() {}
  void Take() {}
};

template <class T>
class [[nodiscard]] Task {
 public:
  struct promise_type : TaskResult<T> {
    Task get_return_object() { return Task(std::coroutine_handle<promise_type>::from_promise(*this)); }
  };

  Task(Task&& other) noexcept : frame_(std::exchange(other.frame_, nullptr)), awaitedBy_(other.awaitedBy_) {}
  Task& operator=(Task other) noexcept {
    std::swap(frame_, other.frame_);
    return *this;
  }
  ~Task() {
    if (frame_) frame_.destroy();
  }

  // Adds a cancellation of its own to the one that the task inherits.
  Task With(CancelToken token) && {
    frame_.promise().cancel = std::move(token);
    return std::move(*this);
  }

  // co_await task.Quietly() gives false when the task was cancelled, instead of throwing Cancelled.
  Task<bool> Quietly() && { return EndOf(std::move(*this)); }

  bool await_ready() const { return false; }
  template <class Promise>
  std::coroutine_handle<> await_suspend(std::coroutine_handle<Promise> waiting) {
    awaitedBy_ = &waiting.promise();
    frame_.promise().waiting = waiting;
    frame_.promise().EnterFrom(*awaitedBy_);
    return frame_;
  }
  T await_resume() {
    awaitedBy_->Reenter();
    if (frame_.promise().error) std::rethrow_exception(frame_.promise().error);
    return frame_.promise().Take();
  }

 private:
  friend class Job;
  friend class Branches;
  explicit Task(std::coroutine_handle<promise_type> frame) : frame_(frame) {}
  static Task<bool> EndOf(Task task) {
    try {
      co_await task;
      co_return true;
    } catch (const Cancelled&) {
      co_return false;
    }
  }

  std::coroutine_handle<promise_type> frame_;
  TaskState* awaitedBy_ = nullptr;
};

// A handle to started work. It may outlive the work and does not keep it running.
class Work {
 public:
  Work() = default;
  bool IsRunning() const;
  FrameWait End() const;  // co_await work.End() goes on in the first frame after its end
  void Stop();            // ends it at its wait: nothing after that happens

 private:
  friend class Job;
  explicit Work(std::weak_ptr<Job> job) : job_(std::move(job)) {}
  std::weak_ptr<Job> job_;
};

// Call it only from the body of a task: in a callback the running task may be somebody else's. Throws outside any task.
Work StartChild(Task<> task);
Work StartGlobalTask(Task<> task);

// The base of all that a task can wait for at the end of a chain of awaits. Lives in the waiting coroutine.
class Wait {
 public:
  Wait() = default;
  Wait(const Wait&) = delete;
  virtual ~Wait();

  bool await_ready() const { return false; }
  template <class Promise>
  bool await_suspend(std::coroutine_handle<Promise> waiting) {
    return Begin(waiting, waiting.promise());
  }
  void await_resume() const {
    if (cancelled_) throw Cancelled();
    if (error_) std::rethrow_exception(error_);
  }

  // co_await Seconds(2).Quietly() gives false when the wait was cancelled, instead of throwing Cancelled.
  struct Quiet;
  Quiet Quietly() &&;

 protected:
  // Subscribes to the event that ends the wait; false when the wait is over already. The destructor must unsubscribe.
  virtual bool OnBegin() = 0;
  virtual void OnCancel() {}
  void Finish();  // resumes the task inside this call, which may destroy this wait

  std::coroutine_handle<> waiting_;
  TaskState* state_ = nullptr;
  std::exception_ptr error_;  // rethrown at the co_await

 private:
  friend class CancelState;
  friend class Job;
  bool Begin(std::coroutine_handle<> waiting, TaskState& state);
  void Cancel();

  bool subscribed_ = false;  // whether the wait is subscribed to its cancel token
  bool finished_ = false;
  bool cancelled_ = false;
};

struct Wait::Quiet {
  Wait& wait;
  bool await_ready() const { return false; }
  template <class Promise>
  bool await_suspend(std::coroutine_handle<Promise> waiting) {
    return wait.await_suspend(waiting);
  }
  bool await_resume() const {
    if (wait.error_) std::rethrow_exception(wait.error_);
    return !wait.cancelled_;
  }
};
inline Wait::Quiet Wait::Quietly() && { return {*this}; }

// The part of a frame in which a wait is polled.
enum class Phase { Update, FrameEnd };

// Ends in the first frame after the current one in which isOver returns true. Its exceptions arrive at the co_await.
class FrameWait : public Wait {
 public:
  explicit FrameWait(std::function<bool()> isOver, Phase phase = Phase::Update);
  ~FrameWait() override;

 private:
  friend class FrameWaits;
  bool OnBegin() override;
  std::function<bool()> isOver_;
  Phase phase_;
  int64_t begun_ = 0;
  FrameWait *before_ = nullptr, *after_ = nullptr;
};

FrameWait NextFrame();
FrameWait Frames(int count);
FrameWait EndOfFrame();
FrameWait Seconds(double length);          // game time
FrameWait UnscaledSeconds(double length);  // at normal speed, whatever the game's speed is
FrameWait RealSeconds(double length);      // also counts time in the background
FrameWait Until(std::function<bool()> isTrue);

// These run tasks side by side. All ends when the last task has ended. Any ends with the first one, returns its index,
// and stops the others.
Task<> All(std::vector<Task<>> tasks);
Task<size_t> Any(std::vector<Task<>> tasks);
