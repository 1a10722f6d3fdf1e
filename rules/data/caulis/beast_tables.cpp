/*
 * Loads the tables of the Caulis beast and answers lookups on its contacts, blessings and
 * sympathy. The sympathy table turns total experience into a level, and the level's row gives the
 * stage. The stage joins the contact tables: with a command's id it selects the possible
 * responses, and with a reaction number it selects the reward. A failed lookup gives an empty row,
 * INT_MAX or an exception, depending on the method, so callers must know which one to expect.
 */
#include "data/caulis/beast_tables.h"

#include <climits>

#include "data/master/catalogue.h"
#include "data/master/lookups.h"
#include "util/text.h"

namespace Manager {

static const SheetOf<&MasterTables::caulis_beast_blessing_bonus> blessingSheet(143);
static const SheetOf<&MasterTables::caulisBeastTable> beastSheet(156);
static const SheetOf<&MasterTables::caulisBeastInteractionCommandTable> commandSheet(157);
static const SheetOf<&MasterTables::caulisBeastResponseTable> responseSheet(158);
static const SheetOf<&MasterTables::caulisBeastFoodGroupTable> foodSheet(159);
static const SheetOf<&MasterTables::caulis_beast_interaction_reward> rewardSheet(160);
static const SheetOf<&MasterTables::caulisSympathyTable> sympathySheet(161);

CaulisBeastTable::CaulisBeastTable(const Sheet& sheet) {
  for (const Row& row : sheet.Rows())
    AddOnce(
        dict, row[0],
        {.name = row[1], .shadow_size = row[2], .height = row[3], .effect_size = row[4], .shadow_position = row[5]});
}

// ---- contacts

CaulisBeastInteractionCommandTable::CaulisBeastInteractionCommandTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows())
    AddOnce(dict, row[0],
            {.id = row[0],
             .event_id = row[2],
             .command_name = row[3],
             .type = row[4],
             .cost_point = row[5],
             .key_level = row[6].Optional(),
             .low_sympathy_reaction = row[7],
             .middle_sympathy_reaction = row[8],
             .high_sympathy_reaction = row[9],
             .highest_sympathy_reaction = row[10]});
}

using Command = CaulisBeastInteractionCommandInfo;

// Both conditions must hold, so the event's feeding command is left out; GetFeedingCommandInfo
// finds that one.
std::vector<Command> CaulisBeastInteractionCommandTable::GetIndividualCommandInfos(EventId event_id) const {
  return RowsWith(dict, &Command::event_id, event_id, &Command::type, Command::individual);
}

const Command& CaulisBeastInteractionCommandTable::GetFeedingCommandInfo(EventId event_id) const {
  return OrEmpty(FindRow(dict, &Command::event_id, event_id, &Command::type, Command::feeding));
}

CaulisBeastResponseTable::CaulisBeastResponseTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows())
    AddOnce(dict, row[0],
            {.id = row[0],
             .interaction_command_id = row[2],
             .sympathy_stage = row[3],
             .lottery_rate = row[4],
             .motion_name = row[5],
             .text = row[6]});
}

// The rows come back with their lottery_rate, and the draw among them is left to the caller.
std::vector<CaulisBeastResponseTable::CaulisBeastResponseInfo> CaulisBeastResponseTable::GetInfoList(int command_id,
                                                                                                     int stage) const {
  using Info = CaulisBeastResponseInfo;
  return RowsWith(dict, &Info::interaction_command_id, command_id, &Info::sympathy_stage, stage);
}

CaulisBeastFoodGroupTable::CaulisBeastFoodGroupTable(const Sheet& sheet) {
  // An event has a row for each of its foods, so the pairs are kept in a plain list instead of a
  // map keyed by event.
  for (const Row& row : sheet.EnabledRows()) _infos.push_back({.event_id = row[0], .food_id = row[2]});
}

std::vector<ItemID> CaulisBeastFoodGroupTable::GetItemIds(EventId event_id) const {
  return ColumnOf(RowsWith(_infos, &CaulisBeastFoodGroupInfo::event_id, event_id), &CaulisBeastFoodGroupInfo::food_id);
}

CaulisBeastInteractionRewardTable::CaulisBeastInteractionRewardTable(const Sheet& sheet) {
  for (const Row& row : sheet.LenientRows(2))
    info.push_back({.sympathy_stage = row[0],
                    .reaction = row[1],
                    .status = row[2],
                    .get_sympathy_exp = row[3],
                    .drop_rate = row[4]});
}

// The reaction is the number that the command's row holds for the same stage of sympathy. Without
// a match the empty row means no experience and no chance of a present.
const CaulisBeastInteractionRewardTable::Info& CaulisBeastInteractionRewardTable::GetInfo(int sympathy_stage,
                                                                                          int reaction) const {
  return OrEmpty(FindRow(info, &Info::sympathy_stage, sympathy_stage, &Info::reaction, reaction));
}

// ---- blessings

CaulisBeastBlessingBonusTable::CaulisBeastBlessingBonusTable(const Sheet& sheet) {
  for (const Row& row : sheet.LenientRows(2)) infoList.push_back({.type = row[0], .value = row[3], .level = row[4]});
}

float CaulisBeastBlessingBonusTable::GetValue(CaulisBeastBlessingType type, int level) const {
  // A stored 25000 becomes 2.5 per cent. The level must match a row exactly, because nothing is
  // capped here; the empty row makes the result 0.
  return float(OrEmpty(FindRow(infoList, &Info::type, type, &Info::level, level)).value) / 10000;
}

int CaulisBeastBlessingBonusTable::GetMaxLevel(CaulisBeastBlessingType type) const {
  // Starting from 0 makes a type without rows give 0, which IsMaxLevel then counts as reached at
  // level 0.
  int highest = 0;
  for (const Info& row : RowsWith(infoList, &Info::type, type)) highest = std::max(highest, row.level);
  return highest;
}

const CaulisBeastBlessingBonusTable::Info& CaulisBeastBlessingBonusTable::GetInfo(CaulisBeastBlessingType type,
                                                                                  int level) const {
  // Only the upper end is capped: if the highest level is 5, level 8 gives the row of 5, while a
  // level below the first row gives an empty one.
  return OrEmpty(FindRow(infoList, &Info::type, type, &Info::level, std::min(level, GetMaxLevel(type))));
}

std::pair<std::string, std::string> CaulisBeastBlessingBonusTable::GetTypeExplanationText(CaulisBeastBlessingType type,
                                                                                          int level) const {
  // The type's number is the index, so the order must follow CaulisBeastBlessingType; a new type
  // needs its pair at the same position.
  constexpr std::pair<const char*, const char*> texts[] = {
      {TypeBlessingName_None, TypeExplanation_None},
      {TypeBlessingName_JewelIncrease, TypeExplanation_JewelIncrease},
      {TypeBlessingName_ResonanceIncrease, TypeExplanation_ResonanceIncrease},
      {TypeBlessingName_CaulisKeyReturn, TypeExplanation_CaulisKeyReturn}};
  // The cast turns a negative number into a huge one, so this single comparison covers both ends
  // of the array.
  if (size_t(type) >= std::size(texts)) throw std::out_of_range(fmt::format("no blessing {}", int(type)));
  // Up to four decimals, without trailing zeros.
  const std::string value = fmt::format("{:.7g}", std::round(GetValue(type, level) * 10000) / 10000);
  const auto& [name, explanation] = texts[size_t(type)];
  // The template is chosen at run time, hence fmt::runtime. The text for None has no placeholder,
  // and fmt ignores the unused value.
  return {name, fmt::format(fmt::runtime(explanation), value)};
}

// ---- sympathy

CaulisSympathyTable::CaulisSympathyTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows())
    AddOnce(dict, row[0],
            {.level = row[0],
             .nextLevelExp = row[2],
             .sum_exp = row[3],
             .sympathy_stage = row[4],
             .attack_prob = row[5],
             .drop_prob = row[6],
             .heal_prob = row[7],
             .heal_count_limit = row[8]});
}

int CaulisSympathyTable::GetExpToNextLevel(int current_level) const {
  // A row holds the cost of reaching its own level, so the step from level 2 to 3 is read from row
  // 3.
  const CaulisSympathyInfo* next = dict.Find(current_level + 1);
  return next ? next->nextLevelExp : INT_MAX;
}

int CaulisSympathyTable::GetMaxLevel() const {
  // std::ranges::max must not be given an empty range, so this check has to come first.
  if (dict.empty()) throw std::out_of_range("no levels of sympathy");
  return std::ranges::max(dict | std::views::keys);
}

int CaulisSympathyTable::ExpToLastLevel(int total_exp) const {
  // Experience past the start of the highest level would make the difference negative; it is
  // reported as 0.
  return std::max(0, GetSumExp(GetMaxLevel()) - total_exp);
}

int CaulisSympathyTable::GetSumExp(int level) const {
  const CaulisSympathyInfo* row = dict.Find(level);
  return row ? row->sum_exp : INT_MAX;
}

// Finds the first level that begins beyond the total and steps back by one. If levels 1 to 3 begin
// at 0, 100 and 250, a total of 120 stops at level 3 and gives 2; exactly 100 also gives 2. This
// relies on ascending rows and on level numbers without gaps.
int CaulisSympathyTable::GetLevelToExp(int total_exp) const {
  int last = 0;
  for (const auto& [level, row] : dict) {
    if (row.sum_exp > total_exp) return level - 1;
    last = level;
  }
  // No level begins beyond the total, so it is the last one; an empty table gives 0.
  return last;
}

int CaulisSympathyTable::GetSympathyLevelAtFirstChangingSympathyStage(int stage) const {
  const auto rows = RowsWith(dict, &CaulisSympathyInfo::sympathy_stage, stage);
  if (rows.empty()) throw std::out_of_range(fmt::format("no stage {} of sympathy", stage));
  // Several levels can share a stage, so the rows are compared by level and the lowest is taken.
  return std::ranges::min(rows, {}, &CaulisSympathyInfo::level).level;
}

int CaulisSympathyTable::GetCurrentExp(int level, int total_exp) const {
  // The level is checked first, since subtracting the INT_MAX that GetSumExp gives for an unknown
  // one would yield a meaningless number. A total below the level's start gives a negative result.
  return dict.contains(level) ? total_exp - GetSumExp(level) : INT_MAX;
}

float CaulisSympathyTable::ShareOfLevel(int level, int total_exp) const {
  // Must come before the division: at the highest level GetExpToNextLevel is INT_MAX, which would
  // show a full bar as almost empty. An empty table throws here.
  if (level >= GetMaxLevel()) return 1;
  // If level 2 begins at 100 and level 3 costs 150 more, a total of 145 gives 45 / 150 = 0.3. The
  // clamp covers totals that lie outside the given level.
  return std::clamp(float(GetCurrentExp(level, total_exp)) / float(GetExpToNextLevel(level)), 0.f, 1.f);
}

}  // namespace Manager
