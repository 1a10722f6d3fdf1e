// The save of a duo battle on this device, so that an interrupted battle can continue without being paid again: what
// was drawn at random for it, and its progress. Changes to these records take effect only with Save.
#pragma once

#include "events/duo_battle/duo_battle_rules.h"

namespace DuoBattle {

struct DuoBattleDisasterInfo {
  int Id = 0;
  std::string_view Name;
  int ModelNo = 0;  // part of the file name "mission_yakusai_{}_1"
};
std::span<const DuoBattleDisasterInfo> AllDisasters();

struct DuoBattleLottery {  // contains a disaster and a timing bar for each stage
  std::vector<int> disasterIds, gaugeTypeIndexList;
  int dialogueSetId = 1;  // which set of lines of the DialogueGroup() the pair speaks

  const DuoBattleDisasterInfo& DisasterOf(int stage) const;  // stages are counted from 1
  const BarLayout& BarOf(int stage) const;
};

struct DuoBattleResultInfo {
  bool IsCalledAPI = false;  // the server has accepted the result
  std::vector<MiniGameResult> StageResults;
  int CostRateId = -1;  // -1: not paid yet
  // The pair's experience before the battle, and the player's event points before and after it.
  int BeforeUserExp = 0, BeforeUserPoint = 0, AfterUserPoint = 0;

  bool IsPaid() const { return CostRateId != -1; }
};

struct DuoBattleSaves {
  std::optional<DuoBattleLottery> lottery;
  DuoBattleResultInfo result;
};

std::optional<DuoBattleSaves> LoadSaves();  // empty if they can't be read or contain unknown ids
void Save(const DuoBattleLottery& lottery);
void Save(const DuoBattleResultInfo& result);

DuoBattleLottery DrawBattle(int dialogueSetId);

}  // namespace DuoBattle
