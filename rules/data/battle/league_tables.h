// The leagues of battles. Players gain points with each battle; when a period ends, they get the reward of their rank
// and start from zero. The sage league covers missions and the training ground, PracticeWinner practice in the training
// ground, event leagues the stages of limited campaigns. Here are their ranks and rewards.
#pragma once

#include "core/date_time.h"
#include "core/ordered_map.h"
#include "util/ids.h"

class Sheet;

namespace Manager {

struct LeagueRank {
  int Rank = 0;
  int NeedLeaguePoint = 0;
  RewardGroupId FirstAchieveRewardGroupId{};  // the reward for reaching the rank for the first time
  RewardGroupId EndRewardGroupId{};           // the reward for holding the rank when the period ends
};

// One league's ranks in the order of the sheet. The sheets have no disabled rows, and their ranks ascend.
template <class Info>
class LeagueRanks {
 public:
  const Info* GetInfo(int rank) const {  // or null
    const auto found = std::ranges::find(infos, rank, &Info::Rank);
    return found == infos.end() ? nullptr : &*found;
  }
  const Info* GetMaxRank() const { return infos.empty() ? nullptr : &infos.back(); }
  bool IsMaxRank(int rank) const { return infos.empty() || rank >= infos.back().Rank; }
  const std::vector<Info>& GetAllInfos() const { return infos; }

  int RankAt(int points) const {  // the rank with so many points; 0 below the first
    int reached = 0;
    for (const Info& info : infos)
      if (info.NeedLeaguePoint <= points) reached = std::max(reached, info.Rank);
    return reached;
  }
  // The points at which the next rank begins; for the last rank, the points at which it begins itself.
  int NextPoint(int rank) const {
    const Info* next = GetInfo(IsMaxRank(rank) ? rank : rank + 1);
    return next ? next->NeedLeaguePoint : 0;
  }

  std::vector<Info> infos;
};

struct SageLeagueRank : LeagueRank {
  int DropMin = 0, DropMax = 0, EnMin = 0, EnMax = 0;  // the drops and the money (en) for a win in practice
};

class SageLeagueRankTable : public LeagueRanks<SageLeagueRank> {
 public:
  using Info = SageLeagueRank;
  SageLeagueRankTable() = default;
  explicit SageLeagueRankTable(const Sheet& sheet);
};

class PracticeWinnerRankTable : public LeagueRanks<LeagueRank> {
 public:
  using Info = LeagueRank;
  PracticeWinnerRankTable() = default;
  explicit PracticeWinnerRankTable(const Sheet& sheet);
};

class EventLeagueRankTable {
 public:
  using Info = LeagueRank;
  EventLeagueRankTable() = default;
  explicit EventLeagueRankTable(const Sheet& sheet);
  const LeagueRanks<LeagueRank>& League(int eventLeagueId) const { return leagues.Get(eventLeagueId); }

 private:
  OrderedMap<int, LeagueRanks<LeagueRank>> leagues;
};

// The rewards of the sage classes, which the sage league has replaced.
class SageClassTable {
 public:
  struct Info {
    RewardGroupId achievement_reward_group_id{}, repeat_reward_group_id{};
    RewardGroupId _end_reward_group_id{};
    DateTime change_time = DateTime::Max;  // from then on, after_end_reward_group_id counts
    RewardGroupId after_end_reward_group_id{};

    RewardGroupId end_reward_group_id() const;
  };

  SageClassTable() = default;
  explicit SageClassTable(const Sheet& sheet);
  RewardGroupId GetInfoAchieve(int sageClass) const { return dict.Get(sageClass).achievement_reward_group_id; }
  RewardGroupId GetInfoWeekly(int sageClass) const { return dict.Get(sageClass).end_reward_group_id(); }

 private:
  OrderedMap<int, Info> dict;
};

// The bonus for a stronger rival in practice.
class PracticeWinnerEvaluationRatioBonusTable {
 public:
  struct Info {
    int id = 0;
    int evaluation_ratio_min = 0;  // the rival's power in percent of the player's
    int bonus_point = 0;
  };

  PracticeWinnerEvaluationRatioBonusTable() = default;
  explicit PracticeWinnerEvaluationRatioBonusTable(const Sheet& sheet);
  int GetBonusPoint(int ownPower, int rivalPower) const;
  bool HasBonus(int ownPower, int rivalPower) const { return GetBonusPoint(ownPower, rivalPower) > 0; }

 private:
  std::vector<Info> infos;
};

}  // namespace Manager
