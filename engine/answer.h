// Answer<T>: a one-shot result, like a promise: one side gives it, tasks await it. Copies share it.
//
//   Answer<bool> agreed;
//   yesButton->click.Add(Unowned{[agreed] { agreed.Give(true); }});
//   if (co_await agreed) ...
#pragma once

#include "engine/task.h"

// An answer without a value.
class Signal {
 public:
  Signal();
  void Give() const;  // resumes all waiting tasks inside this call; a second time does nothing
  bool IsGiven() const;

  class Waiting : public Wait {
   public:
    explicit Waiting(const Signal& signal) : state_(signal.state_) {}
    ~Waiting() override;

   private:
    friend class Signal;
    bool OnBegin() override;
    std::shared_ptr<struct SignalState> state_;
  };
  Waiting operator co_await() const { return Waiting(*this); }

 private:
  std::shared_ptr<SignalState> state_;
};

template <class T>
class Answer {
 public:
  void Give(T value) const {
    if (signal_.IsGiven()) return;
    value_->emplace(std::move(value));
    signal_.Give();
  }
  bool IsGiven() const { return signal_.IsGiven(); }

  struct Waiting : Signal::Waiting {
    Waiting(const Signal& signal, std::shared_ptr<std::optional<T>> value)
        : Signal::Waiting(signal), value(std::move(value)) {}
    T await_resume() const {
      Wait::await_resume();
      return **value;
    }
    std::shared_ptr<std::optional<T>> value;
  };
  Waiting operator co_await() const { return Waiting(signal_, value_); }

 private:
  Signal signal_;
  std::shared_ptr<std::optional<T>> value_ = std::make_shared<std::optional<T>>();
};
