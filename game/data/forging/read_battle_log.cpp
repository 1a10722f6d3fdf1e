/*
 * Turns the JSON of a battle into a BattleLog, nested as positions, turns, actions and members,
 * and into a BattleDetail with the totals. The two public functions at the end start the descent,
 * and each level hands its list to the reader of the level below. Values that exist for both sides
 * go through EachSide, which makes the two keys from one pattern. An unknown position name or
 * action type throws JsonError, so no partial log comes back. Debug values are read only while
 * Util::IsDebug() holds.
 */
#include "data/forging/read_battle_log.h"

#include "data/master/rows.h"
#include "data/reply.h"
#include "util/json_extension.h"
#include "util/servers/environment.h"

namespace Forging {

using namespace JsonExtension;
using Manager::MissionCharaPosition;

namespace {

// Positions, the whole log and the totals all compare their result with this number; anything else
// counts as not won.
constexpr int won = 1;

// ---- members that may be missing or unreadable

template <class T>
std::optional<T> IfThere(const Json& json, std::string_view key, bool (*tryGet)(const Json&, std::string_view, T&)) {
  // The value counts only if tryGet returns true, so a 0 in the log stays distinct from a member
  // that is missing or unreadable.
  T value{};
  return tryGet(json, key, value) ? std::optional(value) : std::nullopt;
}
std::optional<int> IntIn(const Json& json, std::string_view key) { return IfThere(json, key, TryGetInt); }
std::optional<float> FloatIn(const Json& json, std::string_view key) { return IfThere(json, key, TryGetFloat); }
std::vector<int> IntsIn(const Json& json, std::string_view key) {
  std::vector<int> values;
  TryGetIntArray(json, key, values);
  return values;
}

// Reads a member for each side. The pattern "{}_gauge" stands for "self_gauge" and "rival_gauge".
template <class Read>
auto EachSide(const Json& json, std::string_view pattern, Read read) {
  // The element type follows from what the reader returns, so one helper serves optionals, lists,
  // texts and lambdas. The braces may stand anywhere in the pattern: "debug_{}_leader_buff_values"
  // becomes "debug_self_leader_buff_values".
  BySide<std::invoke_result_t<Read, const Json&, std::string_view>> values;
  for (const Side side : bothSides)
    values[side] = read(json, Strings::Replace(std::string(pattern), "{}", side == Side::Self ? "self" : "rival"));
  return values;
}

MissionCharaPosition PositionIn(const Json& json) {
  const std::string name = GetString(json, "position_name");
  const auto found = std::ranges::find(positionNames, name);
  if (found == positionNames.end()) throw JsonError(fmt::format("there is no position \"{}\"", name));
  // The distance from the first name starts at 0 but positions are numbered from 1, so the first
  // name gives 0 + 1 = 1. The order of positionNames must therefore match the enum.
  return MissionCharaPosition(found - positionNames.begin() + 1);
}

// ---- the log

using Log = BattleLog;

void ReadDebugValues(const Json& json, Log::MemberLog& member) {
  member.DebugEffectAmount = FloatIn(json, "debug_effect_amount");
  member.DebugNormalAttackAmount = IntIn(json, "debug_normal_attack_amount");
  member.DebugEvaluationPoints = IntsIn(json, "debug_evaluation_points");
  member.DebugBaseEvaluationPoint = GetInt(json, "debug_base_evaluation_point");
  member.DebugFinalEvaluationPoint = GetInt(json, "debug_final_evaluation_point");
  member.DebugScore = GetInt(json, "debug_score");
  member.DebugParameter = IntsIn(json, "debug_parameter");
}

Log::ActionType ActionTypeIn(const Json& json) {
  const int type = GetInt(json, "action_type");
  // The check has to precede the cast, which would accept numbers without an enumerator. Gauge is
  // the upper bound, so a type added after it is rejected until this line changes.
  if (type < 0 || type > int(Log::ActionType::Gauge)) throw JsonError(fmt::format("there is no action {}", type));
  return Log::ActionType(type);
}

std::optional<Log::MemberLog> MemberIn(const Json& action, std::string_view key) {
  const Json& json = action[key];
  // A null entry gives an empty optional instead of a member full of zeros, so a side without an
  // entry can be told from one whose values are 0.
  if (json.IsNull()) return {};
  Log::MemberLog member{.ActionType = ActionTypeIn(json), .ActionValue = IntIn(json, "action_value")};
  // If the key is missing, ActionBuffType keeps the default of MemberLog.
  if (const auto target = IntIn(json, "action_buff_type")) member.ActionBuffType = Log::BuffTarget(*target);
  if (Util::IsDebug()) ReadDebugValues(json, member);
  return member;
}

std::vector<Log::MemberBuff> BuffsIn(const Json& action, std::string_view key) {
  return Reply::ToList(action[key].Items(), [](const Json& buff) {
    return Log::MemberBuff{GetInt(buff, "member_no"), IntsIn(buff, "buff_list")};
  });
}

std::string TextIn(const Json& json, std::string_view key) {
  // Keeps the JSON as raw text rather than parsing it; outside debug mode, or without the key, the
  // text is empty.
  return Util::IsDebug() && json.Has(key) ? json[key].Write() : "";
}

Log::ActionLog ActionIn(const Json& json) {
  return {.ActionCount = GetInt(json, "action_count"),
          .Members = EachSide(json, "{}_member_log", MemberIn),
          .Buffs = EachSide(json, "{}_buff_lists", BuffsIn),
          .BarrierRate = EachSide(json, "{}_barrier_rate", IntIn),
          .BarrierDamageAmount = EachSide(json, "{}_barrier_damage_amount", IntIn),
          .Gauge = EachSide(json, "{}_gauge", [](const Json& from, std::string_view key) { return GetInt(from, key); }),
          .DebugMemberBuffValues = EachSide(json, "debug_{}_member_buff_values", TextIn),
          .DebugLeaderBuffValues = EachSide(json, "debug_{}_leader_buff_values", TextIn)};
}

Log::TurnLog TurnIn(const Json& json) {
  // Orders the actions by their own counter, so the order in which the log lists them doesn't
  // matter.
  return {GetInt(json, "turn_count"),
          Manager::SortedBy(Reply::ToList(json["each_action_log"].Items(), ActionIn), &Log::ActionLog::ActionCount)};
}

Log::PositionLog PositionLogIn(const Json& json) {
  Log::PositionLog log{
      .Position = PositionIn(json),
      .LeaderSkillFlag = EachSide(json, "{}_leader_skill_flag",
                                  [](const Json& from, std::string_view key) { return GetBool(from, key); }),
      .LeaderSkillTarget = EachSide(json, "{}_leader_skill_target", IntsIn),
      .TurnLogs = Manager::SortedBy(Reply::ToList(json["each_turn_log"].Items(), TurnIn), &Log::TurnLog::TurnCount),
      .IsWinCurrentPosition = GetInt(json, "result") == won};
  if (Util::IsDebug()) log.DebugLeaderEffectAmount = EachSide(json, "debug_{}_leader_effect_amount", FloatIn);
  return log;
}

// ---- the totals

BattleDetail::MemberDetail MemberDetailIn(const Json& json) {
  BattleDetail::MemberDetail member{.MemberId = GetInt(json, "member_no"),
                                    .NormalAttackCount = GetInt(json, "normal_attack_count"),
                                    .MemberSkillCount = GetInt(json, "member_skill_count"),
                                    .DamageAmount = GetInt(json, "damage_amount")};
  // Only this flag may be absent without special handling: IsActivateLeaderSkill then keeps its
  // default.
  TryGetBool(json, "leader_skill_flag", member.IsActivateLeaderSkill);
  return member;
}

BattleDetail::PositionDetail PositionDetailIn(const Json& json) {
  return {PositionIn(json), Reply::ToList(json["member_detail"].Items(), MemberDetailIn),
          GetInt(json, "damage_amount")};
}

}  // namespace

BattleLog ReadBattleLog(const Json& log) {
  // Positions stay in the order of the log, unlike the turns and actions within them, which are
  // sorted by their counters.
  return {.PositionLogs = Reply::ToList(log["each_position_log"].Items(), PositionLogIn),
          .TotalDamage = GetInt(log, "total_damage_amount"),
          .IsWin = GetInt(log, "final_result") == won};
}

BattleDetail ReadBattleDetail(const Json& detail) {
  // The outcome is under "result" here, but under "final_result" in the log.
  return {.PositionDetails = Reply::ToList(detail["each_position_detail"].Items(), PositionDetailIn),
          .TotalDamage = GetInt(detail, "total_damage_amount"),
          .IsWin = GetInt(detail, "result") == won};
}

}  // namespace Forging
