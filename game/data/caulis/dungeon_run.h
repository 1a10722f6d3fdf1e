// The data that a run in an ordeal room exchanges with the server: the results in its replies, and the log of the run
// that the client sends.
#pragma once

#include "core/ordered_map.h"
#include "data/caulis/dungeon_report.h"
#include "data/items/rewards.h"

namespace Manager {

// Several requests fill this. A reply sets only the members that it brings; the others keep the values of the last run.
struct CaulisDungeonInfo {
  struct SympathyData {
    int before_sympathy_exp = 0, get_sympathy_exp = 0, beast_blessing_sympathy_exp = 0;
  };
  struct EventPointData {
    int get_event_pt = 0, beast_blessing_event_pt = 0, special_bonus_event_pt = 0, total_event_pt = 0;
  };
  struct SageLeague {
    static constexpr float NoCampaignBonus = 1;

    explicit SageLeague(const Json& data);
    SageLeague() = default;

    int BeforeLeagueRank = 0, CurrentLeagueRank = 0;
    int BeforeLeaguePoint = 0, CurrentLeaguePoint = 0;
    int next_class_league_score = 0;
    int base_point = 0;
    float CampaignBonusRate = NoCampaignBonus;
    std::vector<int> first_reward_group_ids;

    bool IsClassUp() const { return CurrentLeagueRank > BeforeLeagueRank; }
    bool IsCampaignBonus() const { return CampaignBonusRate > NoCampaignBonus; }
    int GetDeltaScore() const;
  };

  void ResetMapIds();                       // for when no run is under way
  void SetMapIds(std::vector<int> mapIds);  // also saves them on the device

  bool beast_flag = false;
  std::vector<int> map_ids;  // a list with one element, the map of the run; -1 while there is none
  int clear_count = 0;       // how often the player had completed this ordeal room when the run began
  int dungeon_id = 0;
  SympathyData sympathyData;
  EventPointData event_point_data;
  SageLeague sage_league;
  std::vector<RewardInfo> nomal_items, rare_items, special_items;
  int return_key_count = 0;  // the keys that the beast's blessing has given back
  bool hasOverflow = false;  // some rewards went to the present box: see StorePresents
};

struct CaulisDungeonProcessData {
  using RoomDetail = CaulisRoomDetail;

  struct FloorData {
    FloorData() = default;
    explicit FloorData(const std::vector<std::optional<RoomDetail>>& details);
    OrderedMap<int, RoomDetail> RoomDetails;  // by phase
  };
};

}  // namespace Manager
