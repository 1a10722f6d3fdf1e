// The April game of 2023, in which the player sinks a ship as fast as possible. The ship's shots and the timetable are
// in seconds, results and records in milliseconds.
#pragma once

#include "core/ordered_map.h"

class Sheet;

namespace Aprilfool2023 {
enum class Stage : int32_t { Easy = 1, Normal, Hard };
enum class TimetableType : int32_t { SIZE_ONE = 1, SIZE_TWO, SIZE_THREE, TREASURE = 10 };
enum class AppearSpot : int32_t { UP_LEFT = 1, UP_RIGHT, CENTER_LEFT, CENTER_RIGHT, BOTTOM_LEFT, BOTTOM_RIGHT };
enum class Grade : int32_t { None, A, S, SS };
}  // namespace Aprilfool2023

namespace Manager {

enum class VoiceType : int32_t;

class Af2023StageTable {
 public:
  struct Info {
    Aprilfool2023::Stage StageId{};
    int EnemyStamina = 0;                                   // the ship's HP
    float EnemyCanonInterval = 0, EnemyCanonPauseTime = 0;  // the time between shots; how long a hit stuns the player
    std::vector<float> EnemySkillStamina;                   // the HP at which the ship sends a fire
    float EnemySkillPauseTime = 0;                          // how long the fire stuns the player
  };

  Af2023StageTable() = default;
  explicit Af2023StageTable(const Sheet& sheet);
  const Info& GetStageInfo(Aprilfool2023::Stage stageId) const { return dict.Get(stageId); }

 private:
  OrderedMap<Aprilfool2023::Stage, Info> dict;
};

// When and where waves and treasure chests drift across the field.
class Af2023TimetableInfoTable {
 public:
  struct Info {
    int TimetableId = 0;
    Aprilfool2023::Stage TimetableGroupId{};
    Aprilfool2023::TimetableType TimetableType{};
    float StartTime = 0, Interval = 0;  // when the first appears, and the time between two
    Aprilfool2023::AppearSpot AppearSpot{};
    float SpeedMagnification = 0;  // 1: the usual speed
  };

  Af2023TimetableInfoTable() = default;
  explicit Af2023TimetableInfoTable(const Sheet& sheet);
  std::vector<Info> GetGroupInfoArray(Aprilfool2023::Stage groupId) const;

 private:
  std::vector<Info> list;
};

// The grades of each stage. A missing stage gives an empty row.
class Af2023ResultTable {
 public:
  struct Info {
    Aprilfool2023::Stage Stage{};
    Aprilfool2023::Grade Grade{};
    int Time = 0;  // the fastest time that still gives this grade; faster ones give a better one
    Manager::VoiceType VoiceType{};
  };

  Af2023ResultTable() = default;
  explicit Af2023ResultTable(const Sheet& sheet);

  Info GetStageRankInfo(Aprilfool2023::Stage stage, int time) const;  // time 0: it wasn't cleared
  Info GetStageRankInfo(Aprilfool2023::Stage stage, Aprilfool2023::Grade grade) const;
  std::vector<Info> GetStageRankInfos(Aprilfool2023::Stage stage) const;  // the lowest grade first

 private:
  std::vector<Info> list;
};

}  // namespace Manager
