// The results of the last mission (a battle against rivals) and of the last battle against a disaster. The server
// decides both; the client plays them back.
//
// These records must be built after the reply's "user" has been stored, since they take the rank's new experience from
// the store.
#pragma once

#include <array>

#include "data/items/rewards.h"
#include "data/mission/effect_log.h"
#include "data/mission/yakusai_info.h"

namespace Manager::HomeData {

class MissionResultInfo {
 public:
  using EffectLog = HomeData::EffectLog;
  struct Info {
    int last_exp = 0, next_exp = 0;  // the experience of the player's rank before and after the battle
    int party_no = 0, rival_no = 0;
    std::array<int, 3> self_params_total{}, rival_params_total{}, position_judge_result{};  // by position; 1: won
    int final_judge_result = 0;                                                             // 1: won
    int get_mp = 0;                                                                         // growth points
    std::vector<int> position_scores;
    int final_score = 0;
    bool is_high_score = false;  // whether it is the player's best score against rivals
    std::vector<RewardInfo> drop_items, bonus_drop_items;
    int before_class = 0, current_class = 0;  // the rank in the sage league, which was once called class
    int before_league_score = 0, current_league_score = 0, next_class_league_score = 0;
    int base_point = 0, win_bonus = 0, consecutive_win_bonus = 0;
    float campaign_bonus_rate = 1;
    std::vector<int> first_reward_group_ids;
    std::vector<EffectLog> effect_log;
    std::optional<float> bonus_exp_rate;  // the factor of a campaign on the rank's experience
  };

  MissionResultInfo() = default;
  MissionResultInfo(const Json& reply, int last_exp, int party_no, int rival_no);
  const Info& GetResult() const { return result; }

 private:
  Info result;
};

class YakusaiResultInfo {
 public:
  struct Info {
    int last_exp = 0, next_exp = 0;
    int party_no = 0;
    int self_params_total = 0;               // the party's power
    YakusaiInfo start_yakusai, end_yakusai;  // before and after the battle
    YakusaiInfo next_yakusai;                // the next disaster of the chain, or an empty one
    int final_judge_result = 0;              // 1: won

    // ---- only after a win
    int get_event_pt = 0, special_bonus_event_pt = 0;  // all event points, and how many of them are a bonus
    int get_mp = 0;                                    // growth points
    int final_score = 0;
    bool is_high_score = false;             // whether it is the player's best score against disasters
    bool is_last_reward_just_flag = false;  // this win has earned the last of the event's rewards
    std::vector<RewardInfo> drop_items, bonus_drop_items;
    int before_league_rank = 0, before_league_point = 0;
    int current_league_rank = 0, current_league_point = 0, next_league_point = 0;
    int base_point = 0, consecutive_win_bonus_point = 0, win_count_bonus_point = 0, disaster_score_bonus_point = 0;
    float campaign_bonus_rate = 1;
    std::vector<int> first_reward_group_ids;
    std::optional<float> bonus_exp_rate;

    // ---- what the client needs to play the battle back
    std::vector<EffectLog> effect_log;
    int last_event_point = 0;  // the player's event points before the battle
    // The event's rewards that the player had already before the battle, named by the points that they need.
    std::vector<int> owned_event_steps;
    int self_params_total_multiplied_by_mp = 0;           // the damage: the power, multiplied by a factor for the MP
    std::optional<std::vector<int>> disaster_hp_history;  // the disaster's HP after each battle with it
  };

  YakusaiResultInfo() = default;
  // Also puts the reply's disaster into the store as the current one.
  YakusaiResultInfo(const Json& reply, int last_exp, int party_no, int last_event_point,
                    const YakusaiInfo& start_yakusai);

  const Info& GetResult() const { return result; }
  void SetOwnedEventSteps(std::vector<int> steps) { result.owned_event_steps = std::move(steps); }
  void ResetRewardJustTaken() { result.is_last_reward_just_flag = false; }

 private:
  Info result;
};

}  // namespace Manager::HomeData
