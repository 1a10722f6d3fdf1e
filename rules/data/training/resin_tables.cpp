/*
 * Holds the training spots with their opening times, icons, bonus episodes for cards and point
 * rewards. Some values of a spot can be replaced while the game runs: its accessors ask for an
 * override at each call and fall back to the value from the sheet. Whether a spot is open or an
 * icon is current also depends on the server's time at the moment of the call, so such answers
 * shouldn't be kept for long. The reward searches rely on the order that their constructor sets
 * up.
 */
#include "data/training/resin_tables.h"

#include "core/format.h"
#include "core/text.h"
#include "data/master/catalogue.h"
#include "data/master/divided.h"
#include "data/master/override_table.h"
#include "data/master/server_now.h"
#include "data/master/surroundings.h"
#include "util/names.h"

namespace Manager {

using IkuseiData::IkuEpiId;

static const SheetOf<&MasterTables::card_bonus_resin_table> cardSheet(8);
static const SheetOf<&MasterTables::resin_point_reward_table> rewardSheet(27);
static const SheetOf<&MasterTables::resin_table> spotSheet(34);
static const SheetOf<&MasterTables::resin_icon_table> iconSheet(84);

static Vec2 PointIn(const Cell& cell) {
  const std::vector<int> numbers = cell;
  // Stops at a cell that is too short, before the second number is read. Further numbers are
  // ignored.
  if (numbers.size() < 2) cell.Fail("a point needs two numbers");
  return {float(numbers[0]), float(numbers[1])};
}

ResinTable::ResinTable(const Sheet& sheet) {
  constexpr std::string_view AUTO_TRAINING_AVAILABLE_FLAG = "1";
  // A spot without a start or finish counts as open from the earliest or until the latest possible
  // time, so the comparisons below need no special case for empty cells.
  for (const Row& row : sheet.EnabledRows())
    AddOnce(dict, row[0],
            {.id = row[0],
             .name = row[2],
             .country = row[3],
             .type = row[4],
             .tp_cost = row[5],
             .bg_name = row[6].Optional(),
             .start = row[7].Or(DateTime::Min),
             .finish = row[8].Or(DateTime::Max),
             .heal_iku_stamina = row[9],
             .heal_iku_hurt = row[10],
             .drop_groupID = row[11],
             ._prob_N = row[12],
             ._prob_R = row[13],
             .reward_group_id = row[14],
             .special_command_id = row[15],
             .ban_chara = row[17],
             .ban_card = row[18],
             ._resin_main_epi = row[19],
             .resin_sub_epi = row[20],
             .coord = PointIn(row[21]),
             .chara_id = row[22],
             .key_rank = row[24],
             .special_command_hint = row[25],
             .special_command_name = row[26].Optional(),
             .auto_training_available = row[27].Optional().As<std::string_view>() == AUTO_TRAINING_AVAILABLE_FLAG});
}

// The override in force now. Callers ignore one that isn't valid for its column.
static std::optional<std::string> OverrideOf(ResinId id, std::string_view column) {
  std::string value;
  if (Overrides().TryOverrideValue(TableName::resin, {int(id)}, column, value)) return value;
  return {};
}

// An override that isn't a number is ignored in favour of the sheet's value. As the lookup goes by
// id, copies of an Info follow overrides too.
int ResinTable::Info::prob_N() const { return Strings::ToInt(OverrideOf(id, "prob_N").value_or("")).value_or(_prob_N); }
int ResinTable::Info::prob_R() const { return Strings::ToInt(OverrideOf(id, "prob_R").value_or("")).value_or(_prob_R); }

std::vector<IkuEpiId> ResinTable::Info::resin_main_epi() const {
  const auto text = OverrideOf(id, "resin_main_epi");
  // No override leads to the sheet's list, whereas an override that can be read replaces that list
  // completely; the two are never merged.
  if (!text) return _resin_main_epi;
  try {
    std::vector<IkuEpiId> episodes;
    for (const int episode : DivideCSVData(*text)) episodes.push_back(IkuEpiId(episode));
    return episodes;
  } catch (const std::invalid_argument&) {
    // One unreadable entry discards the whole override, including episodes that were already
    // collected.
    return _resin_main_epi;
  }
}

bool ResinTable::Info::IsStartRelease() const { return start <= ServerNow(); }
// The finish itself still belongs to the open time: a spot has ended only once the server's time
// is past it.
bool ResinTable::Info::IsEndRelease() const { return finish < ServerNow(); }

std::vector<ResinTable::Info> ResinTable::GetReleasedResinInfosInCountry(KuniType country) const {
  std::vector<Info> spots;
  // The spots are copied, so the list shows those open at this moment and doesn't change when one
  // closes.
  for (const auto& [id, spot] : dict)
    if (spot.country == country && spot.IsStartRelease() && !spot.IsEndRelease()) spots.push_back(spot);
  return spots;
}

ResinIconTable::ResinIconTable(const Sheet& sheet) {
  for (const Row& row : sheet.Rows())
    list.push_back({.id = row[0],
                    .iconName = row[1],
                    .start_time = row[2].Or(DateTime::Min),
                    .end_time = row[3].Or(DateTime::Max)});
}

static bool IsCurrent(const ResinIconTable::Info& icon) {
  // Both ends are inclusive, as for the opening times of the spots.
  return icon.start_time <= ServerNow() && ServerNow() <= icon.end_time;
}

// True as soon as any spot has a current replacement; it doesn't tell which one.
bool ResinIconTable::HaveReplaceResinIcon() const { return std::ranges::any_of(list, IsCurrent); }

std::string ResinIconTable::GetResinIconName(ResinId id) const {
  // If several replacements for a spot overlap in time, the one that stands first in the sheet
  // wins. Without a current one, the name is built from the common pattern and the spot's id.
  for (const Info& icon : list)
    if (icon.id == id && IsCurrent(icon)) return icon.iconName;
  return Format(Util::resin_icon_prefix, id);
}

CardBonusResinTable::CardBonusResinTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows())
    dict[row[2]].push_back({.id = row[2], .resin_id = row[3], .epi_id = row[4], .lottery_rate = row[5]});
}

std::vector<CardBonusResinTable::Info> CardBonusResinTable::GetInfoByResin(CardId id, ResinId resin_id) const {
  // GetInfo supplies all rows of the card; this works on a copy, so erasing the other spots leaves
  // the table whole.
  std::vector<Info> rows = GetInfo(id);
  std::erase_if(rows, [resin_id](const Info& row) { return row.resin_id != resin_id; });
  return rows;
}

namespace IkuseiData {

using Reward = ResinPointRewardTable::Info;

ResinPointRewardTable::ResinPointRewardTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows(0))
    dict[row[1]].push_back({.id = row[1], .reward_num = row[2], .point = row[3], .reward_group_id = row[4]});
  // Both searches by points below need ascending points. The stable sort keeps rewards with equal
  // points in the order of the sheet.
  for (auto& [id, rewards] : dict) std::ranges::stable_sort(rewards, {}, &Reward::point);  // new ones may stand below
}

Reward ResinPointRewardTable::GetRewardInfoByRewardNum(PointRewardGroupID id, int reward_num) const {
  for (const Reward& reward : dict.Get(id))
    if (reward.reward_num == reward_num) return reward;
  // No such reward: the result carries only the group id, with the other fields at their defaults.
  return {id};
}

Reward ResinPointRewardTable::GetNextRewardInfoByPoint(PointRewardGroupID id, int actual_point) const {
  // Thanks to the ascending order, the first hit is the nearest. With rewards at 100, 200 and 300
  // points, 100 points lead to the one at 200; from 300 on, only the group id comes back.
  for (const Reward& reward : dict.Get(id))
    if (reward.point > actual_point) return reward;
  return {id};
}

Reward ResinPointRewardTable::GetLastRewardInfoByPoint(PointRewardGroupID id, int actual_point) const {
  Reward last{id};
  // Each later hit replaces the one before, so the reward with the most points below actual_point
  // remains. If there is none, `last` keeps just the group id.
  for (const Reward& reward : dict.Get(id))
    if (reward.point < actual_point) last = reward;
  return last;
}

}  // namespace IkuseiData

}  // namespace Manager
