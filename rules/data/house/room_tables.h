// The magical house. In its wizards' rooms the player can raise a character's understanding gauge by one step, up to
// raisesPerPeriod times in a period for all characters together. Each full gauge (degreesPerCount steps) adds one to
// the understanding count, which releases costumes and faces.
#pragma once

#include "core/date_time.h"
#include "core/ordered_map.h"
#include "util/ids.h"

class Sheet;

namespace Manager {

constexpr int raisesPerPeriod = 3, degreesPerCount = 5;

// NadeNade: the player has raised a gauge.
enum class MagicalHouseTutorial : int32_t { None = -1, NotComplete, NadeNade = 10, ReturnTop = 20, Finish = 30 };
enum class RoomRewardType : int32_t { face = 1, costume };

class RoomRewardTable {
 public:
  struct Info {
    CharaId chara_id{};
    int type = 0;   // not used
    int value = 0;  // the understanding count that releases it
    RoomRewardType reward_type{};
    int reward_value = 0;           // a face's number, or a costume's id
    DateTime start_time, end_time;  // Min: no limit

    bool IsReleasedAt(int understandingCount) const { return understandingCount >= value; }
    bool AppliesAt(DateTime now) const { return now >= start_time && (end_time == DateTime::Min || now <= end_time); }
  };

  RoomRewardTable() = default;
  explicit RoomRewardTable(const Sheet& sheet);

  std::vector<Info> GetInfoList(CharaId chara_id) const;                                      // the rows that apply now
  const Info& GetInfo(CharaId chara_id, RoomRewardType reward_type, int reward_value) const;  // also outside its period

 private:
  std::vector<Info> list;
};

class RoomRewardMotionTable {
 public:
  struct Info {
    int id = 0;
    CharaId chara_id{};
    int no = 0;                                // the face's number
    std::string start_time, body, face, tere;  // the pose: see HomeMotion in home/home_tables.h
    std::string motion_name;                   // shown to the player
    bool adult_flag = false;
  };

  RoomRewardMotionTable() = default;
  explicit RoomRewardMotionTable(const Sheet& sheet);

  const std::vector<Info>& GetInfo(CharaId chara_id) const;

 private:
  OrderedMap<CharaId, std::vector<Info>> dict;
  bool isLoaded = false;
};

class MahoushaCharaMotionTable {
 public:
  struct Info {
    float start_time = 0;            // seconds into the voice
    std::string face, motion, tere;  // tere: the blush
  };

  MahoushaCharaMotionTable() = default;
  explicit MahoushaCharaMotionTable(const Sheet& sheet);

  const std::vector<Info>& GetInfo(std::string_view voice) const { return dict.Get(voice); }

 private:
  OrderedMap<std::string, std::vector<Info>> dict;
};

}  // namespace Manager
