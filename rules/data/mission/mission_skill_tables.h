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
    std::string description;  // with placeholders: "#1" and "#2" effect_value, "#X" probability, "#M" limit_num
    int inequality = 0;       // not used
    std::string name_2line;   // the name in two lines
  };

  MissionSkillTable() = default;
  explicit MissionSkillTable(const Sheet& sheet);

  // Both are defined in game/, which looks into the table of effects.
  // Returns the row with the description's placeholders filled in. For a level that the skill lacks: its first row,
  // unchanged.
  Info GetSkillinfoByLevel(MissionSkillId id, int level) const;
  static void ConvertDescriptionText(Info& single_data);  // fills in the description's placeholders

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
    int probability = 0;  // in per cent
    // effect_type: what the effect changes. 2: parameters (effect_code: the parameter's number, or 0 for all), 3:
    // protects them from losses, 4: the score, 5: the chance of drops, 6: the chance of skills.
    int effect_type = 0, effect_code = 0;
    int on_off = 0;          // not used
    float effect_value = 0;  // in per cent
    // Whom it affects. 1: everybody, 2: the own party, 3: the opponents; 6 and 7: only their members at the owner's
    // position.
    int target = 0;
    // The effect applies only to these characters, and only in these conditions. Empty: no restriction.
    std::vector<int> key_contry, key_position, key_characteristic_type, key_characteristic, key_character;
    std::vector<int> key_weather, key_place;
    int limit_num = 0;  // only for the description
  };

  MissionSkillEffectTable() = default;
  explicit MissionSkillEffectTable(const Sheet& sheet);

  // All effects of the level. For a level that the skill lacks: the effects of its first level.
  const std::vector<Info>& GetSkillinfoByLevelt(MissionSkillId id, int level) const;
  const Info& GetSkillInfoByLevel(MissionSkillId id, int level) const;  // the first effect of this very level

 private:
  OrderedMap<MissionSkillId, OrderedMap<int, std::vector<Info>>> dict;  // by skill and level
};

// Additions to the skill's cut-in animation, which some forms have. Times are in frames, 30 a second.
class MissionSkillEffectAddOptionTable {
 public:
  struct Info {
    MissionCharaId id{};
    int flash_timing = 0;                // when the figure flashes white; 0: at the usual time
    std::string aura_fade_timing;        // "frame#alpha", separated by "@"
    std::string skill_magic_circle_pos;  // "timing#x#y#duration#easing", separated by "@"
    bool skill_motion_trigger = false;   // whether the skill has a motion of its own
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
    int key_type = 0;  // what earns the medal; always 1: parameter number `code` at the end of a run
    int code = 0;
    int value = 0;  // the lowest value of this parameter that earns the medal
  };

  MedalTable() = default;
  explicit MedalTable(const Sheet& sheet);
  const Info& GetInfo(MedalId id) const { return dic.at(id); }  // throws std::out_of_range

 private:
  OrderedMap<MedalId, Info> dic;
};

}  // namespace Manager
