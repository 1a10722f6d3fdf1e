// The awakened forms of the characters, also called mission characters. A training run ends with an awakening: the
// trained character takes one of these forms, and can then fight. Lookups ignore a form until its start time, unless
// they say otherwise.
#pragma once

#include "core/date_time.h"
#include "core/ordered_map.h"
#include "data/mission/mission_ids.h"
#include "util/ids.h"

class Sheet;

namespace Manager {

class MissionCharacterTable {
 public:
  struct Info {
    MissionCharaId id{};
    std::string name;
    CharaId chara_id{};
    KuniType kuni{};
    Rarity rarity{};
    int param_growth_rate = 0;  // how far growth can raise each parameter above its value at the awakening
    // Where it can fight; the second and third position must be unlocked by growth.
    MissionCharaPosition position1{}, position2{}, position3{};
    int favorability = 0;  // not used
    MissionSkillId disaster_leader_skill_id{}, disaster_member_skill_id{};
    std::string description;
    // The cut-in animation of its skill. Entries are separated by "@"; times are in frames, 30 a second.
    std::string skill_cam_pos;                       // "timing#x#y#duration#easing"
    std::string skill_cam_size, skill_magic_circle;  // "timing#scale#duration#easing"
    int skill_cam_shake = 0;                         // when the camera shakes
    std::string attack_particle;  // "x#y#charge delay#shot delay" in seconds, perhaps with "#movement"
    bool adult_flag = false;
    DateTime start_time;
    // Its particle effect in attacks of the whole team; empty: the usual one of its rarity.
    std::string small_attack_par;
    ForgingSkillId forging_leader_skill_id{}, forging_member_skill_id{};
  };

  MissionCharacterTable() = default;
  explicit MissionCharacterTable(const Sheet& sheet);

  const Info& GetInfo(MissionCharaId id) const;  // an empty row, and a logged error, for an unknown form
  // One row for each id; unknown ones aren't logged.
  std::vector<Info> GetInfos(std::span<const MissionCharaId> ids) const;
  std::vector<MissionCharaId> GetInfoList() const;
  int GetInfoCount() const { return int(GetInfoList().size()); }
  std::vector<int> GetEnableMissionCharaIds() const;
  std::vector<Info> GetCardDatabyCharaId(CharaId id) const;  // the forms of one character

  const OrderedMap<MissionCharaId, Info>& AllRows() const { return dict; }  // all forms, released or not

 private:
  OrderedMap<MissionCharaId, Info> dict;
};

}  // namespace Manager
