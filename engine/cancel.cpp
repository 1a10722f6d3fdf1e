/*
 * Cancelling a source marks its state, cancels the waits registered there, and then does the same
 * for each linked state that still exists.
 */
#include "engine/cancel_state.h"

bool CancelToken::IsCancelled() const { return state_ && state_->cancelled; }

CancelSource::CancelSource(std::initializer_list<CancelToken> parents) {
  token_.state_ = std::make_shared<CancelState>();
  for (const CancelToken& parent : parents) {
    if (!parent.state_) continue;
    // A parent's Cancel returns early the second time and would never reach this state, so the
    // flag is taken over here.
    if (parent.IsCancelled()) token_.state_->cancelled = true;
    std::erase_if(parent.state_->linked, [](const auto& one) { return one.expired(); });
    parent.state_->linked.push_back(token_.state_);
  }
}

void CancelSource::Cancel() {
  const auto state = token_.state_;  // a resumed task may destroy this source during the call
  state->Cancel();
}

void CancelState::Cancel() {
  if (std::exchange(cancelled, true)) return;
  const auto below = std::move(linked);
  while (!waits.empty()) {
    Wait* const wait = waits.front();
    // Removed before the call, because the resumed task may change the list; the loop takes the
    // front anew for the same reason.
    waits.erase(waits.begin());
    wait->Cancel();
  }
  for (const auto& one : below)
    if (const auto state = one.lock()) state->Cancel();
}
