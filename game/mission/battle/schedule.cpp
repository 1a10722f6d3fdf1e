/*
 * Works out when the parts of a battle's playback happen and how far its gauges move. The shifts
 * build on each other in the order camp, leaders, beams, result and end, so a change to one moves
 * all that follow it. The other functions split a disaster's damage into timed hits, and turn the
 * fighters' power into shares of a gauge's width.
 */
#include "mission/battle/schedule.h"

namespace Mission {

double DisasterDisappearCutInDuration(DisasterDisappearCutinType type) {
  // Indexed by the type's value, so the entries must keep the enum's order.
  constexpr double seconds[] = {0, 3, 4};
  return seconds[size_t(type)];
}

Schedule::Schedule(const Battle& battle)
    : playBaseCamp(battle.startTiming < StartTiming::BattleField),
      playBattleField(battle.startTiming < StartTiming::LeaderBattle),
      playLeaderBattle(battle.startTiming < StartTiming::Result) {
  constexpr double leftOut[] = {0, 8.8, 22.7, 31 + 1.0 / 3};  // indexed by StartTiming
  constexpr double DisasterAppearCutInDuration = 3;
  constexpr double resultFrames = 31 + 4.0 / 30, untilTap = 34 + 1.0 / 6 - resultFrames;
  // Skipped parts give a negative shift. With 8.8 left out and no entrance, the first phase begins
  // at 9.9 - 8.8 = 1.1 s.
  camp = (battle.IsDisaster() && playBaseCamp ? DisasterAppearCutInDuration : 0) - leftOut[size_t(battle.startTiming)];
  // Two phases that aren't fought bring the leaders forward by 2 * 4.3 = 8.6 s. Without the
  // battlefield nothing more is taken off, since leftOut covers it.
  const int missingPhases = !playBattleField ? 0 : phases - battle.TotalPhaseNum();
  leaders = camp - onePhaseTime * missingPhases;
  beams = leaders + leaderBattleDelay;
  const bool seesItFall = battle.IsDisaster() && playLeaderBattle;
  result = beams + (seesItFall ? DisasterDisappearCutInDuration(battle.DisasterDisappearCutin()) : 0);
  // The two lengths add up to 34 + 1/6 s after the result's shift.
  end = result + resultFrames + untilTap;
}

// Most of the damage is shown while the members fight, the rest when the disaster falls or changes.
std::vector<Schedule::Hit> Schedule::DisasterHits(const Battle& battle, Random& random) const {
  constexpr int hitsInPhase = 5;
  const int hits = hitsInPhase * battle.TotalPhaseNum();
  const float hp = float(battle.disaster.actual_hp), shown = 0.7f * float(battle.DisasterDamage());
  // Computed from the full HP each time, so rounding doesn't add up and each hit starts where the
  // last one ended. With 1000 HP, 500 damage and 10 hits, 350 is shown here in steps of 35: 1000,
  // 965, down to 650.
  const auto hpAfter = [&](int count) { return int(std::floor(hp - shown / float(hits) * float(count))); };
  std::vector<Hit> all;
  for (int i = 0; i < hits && playBattleField; ++i) {
    // Hits lie 0.86 s apart and move by at most half of that, so they stay in order.
    const double jitter = (random.Int(0, 10) - 5) / 10.0;
    all.push_back({Phase(1) + onePhaseTime / hitsInPhase * (i + jitter), hpAfter(i), hpAfter(i + 1)});
  }
  if (battle.DisasterDisappearCutin() != DisasterDisappearCutinType::None)
    all.push_back({beams + 959 * filmFrame, hpAfter(hits), battle.disasterAfter.actual_hp});
  return all;
}

// A share of 0.2 gives 0.1, 0.114 and 0.214; an even 0.5 gives 0.35, 0.4 and 0.5.
std::array<float, 3> ClashWaypoints(float r) {
  if (r < 0.25f) return {0.5f * r, 0.57f * r, 0.57f * r + 0.1f};
  if (r < 0.75f) return {r - 0.15f, r - 0.1f, 0.5f};
  return {0.8f * r, 0.84f * r, 0.84f * r - 0.1f};
}

// ---- the gauges of a rival battle

GaugeShares::GaugeShares(const Battle& battle) {
  float own = 0, all = 0;
  for (int place = 1; place < places; ++place) {
    const float mine = float(battle.own[place].Power()), theirs = float(battle.rival[place].Power());
    totalPower[size_t(PositionOf(place))] += mine + theirs;
    own += mine;
    all += mine + theirs;
  }
  // If no member has power, the sides count as equal.
  ownRatio = all > 0 ? own / all : 0.5f;
}

static float Share(int power, float total, int parts = 1) {
  return total > 0 && parts > 0 ? float(power) / total / float(parts) : 0;
}

float GaugeShares::SmallAttack(const Battle& battle, int place, CampType camp) const {
  using enum BattleActionType;
  const MissionCharacterInfo& member = battle.own[place];
  // Hits of both camps are counted on the player's member: the rival's are his Offset and Defense
  // actions. A power of 300 in a position total of 3000, over 3 hits, gives 0.033 for each.
  const int hits =
      camp == CampType::Own ? member.GetAcitonNum(Attack) : member.GetAcitonNum(Offset) + member.GetAcitonNum(Defense);
  return Share(battle.CampOf(camp)[place].EffectedPower(), totalPower[size_t(PositionOf(place))], hits);
}

float GaugeShares::Skill(const Battle& battle, int place, CampType camp) const {
  const MissionCharacterInfo& member = battle.own[place];
  const auto& reached = camp == CampType::Own ? member.skillEffectParamToOwnCamp : member.skillEffectParamToRivalCamp;
  // Entry 0 is left out of the sum, so the list must hold at least one entry.
  return Share(std::accumulate(reached.begin() + 1, reached.end(), 0), totalPower[size_t(PositionOf(place))]);
}

}  // namespace Mission
