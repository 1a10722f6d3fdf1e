#pragma once

class Object;

// Marks, while it lives, that code of this object is running: the log names the object beside an exception. With null,
// the object of the RunsFor around it stays the current one.
class RunsFor {
 public:
  explicit RunsFor(const Object* object) : before_(std::exchange(current_, object ? object : current_)) {}
  ~RunsFor() { current_ = before_; }
  RunsFor(const RunsFor&) = delete;
  const Object* Current() const { return current_; }

 private:
  inline static const Object* current_ = nullptr;
  const Object* before_;
};

void LogCaught(const Object* where);  // call it inside a catch block: logs the exception, with the object's path

// LogCaught passes every exception to this function as well: product builds have no log, but send crash reports.
void SetCaughtReporter(void (*report)(const std::exception& error));

// Runs a hook, listener or callback; what it throws is logged and does not reach the frame. True when it threw nothing.
template <class Run>
bool Guard(const Object* where, Run&& run) {
  const RunsFor object(where);
  try {
    run();
    return true;
  } catch (...) {
    LogCaught(object.Current());
    return false;
  }
}
