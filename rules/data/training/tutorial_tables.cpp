/*
 * Loads the tutorial's goals, parties, advice texts and result texts. Goals and parties have one
 * entry for each id, whereas advice and results are collected in lists under their goal, in sheet
 * order. GetList narrows a goal's advice to the current part and turn; the terms and the priority
 * of each text are passed on unevaluated.
 */
#include "data/training/tutorial_tables.h"

#include "data/master/catalogue.h"

namespace Manager {

static const SheetOf<&MasterTables::training_tutorial_goal_table> goalSheet(217);
static const SheetOf<&MasterTables::forging_practice_tutorial_party> partySheet(219);
static const SheetOf<&MasterTables::tutorial_spot_advice_text_table> adviceSheet(223);
static const SheetOf<&MasterTables::tutorial_spot_result_text_table> resultSheet(224);

TrainingTutorialGoalTable::TrainingTutorialGoalTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows())
    dict.Add(row[0], {.id = row[0],
                      .text = row[2],
                      .type = row[3],
                      .value = row[4],
                      .num = row[5].Lenient(),
                      .reward_group_id = row[6].Lenient(),
                      .mini_talk_file_name = row[7],
                      .tips_file_name = row[8]});
}

static std::array<int, 3> TeamIn(const Cell& cell) {
  const std::vector<int> members = cell;
  // Checked before the indexing below, which would otherwise read past the end of a short list.
  // Members after the third are ignored.
  if (members.size() < 3) cell.Fail("a team has three members");
  return {members[0], members[1], members[2]};
}

TrainingTutorialPartyTable::TrainingTutorialPartyTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows())
    dict.Add(row[0],
             {.id = row[0], .status = row[1], .sky = TeamIn(row[2]), .land = TeamIn(row[3]), .marine = TeamIn(row[4])});
}

TutorialSpotAdviceTextTable::TutorialSpotAdviceTextTable(const Sheet& sheet) {
  for (const Row& row : sheet.Rows())
    dict[row[0]].push_back({.goal_id = row[0],
                            .start_part = row[1],
                            .start_turn = row[2],
                            .end_part = row[3],
                            .end_turn = row[4],
                            .advice_terms_id = row[5],
                            .terms_param1 = row[6].Optional(),
                            .terms_param2 = row[7].Optional(),
                            .priority = row[8],
                            .text = row[9]});
}

std::vector<TutorialSpotAdviceTextTable::Info> TutorialSpotAdviceTextTable::GetList(TrainingTutorialGoalId goal,
                                                                                    int part, int turn) const {
  // A copy, so that erasing from it leaves the table intact for later calls.
  std::vector<Info> list = dict.Get(goal);
  std::erase_if(list, [now = std::pair(part, turn)](const Info& info) {
    // Pairs compare the part first and the turn only if the parts are equal, and both ends are
    // included. Advice from part 1, turn 3 to part 2, turn 2 is thus kept in part 1, turn 5,
    // although 5 is above the end turn, and dropped in part 2, turn 3.
    return now < std::pair(info.start_part, info.start_turn) || now > std::pair(info.end_part, info.end_turn);
  });
  return list;
}

// Results have no range of parts and turns, unlike advice; a row is tied only to its goal and its
// terms.
TutorialSpotResultTextTable::TutorialSpotResultTextTable(const Sheet& sheet) {
  for (const Row& row : sheet.Rows())
    dict[row[0]].push_back({.goal_id = row[0],
                            .result_terms_id = row[1],
                            .terms_param1 = row[2].Optional(),
                            .terms_param2 = row[3].Optional(),
                            .priority = row[4],
                            .text = row[5]});
}

}  // namespace Manager
