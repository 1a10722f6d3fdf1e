// What the device keeps of a duo battle, so that one that was interrupted goes on without being paid again: what was
// drawn for it, and how far it has come. Both are values; whoever changes one saves it.
#pragma once

#include "events/duo_battle/duo_battle_rules.h"

namespace DuoBattle {

struct DuoBattleDisasterInfo {
  int Id = 0;
  std::string_view Name;
  int ModelNo = 0;  // "mission_yakusai_{}_1"
};
std::span<const DuoBattleDisasterInfo> AllDisasters();

struct DuoBattleLottery {  // one disaster and one bar for each stage
  std::vector<int> disasterIds, gaugeTypeIndexList;
  int dialogueSetId = 1;

  const DuoBattleDisasterInfo& DisasterOf(int stage) const;
  const BarLayout& BarOf(int stage) const;
};

struct DuoBattleResultInfo {
  bool IsCalledAPI = false;  // the server has accepted the result
  std::vector<MiniGameResult> StageResults;
  int CostRateId = -1;  // -1: it hasn't been paid yet
  int BeforeUserExp = 0, BeforeUserPoint = 0, AfterUserPoint = 0;

  bool IsPaid() const { return CostRateId != -1; }
};

struct DuoBattleSaves {
  std::optional<DuoBattleLottery> lottery;
  DuoBattleResultInfo result;
};

std::optional<DuoBattleSaves> LoadSaves();  // nothing: they can't be read, or name what there is no longer
void Save(const DuoBattleLottery& lottery);
void Save(const DuoBattleResultInfo& result);

DuoBattleLottery DrawBattle(int dialogueSetId);

}  // namespace DuoBattle
