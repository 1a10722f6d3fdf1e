// Schedule: when the parts of a battle's playback begin, in seconds of game time from its start. All views of the scene
// "Mission" count from these moments.
#pragma once

#include "framework/effects/film_frame.h"
#include "mission/battle/battle.h"

namespace Mission {

struct Schedule {
  static constexpr double battlePhaseStartTime = 9.9, onePhaseTime = 4.3;  // of a phase in which members fight
  static constexpr double leaderBattleDelay = 5.0 / 12;

  explicit Schedule(const Battle& battle);

  double Phase(int phase) const { return camp + battlePhaseStartTime + (phase - 1) * onePhaseTime; }

  bool playBaseCamp = true, playBattleField = true, playLeaderBattle = true;  // what comes earlier is left out

  double camp = 0;     // a disaster's entrance comes before the rest of what happens at the camp
  double leaders = 0;  // earlier by each phase that isn't fought
  double beams = 0;    // the leaders' battle from its beams on
  double result = 0;   // after the disaster has fallen or changed
  double end = 0;      // the player may go on

  // Of the hits that a disaster's gauge shows: its HP before and after.
  struct Hit {
    double time;
    int before, after;
  };
  std::vector<Hit> DisasterHits(const Battle& battle, Random& random) const;
};

double DisasterDisappearCutInDuration(DisasterDisappearCutinType type);

// How the leaders' gauge moves when their beams meet, as shares of the own camp.
std::array<float, 3> ClashWaypoints(float ownRatio);

// How far a position's gauge grows.
struct GaugeShares {
  explicit GaugeShares(const Battle& battle);
  float SmallAttack(const Battle& battle, int place, CampType camp) const;  // by one hit there
  float Skill(const Battle& battle, int place, CampType camp) const;        // by that member's skill

  std::array<float, 4> totalPower{};  // of both camps, by position
  float ownRatio = 0;                 // of all members, without the leaders
};

}  // namespace Mission
