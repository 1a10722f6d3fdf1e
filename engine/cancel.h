// Cancellation: cancelling a source cancels the tasks that were given its token.
#pragma once

#include <initializer_list>

// Thrown by the co_await at which a cancelled task waits. If uncaught, it ends the task without an error.
struct Cancelled {};

class CancelState;

class CancelToken {
 public:
  CancelToken() = default;  // is never cancelled
  bool IsCancelled() const;
  bool CanCancel() const { return state_ != nullptr; }

 private:
  friend class CancelSource;
  friend class Wait;
  std::shared_ptr<CancelState> state_;
};

class CancelSource {
 public:
  CancelSource() : CancelSource(std::initializer_list<CancelToken>{}) {}
  CancelSource(std::initializer_list<CancelToken> parents);  // cancelled as soon as one parent is
  const CancelToken& Token() const { return token_; }
  bool IsCancelled() const { return token_.IsCancelled(); }

  // Waiting tasks resume inside this call, with Cancelled thrown at their wait: reset your own state first.
  void Cancel();

 private:
  CancelToken token_;
};
