// The skills of awakened characters at each level, the staging of their cut-ins, and the medals that they earn.
#pragma once

#include "core/ordered_map.h"
#include "data/mission/mission_ids.h"
#include "util/ids.h"

class Sheet;

namespace Manager {

namespace StorySelectData {

// The skills' names and descriptions, also those of the skills for the training ground.
class MissionSkillTable {
 public:
  struct Info {
    MissionSkillId id{};
    int level = 0;
    std::string skill_name;
    std::string description;  // "#1" and "#2" are the effects' values, "#X" the chance, "#M" the limit
    int inequality = 0;
    std::string name_2line;
  };

  MissionSkillTable() = default;
  explicit MissionSkillTable(const Sheet& sheet);

  // Returns the row with the values filled in. For a level that the skill lacks: its first row, unchanged.
  Info GetSkillinfoByLevel(MissionSkillId id, int level) const;
  static void ConvertDescriptionText(Info& single_data);
  int GetMaxLevel(MissionSkillId id) const;

 private:
  OrderedMap<MissionSkillId, std::vector<Info>> dict;
};

}  // namespace StorySelectData

class MissionSkillEffectTable {
 public:
  struct Info {
    MissionSkillId id{};
    int level = 0;
    int probability = 0;
    int effect_type = 0, effect_code = 0;
    int on_off = 0;
    float effect_value = 0;
    int target = 0;
    // The effect applies only to these characters, and only in these conditions. Empty: no restriction.
    std::vector<int> key_contry, key_position, key_characteristic_type, key_characteristic, key_character;
    std::vector<int> key_weather, key_place;
    int limit_num = 0;
  };

  MissionSkillEffectTable() = default;
  explicit MissionSkillEffectTable(const Sheet& sheet);

  // All effects of the level. For a level that the skill lacks: the effects of its first level.
  const std::vector<Info>& GetSkillinfoByLevelt(MissionSkillId id, int level) const;
  const Info& GetSkillInfoByLevel(MissionSkillId id, int level) const;  // the first effect of this very level

 private:
  OrderedMap<MissionSkillId, OrderedMap<int, std::vector<Info>>> dict;  // by skill and level
};

// Additions to the skill's cut-in animation, which some forms have.
class MissionSkillEffectAddOptionTable {
 public:
  struct Info {
    MissionCharaId id{};
    int flash_timing = 0;
    std::string aura_fade_timing;        // "frame#alpha", separated by "@"
    std::string skill_magic_circle_pos;  // "timing#x#y#duration#easing", separated by "@"
    bool skill_motion_trigger = false;
  };

  MissionSkillEffectAddOptionTable() = default;
  explicit MissionSkillEffectAddOptionTable(const Sheet& sheet);
  // Returns false, and an empty info, if the form has none.
  bool TryGetSkillEffectOverride(MissionCharaId id, Info& info) const;

 private:
  OrderedMap<MissionCharaId, Info> dict;
};

class MedalTable {
 public:
  struct Info {
    MedalId id{};
    std::string name, description;
    int key_type = 0;  // what must reach `value`; 1: the parameter with the number `code` at the run's end
    int code = 0;
    int value = 0;  // the lowest value that earns the medal
  };

  MedalTable() = default;
  explicit MedalTable(const Sheet& sheet);
  const Info& GetInfo(MedalId id) const { return dic.at(id); }  // throws std::out_of_range

 private:
  OrderedMap<MedalId, Info> dic;
};

}  // namespace Manager
