// The awakened forms of the cast, also called mission characters. One exists for the lookups from its start time on.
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
    int param_growth_rate = 0;
    MissionCharaPosition position1{}, position2{}, position3{};  // the second and third are acquired by growth
    int favorability = 0;
    MissionSkillId disaster_leader_skill_id{}, disaster_member_skill_id{};
    std::string description;
    // The cut-in of its skill, which the staging decodes. Entries are separated by "@".
    std::string skill_cam_pos;                       // "timing#x#y#duration#easing"
    std::string skill_cam_size, skill_magic_circle;  // "timing#scale#duration#easing"
    int skill_cam_shake = 0;                         // a timing
    std::string attack_particle;                     // "x#y#timing#timing", perhaps with "#movement"
    bool adult_flag = false;
    DateTime start_time;
    std::string small_attack_par;  // its effect in a team's attack; empty: by its rarity
    ForgingSkillId forging_leader_skill_id{}, forging_member_skill_id{};
  };

  MissionCharacterTable() = default;
  explicit MissionCharacterTable(const Sheet& sheet);

  const Info& GetInfo(MissionCharaId id) const;                           // a miss is logged and gives an empty row
  std::vector<Info> GetInfos(std::span<const MissionCharaId> ids) const;  // one for each; misses are not logged
  std::vector<MissionCharaId> GetInfoList() const;
  int GetInfoCount() const { return int(GetInfoList().size()); }
  std::vector<int> GetEnableMissionCharaIds() const;
  std::vector<Info> GetCardDatabyCharaId(CharaId id) const;  // the forms of one character

  const OrderedMap<MissionCharaId, Info>& AllRows() const { return dict; }  // released or not; needs no store

 private:
  OrderedMap<MissionCharaId, Info> dict;
};

}  // namespace Manager
