// The life of an awakened character: the run's result that awakens it, the cost of its growth, the reward for trading
// it.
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
    std::vector<int> p_min, p_max;  // of the five parameters
    std::string description;

    bool IsOpen(size_t param) const { return p_min.at(param) == 0 && p_max.at(param) == 0; }  // any value will do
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
    int request = 0;  // 1: it is wanted; otherwise its points count against the form
    CharacteristicId characteristic_id{};
    int point = 0;
  };

  MissionCharacterCharacteristicTermsTable() = default;
  explicit MissionCharacterCharacteristicTermsTable(const Sheet& sheet);
  const std::vector<Info>& GetInfoList(MissionCharaId id) const { return dict.Get(id); }

 private:
  OrderedMap<MissionCharaId, std::vector<Info>> dict;
};

// ---- growth, in growth points. A step without a row costs more than anybody has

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
  int GetParamNeedPoint(Rarity rarity, int param_code) const { return PriceOf(3, rarity, param_code); }
  int GetPositionNeedPoint(Rarity rarity, int position_get_index) const {  // 2 or 3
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

// ---- trading: each feature of a character pays a reward, or none

class MissionCharacterBarterTable {
 public:
  struct Info {
    int type = 0;  // of feature
    int term1 = 0, term2 = 0;
    RewardGroupId reward{};
  };

  MissionCharacterBarterTable() = default;
  explicit MissionCharacterBarterTable(const Sheet& sheet);

  RewardGroupId GetRarityReward(Rarity rarity) const { return RewardOf(1, int(rarity)); }
  RewardGroupId GetMemberSkillReward(int level) const { return RewardOf(2, level); }
  RewardGroupId GetLeaderSkillReward(int level) const { return RewardOf(3, level); }
  RewardGroupId GetPositionReward(int get_possible_num, MissionCharaPosition pos) const {  // the slot, from 1
    return RewardOf(4, get_possible_num, int(pos));
  }
  RewardGroupId GetTokuseiReward(CharacteristicId tokusei_id) const;
  RewardGroupId GetTokuseiReward(int rank, int type) const { return RewardOf(5, rank, type); }  // needs no store
  RewardGroupId GetParameterReward(std::span<const int> commu) const;
  RewardGroupId GetMedalReward(MedalId id) const { return RewardOf(7, int(id)); }

 private:
  RewardGroupId RewardOf(int type, int term1, std::optional<int> term2 = {}) const;

  OrderedMap<int, std::vector<Info>> dict;  // by type
};

}  // namespace Manager
