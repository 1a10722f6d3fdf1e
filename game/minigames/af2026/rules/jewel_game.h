// JewelGame: the rules of one game, without its graphics. The player drops jewels from a crane into a pot, where equal
// ones merge. It contains the crane's jewel, the score, the skill gauge and the pot.
#pragma once

#include "core/random.h"
#include "minigames/af2026/rules/game_over_line.h"
#include "minigames/af2026/rules/pot.h"

namespace AF2026 {

class JewelGame {
 public:
  static constexpr float craneHeight = 428, craneLimit = 205;  // craneLimit: how far it moves to either side
  static constexpr double NEXT_JEWEL_SPAWN_INTERVAL = 0.5;     // seconds until the crane gets its next jewel

  JewelGame(std::shared_ptr<const ClientTables> tables, int scoreMax, int charaId, Random& chance);

  struct Happenings {
    std::vector<Pot::Made> made;
    bool isGaugeFilled = false;  // the gauge has become full in this step
  };
  Happenings Step();

  // ---- the crane
  JewelType NowJewel() const { return nowJewelType; }  // 0 until the next jewel appears
  JewelType NextJewel() const { return nextJewelType; }
  float NowJewelShare() const { return Pot::GrownShare(nowJewelAge); }  // the current size as a share of the full size
  bool Drop(float x);                                                   // returns false if the crane has no jewel
  void SpawnJewelAtCraneBySkill(JewelType type);                        // replaces the crane's jewel
  JewelType GetSpawnRandomJewelType(JewelType reject = -1);             // any type for the crane except `reject`

  // ---- the skill
  enum class SkillState { Inactive, Active, Using };
  SkillState NowSkillState() const { return skillState; }
  SkillType Skill() const { return skillType; }
  int SkillPoint() const { return nowSkillPoint; }
  int SkillPointToActivate() const { return tables->Skill.GetSkillInfo(skillType)->needSkillPoint; }
  bool CanUseSkill() const { return skillState == SkillState::Active && nowJewelType > 0 && !IsGameFinish(); }
  void BeginSkill();  // empties the gauge
  void UpgradeNowJewel();
  void RerollNowJewel() { SpawnJewelAtCraneBySkill(GetSpawnRandomJewelType(nowJewelType)); }
  std::vector<Pot::Made> DeleteRandomJewel();  // returns the deleted jewels and their places
  void EndSkill();
  bool UpdateSkillPoint(int addPoint);   // returns true if this has filled the gauge
  void ChangeSkillType(SkillType type);  // for developers

  // ---- the result
  int NowScore() const { return score; }
  void UpdateScore(int add);
  int StickCount() const { return stickCount; }  // the number of jewels of the largest kind that the player has made
  int SkillUseCount() const { return skillUseCount; }
  bool IsGameFinish() const { return line.Now() == GameOverLine::Phase::Finish; }

  const ClientTables& Tables() const { return *tables; }
  const GameOverLine& Line() const { return line; }
  AF2026::Pot pot;

 private:
  void SpawnJewelAtCrane();
  void CheckSkillActive();

  std::shared_ptr<const ClientTables> tables;
  int scoreMax;
  Random& chance;
  GameOverLine line;
  SkillType skillType;
  SkillState skillState = SkillState::Inactive;
  JewelType nowJewelType = 0, nextJewelType = 1;  // 0: no jewel; each game starts with the smallest kind
  int nowJewelAge = 0, stepsToNext = 0;
  int score = 0, stickCount = 0, nowSkillPoint = 0, skillUseCount = 0;
};

}  // namespace AF2026
