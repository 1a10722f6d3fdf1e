// The beast of a Caulis event: its look, the player's contacts with it, its answers, and its sympathy.
#pragma once

#include "core/ordered_map.h"
#include "data/caulis/caulis_ids.h"
#include "util/ids.h"

class Sheet;

namespace Manager {

enum class BeastShadowSize : int32_t { Large = 1, Medium, Small, Minimum };
enum class BeastEffectHeightType : int32_t { High = 1, Middle, Low };
enum class BeastEffectSize : int32_t { Large = 1, Medium };

// A beast without a row throws std::out_of_range.
class CaulisBeastTable {
 public:
  struct CaulisBeastInfo {
    std::string name;
    BeastShadowSize shadow_size{};
    BeastEffectHeightType height{};
    BeastEffectSize effect_size{};
    int shadow_position = 0;
  };

  CaulisBeastTable() = default;
  explicit CaulisBeastTable(const Sheet& sheet);

  const CaulisBeastInfo& GetInfo(BeastId id) const { return dict.at(id); }
  const std::string& GetBeastName(BeastId id) const { return GetInfo(id).name; }

 private:
  OrderedMap<BeastId, CaulisBeastInfo> dict;
};

struct CaulisBeastInteractionCommandInfo {
  static constexpr int individual = 0, feeding = 1;  // types

  int id = 0;
  EventId event_id{};
  std::string command_name;
  int type = 0;
  int cost_point = 0;  // contact points
  int key_level = 0;   // the sympathy level that opens it
  // The reaction at each stage of sympathy.
  int low_sympathy_reaction = 0, middle_sympathy_reaction = 0, high_sympathy_reaction = 0,
      highest_sympathy_reaction = 0;
};

class CaulisBeastInteractionCommandTable {
 public:
  CaulisBeastInteractionCommandTable() = default;
  explicit CaulisBeastInteractionCommandTable(const Sheet& sheet);

  std::vector<CaulisBeastInteractionCommandInfo> GetIndividualCommandInfos(EventId event_id) const;
  const CaulisBeastInteractionCommandInfo& GetFeedingCommandInfo(EventId event_id) const;  // or an empty row
  const CaulisBeastInteractionCommandInfo& GetInfo(int id) const { return dict.Get(id); }  // or an empty row
  int GetCostPoint(int id) const { return GetInfo(id).cost_point; }

 private:
  OrderedMap<int, CaulisBeastInteractionCommandInfo> dict;
};

// A response without a row throws std::out_of_range.
class CaulisBeastResponseTable {
 public:
  struct CaulisBeastResponseInfo {
    int id = 0;
    int interaction_command_id = 0;
    int sympathy_stage = 0;
    int lottery_rate = 0;
    std::string motion_name;
    std::string text;
  };

  CaulisBeastResponseTable() = default;
  explicit CaulisBeastResponseTable(const Sheet& sheet);

  const std::string& GetMotionName(int id) const { return dict.at(id).motion_name; }
  const std::string& GetText(int id) const { return dict.at(id).text; }
  std::vector<CaulisBeastResponseInfo> GetInfoList(int command_id, int stage) const;  // from which the answer is drawn

 private:
  OrderedMap<int, CaulisBeastResponseInfo> dict;
};

class CaulisBeastFoodGroupTable {
 public:
  CaulisBeastFoodGroupTable() = default;
  explicit CaulisBeastFoodGroupTable(const Sheet& sheet);
  std::vector<ItemID> GetItemIds(EventId event_id) const;

 private:
  struct CaulisBeastFoodGroupInfo {
    EventId event_id{};
    ItemID food_id{};
  };
  std::vector<CaulisBeastFoodGroupInfo> _infos;
};

class CaulisBeastInteractionRewardTable {
 public:
  struct Info {
    int sympathy_stage = 0, reaction = 0;
    int status = 0;  // 0: the row doesn't count
    int get_sympathy_exp = 0;
    int drop_rate = 0;
  };

  CaulisBeastInteractionRewardTable() = default;
  explicit CaulisBeastInteractionRewardTable(const Sheet& sheet);
  const Info& GetInfo(int sympathy_stage, int reaction) const;  // or an empty row

 private:
  std::vector<Info> info;
};

// The bonuses that the beast's blessing adds to a run. It has levels, which rise with the rooms cleared under it.
class CaulisBeastBlessingBonusTable {
 public:
  static constexpr const char *TypeBlessingName_None = "なし", *TypeBlessingName_JewelIncrease = "獲得ジュエルアップ",
                              *TypeBlessingName_ResonanceIncrease = "獲得共鳴度アップ",
                              *TypeBlessingName_CaulisKeyReturn = "カウリスの鍵返却";
  static constexpr const char *TypeExplanation_None = "魔獣の祝福を所持していません",
                              *TypeExplanation_JewelIncrease = "試練の間での獲得ジュエルが\n{0}％アップ",
                              *TypeExplanation_ResonanceIncrease = "試練の間での獲得共鳴度が\n{0}％アップ",
                              *TypeExplanation_CaulisKeyReturn = "試練の間クリア時に消費した\nカウリスの鍵を{0}%返却";

  struct Info {
    CaulisBeastBlessingType type{};
    int value = 0;  // in ten-thousandths of a per cent
    int level = 0;
  };

  CaulisBeastBlessingBonusTable() = default;
  explicit CaulisBeastBlessingBonusTable(const Sheet& sheet);

  float GetValue(CaulisBeastBlessingType type, int level) const;  // in per cent; 0 without such a row
  int GetMaxLevel(CaulisBeastBlessingType type) const;            // 0 for a type without rows
  bool IsMaxLevel(CaulisBeastBlessingType type, int level) const { return level >= GetMaxLevel(type); }
  const Info& GetInfo(CaulisBeastBlessingType type, int level) const;  // of the highest level at most

  // The blessing's name and effect. Throws std::out_of_range for an unknown type.
  std::pair<std::string, std::string> GetTypeExplanationText(CaulisBeastBlessingType type, int level) const;

 private:
  std::vector<Info> infoList;
};

// Levels of sympathy, in ascending order.
class CaulisSympathyTable {
 public:
  struct CaulisSympathyInfo {
    int level = 0;
    int nextLevelExp = 0;  // from the level below to this one
    int sum_exp = 0;       // with which this level begins
    int sympathy_stage = 0;
    int attack_prob = 0, drop_prob = 0, heal_prob = 0;  // the beast's chances in a run, in per cent
    int heal_count_limit = 0;
  };

  CaulisSympathyTable() = default;
  explicit CaulisSympathyTable(const Sheet& sheet);

  const CaulisSympathyInfo& GetInfo(int level) const { return dict.Get(level); }  // or an empty row
  int GetExpToNextLevel(int current_level) const;                                 // INT_MAX at the top
  int GetMaxLevel() const;                                                        // throws for an empty table
  int GetSumExp(int level) const;                                                 // INT_MAX without such a level
  int GetLevelToExp(int total_exp) const;
  int GetSympathyStage(int level) const { return GetInfo(level).sympathy_stage; }
  int GetSympathyLevelAtFirstChangingSympathyStage(int stage) const;  // throws without such a stage
  int GetCurrentExp(int level, int total_exp) const;                  // within the level; INT_MAX without such a level
  float ShareOfLevel(int level, int total_exp) const;                 // of the way to the next one; 1 at the top

 private:
  OrderedMap<int, CaulisSympathyInfo> dict;
};

}  // namespace Manager
