// The sage report: one page about what the player has done, made to be shared.
#pragma once

#include "data/sage/sage_report_tables.h"

class Json;

namespace Manager {

struct SageReportInfo {
  struct UserInfo {
    std::string user_name;
    int user_login_day = 0, user_rank = 0;
    std::string created_time;  // "2021/04/05"
  };
  struct TrainingInfo {
    bool isHaveData = false;
    // The training spot where the player has trained most often, and how often.
    int max_play_count_resin_id = 0, max_play_count = 0;
  };
  struct DisasterInfo {
    bool isHaveData = false;
    // The event in which the player has beaten most disasters, and how many.
    int max_win_count_event_id = 0, max_win_count = 0;
    std::vector<int> win_counts;  // by the disasters' rank, from 1 to 4
    int total_win_count = 0;
  };
  struct HomeCharacterInfo {
    int character_id = 0;
    int training_count = 0, mission_char_id = 0, affection = 0, understanding_count = 0;
  };
  struct ScenarioInfo {
    int mainReadCount = 0, mainUnlockedCount = 0, eventReadCount = 0, eventUnlockedCount = 0;
    int characterReadCount = 0, characterUnlockedCount = 0, allReadCount = 0, allUnlockedCount = 0;
  };

  SageReportInfo() = default;
  explicit SageReportInfo(const Json& data);

  UserInfo user_info;
  TrainingInfo training_info;
  DisasterInfo disaster_info;
  HomeCharacterInfo home_character_info;
  ScenarioInfo scenario_info;
};

}  // namespace Manager
