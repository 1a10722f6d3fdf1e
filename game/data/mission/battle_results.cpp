/*
 * Turns the server's reply about a finished battle into a record that the client can play back.
 * Both constructors first fill what every battle has, with the effects in the order of the reply,
 * and then add the optional parts through the shared readers. The record of a disaster also writes
 * to the store: it makes the reply's disasters the current ones while it is built, so building it
 * twice or out of turn changes the client's state.
 */
#include "data/mission/battle_results.h"

#include "data/data_manager.h"
#include "data/mission/mission_select_info.h"
#include "data/player/player_main_info.h"
#include "data/reply.h"

namespace Manager::HomeData {

namespace {

// Servers write these values as numbers or as texts.
float FloatOr(const Json& value, float otherwise) { return Strings::ToFloat(value.ToText()).value_or(otherwise); }
// A missing value and one that can't be read as a number both give `otherwise`.
float FloatOr(const Json& object, std::string_view name, float otherwise) {
  return object.Has(name) ? FloatOr(object[name], otherwise) : otherwise;
}

// A missing source_id becomes -1, so that it can be told from an id of 0.
EffectLog EffectIn(const Json& effect) {
  EffectLog log{.source_type = effect.Int("source_type"),
                .source_id = effect.Int("source_id", -1),
                .target_value_type = effect.Int("target_value_type"),
                .target_party = Reply::IdsOf(effect, "target_party"),
                .target_pos_ids = Reply::IdsOf(effect, "target_pos_ids"),
                .target_debuff_blocked = Reply::IdsOf(effect, "target_debuff_blocked"),
                .target_value_delta = FloatOr(effect, "target_value_delta", 0),
                .evaluated_trait = Reply::IdsOf(effect, "evaluated_trait")};
  // Each item is itself a list of numbers, so the result is a list of lists, unlike the plain
  // numbers of target_skill_prob_delta below.
  for (const Json& deltas : Reply::ItemsOf(effect, "target_param_delta"))
    log.target_param_delta.push_back(Reply::ToList(deltas));
  for (const Json& delta : Reply::ItemsOf(effect, "target_skill_prob_delta"))
    log.target_skill_prob_delta.push_back(FloatOr(delta, 0));
  return log;
}

std::vector<EffectLog> EffectsIn(const Json& reply) {
  std::vector<EffectLog> effects;
  for (const Json& effect : Reply::ItemsOf(reply, "effect_log")) effects.push_back(EffectIn(effect));
  return effects;
}

std::vector<RewardInfo> RewardsIn(const Json& reply, std::string_view name) {
  return Reply::ToList(Reply::ItemsOf(reply, name), DataManager::ParseRewardInfo);
}

// Reads the gains that both kinds of battles have.
void ReadGains(const Json& reply, auto& result) {
  result.get_mp = reply.Int("get_mp");
  result.final_score = reply.Int("final_score");
  result.is_high_score = reply.Bool("high_score_flag", false);
  result.drop_items = RewardsIn(reply, "drop_items");
  result.bonus_drop_items = RewardsIn(reply, "bonus_drop_items");
  // A rate that is missing, unreadable or 0 leaves the optional empty, so readers must check it
  // before they multiply by it.
  if (const float rate = FloatOr(reply, "bonus_exp_rate", 0); rate != 0) result.bonus_exp_rate = rate;
}

std::array<int, 3> ByPosition(const Json& reply, std::string_view name) {
  const std::vector<int> values = Reply::ToList(reply[name]);
  // Checked before the indexing below, which would otherwise read past the end of a short list.
  // The exception leaves the constructor, so no half-filled record comes into being. Values after
  // the third are ignored.
  if (values.size() < 3) throw JsonError(fmt::format("\"{}\" lacks a position", name));
  return {values[0], values[1], values[2]};
}

void ReadLeague(const Json& league, MissionResultInfo::Info& result) {
  result.before_class = league.Int("before_class");
  result.current_class = league.Int("current_class");
  result.before_league_score = league.Int("before_league_score", 0);
  result.current_league_score = league.Int("current_league_score", 0);
  result.next_class_league_score = league.Int("next_class_league_score", 0);
  result.base_point = league.Int("base_point", 0);
  result.first_reward_group_ids = Reply::IdsOf(league, "first_reward_group_ids");
  result.win_bonus = league.Int("win_bonus");
  result.consecutive_win_bonus = league.Int("consecutive_win_bonus");
  // The default is 1 and not 0, since this is a factor: without a campaign the points stay as they
  // are.
  result.campaign_bonus_rate = FloatOr(league, "campaign_bonus_rate", 1);
}

// The type of the result picks between the two ReadLeague overloads; the names in the JSON differ
// too, with ranks and points here where the other has classes and scores.
void ReadLeague(const Json& league, YakusaiResultInfo::Info& result) {
  result.before_league_rank = league.Int("before_league_rank");
  result.before_league_point = league.Int("before_league_point");
  result.current_league_rank = league.Int("current_league_rank");
  result.current_league_point = league.Int("current_league_point");
  result.next_league_point = league.Int("next_league_point");
  result.base_point = league.Int("base_point");
  result.consecutive_win_bonus_point = league.Int("consecutive_win_bonus_point");
  result.win_count_bonus_point = league.Int("win_count_bonus_point");
  result.disaster_score_bonus_point = league.Int("disaster_score_bonus_point");
  result.campaign_bonus_rate = FloatOr(league, "campaign_bonus_rate", 1);
  result.first_reward_group_ids = Reply::ToList(league["first_reward_group_ids"]);
}

// Called only for a won battle. After a loss all these fields keep the defaults of the struct,
// such as 0 points and a campaign factor of 1.
void ReadWin(const Json& reply, YakusaiResultInfo::Info& result) {
  result.get_event_pt = reply.Int("get_event_pt");
  result.special_bonus_event_pt = reply.Int("special_bonus_event_pt");
  result.is_last_reward_just_flag = reply.Bool("is_last_reward_just_taken");
  ReadGains(reply, result);
  // The league's object is read without asking whether it is there, whereas MissionResultInfo
  // treats its own league as optional.
  ReadLeague(reply["forging_sage_league"], result);
}

// Stores the reply's disaster as the current one and returns it, or `otherwise` if the reply has none.
YakusaiInfo Meet(const Json& reply, std::string_view name, const YakusaiInfo& otherwise) {
  MissionSelectInfo& known = *Store().mission_select_info;
  // AddEventYakusai must run first, since it puts the disaster into the store from which
  // GetSingleYakusai then takes it. An empty result means that this reply has no disaster of that
  // name, and then the current one in the store must not be returned in its place.
  return known.AddEventYakusai(reply, name).empty() ? otherwise : known.GetSingleYakusai();
}

// Takes its argument by value, so the caller's disaster keeps its HP; start_yakusai must still
// show the state before the battle.
YakusaiInfo Beaten(YakusaiInfo yakusai) {
  yakusai.actual_hp = 0;
  return yakusai;
}

int RankExp() { return Store().main_info->rank_exp; }

}  // namespace

MissionResultInfo::MissionResultInfo(const Json& reply, int last_exp, int party_no, int rival_no)
    : result{.last_exp = last_exp,
             .next_exp = RankExp(),
             .party_no = party_no,
             .rival_no = rival_no,
             .self_params_total = ByPosition(reply, "self_params_total"),
             .rival_params_total = ByPosition(reply, "rival_params_total"),
             .position_judge_result = ByPosition(reply, "position_judge_result"),
             .final_judge_result = reply.Int("final_judge_result"),
             .position_scores = Reply::ToList(reply["position_scores"]),
             .effect_log = EffectsIn(reply)} {
  ReadGains(reply, result);
  // A reply without a league leaves the league's fields at their defaults.
  if (reply.Has("sage_league")) ReadLeague(reply["sage_league"], result);
}

YakusaiResultInfo::YakusaiResultInfo(const Json& reply, int last_exp, int party_no, int last_event_point,
                                     const YakusaiInfo& start_yakusai)
    : result{.last_exp = last_exp,
             .next_exp = RankExp(),
             .party_no = party_no,
             .self_params_total = reply.Int("self_params_total"),
             .start_yakusai = start_yakusai,
             .final_judge_result = reply.Int("final_judge_result"),
             .effect_log = EffectsIn(reply),
             .last_event_point = last_event_point,
             .self_params_total_multiplied_by_mp = reply.Int("self_params_total_multiplied_by_mp", 0)} {
  // The order of these two calls matters: each stores what it finds as the current disaster, so
  // the next one must come last to remain current. If the reply has no current disaster, it counts
  // as beaten: a start with 5000 HP gives an end with the same data and 0 HP.
  result.end_yakusai = Meet(reply, "current_disaster", Beaten(result.start_yakusai));
  result.next_yakusai = Meet(reply, "next_disaster", {});
  // Without the key the optional stays empty, which readers can tell from a history that has no
  // entries.
  if (reply.Has("disaster_hp_history")) result.disaster_hp_history = Reply::ToList(reply["disaster_hp_history"]);
  if (result.final_judge_result >= 1) ReadWin(reply, result);
}

}  // namespace Manager::HomeData
