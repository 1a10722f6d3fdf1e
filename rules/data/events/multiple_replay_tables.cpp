/*
 * Loads the choices of the reprint event, the point rewards of each choice and its help pages. The
 * choices have one row each, while rewards and help pages are read as runs of rows that belong to
 * one choice. All three tables are keyed by the id in column 0.
 */
#include "data/events/multiple_replay_tables.h"

#include "data/items/rewards.h"
#include "data/master/catalogue.h"
#include "data/master/lookups.h"
#include "data/master/row_runs.h"

namespace Manager {

static const SheetOf<&MasterTables::multipleReplayDataTable> choiceSheet(88);
static const SheetOf<&MasterTables::multipleReplayPointRewardTable> pointRewardSheet(91);
static const SheetOf<&MasterTables::multipleReplayHelpTable> helpSheet(93);

MultipleReplayDataTable::MultipleReplayDataTable(const Sheet& sheet) {
  // An empty tab cell counts as constancy. The field's own default is 0, which is none of the
  // enumerators.
  for (const Row& row : sheet.EnabledRows())
    dict.Add(row[0], {.replay_event_id = row[2],
                      .event_name = row[3],
                      .top_slide_no = row[6].Lenient(),
                      .tab = row[7].Or(ReprintEventTabStatus::constancy)});
}

std::vector<MultipleReplayEventId> MultipleReplayDataTable::GetMultipleReplayEventId() const {
  return IdsWhere(dict, anyRow);
}

MultipleReplayEventId MultipleReplayDataTable::GetMultipleReplayEventId(EventId id) const {
  for (const auto& [choice, info] : dict)
    if (info.replay_event_id == id) return choice;
  return MultipleReplayEventId::none;
}

// A later run of a choice replaces an earlier one.
MultipleReplayPointRewardTable::MultipleReplayPointRewardTable(const Sheet& sheet) {
  for (const std::vector<Row>& run : RunsOf(sheet)) {
    // Emptying the entry first keeps the steps and scenario_count of an earlier run from adding up
    // with this one.
    Info& steps = dict[run.front()[0]] = {};
    for (const Row& row : run) {
      // Each row adds one element to all four lists, so that one step index fits them all, even
      // where a cell is empty.
      steps.reward_point.push_back(row[3]);
      steps.reward.push_back(row[4].Optional());
      steps.event_scenario_id.push_back(row[5].Optional());
      steps.hidden_flg.push_back(row[6].Optional());
      if (!row[5].IsEmpty()) ++steps.scenario_count;
    }
  }
}

bool MultipleReplayPointRewardTable::Info::IsWithheld(size_t step, int finishedReprints,
                                                      const RewardGroupTable& rewards) const {
  // With a hidden_flg of 1 the reward is still given after 4 finished reprints and withheld after
  // 5. A reward group without contents never counts as withheld. The step must be a valid index.
  return hidden_flg[step] == 1 && finishedReprints >= reprintsWithAllRewards &&
         !rewards.GetInfo(reward[step]).info.empty();
}

// The first run of a choice counts.
MultipleReplayHelpTable::MultipleReplayHelpTable(const Sheet& sheet) {
  for (const std::vector<Row>& run : RunsOf(sheet)) {
    std::vector<std::string> pages;
    for (const Row& row : run) pages.push_back(row[3]);
    dict.Add(run.front()[0], std::move(pages));
  }
}

}  // namespace Manager
