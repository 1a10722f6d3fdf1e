/*
 * Loads the special voices, their series, the timelines of motions and subtitles, and the shop's
 * products, each from its own sheet into a vector. The tables refer to each other by plain
 * numbers: a voice's motion_id selects the rows of its motion timeline, whose voice_name in turn
 * can select subtitles. Lookups search the vectors by one field, so ids needn't be consecutive or
 * sorted.
 */
#include "data/voices/special_voice_tables.h"

#include "data/master/catalogue.h"
#include "data/master/lookups.h"

namespace Manager {

static const SheetOf<&MasterTables::specialVoiceTable> specialVoiceSheet(179);
static const SheetOf<&MasterTables::specialVoiceShopTable> shopSheet(180);
static const SheetOf<&MasterTables::specialVoiceSeriesTable> seriesSheet(181);
static const SheetOf<&MasterTables::specialVoiceMotionTable> motionSheet(182);
static const SheetOf<&MasterTables::specialVoiceTextTable> textSheet(183);

SpecialVoiceTable::SpecialVoiceTable(const Sheet& sheet) {
  // Column 2, the number given to EnabledRows, is the one column up to 13 that isn't stored. An
  // empty motion cell becomes -1, so that "no timeline" can't be mistaken for a timeline with id
  // 0.
  for (const Row& row : sheet.EnabledRows(2))
    list.push_back({.id = row[0],
                    .priority = row[1],
                    .name = row[3],
                    .character_ids = row[4].NotEmpty(),
                    .adult_flags = row[5],
                    .voice_text = row[6],
                    .icon = row[7],
                    .scenario_file_name = row[8],
                    .motion_id = row[9].Or(-1),
                    .recommend_background_id = row[10],
                    .special_voice_series_id = row[11],
                    .trial_voice_file_names = row[12],
                    .shop_icon_name = row[13]});
}

// The pointer leads into the table's own list, so it must not outlive the table.
const SpecialVoiceTable::Info* SpecialVoiceTable::GetInfo(int id) const { return FindRow(list, &Info::id, id); }

std::vector<SpecialVoiceTable::Info> SpecialVoiceTable::GetSeriesList(int seriesId) const {
  return RowsWith(list, &Info::special_voice_series_id, seriesId);
}

SpecialVoiceSeriesTable::SpecialVoiceSeriesTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows()) list.push_back({row[0], row[2], row[3], row[4]});
}

// ---- timelines

SpecialVoiceMotionTable::SpecialVoiceMotionTable(const Sheet& sheet) {
  // The values are matched to Info by position: a field that is moved or inserted in the struct
  // needs the same change here.
  for (const Row& row : sheet.EnabledRows(2)) list.push_back({row[0], row[1], row[3], row[4], row[5], row[6]});
}

std::vector<SpecialVoiceMotionTable::Info> SpecialVoiceMotionTable::GetSpecialVoiceMotion(int motionId) const {
  return RowsWith(list, &Info::id, motionId);
}

SpecialVoiceTextTable::SpecialVoiceTextTable(const Sheet& sheet) {
  // All three columns from 0 on hold data, and the rows are read with Rows, without a filter for
  // enabled ones.
  for (const Row& row : sheet.Rows()) list.push_back({row[0], row[1], row[2]});
}

std::vector<SpecialVoiceTextTable::Info> SpecialVoiceTextTable::GetVoiceTextTable(const std::string& voiceName) const {
  return RowsWith(list, &Info::voice_name, voiceName);
}

// ---- the shop

static std::optional<DateTime> DateIn(const Cell& cell) {
  // Keeps an empty cell apart from a real date. IsOnSale depends on this: a product without a
  // start is never on sale, one without an end stays on sale once it has started.
  return cell.IsEmpty() ? std::nullopt : std::optional(cell.As<DateTime>());
}

SpecialVoiceShopTable::SpecialVoiceShopTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows()) {
    Info product{.id = row[0],
                 .no = row[2],
                 .name = row[3],
                 .reward_group_id = row[4],
                 .cost_item_id = row[5],
                 .cost_count = row[6],
                 .priority_cost_item_id = row[7].Optional(),
                 .start_time = DateIn(row[8]),
                 .end_time = DateIn(row[9]),
                 .icon = row[10],
                 .description = row[11],
                 .mini_description = row[12]};
    // Equality of Info compares every field, so two rows with the same id but, say, different
    // prices aren't equal.
    AddIfMissing(table, product);
  }
}

const SpecialVoiceShopTable::Info& SpecialVoiceShopTable::GetInfoByRewardGroupId(RewardGroupId rewardGroupId) const {
  return FirstWith(table, &Info::reward_group_id, int(rewardGroupId));
}

int SpecialVoiceShopTable::GetIndex(int id) const {
  // FindRow points into the table's contiguous storage, so subtracting its beginning gives the
  // index: the third row gives 2.
  const Info* product = FindRow(table, &Info::id, id);
  return product ? int(product - table.data()) : -1;
}

}  // namespace Manager
