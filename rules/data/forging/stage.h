// Where a battle of the training ground is fought: one value for the stages of all its modes.
#pragma once

#include "core/member_list.h"
#include "data/mission/mission_ids.h"
#include "util/ids.h"

class Json;

namespace Forging {

using Manager::MissionCharaPosition;

// Practice fights other players, a trial the computer, and a limited stage either, for the time of its campaign.
enum class Mode : int32_t { practice, trial, limited };

struct Environment {  // the members have the names that they have in replies
  static constexpr int notDrawn = -1;

  int country_id = notDrawn, weather_id = notDrawn, place_id = notDrawn;
  // The numbers of the parameters that it favours and hinders, from 1.
  int positive_param_id = notDrawn, negative_param_id = notDrawn;
  MemberList<&Environment::country_id, &Environment::weather_id, &Environment::place_id,
             &Environment::positive_param_id, &Environment::negative_param_id>
      members;

  static Environment Read(const Json& stage);
  bool IsDrawn() const { return country_id != notDrawn; }
  bool operator==(const Environment&) const = default;
};

struct Stage {
  static constexpr int none = 0;
  static constexpr std::array allPositions{MissionCharaPosition::sky, MissionCharaPosition::land,
                                           MissionCharaPosition::marine};

  Mode mode{};
  int campaign_id = none;  // of a limited stage
  int id = none;           // unique within its mode or campaign; practice has none
  std::string name;
  Environment environment;
  // The positions that fight here, in this order.
  std::vector<MissionCharaPosition> positions{allPositions.begin(), allPositions.end()};
  int constraint_group_id = none;
  int npc_party_id = none;  // the computer's party; none: other players are the rivals
  int drop_group_id = none;
  Manager::RewardGroupId first_reward_group_id{};
  int mp_cost = 0;

  bool Uses(MissionCharaPosition position) const { return std::ranges::count(positions, position) > 0; }
  int GetMaxMemberCount() const { return 3 * int(positions.size()); }
};

// Reads a sheet's list of positions. One or two of them fight in the list's order, all three always in that of
// allPositions. An empty list means all three.
std::vector<MissionCharaPosition> PositionsIn(const std::vector<int>& list);

}  // namespace Forging
