// Decides the battles of missions: against a disaster, or against another player's party. Every step is logged, so that
// the client can show how the fighters' parameters change.
#pragma once

#include "data/mission/effect_log.h"
#include "data/mission/mission_ids.h"
#include "data/mission/stage_gains.h"
#include "server/base/call.h"

namespace Server {

struct Character;

struct MissionFighter {
  Awakened::Parameters parameters;
  std::vector<CharacteristicId> characteristics;
  MissionSkillId skill{};
  int skillLevel = 0;
  int eventBonus = 0;  // in per cent
};
using MissionCamp = std::vector<MissionFighter>;  // the leader, then three each for sky, land and sea

struct MissionMatchup {
  Awakened::StageFavours stage;
  MissionCamp own;
  MissionCamp rival;  // nobody against a disaster
  std::vector<ItemID> items;
};

struct MissionOutcome {
  std::vector<HomeData::EffectLog> log;
  MissionCamp own, rival;             // both sides, with their parameters at the battle's end
  float scoreRate = 0, dropRate = 0;  // the skills' additions, in per cent

  static int Total(const MissionCamp& camp);
  static std::array<int, 3> ByPosition(const MissionCamp& camp);  // sky, land and sea; the leader counts in each
  int Score(int base) const;                                      // with the skills' additions
};

MissionFighter FighterOf(const Call& call, const Character& character, bool isLeader);
MissionOutcome Decide(const Call& call, const MissionMatchup& matchup);

}  // namespace Server
