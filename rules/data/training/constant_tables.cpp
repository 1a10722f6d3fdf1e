/*
 * Fills the constants of training from master data sheets, once, in the constructors. The common
 * rules are matched to fields by row number alone, the constants of a mode by their position among
 * the rows of that mode, and those of automatic training by an id. A value that the sheet lacks
 * reads as 0.
 */
#include "data/training/constant_tables.h"

#include "data/master/catalogue.h"
#include "data/master/surroundings.h"
#include "util/debug.h"

namespace Manager::IkuseiData {

static const SheetOf<&MasterTables::iku_constant> constantSheet(38);
static const SheetOf<&MasterTables::special_command_constant_table> modeSheet(44);

IkuConstant::IkuConstant(const Sheet& sheet) {
  if (sheet.RowCount() == 0) return;  // master data without training
  constexpr int valueColumn = 2;
  // The fold runs from left to right and moves down one row per field: readFrom(12, ...) with two
  // fields takes rows 12 and 13. Swapped arguments would swap values without any error.
  const auto readFrom = [&](int row, auto&... fields) { ((fields = sheet.At(row++, valueColumn)), ...); };
  readFrom(0, Small_JoinCommuRate_Random, Small_JoinCommuRate_Bonus, Large_JoinCommuRate_Random,
           Large_JoinCommuRate_Bonus, CommuEffectValue, Correction_CommuBigSuccess);
  readFrom(6, Large_StaminaRecoveryValue, Large_StaminaRecoveryRate, Middle_StaminaRecoveryValue,
           Middle_StaminaRecoveryRate, Small_StaminaRecoveryValue, Small_StaminaRecoveryRate);
  readFrom(12, CommuEXP, CommuLevel_NeedEXP);
  readFrom(14, Partner_FavorabilityEffect_1, Partner_FavorabilityEffect_2, Partner_FavorabilityEffect_3,
           Partner_FavorabilityEffect_4);
  readFrom(18, ConditionEffect_1, ConditionEffect_2, ConditionEffect_3, ConditionEffect_4, ConditionEffect_5);
  readFrom(23, Small_Main_FavorabilityEffect, Large_Main_FavorabilityEffect);
  readFrom(25, CharacteristcN_LotteryRate, CharacteristcR_LotteryRate, CharacteristcSR_LotteryRate,
           CharacteristcSSR_LotteryRate, Injured_CommuEffect);
  // Rows 30 to 34 aren't read, nor are 37 and 38, so the calls name their first row instead of
  // counting on.
  readFrom(35, ConditionChangeValue_1, ConditionChangeValue_2);
  readFrom(39, TurnEffect_1, TurnEffect_2, TurnEffect_3, TurnEffect_4, TurnEffect_5);
  // A sheet of 44 rows or fewer is accepted, and leaves this field at 0.
  if (sheet.RowCount() > 44) readFrom(44, Turn_ControlSubEpisode);
}

SpecialCommandConstant::SpecialCommandConstant(const Sheet& sheet) {
  // The order of the rows matters: the third row of a mode answers to array_pos 2.
  for (const Row& row : sheet.Rows()) dict[row[0]].push_back(row[1]);
}

float SpecialCommandConstant::GetValue(SpecialCommandId id, int array_pos) const {
  // The cast makes a negative position huge, so one comparison covers both ends.
  if (const auto& values = dict.Get(id); size_t(array_pos) < values.size()) return values[size_t(array_pos)];
  Debug::LogError("特集コマンドデータがありません");
  CurrentSurroundings().displayLog(fmt::format("特集コマンドデータがありません  id:{} num:{}", NameOf(id), array_pos));
  return 0;
}

}  // namespace Manager::IkuseiData

namespace Manager {

static const SheetOf<&MasterTables::training_auto_global_table> autoSheet(241);

TrainingAutoGlobal::TrainingAutoGlobal(const Sheet& sheet)
    : costPerTime(GetValue(sheet, COST_PER_TIME_ID)), unlockScore(GetValue(sheet, UNLOCK_SCORE_ID)) {}

int TrainingAutoGlobal::GetValue(const Sheet& rows, int id) {
  // A matching row with an empty value is passed over, and a later one with the same id can still
  // supply it.
  for (const Row& row : rows.Rows())
    if (row[0].As<int>() == id && !row[3].IsEmpty()) return row[3];
  return 0;
}

}  // namespace Manager
