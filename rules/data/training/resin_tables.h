// The training spots ("resins"), their icons, and the rewards for high scores there.
#pragma once

#include "core/date_time.h"
#include "core/geometry.h"
#include "core/ordered_map.h"
#include "data/training/training_ids.h"

class Sheet;

namespace Manager {

enum class DropGroupId : int32_t { none };
enum class PointRewardGroupID : int32_t { none };
enum class ResinType : int32_t { main = 1, event_, tutorial, main_inactive, magical_house_garden };

class ResinTable {
 public:
  struct Info {
    ResinId id{};
    std::string name;
    KuniType country{};
    ResinType type{};
    int tp_cost = 0;
    std::string bg_name;
    DateTime start, finish;    // the first and last moment at which it is open
    int heal_iku_stamina = 0;  // the stamina that the trained character recovers at the start of each turn
    // At the start of each turn, the chance that a cold or injury heals is this percentage of the stamina.
    int heal_iku_hurt = 0;
    DropGroupId drop_groupID{};
    int _prob_N = 0, _prob_R = 0;
    PointRewardGroupID reward_group_id{};
    IkuseiData::SpecialCommandId special_command_id{};
    std::vector<CharaId> ban_chara;  // the characters who may not come here
    std::vector<CardId> ban_card;
    std::vector<IkuseiData::IkuEpiId> _resin_main_epi, resin_sub_epi;
    Vec2 coord;  // its place on the map
    CharaId chara_id{};
    int key_rank = 0;              // the rank that the player needs
    int special_command_hint = 0;  // how many help slides its training mode has
    std::string special_command_name;
    bool auto_training_available = false;

    // The values in force now, with overrides.
    int prob_N() const;  // the chance of a normal drop in each turn, in per cent
    int prob_R() const;  // the chance of a rare drop
    std::vector<IkuseiData::IkuEpiId> resin_main_epi() const;

    bool IsStartRelease() const;  // whether `start` has come
    bool IsEndRelease() const;    // whether `finish` has passed
  };

  ResinTable() = default;
  explicit ResinTable(const Sheet& sheet);

  const OrderedMap<ResinId, Info>& GetAllResinData() const { return dict; }
  const Info& GetInfo(ResinId id) const { return dict.Get(id); }
  std::vector<Info> GetReleasedResinInfosInCountry(KuniType country) const;  // the spots that are open
  bool IsStartReleaseResin(ResinId id) const { return GetInfo(id).IsStartRelease(); }
  bool IsEndReleaseResin(ResinId id) const { return GetInfo(id).IsEndRelease(); }
  bool IsEvent(ResinId id) const { return GetInfo(id).type == ResinType::event_; }

 private:
  OrderedMap<ResinId, Info> dict;
};

// Icons that spots have for a time. No screen shows them.
class ResinIconTable {
 public:
  struct Info {
    ResinId id{};
    std::string iconName;
    DateTime start_time, end_time;
  };

  ResinIconTable() = default;
  explicit ResinIconTable(const Sheet& sheet);
  bool HaveReplaceResinIcon() const;               // whether any spot has such an icon now
  std::string GetResinIconName(ResinId id) const;  // its temporary icon now, or else the usual one

 private:
  std::vector<Info> list;
};

// Episodes that a card adds to a spot. Runs don't play them.
class CardBonusResinTable {
 public:
  struct Info {
    CardId id{};
    ResinId resin_id{};
    IkuseiData::IkuEpiId epi_id{};
    int lottery_rate = 0;
  };

  CardBonusResinTable() = default;
  explicit CardBonusResinTable(const Sheet& sheet);
  const std::vector<Info>& GetInfo(CardId id) const { return dict.Get(id); }
  std::vector<Info> GetInfoByResin(CardId id, ResinId resin_id) const;

 private:
  OrderedMap<CardId, std::vector<Info>> dict;
};

namespace IkuseiData {

class ResinPointRewardTable {
 public:
  struct Info {
    PointRewardGroupID id{};
    int reward_num = 0;
    int point = -1;  // the high score that the reward needs; -1 if a lookup finds no reward
    RewardGroupId reward_group_id{};
  };

  ResinPointRewardTable() = default;
  explicit ResinPointRewardTable(const Sheet& sheet);

  const std::vector<Info>& GetRewardListByPointRewardGroupID(PointRewardGroupID id) const { return dict.Get(id); }
  Info GetRewardInfoByRewardNum(PointRewardGroupID id, int reward_num) const;
  Info GetNextRewardInfoByPoint(PointRewardGroupID id, int actual_point) const;  // the first reward above this score
  Info GetLastRewardInfoByPoint(PointRewardGroupID id, int actual_point) const;  // the last reward below this score

 private:
  OrderedMap<PointRewardGroupID, std::vector<Info>> dict;
};

}  // namespace IkuseiData

}  // namespace Manager
