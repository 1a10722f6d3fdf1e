// The rules of duo battles (see duo_battle_tables.h). The server uses the same functions to compute the rewards.
#pragma once

#include "data/events/duo_battle/duo_battle_tables.h"

namespace DuoBattle {

using Manager::DevereruDuoLevelTable;
using StageRules = Manager::DevereruGameStageTable::Info;

constexpr int stageCount = 3;

// The numbers are saved and sent to the server.
enum class MiniGameResult : int32_t { Failure = 1, Success, GreatSuccess };

// ---- experience

int RateOf(const StageRules& stage, MiniGameResult result);  // the factor on the stage's experience, in tenths
int StageExp(const StageRules& stage, MiniGameResult result, int costRate);  // costRate: the factor on the price

// ---- the timing bar. Two arrows move across it in opposite directions, between -arrowReach and arrowReach

constexpr float arrowReach = 260;

struct BarSegment {
  MiniGameResult result;
  float length;
};
using BarLayout = std::array<BarSegment, 5>;  // from the left

std::span<const BarLayout> BarsOf(int stage);  // stage: from 1. A battle draws one of these layouts at random
// The time in which an arrow crosses the bar. barSpeed: the stage's bar_speed.
double SweepSeconds(int barSpeed);

// The positions at which the player has stopped the arrows. Centred moves both to the middle if they nearly meet. Judge
// takes the zone of the left arrow.
struct Arrows {
  float left, right;
};
Arrows Centred(Arrows arrows);
MiniGameResult Judge(const BarLayout& bar, Arrows arrows);

// ---- the level gauge, from 0 to 1

float FillOf(const DevereruDuoLevelTable& levels, int exp);

struct GaugeStep {
  int level;  // the level during which the gauge rises
  float fill;
  bool isLevelUp;  // the gauge is full, and the next level begins
};
// The steps of its animation; none at the last level.
std::vector<GaugeStep> GaugeSteps(const DevereruDuoLevelTable& levels, int exp, int gained);

}  // namespace DuoBattle
