// The beast of a Caulis event (see caulis_ids.h): its look, the ways to interact with it, its responses, and its
// sympathy for the player.
#pragma once

#include "core/ordered_map.h"
#include "data/caulis/caulis_ids.h"
#include "util/ids.h"

class Sheet;

namespace Manager {

enum class BeastShadowSize : int32_t { Large = 1, Medium, Small, Minimum };
enum class BeastEffectHeightType : int32_t { High = 1, Middle, Low };
enum class BeastEffectSize : int32_t { Large = 1, Medium };

// Lookups of an unknown beast throw std::out_of_range.
class CaulisBeastTable {
 public:
  struct CaulisBeastInfo {
    std::string name;
    BeastShadowSize shadow_size{};
    BeastEffectHeightType height{};
    BeastEffectSize effect_size{};
    int shadow_position = 0;  // how far the shadow is moved to the right, in canvas units
  };

  CaulisBeastTable() = default;
  explicit CaulisBeastTable(const Sheet& sheet);

  const CaulisBeastInfo& GetInfo(BeastId id) const { return dict.at(id); }
  const std::string& GetBeastName(BeastId id) const { return GetInfo(id).name; }

 private:
  OrderedMap<BeastId, CaulisBeastInfo> dict;
};

struct CaulisBeastInteractionCommandInfo {
  // Values of `type`: an action with the beast, such as stroking it; feeding it.
  static constexpr int individual = 0, feeding = 1;

  int id = 0;
  EventId event_id{};
  std::string command_name;
  int type = 0;
  int cost_point = 0;  // the contact points that it costs
  int key_level = 0;   // the sympathy level from which it can be used
  // The beast's reaction at each stage of sympathy: a key of CaulisBeastInteractionRewardTable.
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

// Lookups of an unknown response throw std::out_of_range.
class CaulisBeastResponseTable {
 public:
  struct CaulisBeastResponseInfo {
    int id = 0;
    int interaction_command_id = 0;
    int sympathy_stage = 0;
    int lottery_rate = 0;  // its weight in the draw
    std::string motion_name;
    std::string text;
  };

  CaulisBeastResponseTable() = default;
  explicit CaulisBeastResponseTable(const Sheet& sheet);

  const std::string& GetMotionName(int id) const { return dict.at(id).motion_name; }
  const std::string& GetText(int id) const { return dict.at(id).text; }
  // The possible responses, of which one is drawn.
  std::vector<CaulisBeastResponseInfo> GetInfoList(int command_id, int stage) const;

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
    int status = 0;  // 0: the row is disabled
    int get_sympathy_exp = 0;
    int drop_rate = 0;  // the chance of a present, in per cent
  };

  CaulisBeastInteractionRewardTable() = default;
  explicit CaulisBeastInteractionRewardTable(const Sheet& sheet);
  const Info& GetInfo(int sympathy_stage, int reaction) const;  // or an empty row

 private:
  std::vector<Info> info;
};

// The bonuses that the beast's blessing adds to runs in the ordeal rooms. A blessing's level is 1 plus the number of
// runs that the player had completed in the event when it was given.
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
  // The row of the level; for one beyond the highest, the highest level's.
  const Info& GetInfo(CaulisBeastBlessingType type, int level) const;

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
    int nextLevelExp = 0;  // the experience from the level below to this one
    int sum_exp = 0;       // the total experience at which this level begins
    int sympathy_stage = 0;
    int attack_prob = 0, drop_prob = 0, heal_prob = 0;  // the chances that the beast helps in a run, in per cent
    int heal_count_limit = 0;                           // how often it heals in one run, at most
  };

  CaulisSympathyTable() = default;
  explicit CaulisSympathyTable(const Sheet& sheet);

  const CaulisSympathyInfo& GetInfo(int level) const { return dict.Get(level); }  // or an empty row
  int GetExpToNextLevel(int current_level) const;                                 // INT_MAX at the highest level
  int GetMaxLevel() const;                  // throws std::out_of_range for an empty table
  int ExpToLastLevel(int total_exp) const;  // how much more counts
  int GetSumExp(int level) const;           // INT_MAX for an unknown level
  int GetLevelToExp(int total_exp) const;   // the level with so much experience
  int GetSympathyStage(int level) const { return GetInfo(level).sympathy_stage; }
  // The lowest level of this stage; throws std::out_of_range for an unknown one.
  int GetSympathyLevelAtFirstChangingSympathyStage(int stage) const;
  // The experience gained within the level; INT_MAX for an unknown one.
  int GetCurrentExp(int level, int total_exp) const;
  float ShareOfLevel(int level, int total_exp) const;  // the progress to the next level, 0 to 1; 1 at the highest

 private:
  OrderedMap<int, CaulisSympathyInfo> dict;
};

}  // namespace Manager
