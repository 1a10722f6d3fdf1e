// CountdownRecoveryTimeKeeperManager: the beast's contact points recover and its hunger returns as time passes. This
// component keeps the client's copy of both up to date by the server's clock, so that no request is needed.
#pragma once

#include "engine/event.h"
#include "util/singleton_component.h"

namespace CaulisEvent {

class CountdownRecoveryTimeKeeperManager : public SingletonComponent<CountdownRecoveryTimeKeeperManager> {
 public:
  void StartCountDown();  // call it after each reply that contains the beast's state
  void Refresh();
  Event<> everySecond;  // raised when both values have been updated

  void OnAppPause(bool isPaused) override;

 private:
  Task<> Count();
  Work counting;
};

// The time until the next contact point, and until the beast can be fed once more. None if nothing is left to recover.
std::optional<TimeSpan> TimeToNextPoint();
std::optional<TimeSpan> TimeToNextHunger();

}  // namespace CaulisEvent
