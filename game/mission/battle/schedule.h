// Schedule: how far this battle's playback is shifted against the usual one, in seconds of game time. The views of the
// scene "Mission" add these shifts to the usual times.
#pragma once

#include "framework/effects/film_frame.h"
#include "mission/battle/battle.h"

namespace Mission {

struct Schedule {
  // When the first phase begins, and how long each lasts.
  static constexpr double battlePhaseStartTime = 9.9, onePhaseTime = 4.3;
  static constexpr double leaderBattleDelay = 5.0 / 12;  // by how much `beams` always exceeds `leaders`

  explicit Schedule(const Battle& battle);

  // When the phase begins.
  double Phase(int phase) const { return camp + battlePhaseStartTime + (phase - 1) * onePhaseTime; }

  // False for the parts before the one with which a developer begins.
  bool playBaseCamp = true, playBattleField = true, playLeaderBattle = true;

  double camp = 0;     // the shift of all that happens at the camp and on the field: a disaster's entrance comes first
  double leaders = 0;  // the leaders' battle: earlier for each phase that isn't fought
  double beams = 0;    // the leaders' battle from its beams on
  double result = 0;   // the result, after the disaster has fallen or changed
  double end = 0;      // not a shift: the time from which the player may go on

  // A hit that a disaster's gauge shows, with its HP before and after.
  struct Hit {
    double time;
    int before, after;
  };
  std::vector<Hit> DisasterHits(const Battle& battle, Random& random) const;
};

double DisasterDisappearCutInDuration(DisasterDisappearCutinType type);

// The points between which the leaders' gauge moves when their beams meet, as shares of the player's side.
std::array<float, 3> ClashWaypoints(float ownRatio);

// How far a position's gauge grows for one side (camp), as a share of its width.
struct GaugeShares {
  explicit GaugeShares(const Battle& battle);
  float SmallAttack(const Battle& battle, int place, CampType camp) const;  // for one hit of the fighter at this place
  // For the skill of the player's member at this place: how far it makes the gauge of `camp` grow.
  float Skill(const Battle& battle, int place, CampType camp) const;

  std::array<float, 4> totalPower{};  // the power of both camps together, indexed by position
  float ownRatio = 0;                 // the player's share of the power of all members, without the leaders
};

}  // namespace Mission
