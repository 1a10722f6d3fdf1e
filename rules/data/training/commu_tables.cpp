/*
 * Loads five master tables for training. Three of them group their rows under an id, so one id can
 * have several rows in sheet order; the two bonus tables are plain lists. Bonus rules are also
 * checked for lists that match in length.
 */
#include "data/training/commu_tables.h"

#include "data/master/catalogue.h"

namespace Manager::IkuseiData {

static const SheetOf<&MasterTables::iku_commu_table> commuSheet(28);
static const SheetOf<&MasterTables::iku_commu_characteristic_table> grantSheet(29);
static const SheetOf<&MasterTables::characteristic_bonus_table> bonusSheet(30);
static const SheetOf<&MasterTables::card_give_characteristic_table> cardSheet(37);
static const SheetOf<&MasterTables::characteristic_bonus_rule_table> ruleSheet(250);

IkuCommuTable::IkuCommuTable(const Sheet& sheet) {
  // The groups go by resinId in column 2, not by the row's own id in column 0.
  for (const Row& row : sheet.EnabledRows())
    dict[row[2]].push_back({.id = row[0],
                            .resinId = row[2],
                            .type = row[3],
                            .subject = row[4],
                            .stamina = row[5],
                            .love = row[6],
                            .param1 = row[7],
                            .param2 = row[8],
                            .param3 = row[9],
                            .param4 = row[10],
                            .param5 = row[11],
                            .miss_factor = row[12],
                            .injury_factor = row[13],
                            .support_love = row[14],
                            .success_report = row[15],
                            .big_success_report = row[16],
                            .failure_report = row[17]});
}

IkuCommuCharacteristicTable::IkuCommuCharacteristicTable(const Sheet& sheet) {
  // All rows of one commu_id form a group, each with its own characteristic and rate.
  for (const Row& row : sheet.EnabledRows())
    dict[row[2]].push_back({.commu_id = row[2], .tokusei_id = row[3], .grant_rate = row[4]});
}

CardGiveCharacteristicTable::CardGiveCharacteristicTable(const Sheet& sheet) {
  // The id in column 1 is the key and may repeat, once for each characteristic with its
  // probability.
  for (const Row& row : sheet.EnabledRows(0))
    dict[row[1]].push_back({.id = row[1], .tokusei_id = row[3], .probability = row[4]});
}

CharacteristicBonus::CharacteristicBonus(const Sheet& sheet) {
  // One score belongs to the whole list of characteristics in the row, not to each of them.
  for (const Row& row : sheet.EnabledRows()) list.push_back({.tokusei_ids = row[2].NotEmpty(), .score = row[3]});
}

CharacteristicBonusRule::CharacteristicBonusRule(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows()) {
    list.push_back({.ranks = row[2].NotEmpty(), .types = row[3].NotEmpty(), .score = row[4]});
    // Ranks and types must be equally many, so three ranks with two types are reported as an error
    // on the types' cell. The check comes after push_back because it needs the cells already
    // converted to lists.
    if (list.back().ranks.size() != list.back().types.size()) row[3].Fail("ranks and types differ in number");
  }
}

}  // namespace Manager::IkuseiData
