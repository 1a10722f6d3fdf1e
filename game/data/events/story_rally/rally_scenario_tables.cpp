/*
 * Decides whether a story rally scenario can be opened; one without a table row can't. The common
 * prologue and scenarios of a former turn are open regardless of dates.
 */
#include "data/events/story_rally/rally_scenario_tables.h"

#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "data/events/story_rally/rally_tables.h"
#include "data/master/server_now.h"
#include "data/stories/scenario_select_info.h"

using namespace Manager;

// ---- scenarios

using Scenarios = EventStoryRallyScenarioTable;

bool Scenarios::IsOpened(int scenarioId) const {
  const Info* scenario = GetStoryRallyScenarioInfoById(scenarioId);
  if (!scenario) return false;
  const DataManager& store = Store();
  const auto event = EventId(scenario->EventId);
  if (scenarioId == store.eventStoryRallyGlobalTable->GetCommonPrologueScenarioId(event) ||
      store.scenario_select_info->StoryRallyScenarioIsOfFormerTurn(scenarioId))
    return true;
  // Otherwise the event must be over and the scenario's own start time reached. An event that the
  // server doesn't list counts as over.
  return store.event_info->IsEndEvent(event) && scenario->StartTime <= ServerNow();
}
