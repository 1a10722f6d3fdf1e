/*
 * Checks how the campaign's phases follow from start times, tasks and the current day, and how a
 * phase's tasks are sorted. TaskIn builds tasks with just the fields that matter here.
 */
#include <gtest/gtest.h>

#include "events/campaigns/voice/phases.h"

using namespace VoiceCampaign;
using enum Manager::IraiStatus;

static TaskContent TaskIn(int phase, Manager::IraiStatus status, int no = 0) {
  return {{.no = no, .status = status}, {.voicecp_phase_id = phase}};
}

TEST(VoicePhases, OpenWhenTheyHaveStartedAndTheOneBeforeIsCleared) {
  // Phase n starts on January n, so a case's day alone tells which have started.
  const PhaseStartTimes starts{{1, {2027, 1, 1}}, {2, {2027, 1, 2}}, {3, {2027, 1, 3}}};
  const struct {
    TaskContents tasks;
    int day;
    std::string map;  // cleared, open, locked
    std::string lastNeeds;
  } cases[] = {
      {{TaskIn(1, received), TaskIn(2, complete), TaskIn(2, doing), TaskIn(3, doing)},
       4,
       "COL",
       "・１つ前のマスの依頼を全て達成"},
      {{TaskIn(1, complete), TaskIn(2, complete), TaskIn(3, doing)}, 2, "CCL", "・2027年01月03日 00:00 以降"},
      {{TaskIn(1, complete), TaskIn(2, doing)},
       1,
       "CLL",
       "・2027年01月03日 00:00 以降\n・１つ前のマスの依頼を全て達成"},
      {{TaskIn(2, received)}, 4, "CCO", ""},
      {{TaskIn(1, received), TaskIn(1, doing), TaskIn(2, complete), TaskIn(3, doing)}, 4, "OCO", ""},  // one was added
  };
  // In the fourth case only phase 2 has tasks: phase 1 counts as cleared, phase 3 as merely open.
  // In the last, phase 1 has a task to do again, yet phase 2 stays cleared and unlocked.
  for (const auto& one : cases) {
    const DateTime now(2027, 1, one.day);
    const auto phases = PhasesOf(starts, one.tasks, now);
    std::string map;
    // Locked is asked first, so a locked phase shows as L whatever its tasks say.
    for (const PhaseContent& phase : phases) map += !phase.IsUnlock ? 'L' : phase.IsClear ? 'C' : 'O';
    EXPECT_EQ(map, one.map);
    EXPECT_EQ(UnlockConditionsOf(3, phases, now), one.lastNeeds);
  }
}

TEST(VoicePhases, ListRewardsFirstAndWhatIsReceivedLast) {
  std::string order;
  // Task 3 belongs to phase 2 and drops out. Task 4 has a reward waiting, 2 and 5 are being done
  // and keep their order, and 1 has been received.
  for (const TaskContent& task : SortedTasksOf(1, {TaskIn(1, received, 1), TaskIn(1, doing, 2), TaskIn(2, complete, 3),
                                                   TaskIn(1, complete, 4), TaskIn(1, doing, 5)}))
    order += std::to_string(task.no);
  EXPECT_EQ(order, "4251");
}
