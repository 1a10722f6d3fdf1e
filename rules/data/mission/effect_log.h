#pragma once

#include "core/member_list.h"

namespace Manager::HomeData {

// One thing that happened in a battle of a mission. The server decides it, and the client plays it back.
struct EffectLog {
  // What has caused it. 1: the stage's rating, 2: its rating of a characteristic, 3: an item, 4: a skill of the
  // player's party, 5: a skill of the rival's party, 6: the event bonus.
  int source_type = 0;
  int source_id = -1;  // the item's id, or the slot of the skill's owner
  // What has changed. 1: parameters, 2: the chance of skills, 3: the chance of drops, 4: the score, 5: protection
  // from losses of parameters.
  int target_value_type = 0;
  // One entry for each target: its party (0: the player's), its slot, and whether its protection has averted a
  // loss of parameters.
  std::vector<int> target_party, target_pos_ids, target_debuff_blocked;
  std::vector<std::vector<int>> target_param_delta;
  std::vector<float> target_skill_prob_delta;
  float target_value_delta = 0;      // for drops and the score: by how many per cent
  std::vector<int> evaluated_trait;  // the id of the characteristic that was rated
  MemberList<&EffectLog::source_type, &EffectLog::source_id, &EffectLog::target_value_type, &EffectLog::target_party,
             &EffectLog::target_pos_ids, &EffectLog::target_debuff_blocked, &EffectLog::target_param_delta,
             &EffectLog::target_skill_prob_delta, &EffectLog::target_value_delta, &EffectLog::evaluated_trait>
      members;
};

}  // namespace Manager::HomeData
