/*
 * Builds five lookup tables from their sheets and answers questions about prices and rewards from
 * them. Four constructors group the rows under a key, and a lookup then searches only the group of
 * its key; the table of parameter ranges keeps one entry for each form. A price without a row
 * comes back as a very high number, a reward without a row as that of an empty row.
 */
#include "data/mission/awakening_tables.h"

#include <numeric>

#include "data/master/catalogue.h"
#include "data/master/lookups.h"

namespace Manager {

static const SheetOf<&MasterTables::mission_character_barter_table> barterSheet(14);
static const SheetOf<&MasterTables::mission_chara_need_point_table> priceSheet(15);
static const SheetOf<&MasterTables::mission_chara_tokusei_table> learningSheet(16);
static const SheetOf<&MasterTables::mission_character_terms_table> termsSheet(50);
static const SheetOf<&MasterTables::mission_character_characteristic_terms_table> characteristicTermsSheet(51);

// ---- awakening

MissionCharacterTermsTable::MissionCharacterTermsTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows()) dict.Add(row[0], {row[0], row[2], row[3], row[6]});
}

MissionCharacterCharacteristicTermsTable::MissionCharacterCharacteristicTermsTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows()) dict[row[2]].push_back({row[2], row[3], row[4], row[5]});
}

// ---- growth

MissionCharacterNeedPointTable::MissionCharacterNeedPointTable(const Sheet& sheet) {
  // Read through Rows(), while the other four sheets go through EnabledRows(). The kind in column
  // 1 becomes the key and isn't kept in the entry.
  for (const Row& row : sheet.Rows()) dict[row[1]].push_back({row[2], row[3], row[4]});
}

// GetParamNeedPoint(rarity, 2), for example, searches group 3 for the row with that rarity and
// step 2, and returns 999999 if there is none. Only GetDisasterMemberSkillNeedPoint passes another
// fallback, 99999.
int MissionCharacterNeedPointTable::PriceOf(int kind, Rarity rarity, int step, int missing) const {
  const Info* price = FindRow(dict.Get(kind), &Info::value1, int(rarity), &Info::value2, step);
  return price ? price->need_point : missing;
}

MissionCharacterCharacteristicTable::MissionCharacterCharacteristicTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows()) dict[row[2]].push_back({row[3], row[4]});
}

int MissionCharacterCharacteristicTable::GetTokuseiNeedPoint(MissionCharaId chara_id,
                                                             CharacteristicId tokusei_id) const {
  const Info* price = FindRow(dict.Get(chara_id), &Info::tokusei_id, tokusei_id);
  return price ? price->need_point : unaffordablePoints;
}

// ---- trading

MissionCharacterBarterTable::MissionCharacterBarterTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows()) dict[row[2]].push_back({row[2], row[3], row[4], row[5]});
}

RewardGroupId MissionCharacterBarterTable::RewardOf(int type, int term1, std::optional<int> term2) const {
  // Without a term2, the row's own term2 is ignored: RewardOf(2, 5) compares only the level 5.
  const auto matches = [=](const Info& row) { return row.term1 == term1 && (!term2 || row.term2 == term2); };
  return OrEmpty(FindRowWhere(dict.Get(type), matches)).reward;
}

RewardGroupId MissionCharacterBarterTable::GetParameterReward(std::span<const int> commu) const {
  const int sum = std::reduce(commu.begin(), commu.end());
  // Rows of type 6 hold a range with both ends included. Parameters 10, 20, 30, 40 and 50 add up
  // to 150, which fits a row from 150 to 200.
  const auto holdsSum = [sum](const Info& row) { return row.term1 <= sum && sum <= row.term2; };
  return OrEmpty(FindRowWhere(dict.Get(6), holdsSum)).reward;
}

}  // namespace Manager
