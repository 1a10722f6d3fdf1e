// MissionOutcome: what the last mission was and what it has brought, in one form for both kinds. Screens show it; the
// store's results hold what the server sent.
#pragma once

#include "data/battle/leagues.h"
#include "data/mission/battle_results.h"

struct MissionOutcome {
  static MissionOutcome Last();  // the last mission of the kind that the store's mission start names

  bool isDisaster = false, isWin = false;
  int partyNo = 0, rivalNo = 0, finalScore = 0;
  int lastExp = 0, nextExp = 0;       // the player's experience before and after the mission
  std::optional<float> bonusExpRate;  // the factor by which a campaign has raised the experience
  int getMp = 0;                      // growth points
  std::vector<Manager::RewardInfo> dropItems;

  Manager::SageLeagueGain league;
  std::vector<Manager::HomeData::MissionResultInfo::EffectLog> effectLog;
};
