// JewelGame: one game from the first jewel to the last: what hangs at the crane, score, skill gauge, and the pot. The
// screen shows it, and tells it when the player drops a jewel or uses the skill.
#pragma once

#include "core/random.h"
#include "minigames/af2026/rules/game_over_line.h"
#include "minigames/af2026/rules/pot.h"

namespace AF2026 {

class JewelGame {
 public:
  static constexpr float craneHeight = 428, craneLimit = 205;
  static constexpr double NEXT_JEWEL_SPAWN_INTERVAL = 0.5;

  JewelGame(std::shared_ptr<const ClientTables> tables, int scoreMax, int charaId, Random& chance);

  struct Happenings {
    std::vector<Pot::Made> made;
    bool isGaugeFilled = false;  // in this step
  };
  Happenings Step();

  // ---- the crane
  JewelType NowJewel() const { return nowJewelType; }  // 0: it gets the next one in a moment
  JewelType NextJewel() const { return nextJewelType; }
  float NowJewelShare() const { return Pot::GrownShare(nowJewelAge); }  // how far it has grown
  bool Drop(float x);                                                   // false: none hangs there
  void SpawnJewelAtCraneBySkill(JewelType type);
  JewelType GetSpawnRandomJewelType(JewelType reject = -1);

  // ---- the skill
  enum class SkillState { Inactive, Active, Using };
  SkillState NowSkillState() const { return skillState; }
  SkillType Skill() const { return skillType; }
  int SkillPoint() const { return nowSkillPoint; }
  int SkillPointToActivate() const { return tables->Skill.GetSkillInfo(skillType)->needSkillPoint; }
  bool CanUseSkill() const { return skillState == SkillState::Active && nowJewelType > 0 && !IsGameFinish(); }
  void BeginSkill();  // spends the gauge
  void UpgradeNowJewel();
  void RerollNowJewel() { SpawnJewelAtCraneBySkill(GetSpawnRandomJewelType(nowJewelType)); }
  std::vector<Pot::Made> DeleteRandomJewel();  // what went, and where it lay
  void EndSkill();
  bool UpdateSkillPoint(int addPoint);   // true when the gauge has become full
  void ChangeSkillType(SkillType type);  // for developers

  // ---- the result
  int NowScore() const { return score; }
  void UpdateScore(int add);
  int StickCount() const { return stickCount; }  // jewels of the largest kind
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
  JewelType nowJewelType = 0, nextJewelType = 1;  // each game begins with the smallest
  int nowJewelAge = 0, stepsToNext = 0;
  int score = 0, stickCount = 0, nowSkillPoint = 0, skillUseCount = 0;
};

}  // namespace AF2026
