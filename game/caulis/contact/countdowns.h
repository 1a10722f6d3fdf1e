// CountdownRecoveryTimeKeeperManager: the beast's contact points and its satiety change with the time. This keeps the
// store's copy up to date by the server's clock, so that no request is needed.
#pragma once

#include "engine/event.h"
#include "util/singleton_component.h"

namespace CaulisEvent {

class CountdownRecoveryTimeKeeperManager : public SingletonComponent<CountdownRecoveryTimeKeeperManager> {
 public:
  void StartCountDown();  // from the state that the server has just given
  void Refresh();
  Event<> everySecond;  // both values are those of now

  void OnAppPause(bool isPaused) override;

 private:
  Task<> Count();
  Work counting;
};

// How long until the next change; none while nothing changes.
std::optional<TimeSpan> TimeToNextPoint();
std::optional<TimeSpan> TimeToNextHunger();

}  // namespace CaulisEvent
