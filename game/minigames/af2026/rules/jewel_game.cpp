/*
 * Advances a game in fixed steps and keeps score, gauge and game end in line with what happens in
 * the pot. Step first serves the crane, then simulates the pot, counts the merged jewels and
 * checks the line last. Once the line reports Finish, the score stands still and no new merge
 * begins. A skill runs between BeginSkill and EndSkill, during which the line isn't checked.
 */
#include "minigames/af2026/rules/jewel_game.h"

namespace AF2026 {

// The pot is declared before `tables` and so is initialised first, while `data` still holds the
// pointer that is then moved away. It keeps only a reference to the jewel table, which `tables`
// keeps alive.
JewelGame::JewelGame(std::shared_ptr<const ClientTables> data, int scoreMax, int charaId, Random& chance)
    : pot(data->Jewel, data->Setting.physicsSetting),
      tables(std::move(data)),
      scoreMax(scoreMax),
      chance(chance),
      line(tables->Setting.gameGlobalSetting.graceTime),
      skillType(SkillType(tables->Character.GetSkillType(charaId))) {
  SpawnJewelAtCrane();
}

JewelGame::Happenings JewelGame::Step() {
  ++nowJewelAge;
  if (stepsToNext > 0 && --stepsToNext == 0) SpawnJewelAtCrane();
  Happenings happened{pot.Step()};
  for (const Pot::Made& one : happened.made) {
    if (one.type == tables->Jewel.GetMaxType()) ++stickCount;
    // Merges that were under way when the game ended still finish: their jewels can count as
    // sticks, but bring no score or skill points.
    if (IsGameFinish()) continue;
    const JewelInfo& info = *tables->Jewel.GetJewelInfo(one.type);
    UpdateScore(info.score);
    happened.isGaugeFilled |= UpdateSkillPoint(info.skillPoint);
  }
  line.Step(Pot::step, pot.IsLineTouched());
  if (IsGameFinish()) pot.EndMerges();
  return happened;
}

void JewelGame::UpdateScore(int add) {
  // Adds in 64 bits, since the sum could overflow an int before it is limited to scoreMax.
  if (!IsGameFinish()) score = int(std::min<int64_t>(int64_t(score) + add, scoreMax));
}

// ---- the crane

void JewelGame::SpawnJewelAtCrane() {
  SpawnJewelAtCraneBySkill(nextJewelType);
  nextJewelType = GetSpawnRandomJewelType();
}

void JewelGame::SpawnJewelAtCraneBySkill(JewelType type) {
  nowJewelType = type;
  nowJewelAge = 0;
}

JewelType JewelGame::GetSpawnRandomJewelType(JewelType reject) {
  const int most = tables->Jewel.GetSpawnMaxType();
  if (most <= 1) return most;  // there is no other type to choose
  const bool isRejected = reject >= 1 && reject <= most;
  // The upper bound is exclusive. With 5 types and 3 rejected, this draws 1 to 4, and a drawn 3 or
  // 4 becomes 4 or 5.
  const int drawn = chance.Int(1, most + !isRejected);
  return isRejected && drawn >= reject ? drawn + 1 : drawn;
}

bool JewelGame::Drop(float x) {
  if (nowJewelType <= 0) return false;
  const float sway = chance.Float(-2, 2);  // a small random offset, so that jewels don't balance on top of each other
  pot.Drop(nowJewelType, {x + sway, craneHeight}, nowJewelAge);
  nowJewelType = 0;
  // 0.5 s in steps of 0.02 s leaves the crane empty for 25 steps.
  stepsToNext = int(NEXT_JEWEL_SPAWN_INTERVAL / Pot::step);
  return true;
}

// ---- the skill

bool JewelGame::UpdateSkillPoint(int addPoint) {
  // The gauge stops at the cost, and only the call that reaches it returns true: with a cost of
  // 100, 95 + 10 gives 100 and true, the next call false. While a skill is in use, points still
  // collect, but the state waits for EndSkill.
  const int cost = SkillPointToActivate(), before = nowSkillPoint;
  nowSkillPoint = std::min(before + addPoint, cost);
  if (skillState != SkillState::Using) CheckSkillActive();
  return before < cost && nowSkillPoint == cost;
}

void JewelGame::CheckSkillActive() {
  skillState = nowSkillPoint >= SkillPointToActivate() ? SkillState::Active : SkillState::Inactive;
}

void JewelGame::ChangeSkillType(SkillType type) {
  skillType = type;
  // Adding 0 limits the points to the new skill's cost and updates the state.
  UpdateSkillPoint(0);
}

void JewelGame::BeginSkill() {
  nowSkillPoint = 0;
  skillState = SkillState::Using;
  ++skillUseCount;
  line.PauseGameOverCheck();
}

void JewelGame::EndSkill() {
  line.ResumeGameOverCheck();
  CheckSkillActive();
}

void JewelGame::UpgradeNowJewel() {
  if (nowJewelType > 0) SpawnJewelAtCraneBySkill(std::min(nowJewelType + 1, tables->Jewel.GetMaxType()));
}

std::vector<Pot::Made> JewelGame::DeleteRandomJewel() {
  std::vector<int> candidates;
  // Leaves out falling and merging jewels. Removing a merging one would make Pot::AdvanceMerges
  // throw when it looks up the id.
  for (const auto& [id, jewel] : pot.Jewels())
    if (jewel.state == Pot::MoveState::Stay && jewel.CanMerge && tables->Jewel.CanDeleteBySkill(jewel.type))
      candidates.push_back(id);
  std::vector<Pot::Made> gone;
  const int count = tables->Skill.GetSkillInfo(SkillType::DeleteRandomJewel)->value;
  while (std::ssize(gone) < count && !candidates.empty()) {
    const auto chosen = candidates.begin() + chance.Int(0, int(candidates.size()));
    gone.push_back({pot.Get(*chosen).type, pot.Get(*chosen).position});
    pot.Remove(*chosen);
    candidates.erase(chosen);
  }
  return gone;
}

}  // namespace AF2026
