// Gifts: players get all of each, also when it comes again, and are shown what they get.
#include "server/items/gifts.h"
#include "core/contains.h"
#include "core/text.h"
#include "data/shops/mana_shop_tables.h"
#include "data/tasks/irai_table.h"
#include "server/items/rewards.h"
#include "tools/content/csv_table.h"
#include "tools/content/sheets.h"
#include "tools/rehearsal/stage.h"

namespace Rehearsal {

namespace {

// Reads the planners' sheets row by row and receives each reward group they name, as often and in
// the way that its sheet calls for. The sources table says where the groups stand and holds tests
// that turn a row into the flags of a Gift. ReceiveAsPlanned checks the rewards against those
// flags, then Receive sends them as presents and compares the gain. Gifts that went right are
// remembered for the whole run, so the same group under the same conditions is played once,
// however many rows share it.
struct GiftRow {
  const Content::CsvTable& table;
  const Content::Cells& cells;

  // Text that isn't a number reads as 0, so the tests can compare any column without checking it
  // first.
  int operator[](std::string_view column) const { return Strings::ToInt(table.Cell(cells, column)).value_or(0); }
};

// ---- what planners give, by the sheet and its column of reward groups

using Test = bool (*)(const GiftRow& row);
constexpr Test always = [](const GiftRow&) { return true; }, never = [](const GiftRow&) { return false; };

// A product comes again unless its limit is exactly 1, and even then if the limit is monthly: one
// a month is still one more next month.
constexpr Test isSoldAgain = [](const GiftRow& row) {
  return row["limit"] != 1 || ManaShopLimitTimeType(row["limit_time_type"]) == ManaShopLimitTimeType::Monthly;
};
constexpr Test isTaskAgain = [](const GiftRow& row) {
  return Contains(std::array{IraiTab::daily, IraiTab::weekly, IraiTab::event_}, IraiTab(row["tab"]));
};

using enum GiftId;
constexpr GiftId givenOnce[] = {StartDash, Welcome, Invitation, FirstGrowth, DisasterIngredients};
// Gifts count as repeated unless they are in the list above, so a new id is received twice until
// it is added there.
constexpr Test isGiftAgain = [](const GiftRow& row) { return !Contains(givenOnce, GiftId(row["id"])); };

// One entry for each column of reward groups; a sheet with two such columns has two entries. Tests
// left out are never, which means a gift that comes once, is shown in full and may be of any type.
constexpr struct {
  int sheet;
  std::string_view column;
  Test comesAgain = never;
  Test showsOne = never;   // players see only the first reward of a group
  Test isOfItems = never;  // the client isn't told at once of other rewards
} sources[] = {
    {.sheet = 13, .column = "bonus_reward_group_id", .comesAgain = isSoldAgain},
    {.sheet = 13, .column = "daily_reward_group_id", .comesAgain = always},
    {.sheet = 19, .column = "reward_group_id"},
    {.sheet = 27, .column = "reward_group_id", .showsOne = always},
    {.sheet = 45, .column = "reward_group_id", .comesAgain = isTaskAgain},
    {.sheet = 45, .column = "after_reward_group_id", .comesAgain = isTaskAgain},
    {.sheet = 48, .column = "reward_group_id", .showsOne = always},
    {.sheet = 100, .column = "reward_group_id"},
    {.sheet = 111, .column = "reward_group_id"},
    {.sheet = 116, .column = "reward_group_id", .comesAgain = always},
    {.sheet = 130, .column = "reward_group_id", .showsOne = always},
    {.sheet = 217, .column = "reward_group_id"},
    {.sheet = 226, .column = "reward_group_id"},
    {.sheet = 332,
     .column = "reward_groups",
     .comesAgain = isGiftAgain,
     .showsOne = [](const GiftRow& row) { return Contains(std::array{DailyBonus, SpecialDay}, GiftId(row["id"])); },
     .isOfItems = [](const GiftRow& row) { return GiftId(row["id"]) >= Invitation; }},
    {.sheet = 333, .column = "reward_groups", .comesAgain = always},
    {.sheet = 334, .column = "reward_group_id", .comesAgain = always},
    {.sheet = 336, .column = "reward_group_id"},
    {.sheet = 339, .column = "reward_group_id"}};

// ---- receiving them

struct Gift {
  RewardGroupId group;
  bool comesAgain, showsOne, isOfItems;
  // Orders gifts by group and then by flags, for the set below. A group used both once and
  // repeatedly makes two gifts, and both are played.
  auto operator<=>(const Gift&) const = default;
};

void Receive(Scene& scene, RewardGroupId group) {
  Call& call = scene.call;
  // Empties the items before counting, so that what an earlier receipt left can't fill up the room
  // for this one. The count must follow, or the emptying would look like a loss.
  call.State<Items>().counts.clear();
  const Goods before = GoodsOf(call), promised = GoodsIn(call, group);
  SendPresents(call, group, "贈りもの");
  RequireGain(call, before, promised);
}

void ReceiveAsPlanned(Scene& scene, const Gift& gift) {
  const std::vector<RewardInfo>& rewards = RewardsOf(scene.call, gift.group);
  // An empty group passes here, as there is no second reward to hide.
  Require(!gift.showsOne || rewards.size() < 2, "players are shown only the first of these rewards: give one");
  for (const RewardInfo& reward : rewards) {
    Require(reward.type != RewardType::special_voice,
            "presents have no picture of a special voice: sell it in its shop");
    Require(!gift.isOfItems || reward.type == RewardType::item, "only items can be given here");
  }
  scene.deed = "receiving it";
  Receive(scene, gift.group);
  // The second receipt finds everything but the items still in place, which shows how rewards fare
  // that the player already has.
  if (!gift.comesAgain) return;
  scene.deed = "receiving it again, as it comes more than once";
  Receive(scene, gift.group);
}

const Kind gifts([](Stage& stage) {
  const DateTime someDay = stage.now.AddDays(3650);  // all that is planned is out by then
  std::set<Gift> right;
  for (const auto& source : sources)
    for (const std::filesystem::path& file : Content::FilesOfSheet(stage.sources / "sheets", size_t(source.sheet))) {
      const Content::CsvTable table = Content::CsvTable::Read(file);
      for (const Content::Cells& cells : table.rows) {
        const GiftRow row{table, cells};
        // An empty cell reads as 0 too, so such a row counts as switched off.
        if (row["enabled"] == 0) continue;
        // The whole row, joined by commas, serves as the key that tells where a complaint belongs.
        const Place place{source.sheet, fmt::format("{}", fmt::join(cells, ",")), std::string(source.column)};
        // A cell can name several groups: "12#34" gives groups 12 and 34, each received in its own
        // scene.
        for (const std::string_view group : Strings::Split(table.Cell(cells, source.column), "#")) {
          const Gift gift{RewardGroupId(Strings::ToInt(group).value_or(0)), source.comesAgain(row),
                          source.showsOne(row), source.isOfItems(row)};
          if (gift.group == RewardGroupId::none || right.contains(gift)) continue;
          // Only gifts that went right are remembered. A wrong one is played again for each row
          // that uses it, so every place that needs a change is told.
          if (stage.Play(place, someDay, [&](Scene& scene) { ReceiveAsPlanned(scene, gift); })) right.insert(gift);
        }
      }
    }
});

}  // namespace

}  // namespace Rehearsal
