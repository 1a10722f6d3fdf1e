#pragma once

namespace Manager {

// Runs a function when its scope ends, also when an exception ends it.
template <class Run>
class AtEnd {
 public:
  explicit AtEnd(Run run) : run_(std::move(run)) {}
  ~AtEnd() { run_(); }
  AtEnd(const AtEnd&) = delete;

 private:
  const Run run_;
};

}  // namespace Manager
