// Everything that makes up one duo battle: the two characters, their dialogues, and three stages.
#pragma once

#include "events/duo_battle/duo_battle_saves.h"
#include "story/duo_dialogue/duo_dialogue_data.h"

namespace DuoBattle {

struct DuoBattleStageInfo {
  struct Stage {
    int number = 0;  // counted from 1
    StageRules rules;
    std::string background;
    DuoBattleDisasterInfo disaster;
    BarLayout bar{};
    DuoDialogue::Lines lines;
  };

  std::vector<DuoDialogue::DuoDialogueCharaPlacement> pair;
  std::vector<Stage> stages;

  const Stage& At(int stage) const { return stages.at(size_t(stage - 1)); }
};

int DialogueGroup();  // the group of dialogues that the pair's level has unlocked
DuoBattleStageInfo DescribeBattle(const DuoBattleLottery& lottery);

int CostRateOf(const DuoBattleResultInfo& battle);  // the multiple of the cost that the player has paid

}  // namespace DuoBattle
