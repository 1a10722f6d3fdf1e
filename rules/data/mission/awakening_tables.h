// The tables about awakened characters: which results of a training run awaken which form, what their growth costs, and
// what the player gets for parting with one.
#pragma once

#include "core/ordered_map.h"
#include "data/mission/mission_ids.h"
#include "util/ids.h"

class Sheet;

namespace Manager {

// ---- awakening

class MissionCharacterTermsTable {
 public:
  struct Info {
    MissionCharaId id{};
    std::vector<int> p_min, p_max;  // the range of each of the five parameters
    std::string description;

    // Whether any value of the parameter will do.
    bool IsOpen(size_t param) const { return p_min.at(param) == 0 && p_max.at(param) == 0; }
  };

  MissionCharacterTermsTable() = default;
  explicit MissionCharacterTermsTable(const Sheet& sheet);
  const Info& GetInfo(MissionCharaId id) const { return dict.Get(id); }

 private:
  OrderedMap<MissionCharaId, Info> dict;
};

class MissionCharacterCharacteristicTermsTable {
 public:
  struct Info {
    MissionCharaId id{};
    // 1: holding it adds to the score by which the run's form is chosen; otherwise it lowers the score.
    int request = 0;
    CharacteristicId characteristic_id{};
    int point = 0;
  };

  MissionCharacterCharacteristicTermsTable() = default;
  explicit MissionCharacterCharacteristicTermsTable(const Sheet& sheet);
  const std::vector<Info>& GetInfoList(MissionCharaId id) const { return dict.Get(id); }

 private:
  OrderedMap<MissionCharaId, std::vector<Info>> dict;
};

// ---- growth, which costs growth points. A step without a row costs more than anybody has

constexpr int unaffordablePoints = 999999;

class MissionCharacterNeedPointTable {
 public:
  struct Info {
    int value1 = 0;  // the rarity
    int value2 = 0;  // the step
    int need_point = 0;
  };

  MissionCharacterNeedPointTable() = default;
  explicit MissionCharacterNeedPointTable(const Sheet& sheet);

  int GetDisasterMemberSkillNeedPoint(Rarity rarity, int next_skill_level) const {
    return PriceOf(1, rarity, next_skill_level, 99999);
  }
  int GetDisasterLeaderSkillNeedPoint(Rarity rarity, int next_skill_level) const {
    return PriceOf(2, rarity, next_skill_level);
  }
  // param_code: the parameter's number, from 1.
  int GetParamNeedPoint(Rarity rarity, int param_code) const { return PriceOf(3, rarity, param_code); }
  // position_get_index: 2 or 3, for the form's second or third position.
  int GetPositionNeedPoint(Rarity rarity, int position_get_index) const {
    return PriceOf(4, rarity, position_get_index);
  }
  int GetForgingMemberSkillNeedPoint(Rarity rarity, int next_skill_level) const {
    return PriceOf(5, rarity, next_skill_level);
  }
  int GetForgingLeaderSkillNeedPoint(Rarity rarity, int next_skill_level) const {
    return PriceOf(6, rarity, next_skill_level);
  }

 private:
  int PriceOf(int kind, Rarity rarity, int step, int missing = unaffordablePoints) const;

  OrderedMap<int, std::vector<Info>> dict;  // by kind
};

// The characteristics that a form can learn.
class MissionCharacterCharacteristicTable {
 public:
  struct Info {
    CharacteristicId tokusei_id{};
    int need_point = 0;
  };

  MissionCharacterCharacteristicTable() = default;
  explicit MissionCharacterCharacteristicTable(const Sheet& sheet);

  int GetTokuseiNeedPoint(MissionCharaId chara_id, CharacteristicId tokusei_id) const;
  const std::vector<Info>& GetInfoList(MissionCharaId chara_id) const { return dict.Get(chara_id); }

 private:
  OrderedMap<MissionCharaId, std::vector<Info>> dict;
};

// ---- parting: each feature of a character brings a reward, or none

class MissionCharacterBarterTable {
 public:
  struct Info {
    int type = 0;  // the kind of feature; see the functions below
    int term1 = 0, term2 = 0;
    RewardGroupId reward{};
  };

  MissionCharacterBarterTable() = default;
  explicit MissionCharacterBarterTable(const Sheet& sheet);

  RewardGroupId GetRarityReward(Rarity rarity) const { return RewardOf(1, int(rarity)); }
  RewardGroupId GetMemberSkillReward(int level) const { return RewardOf(2, level); }
  RewardGroupId GetLeaderSkillReward(int level) const { return RewardOf(3, level); }
  // get_possible_num: 1 to 3, for the form's first, second or third position.
  RewardGroupId GetPositionReward(int get_possible_num, MissionCharaPosition pos) const {
    return RewardOf(4, get_possible_num, int(pos));
  }
  RewardGroupId GetTokuseiReward(CharacteristicId tokusei_id) const;  // defined in game/, which has their table
  // Rank and type of the characteristic.
  RewardGroupId GetTokuseiReward(int rank, int type) const { return RewardOf(5, rank, type); }
  RewardGroupId GetParameterReward(std::span<const int> commu) const;  // commu: the five parameters; their sum counts
  RewardGroupId GetMedalReward(MedalId id) const { return RewardOf(7, int(id)); }

 private:
  RewardGroupId RewardOf(int type, int term1, std::optional<int> term2 = {}) const;

  OrderedMap<int, std::vector<Info>> dict;  // by type
};

}  // namespace Manager
