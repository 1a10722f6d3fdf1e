/*
 * Lets tasks wait for a one-time signal: a wait joins the shared list unless the signal was
 * already given, and Give finishes the waits in the order they came.
 */
#include "engine/answer.h"

struct SignalState {
  bool given = false;
  std::vector<Signal::Waiting*> waiting;
};

Signal::Signal() : state_(std::make_shared<SignalState>()) {}

bool Signal::IsGiven() const { return state_->given; }

void Signal::Give() const {
  // This copy keeps the state alive if a resumed task destroys the Signal.
  const auto state = state_;
  state->given = true;
  // Finish may destroy other waits, which then leave the list themselves, so the front is read
  // afresh each time.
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
