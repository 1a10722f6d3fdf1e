/*
 * Turns the server's JSON replies about the Caulis event into records, and applies later replies
 * to the player's stored progress. Small readers convert optional values, id lists and counts, and
 * the constructors combine them into tasks, dungeon data, high scores and the beast's state.
 * CaulisInfo is built from a full reply; TaskUpdate and ReflectCurrentSympathy then change parts
 * of it. The reply to a beast command also passes its tasks and presents on to the shared records
 * in Store(), so those must exist before it is read.
 */
#include "data/caulis/caulis_info.h"

#include "data/caulis/beast_tables.h"
#include "data/data_manager.h"
#include "data/home/present_info.h"
#include "data/items/rewards.h"
#include "data/reply.h"
#include "net/received_rewards.h"
#include "util/json_extension.h"

namespace CaulisEvent {

using namespace Manager;
using JsonExtension::GetInt;

// An absent member gives nullopt instead of 0, so that a caller can tell the two apart or choose
// its own default with value_or.
static std::optional<int> OptionalInt(const Json& data, std::string_view name) {
  return data.Has(name) ? std::optional(GetInt(data, name)) : std::nullopt;
}

static std::vector<int> ReadInts(const Json& list) {
  return Reply::ToList(list.Items(), [](const Json& number) { return GetInt(number); });
}

static std::optional<DateTime> OptionalDate(const Json& data, std::string_view name) {
  return data.Has(name) ? std::optional(Reply::ToDate(data[name])) : std::nullopt;
}

template <class Key = int>
static OrderedMap<Key, int> ReadCounts(const Json& counts) {
  // Member names in JSON are text, so ToId turns each into the key type: {"3": 2} becomes the
  // count 2 under key 3. If two names give the same key, the later count wins.
  OrderedMap<Key, int> map;
  for (const auto& [name, count] : counts.Members()) map[Reply::ToId<Key>(name)] = GetInt(count);
  return map;
}

CaulisCommon ReadCommon(const Json& reply) {
  const Json& common = reply["caulis_common"];
  return {.sympathy_level = GetInt(common, "sympathy_level"), .sympathy_exp = GetInt(common, "sympathy_exp")};
}

UserCaulisTask::UserCaulisTask(const Json& elementData)
    : task_id(GetInt(elementData, "task_id")),
      no(GetInt(elementData, "no")),
      status(GetInt(elementData, "status")),
      progress(GetInt(elementData, "progress")),
      required_progress(GetInt(elementData, "required_progress")),
      achieved_end_time(OptionalDate(elementData, "achieved_end_time")),
      tab(OptionalInt(elementData, "tab")),
      reward_group_id(OptionalInt(elementData, "reward_group_id")),
      caulis_scenario_id(OptionalInt(elementData, "caulis_scenario_id")) {}

BeastInteractionData ReadBeastInteraction(const Json& reply) {
  const Json& data = reply["beast_interaction_data"];
  return {.interaction_point = GetInt(data, "interaction_point"),
          .interaction_point_next_recover_time = OptionalDate(data, "interaction_point_next_recover_time"),
          .satiety_degree = GetInt(data, "satiety_degree"),
          .common_command_next_recover_time = OptionalDate(data, "common_command_next_recover_time")};
}

// The flags fall back to false, the optional numbers to 0 and last_dungeon_id to -1, so a reply
// may leave these out when the player has no run.
static DungeonData ReadDungeons(const Json& data) {
  DungeonData dungeons{
      .start_flag = data.Bool("start_flag", false),
      .is_result_due = data.Bool("is_result_due", false),
      .beast_flag = data.Bool("beast_flag", false),
      .retry_count = OptionalInt(data, "retry_count").value_or(0),
      .beast_blessing_type = CaulisBeastBlessingType(OptionalInt(data, "beast_blessing_type").value_or(0)),
      .beast_blessing_clear_count = OptionalInt(data, "beast_blessing_clear_count").value_or(0),
      .total_clear_counts = ReadCounts(data["total_clear_counts"]),
      .clear_counts = ReadCounts(data["clear_counts"]),
      .last_dungeon_id = OptionalInt(data, "last_dungeon_id").value_or(-1)};
  // The outer names are reward types and each value is a list of ids, so ReadCounts, which expects
  // one number per name, can't read this object.
  for (const auto& [type, ids] : data["limited_special_items"].Members())
    dungeons.limited_special_items[Reply::ToId<RewardType>(type)] = ReadInts(ids);
  return dungeons;
}

// The two skill values have other names in the reply: skill_bonus_power fills attack_skill_value,
// and skill_bonus_damage_down fills defence_skill_value. The members first_attack_index,
// attack_skill_bonus_power and model_no aren't read here and stay 0, so a 0 in them says nothing
// about the battle.
static BattleReport ReadReport(const Json& data) {
  return {.disaster_id = GetInt(data, "disaster_id"),
          .party_power = GetInt(data, "party_power"),
          .damage_from_party = GetInt(data, "damage_from_party"),
          .damage_from_disaster = GetInt(data, "damage_from_disaster"),
          .attack_skill_value = OptionalInt(data, "skill_bonus_power").value_or(0),
          .defence_skill_value = OptionalInt(data, "skill_bonus_damage_down").value_or(0),
          .turn_count = GetInt(data, "turn_count")};
}

// The date and the reports stand beside "final_battle_score" in the reply, while the party's
// values lie inside it. The lists of ids and HP are copied as they come, without comparing their
// lengths.
static DungeonHighScore ReadHighScore(const Json& data) {
  const Json& score = data["final_battle_score"];
  return {.date = Reply::ToDate(data["date"]),
          .finalBattleScore = {.party_power = GetInt(score, "party_power"),
                               .skill_bonus_power = GetInt(score, "skill_bonus_power"),
                               .damage_from_party = GetInt(score, "damage_from_party"),
                               .char_ids = ReadInts(score["char_ids"]),
                               .char_hps_max = ReadInts(score["char_hps_max"]),
                               .char_hps_final = ReadInts(score["char_hps_final"])},
          .battleReport = Reply::ToList(data["battle_report"].Items(), ReadReport)};
}

}  // namespace CaulisEvent

namespace Manager {

using namespace CaulisEvent;

CaulisInfo::CaulisInfo(const Json& reply)
    : caulis_common(ReadCommon(reply)),
      caulis_tasks(Reply::ToList(reply["caulis_tasks"].Items(), [](const Json& task) { return UserCaulisTask(task); })),
      explore_get_reward_count(ReadCounts(reply["explore_get_reward_count"])),
      beast_interaction_data(ReadBeastInteraction(reply)),
      transfer_dialog_flag(reply.Bool("transfer_dialog_flag")),
      prologue_id(OptionalInt(reply, "prologue_id")),
      dungeon_data(ReadDungeons(reply["dungeon_data"])) {
  // High scores are optional in the reply; without them the map stays empty. This has to remain
  // the last step, as the return would skip whatever follows it.
  if (!reply.Has("dungeon_high_scores")) return;
  for (const auto& [id, score] : reply["dungeon_high_scores"].Members())
    dungeon_high_scores[Reply::ToId<DungeonId>(id)] = ReadHighScore(score);
}

void CaulisInfo::TaskUpdate(const Json& data) {
  // The received tasks come second, so if a task is in both lists, its entry from
  // "!taskCaulisReceived" is the one that stays.
  for (const std::string_view key : {"!taskCaulis", "!taskCaulisReceived"})
    for (const Json& element : Reply::ItemsOf(data, key)) {
      const UserCaulisTask task(element);
      // Both numbers must match: tasks that share a task_id but differ in `no` are separate
      // entries.
      const auto known = std::ranges::find_if(
          caulis_tasks, [&](const auto& old) { return old.task_id == task.task_id && old.no == task.no; });
      // A known task is overwritten in place and keeps its position in the list; a new one goes to
      // the end. The cast to void gives both branches the same type, which the conditional
      // operator needs here.
      known == caulis_tasks.end() ? caulis_tasks.push_back(task) : void(*known = task);
    }
}

void CaulisInfo::ReflectCurrentSympathy(int after) {
  // The level is looked up from the new total and both members are replaced together, so that they
  // can't contradict each other.
  caulis_common = {.sympathy_level = Store().caulisSympathyTable->GetLevelToExp(after), .sympathy_exp = after};
}

int CaulisInfo::GetTotalClearCount() const {
  int sum = 0;
  // Adds up the counts of all ordeal rooms: {1: 3, 2: 4} gives 7, and an empty map gives 0.
  for (const auto& [id, count] : dungeon_data.total_clear_counts) sum += count;
  return sum;
}

bool StorePresents(const Json& reply) {
  Store().present_info->UpdateFromReply(reply, "box_presents");
  Store().present_info->UpdateFromReply(reply, "item_max_presents");
  // The result depends on the reply alone, not on what the present box holds after the two
  // updates.
  return ReceivedRewards::HasOverflow(reply);
}

// ---- the beast's replies

CaulisBeastInteractionDoCommandInfo::CaulisBeastInteractionDoCommandInfo(const Json& reply)
    : caulis_common(ReadCommon(reply)),
      before_sympathy_exp(GetInt(reply, "before_sympathy_exp")),
      after_sympathy_exp(GetInt(reply, "after_sympathy_exp")),
      beast_response_id(GetInt(reply, "beast_response_id")),
      present_item(Reply::ToList(Reply::ItemsOf(reply, "present_items"),
                                 [](const Json& item) {
                                   return PresentItem{RewardType(GetInt(item, "type")), GetInt(item, "id"),
                                                      GetInt(item, "count")};
                                 })),
      items(ReadCounts<ItemID>(reply["items"])),
      beast_interaction_data(ReadBeastInteraction(reply)),
      hasOverflow(StorePresents(reply)) {
  // Only the tasks are written to the shared record here. The new sympathy, item counts and beast
  // state stay in this object, and whoever receives it has to carry them over.
  Store().caulis_info->TaskUpdate(reply);
}

// Unlike the reply to a command, this one is only read: building it changes neither the tasks nor
// the present box.
CaulisBeastInteractionRecoverInfo::CaulisBeastInteractionRecoverInfo(const Json& reply)
    : caulis_common(ReadCommon(reply)),
      items(ReadCounts<ItemID>(reply["items"])),
      beast_interaction_data(ReadBeastInteraction(reply)) {}

}  // namespace Manager
