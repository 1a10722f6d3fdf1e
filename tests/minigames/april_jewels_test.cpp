// The jewels of April 2026: the pot's physics with merging, the game's rules, and the line that ends it.
#include <gmock/gmock.h>

#include <cstdlib>

#include "core/files.h"
#include "core/random.h"
#include "minigames/af2026/play/character_skill_button.h"
#include "minigames/af2026/play/crane.h"
#include "minigames/af2026/rules/jewel_game.h"

using namespace AF2026;
using testing::ElementsAre;

namespace {

constexpr int scoreMax = 999'999;

std::shared_ptr<const ClientTables> SampleTables() {
  const auto text = Files::Read("content/files/af2026_client_master_data.gen.json");
  return std::make_shared<const ClientTables>(Json::Parse(*text).value());
}

class JewelGameTest : public testing::Test {
 protected:
  // It steps the whole game and not just the pot, so that the score, the gauge and the crane's
  // wait move on as well. The merges of all steps are gathered in their order.
  std::vector<Pot::Made> Run(double seconds) {
    std::vector<Pot::Made> made;
    for (int steps = int(seconds / Pot::step); steps > 0; --steps)
      for (const Pot::Made& one : game.Step().made) made.push_back(one);
    return made;
  }
  std::vector<JewelType> Lying() {
    std::vector<JewelType> types;
    for (const auto& [id, jewel] : game.pot.Jewels()) types.push_back(jewel.type);
    return types;
  }
  const JewelInfo& Kind(JewelType type) const { return *tables->Jewel.GetJewelInfo(type); }

  // The game is built from the two members before it, and members are initialised in the order of
  // declaration. They must stay above it.
  const std::shared_ptr<const ClientTables> tables = SampleTables();
  Random chance{5};
  JewelGame game{tables, scoreMax, 3, chance};
};

TEST_F(JewelGameTest, TwoEqualJewelsMakeOneOfTheNextKind) {
  // The second falls from 120 higher and a little to the side, so the two meet only by falling.
  game.pot.Drop(3, {0, 0}, 100);
  game.pot.Drop(3, {10, 120}, 100);
  const auto made = Run(4);
  ASSERT_EQ(made.size(), 1u);
  EXPECT_EQ(made[0].type, 4);
  EXPECT_THAT(Lying(), ElementsAre(4));
  EXPECT_EQ(game.NowScore(), Kind(4).score) << "that of the kind made";
  EXPECT_EQ(game.SkillPoint(), Kind(4).skillPoint);
}

TEST_F(JewelGameTest, TheLargestKindNeverMerges) {
  // Two of the kind below the largest still merge, and that counts as one stick. Two of the
  // largest must then lie side by side.
  const int largest = tables->Jewel.GetMaxType();
  game.pot.Drop(largest - 1, {-60, -200}, 100);
  game.pot.Drop(largest - 1, {60, 200}, 100);
  EXPECT_EQ(Run(4).size(), 1u);
  EXPECT_EQ(game.StickCount(), 1);
  game.pot.Drop(largest, {0, 300}, 100);
  Run(2);
  EXPECT_THAT(Lying(), ElementsAre(largest, largest));
}

TEST_F(JewelGameTest, TheCraneGetsTheNextJewelAfterAMoment) {
  EXPECT_EQ(game.NowJewel(), 1) << "each game begins with the smallest";
  const JewelType next = game.NextJewel();
  EXPECT_TRUE(game.Drop(0));
  // The crane is empty after the first drop, so the second is refused.
  EXPECT_FALSE(game.Drop(0));
  // The next jewel must come later than 0.4 and no later than 0.52 seconds after the drop.
  Run(0.4);
  EXPECT_EQ(game.NowJewel(), 0);
  Run(0.12);
  EXPECT_EQ(game.NowJewel(), next);
  // The kind given is the one left out of the draw. Fifty draws make it very likely that a mistake
  // shows.
  for (int i = 0; i < 50; ++i) EXPECT_NE(game.GetSpawnRandomJewelType(2), 2);
}

TEST_F(JewelGameTest, AFullGaugePaysForOneSkill) {
  const int cost = game.SkillPointToActivate();
  EXPECT_FALSE(game.UpdateSkillPoint(cost - 1));
  EXPECT_FALSE(game.CanUseSkill());
  // The points would come to cost + 4 but stop at cost. True is returned only by the call that
  // fills the gauge.
  EXPECT_TRUE(game.UpdateSkillPoint(5));
  EXPECT_FALSE(game.UpdateSkillPoint(5)) << "it is told once";
  EXPECT_EQ(game.SkillPoint(), cost);
  ASSERT_TRUE(game.CanUseSkill());
  game.BeginSkill();
  // Points that come during a skill are kept, but the state stays Using until EndSkill.
  game.UpdateSkillPoint(cost);
  EXPECT_EQ(game.NowSkillState(), JewelGame::SkillState::Using);
  game.EndSkill();
  EXPECT_TRUE(game.CanUseSkill()) << "merges have filled it meanwhile";
  EXPECT_EQ(game.SkillUseCount(), 1);
}

TEST_F(JewelGameTest, SkillsChangeTheJewelsThatTheyName) {
  game.SpawnJewelAtCraneBySkill(5);
  game.UpgradeNowJewel();
  EXPECT_EQ(game.NowJewel(), 6);
  const int most = tables->Skill.GetSkillInfo(SkillType::DeleteRandomJewel)->value;
  // One more small jewel than a skill removes, each of another kind so that they don't merge among
  // themselves. The first use leaves one of them, and the second use then has to spare the 8.
  for (int i = 0; i <= most; ++i) game.pot.Drop(1 + i, {-200.f + 100 * float(i), -300}, 100);
  game.pot.Drop(8, {0, 0}, 100);
  Run(3);
  const size_t before = Lying().size();
  EXPECT_EQ(std::ssize(game.DeleteRandomJewel()), most);
  EXPECT_EQ(Lying().size(), before - size_t(most));
  game.DeleteRandomJewel();
  EXPECT_THAT(Lying(), testing::Contains(8)) << "too large to be removed";
}

TEST_F(JewelGameTest, AShakenPotEndsWhereItStood) {
  game.pot.Drop(5, {0, -300}, 100);
  game.pot.Drop(4, {100, -300}, 100);
  Run(2);
  game.pot.Shake(0.5f, 20);
  float widest = 0;
  // Thirty single steps last longer than the half second of shaking. The offset has to be looked
  // at after each, as it swings and is exactly zero again at the end.
  for (int i = 0; i < 30; ++i) {
    Run(Pot::step);
    widest = std::max(widest, std::abs(game.pot.Offset().x));
  }
  EXPECT_GT(widest, 10);
  EXPECT_EQ(game.pot.Offset(), Vec2());
}

TEST_F(JewelGameTest, AShakenPotKeepsItsJewels) {
  // This comes before the drops, so that thirty jewels of four kinds can pile up instead of
  // shrinking to a few.
  game.pot.EndMerges();
  for (int i = 0; i < 30; ++i) {
    game.pot.Drop(3 + i % 4, {-200.f + 80 * float(i % 6), 300}, 100);
    Run(0.3);
  }
  Run(2);
  game.pot.Shake(0.5f, 20);
  float highest = Pot::floor;
  // The hundred steps go on after the shaking ends, since a jewel may still be flying then.
  for (int i = 0; i < 100; ++i) {
    Run(Pot::step);
    for (const auto& [id, jewel] : game.pot.Jewels()) highest = std::max(highest, jewel.position.y);
  }
  EXPECT_LT(highest, Pot::line);
}

TEST(GameOverLineTest, CountsDownAndForgivesUntilItIsOver) {
  using Phase = GameOverLine::Phase;
  GameOverLine line(5);
  line.Step(1.9, true);
  EXPECT_EQ(line.Now(), Phase::Grace);
  // Of the five seconds the first two are grace, and the other three are counted down.
  line.Step(0.1, true);
  EXPECT_EQ(line.Now(), Phase::Countdown);
  EXPECT_EQ(line.SecondsLeft(), 3);
  line.Step(2.5, true);
  // Half a second is left after 4.5, and it is shown as 1: seconds are rounded up.
  EXPECT_EQ(line.SecondsLeft(), 1);
  line.Step(0.1, false);
  EXPECT_EQ(line.Now(), Phase::Idle);
  line.Step(4, true);
  // Pausing also forgets the four seconds so far, and the nine that follow don't count.
  line.PauseGameOverCheck();
  line.Step(9, true);
  EXPECT_EQ(line.Now(), Phase::Idle);
  line.ResumeGameOverCheck();
  line.Step(4.9, true);
  EXPECT_EQ(line.Now(), Phase::Countdown) << "the whole time begins again";
  line.Step(0.1, true);
  // Once finished it stays so, even when no jewel is over the line any more.
  line.Step(1, false);
  EXPECT_EQ(line.Now(), Phase::Finish);
}

TEST(CraneTest, AnswersToItsZone) {
  // Touches reach a little farther than the crane goes: 230 is still taken, but gives 205. Lower
  // down the zone is narrower, so at a height of -500 a touch at -140 counts and one at -200
  // doesn't.
  const std::pair<Vec2, std::optional<float>> touches[] = {
      {{300, 0}, {}}, {{230, 0}, 205}, {{-200, -400}, -200}, {{-200, -500}, {}}, {{-140, -500}, -140}, {{0, 700}, {}}};
  for (const auto& [touch, place] : touches) EXPECT_EQ(CranePlaceAt(touch), place) << touch.x << " " << touch.y;
}

TEST(GaugeTest, ItsTipRidesOnTheEdge) {
  // The angle is 177 less 90 for a full gauge, so half gives 177 - 45 = 132. A fill above 1 is
  // treated as 1.
  for (const auto& [fill, angle] : {std::pair(0.f, 177.f), {0.5f, 132.f}, {1.f, 87.f}, {3.f, 87.f}})
    EXPECT_FLOAT_EQ(CharacterSkillButton::TipAngle(fill), angle);
}

// ---- whole games

// Drops at random and uses the skill whenever it can. RUNS=1000 plays as many games.
class RandomPlayer {
 public:
  RandomPlayer(const std::shared_ptr<const ClientTables>& tables, int chara, int seed)
      : chance(seed), game(tables, scoreMax, chara, chance) {}

  void Play() {
    // A step is a fiftieth of a second, so this many make 3600 seconds. A game that still runs
    // then fails the test.
    constexpr int anHour = 180'000;
    for (steps = 0; steps < anHour && !game.IsGameFinish(); ++steps) {
      game.Step();
      Watch();
      // The end is handled before the check below, so that the player may act again on the same
      // step. The -1 at the start never equals a step.
      if (skillEnds == steps) EndSkill();
      // Nothing is done while a skill runs, while the crane is empty, or during the grace time at
      // the line.
      if (skillEnds > steps || game.NowJewel() <= 0 || game.Line().IsInGameOverGraceTime()) continue;
      if (game.CanUseSkill()) {
        game.BeginSkill();
        skillEnds = steps + 100;
      } else if (steps % 20 == 0) {
        game.Drop(chance.Float(-JewelGame::craneLimit, JewelGame::craneLimit));
      }
    }
  }

  // It is declared before the game because the game is built with it. One seed thus fixes the
  // whole run, jewels and moves alike.
  Random chance;
  JewelGame game;
  int steps = 0;
  int longestOverlap = 0;  // in fifths of a second

 private:
  // The effect comes first and the skill is ended after it. A skill that isn't named here ends
  // without an effect.
  void EndSkill() {
    if (game.Skill() == SkillType::UpgradeNowJewel) game.UpgradeNowJewel();
    if (game.Skill() == SkillType::RerollNowJewel) game.RerollNowJewel();
    if (game.Skill() == SkillType::DeleteRandomJewel) game.DeleteRandomJewel();
    if (game.Skill() == SkillType::Shake) game.pot.Shake(0.5f, 20);
    game.EndSkill();
  }

  // Jewels overlap for a moment when one grows between others.
  void Watch() {
    if (steps % 10 != 0) return;
    std::map<std::pair<int, int>, int> now;
    for (const auto& [id, one] : game.pot.Jewels()) {
      // An entry that wasn't there before reads as 0, so a first sighting counts 1. The key with 0
      // marks a jewel outside the pot. It can't be mistaken for a pair, whose second id is the
      // larger one, as long as ids aren't negative.
      if (IsOut(one)) now[{id, 0}] = former[{id, 0}] + 1;
      for (const auto& [other, two] : game.pot.Jewels())
        if (other > id && IsInside(one, two)) now[{id, other}] = former[{id, other}] + 1;
    }
    for (const auto& [pair, count] : now) longestOverlap = std::max(longestOverlap, count);
    // Only what was seen just now is kept, so a pair that has parted begins again at 1.
    former = std::move(now);
  }
  static bool IsOut(const Pot::Jewel& one) {
    // The middle of the jewel is checked, not its edge, so pressing a little into a wall is
    // allowed.
    return std::abs(one.position.x) > Pot::halfWidth || one.position.y < Pot::floor;
  }
  static bool IsInside(const Pot::Jewel& one, const Pot::Jewel& two) {
    constexpr float share = 0.4f;
    // Jewels that are merging move into each other on purpose.
    if (one.state == Pot::MoveState::Merge || two.state == Pot::MoveState::Merge) return false;
    const float overlap = one.radius + two.radius - (one.position - two.position).Length();
    // With radii of 50 and 30 at a distance of 65 the overlap is 15, more than 0.4 * 30 = 12, and
    // so it counts.
    return overlap > share * std::min(one.radius, two.radius);
  }

  int skillEnds = -1;
  std::map<std::pair<int, int>, int> former;
};

TEST(JewelGames, EndAndKeepTheirJewelsApart) {
  const char* wanted = std::getenv("RUNS");
  const int runs = wanted ? std::atoi(wanted) : 4;
  const auto tables = SampleTables();
  std::vector<int> scores;
  for (int run = 0; run < runs; ++run) {
    // The characters from 1 to 21 take turns, and each run has its own seed, so a failing run can
    // be played again by its number.
    RandomPlayer player(tables, 1 + run % 21, run + 1);
    player.Play();
    EXPECT_TRUE(player.game.IsGameFinish()) << "run " << run;
    // A third sighting in a row fails: an overlap may be seen at two looks, a fifth of a second
    // apart.
    EXPECT_LE(player.longestOverlap, 2) << "run " << run;
    scores.push_back(player.game.NowScore());
  }
  std::ranges::sort(scores);
  if (wanted) fmt::print("scores: {} {} {}\n", scores.front(), scores[scores.size() / 2], scores.back());
}

}  // namespace
