// Logs and details of battles as clients read them.
#include "core/text.h"
#include "server/forging/simulation.h"

namespace Server {

using namespace Forging;

namespace {

// An unset value leaves the member out of the object altogether, which differs from a member that
// is null.
template <class T>
void SetIfThere(Json& json, std::string_view name, const std::optional<T>& value) {
  if (value) json.Set(name, *value);
}

// Sets a member for each side: "self_gauge" and "rival_gauge" for "{}_gauge".
void SetEachSide(Json& json, std::string_view pattern, const std::function<std::optional<Json>(Side)>& valueOf) {
  // A side for which valueOf returns nullopt gets no member, so one side's member can be there
  // without the other's.
  for (const Side side : bothSides)
    SetIfThere(json, Strings::Replace(std::string(pattern), "{}", side == Side::Self ? "self" : "rival"),
               valueOf(side));
}

// Declared ahead of ListOf, because a template's ordinary name lookup sees only the overloads that
// stand above it. A new type of list item needs its declaration here too.
Json ToReply(const BattleLog::ActionLog& action);
Json ToReply(const BattleLog::TurnLog& turn);
Json ToReply(const BattleLog::PositionLog& position);
Json ToReply(const BattleDetail::MemberDetail& member);
Json ToReply(const BattleDetail::PositionDetail& position);

template <class T>
Json ListOf(const std::vector<T>& items) {
  // Keeps the order of the items; an empty vector gives an empty list, so the member that holds it
  // is still written.
  Json::ItemList list;
  for (const T& item : items) list.push_back(ToReply(item));
  return list;
}

// The action type and the members set in the final chain are always written; the four in between
// appear only if the log has them.
Json ToReply(const BattleLog::MemberLog& member) {
  Json json = Json::Object({{"action_type", member.ActionType}});
  SetIfThere(json, "action_buff_type", member.ActionBuffType);
  SetIfThere(json, "action_value", member.ActionValue);
  SetIfThere(json, "debug_effect_amount", member.DebugEffectAmount);
  SetIfThere(json, "debug_normal_attack_amount", member.DebugNormalAttackAmount);
  return json.Set("debug_evaluation_points", member.DebugEvaluationPoints)
      .Set("debug_base_evaluation_point", member.DebugBaseEvaluationPoint)
      .Set("debug_final_evaluation_point", member.DebugFinalEvaluationPoint)
      .Set("debug_score", member.DebugScore)
      .Set("debug_parameter", member.DebugParameter);
}

// Carries "unset" over to SetEachSide, which then omits the member. Returning a plain Json from
// the callback would always write one.
template <class T>
std::optional<Json> Optional(const std::optional<T>& value) {
  return value ? std::optional<Json>(*value) : std::nullopt;
}

Json ToReply(const BattleLog::ActionLog& action) {
  Json json = Json::Object({{"action_count", action.ActionCount}});
  // Unlike the barrier values below, a side without a member log is written as an explicit null:
  // the callback returns a Json, which makes a filled optional even when it holds null.
  SetEachSide(json, "{}_member_log",
              [&](Side side) -> Json { return action.Members[side] ? ToReply(*action.Members[side]) : Json(nullptr); });
  SetEachSide(json, "{}_buff_lists", [](Side) -> Json { return Json::ItemList(); });
  SetEachSide(json, "{}_barrier_rate", [&](Side side) { return Optional(action.BarrierRate[side]); });
  SetEachSide(json, "{}_barrier_damage_amount", [&](Side side) { return Optional(action.BarrierDamageAmount[side]); });
  SetEachSide(json, "{}_gauge", [&](Side side) -> Json { return action.Gauge[side]; });
  return json;
}

Json ToReply(const BattleLog::TurnLog& turn) {
  return Json::Object({{"turn_count", turn.TurnCount}, {"each_action_log", ListOf(turn.ActionLogs)}});
}

Json ToReply(const BattleLog::PositionLog& position) {
  Json json = Json::Object({{"position_name", NameOf(position.Position)}});
  SetEachSide(json, "{}_leader_skill_flag", [&](Side side) -> Json { return position.LeaderSkillFlag[side]; });
  SetEachSide(json, "{}_leader_skill_target", [&](Side side) -> Json { return position.LeaderSkillTarget[side]; });
  // The placeholder may stand anywhere in the pattern; this one gives
  // "debug_self_leader_effect_amount" and "debug_rival_leader_effect_amount".
  SetEachSide(json, "debug_{}_leader_effect_amount",
              [&](Side side) { return Optional(position.DebugLeaderEffectAmount[side]); });
  // The cast writes the outcome as a number; the replies for the whole battle do the same.
  return json.Set("each_turn_log", ListOf(position.TurnLogs)).Set("result", int(position.IsWinCurrentPosition));
}

Json ToReply(const BattleDetail::MemberDetail& member) {
  return Json::Object({{"member_no", member.MemberId},
                       {"leader_skill_flag", member.IsActivateLeaderSkill},
                       {"normal_attack_count", member.NormalAttackCount},
                       {"member_skill_count", member.MemberSkillCount},
                       {"damage_amount", member.DamageAmount}});
}

Json ToReply(const BattleDetail::PositionDetail& position) {
  return Json::Object({{"position_name", NameOf(position.Position)},
                       {"member_detail", ListOf(position.MemberDetails)},
                       {"damage_amount", position.TotalDamage}});
}

}  // namespace

// Stands outside the unnamed namespace, as does the overload for details, so that other files can
// link to it. The reply nests positions, turns, actions and then one member log for each side. The
// total is the one stored in the log, not a sum made from the nested entries.
Json ToReply(const BattleLog& log) {
  return Json::Object({{"each_position_log", ListOf(log.PositionLogs)},
                       {"total_damage_amount", log.TotalDamage},
                       {"final_result", int(log.IsWin)}});
}

// Flatter than the log: positions hold their members directly, without turns or actions. The
// outcome is named "result" here but "final_result" in the log, so the two replies can't be read
// with the same keys.
Json ToReply(const BattleDetail& detail) {
  return Json::Object({{"each_position_detail", ListOf(detail.PositionDetails)},
                       {"total_damage_amount", detail.TotalDamage},
                       {"result", int(detail.IsWin)}});
}

}  // namespace Server
