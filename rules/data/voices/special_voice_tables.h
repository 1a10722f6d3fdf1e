// Special voices, the longer voice dramas: their list, the character's motions, their subtitles, their shop.
#pragma once

#include "core/date_time.h"
#include "util/ids.h"

class Sheet;

namespace Manager {

class SpecialVoiceTable {
 public:
  struct Info {
    int id = 0;
    int priority = 0;  // the list shows the highest first
    std::string name;
    std::vector<CharaId> character_ids;
    std::string adult_flags;  // one for each character: "0#1"
    std::string voice_text, icon;
    // The script that plays; if empty, the timelines of motions and subtitles play instead.
    std::string scenario_file_name;
    int motion_id = 0;  // -1: none
    BackgroundId recommend_background_id{};
    int special_voice_series_id = 0;
    std::vector<std::string> trial_voice_file_names;  // the samples that the shop plays
    std::string shop_icon_name;
  };

  SpecialVoiceTable() = default;
  explicit SpecialVoiceTable(const Sheet& sheet);

  const std::vector<Info>& GetInfos() const { return list; }
  const Info* GetInfo(int id) const;  // or null
  std::vector<Info> GetSeriesList(int seriesId) const;

 private:
  std::vector<Info> list;
};

class SpecialVoiceSeriesTable {
 public:
  struct Info {
    int id = 0, no = 0;
    std::string name, banner_image;
  };

  SpecialVoiceSeriesTable() = default;
  explicit SpecialVoiceSeriesTable(const Sheet& sheet);
  const std::vector<Info>& GetInfos() const { return list; }

 private:
  std::vector<Info> list;
};

class SpecialVoiceMotionTable {
 public:
  struct Info {
    int id = 0;  // the id of the timeline to which the pose belongs
    std::string voice_name;
    float start_time = 0;          // seconds into the clip
    std::string body, face, tere;  // motion, expression, blush
  };

  SpecialVoiceMotionTable() = default;
  explicit SpecialVoiceMotionTable(const Sheet& sheet);
  std::vector<Info> GetSpecialVoiceMotion(int motionId) const;  // empty for an unknown timeline

 private:
  std::vector<Info> list;
};

class SpecialVoiceTextTable {
 public:
  struct Info {
    std::string voice_name;
    float start_time = 0;  // seconds into the clip
    std::string text;
  };

  SpecialVoiceTextTable() = default;
  explicit SpecialVoiceTextTable(const Sheet& sheet);
  std::vector<Info> GetVoiceTextTable(const std::string& voiceName) const;  // empty for a clip without subtitles

 private:
  std::vector<Info> list;
};

class SpecialVoiceShopTable {
 public:
  struct Info {
    int id = 0, no = 0;
    std::string name;
    int reward_group_id = 0;
    int cost_item_id = 0, cost_count = 0;
    int priority_cost_item_id = 0;  // not used
    std::optional<DateTime> start_time, end_time;
    std::string icon, description, mini_description;

    bool IsOnSale(DateTime now) const { return start_time && *start_time < now && (!end_time || now < *end_time); }

    bool operator==(const Info&) const = default;
  };

  SpecialVoiceShopTable() = default;
  explicit SpecialVoiceShopTable(const Sheet& sheet);

  const std::vector<Info>& GetInfos() const { return table; }
  const Info& GetInfoByRewardGroupId(RewardGroupId rewardGroupId) const;
  int GetIndex(int id) const;  // the row's place in the table, or -1

 private:
  std::vector<Info> table;
};

}  // namespace Manager
