/*
 * Runs one loop that brings the stored beast data up to the server's time each second and then
 * raises everySecond, so listeners read values that are already updated.
 */
#include "caulis/contact/countdowns.h"

#include "data/caulis/caulis_info.h"
#include "data/caulis/event_tables.h"
#include "data/data_manager.h"
#include "data/master/server_now.h"

using namespace Manager;

namespace CaulisEvent {

using Keeper = CountdownRecoveryTimeKeeperManager;

static const KnownComponent<Keeper> knownKeeper;

static BeastInteractionData& Interaction() { return Store().caulis_info->beast_interaction_data; }

void Keeper::StartCountDown() {
  // Ends the earlier loop first; otherwise every restart would add another one raising
  // everySecond.
  counting.Stop();
  counting = StartTask(Count());
}

Task<> Keeper::Count() {
  for (;;) {
    Refresh();
    co_await Seconds(1);
  }
}

void Keeper::Refresh() {
  Recover(Interaction(), ServerNow(), *Store().caulisGlobalTable);
  everySecond.Raise();
}

void Keeper::OnAppPause(bool isPaused) {
  // Catches up at once on return to the app, but only if a countdown had been started.
  if (!isPaused && counting.IsRunning()) Refresh();
}

static std::optional<TimeSpan> TimeTo(const std::optional<DateTime>& change) {
  if (!change) return std::nullopt;
  // A moment that has already passed counts as zero, not as a negative time.
  return std::max(TimeSpan(), *change - ServerNow());
}

std::optional<TimeSpan> TimeToNextPoint() { return TimeTo(Interaction().interaction_point_next_recover_time); }
std::optional<TimeSpan> TimeToNextHunger() { return TimeTo(Interaction().common_command_next_recover_time); }

}  // namespace CaulisEvent
