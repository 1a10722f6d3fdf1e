// MissionOutcome: the result and the rewards of the last mission, in one form for missions against another player's
// party and against a disaster. It is made from the server's results in the store, for the screens that show it.
#pragma once

#include "data/battle/leagues.h"
#include "data/mission/battle_results.h"

struct MissionOutcome {
  static MissionOutcome Last();  // the last mission of the kind in the store's MissionStartInfo

  bool isDisaster = false, isWin = false;
  int partyNo = 0, rivalNo = 0, finalScore = 0;
  int lastExp = 0, nextExp = 0;       // the player's experience before and after the mission
  std::optional<float> bonusExpRate;  // the factor by which a campaign has raised the experience
  int getMp = 0;                      // growth points
  std::vector<Manager::RewardInfo> dropItems;

  Manager::SageLeagueGain league;
  std::vector<Manager::HomeData::MissionResultInfo::EffectLog> effectLog;
};
