// The rules of duo battles, pure: the server pays by the same ones.
#pragma once

#include "data/events/duo_battle/duo_battle_tables.h"

namespace DuoBattle {

using Manager::DevereruDuoLevelTable;
using StageRules = Manager::DevereruGameStageTable::Info;

constexpr int stageCount = 3;

enum class MiniGameResult : int32_t { Failure = 1, Success, GreatSuccess };  // saved and sent as numbers

// ---- experience

int RateOf(const StageRules& stage, MiniGameResult result);  // in tenths
int StageExp(const StageRules& stage, MiniGameResult result, int costRate);

// ---- the timing bar. Two arrows sweep across it against each other, between -arrowReach and arrowReach

constexpr float arrowReach = 260;

struct BarSegment {
  MiniGameResult result;
  float length;
};
using BarLayout = std::array<BarSegment, 5>;  // from the left

std::span<const BarLayout> BarsOf(int stage);  // from 1. A battle draws one of them
double SweepSeconds(int barSpeed);

// Arrows that nearly meet count as in the middle. The left one decides where they disagree.
struct Arrows {
  float left, right;
};
Arrows Centred(Arrows arrows);
MiniGameResult Judge(const BarLayout& bar, Arrows arrows);

// ---- the level gauge, from 0 to 1

float FillOf(const DevereruDuoLevelTable& levels, int exp);

struct GaugeStep {
  int level;  // in which the gauge rises
  float fill;
  bool isLevelUp;  // it is full, and the next level begins
};
std::vector<GaugeStep> GaugeSteps(const DevereruDuoLevelTable& levels, int exp, int gained);  // none at the last level

}  // namespace DuoBattle
