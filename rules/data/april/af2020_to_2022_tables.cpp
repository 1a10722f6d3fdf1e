/*
 * Reads the sheets of three yearly games into lists and plain values when the tables are
 * constructed; later lookups use only those. The result lines of all years share one base class,
 * which finds a line by character and number; the 2022 class wraps it to choose the number and to
 * restore line breaks. Chance plays a part only in the item list of 2020.
 */
#include "data/april/af2020_to_2022_tables.h"

#include "core/random.h"
#include "core/text.h"
#include "data/master/catalogue.h"
#include "data/master/rows.h"

namespace Manager {

static const SheetOf<&MasterTables::af2020_item_motion_table> itemSheet2020(69);
static const SheetOf<&MasterTables::af2020_result_message_table> messageSheet2020(70);
static const SheetOf<&MasterTables::af2021_Global_tablel> constantSheet2021(85);
static const SheetOf<&MasterTables::af2021_item_motion_table> itemSheet2021(86);
static const SheetOf<&MasterTables::af2021_result_message_table> messageSheet2021(87);
static const SheetOf<&MasterTables::af2022_global_tablel> constantSheet2022(105);
static const SheetOf<&MasterTables::af2022_stage_table> stageSheet2022(106);
static const SheetOf<&MasterTables::af2022_result_message_table> messageSheet2022(107);

AFResultMessages::AFResultMessages(const Sheet& sheet) {
  for (const Row& row : sheet.Rows()) list.push_back({.chara_id = row[0], .no = row[1], .message = row[2]});
}

const std::string& AFResultMessages::GetMessage(CharaId chara_id, int no) const {
  return OrEmpty(FindRow(list, &Info::chara_id, chara_id, &Info::no, no)).message;
}

// ---- 2020

AF2020ItemMotionTable::AF2020ItemMotionTable(const Sheet& sheet) {
  for (const Row& row : sheet.Rows())
    list.push_back({.start_time = row[0], .end_time = row[1], .prob = row[2], .item = row[3]});
}

std::vector<std::pair<int, int>> AF2020ItemMotionTable::GetList() const {
  std::vector<std::pair<int, int>> items;
  // Each rule draws once for each of its seconds: from 3 to 6 with prob 40, seconds 3, 4 and 5
  // each have a 40 per cent chance. The pairs are ordered by rule first, so seconds can repeat or
  // go back where rules overlap.
  for (const Info& rule : list)
    for (int time = rule.start_time; time < rule.end_time; ++time)
      if (Random::Shared().Int(0, 100) < rule.prob) items.emplace_back(time, rule.item);
  return items;
}

// ---- 2021

// The meaning of a row depends on its position in the sheet.
AF2021Global::AF2021Global(const Sheet& sheet) {
  // Rows 0 to 6 are end times, 7 to 13 pauses, 14 to 17 rank scores, then come the three single
  // values. A row inserted in between would shift the meaning of all rows below it.
  for (int row = 0; row < sheet.RowCount(); ++row) {
    const Cell value = sheet.At(row, 1);
    if (row < 7)
      occurrence.push_back(value);
    else if (row < 14)
      occurrenceProb.push_back(value);
    else if (row < 18)
      rankPoint.push_back(value);
    else
      (row == 18 ? heartPoint : row == 19 ? scoreIncrease : staminaSpeed) = value;
  }
}

AF2021ItemMotionTable::AF2021ItemMotionTable(const Sheet& sheet) {
  for (const Row& row : sheet.Rows()) list.push_back({.start_time = row[0], .prob = row[1], .item = row[2]});
}

// ---- 2022

AF2022Global::AF2022Global(const Sheet& sheet)
    : attackSpeedUpTime(float(sheet.At(0, 1).As<int>())), boost_duration(float(sheet.At(1, 1).IfPresent().As<int>())) {}

AF2022StageTable::AF2022StageTable(const Sheet& sheet) {
  for (const Row& row : sheet.Rows())
    AddOnce(dict, row[0],
            {.enemyType1Amount = row[1],
             .enemyType2Amount = row[2],
             .itemDropProb = row[3],
             .bossHp = row[4],
             .bossItemProb = row[5]});
}

std::string AF2022ResultMessage::GetMessage(CharaId charaId, int selectStage, bool isGameClear) const {
  // The lines for a failure are stored under 4, after stages 1 to 3: stage 2 looks up 2 if
  // cleared, but 4 if lost.
  constexpr int failure = 4;
  return Strings::Replace(AFResultMessages::GetMessage(charaId, isGameClear ? selectStage : failure), "#", "\n");
}

}  // namespace Manager
