// The April games, played by simulated players on the sample content: who steers well wins, who does nothing loses.
#include "minigames/af2020/aprilfool2020_result.h"
#include "minigames/af2020/catch_field.h"
#include "minigames/af2021/af_mini_game_result_view.h"
#include "minigames/af2021/runner_field.h"
#include "minigames/af2022/shooter_field.h"
#include "minigames/af2023/defence_field.h"
#include "minigames/common/fixed_steps.h"
#include "tests/server/server_test.h"

namespace {

// Good looks at the field and picks a goal, Random picks a new move at fixed intervals, and None
// gives no steering at all. Each game is expected to tell them apart by its result.
enum class Skill { Good, Random, None };
// An odd number, so that the median is a real play. The win limits below are whole-number
// divisions: 5 * 8 / 10 is 4, so more than that means all five, and 5 * 6 / 10 is 3, so at least
// four.
constexpr int games = 5;

class AprilFieldsTest : public ServerTest {
 protected:
  // The middle of many plays.
  static double Median(const std::function<double(Random&)>& play) {
    std::vector<double> results;
    for (int seed = 1; seed <= games; ++seed) {
      Random chance(seed);
      results.push_back(play(chance));
    }
    // Only the element at index 2 has to be in its sorted place, so a full sort isn't needed.
    std::ranges::nth_element(results, results.begin() + games / 2);
    return results[games / 2];
  }
  // Only the address leaves the call, so the rule must have run when Arrange returns, and the
  // sheet must live on after it.
  template <class Table>
  const Table& Sheet() {
    const Table* table = nullptr;
    Arrange([&](Server::Call& call) { table = &call.Master<Table>(); });
    return *table;
  }
};

// Ten seconds must give 600 steps, 60 a second. One step more or less is allowed for the part of a
// step that is left over.
TEST(FixedSteps, GivesTheSameStepsAtAnyFrameRate) {
  for (const int rate : {24, 30, 60, 144}) {
    FixedSteps clock;
    int steps = 0;
    for (int frame = 0; frame < rate * 10; ++frame) steps += clock.Take(1. / rate);
    EXPECT_NEAR(steps, 600, 1) << rate;
  }
}

// The frames last about 15.9 and 17.5 ms in turn, around a step of 16.7 ms. Simply adding up the
// time would give no step for the first frame and two for some later one.
TEST(FixedSteps, AFrameOfAnUnevenDisplayHasOneStepEach) {
  FixedSteps clock;
  for (int frame = 0; frame < 600; ++frame) EXPECT_EQ(clock.Take(frame % 2 ? 1 / 57. : 1 / 63.), 1) << frame;
}

// ---- 2020

int Catch(const Manager::AF2020ItemMotionTable& table, Skill skill, Random& chance) {
  using namespace Aprilfool2020;
  // It is set before the field exists, so that a seed gives the same play whatever drew from the
  // shared generator earlier.
  Random::Shared().state = chance.state;  // the table draws from that one
  CatchField field(table.GetList(), 60, 690, chance);
  // Empty means that no direction is held, which is how it stays for Skill::None.
  std::optional<Direction> held;
  for (int step = 0; !field.IsOver(); ++step) {
    if (skill == Skill::Random && step % 20 == 0) held = chance.Int(0, 2) ? Direction::left : Direction::right;
    if (skill == Skill::Good) {
      const CatchField::Item* next = nullptr;  // the lowest that is worth something and can be reached
      for (const auto& item : field.Items()) {
        const float above = item.position.y + 206, way = std::abs(item.position.x - 55 - field.PlayerX());
        // The lower an item is, the nearer it must be sideways: one at 100 above counts up to 100
        // * 1.1 + 70 = 180 away.
        if (item.isGone || item.kind == ItemKind::Eraser || above < -60 || above > 700 || way > above * 1.1f + 70)
          continue;
        if (!next || item.position.y < next->position.y) next = &item;
      }
      const float way = next ? next->position.x - 55 - field.PlayerX() : 0;
      // Within 12 of the goal the direction is let go, or the player would swing from side to side
      // around it. Without a goal the way is 0, which also lets go.
      held = std::abs(way) < 12 ? std::nullopt : std::optional(way < 0 ? Direction::left : Direction::right);
    }
    field.Step(held);
  }
  return field.GetScore().TotalScore;
}

TEST_F(AprilFieldsTest, CatchingRewardsWhoRuns) {
  const auto& table = Sheet<Manager::AF2020ItemMotionTable>();
  // The text after << is evaluated only when a check fails. The play then runs again with the same
  // seeds, so it prints the value that failed.
  const auto play = [&](Skill skill) { return Median([&](Random& chance) { return Catch(table, skill, chance); }); };
  using Aprilfool2020::Result, Aprilfool2020::ResultOf;
  EXPECT_EQ(ResultOf(int(play(Skill::Good))), Result::High) << play(Skill::Good);
  EXPECT_NE(ResultOf(int(play(Skill::Random))), Result::High) << play(Skill::Random);
  EXPECT_EQ(ResultOf(int(play(Skill::None))), Result::Low) << play(Skill::None);
}

// ---- 2021

int Ride(const Manager::AF2021Global& rules, const Manager::AF2021ItemMotionTable& table, Skill skill, Random& chance) {
  using namespace Aprilfool2021;
  RunnerField field(rules, table, {}, chance);
  Vec2 way;
  std::map<int, Vec2> before;
  // The limit of 36,000 steps ends a play that the field itself doesn't end.
  for (int step = 0; !field.GameOver() && step < 60 * 600; ++step) {
    if (skill == Skill::Random && step % 20 == 0) way = {chance.Float(-8, 8), chance.Float(-8, 8)};
    // A new way is chosen at every third step and kept for the two between.
    if (skill == Skill::Good && step % 3 == 0) {
      // Of a few places around, the one that lies farthest from what comes in the next half second.
      float best = -1e9f;
      for (float x = -200; x <= 200; x += 40)
        for (float y = -480; y <= 260; y += 74) {
          // Distance costs little: a place 200 away loses 50, less than the 70 that a heart adds
          // and far less than the 250 that an obstacle takes.
          float worth = -0.25f * std::hypot(x - field.Player().x, y - field.Player().y);
          for (const auto& one : field.Obstacles()) {
            const bool isHeart = one.type == ObstacleType::heart;
            // The old positions are three steps old, hence the third. An obstacle seen for the
            // first time counts as standing still. Whoever changes the interval of three steps
            // must change this factor too.
            const Vec2 speed = before.contains(one.id) ? (one.position - before[one.id]) * (1 / 3.f) : Vec2{};
            for (const float steps : {0.f, 12.f, 24.f, 36.f}) {
              const Vec2 from = one.position + speed * steps - Vec2{x, y};
              // The four moments add up: an obstacle that stays on the place through all of them
              // costs 1000, one that only passes at a single moment costs 250.
              if (std::abs(from.x) < 84 && std::abs(from.y) < 140) worth += isHeart ? 70 : -250;
            }
          }
          if (worth > best) {
            best = worth;
            way = {std::clamp(x - field.Player().x, -14.f, 14.f), std::clamp(y - field.Player().y, -14.f, 14.f)};
          }
        }
      // Clearing first drops the obstacles that are gone. This happens only on the steps that
      // choose a way, which keeps the distance between two positions at three steps.
      before.clear();
      for (const auto& one : field.Obstacles()) before[one.id] = one.position;
    }
    field.Step(way);
  }
  return field.GetScore();
}

TEST_F(AprilFieldsTest, RidingRewardsWhoDodges) {
  const auto& rules = Sheet<Manager::AF2021Global>();
  const auto& table = Sheet<Manager::AF2021ItemMotionTable>();
  const auto play = [&](Skill skill) {
    return Median([&](Random& chance) { return Ride(rules, table, skill, chance); });
  };
  // The index counts from the best rank: 0 is wanted for good play and 4 for doing nothing.
  const auto rank = [&](Skill skill) { return Aprilfool2021::GetRankIndex(int(play(skill)), rules.GetRankPoint()); };
  EXPECT_EQ(rank(Skill::Good), 0) << play(Skill::Good);
  EXPECT_GE(rank(Skill::Random), 3) << play(Skill::Random);
  EXPECT_EQ(rank(Skill::None), 4) << play(Skill::None);
}

// ---- 2022

bool Shoot(Aprilfool2022::Stage stage, Aprilfool2022::ShooterField::Rules rules, Skill skill, Random& chance) {
  using namespace Aprilfool2022;
  ShooterField field(stage, rules, {}, chance);
  Vec2 way;
  for (int step = 0; !field.GameOver() && !field.GameClear() && step < 60 * 600; ++step) {
    // The boost is used for every skill, so the plays differ by steering alone, and Skill::None
    // must lose even with it.
    if (field.IsBoostReady()) field.DoBoost();
    if (skill == Skill::Random && step % 20 == 0) way = {chance.Float(-8, 8), chance.Float(-8, 8)};
    if (skill == Skill::Good) {
      float best = -1e9f;
      // Only the place along x is weighed, at 21 points from -250 to 250. The height is fixed
      // further down.
      for (float x = -250; x <= 250; x += 25) {
        float worth = -0.15f * std::abs(x - field.Player().x);
        for (const auto& one : field.Enemies())
          if (one.isOut && one.hp > 0) {
            const float above = one.position.y - field.Player().y;
            // An enemy well above is a target and draws the player under it. One at about the same
            // height is a danger, and its 500 outweighs several targets.
            if (above > 150 && std::abs(one.position.x - x) < 60) worth += 60;
            if (std::abs(above) < 190 && std::abs(one.position.x - x) < 130) worth -= 500;
          }
        for (const auto& one : field.Items())
          if (std::abs(one.position.x - x) < 50 && std::abs(one.position.y - field.Player().y) < 200) worth += 90;
        // Only bullets that aren't the player's count, from 90 below to 380 above. One takes 300,
        // so an item and a target together, worth 150, don't lure the player into it.
        for (const auto& one : field.Bullets()) {
          const float above = one.position.y - field.Player().y;
          if (!one.isMine && above > -90 && above < 380 && std::abs(one.position.x - x) < 75) worth -= 300;
        }
        if (worth > best) {
          best = worth;
          // Sideways the move is held to 14 a step, while the second part leads straight back to
          // the height of -495.
          way = {std::clamp(x - field.Player().x, -14.f, 14.f), -495 - field.Player().y};
        }
      }
    }
    field.Step(way);
  }
  // A play that reaches the step limit counts as lost, like one that ends in defeat.
  return field.GameClear();
}

TEST_F(AprilFieldsTest, OgresAreBeatenByWhoAims) {
  using Aprilfool2022::Stage;
  const auto& times = Sheet<Manager::AF2022Global>();
  const auto& stages = Sheet<Manager::AF2022StageTable>();
  const auto wins = [&](Stage stage, Skill skill) {
    int count = 0;
    for (int seed = 1; seed <= games; ++seed) {
      Random chance(seed);
      count += Shoot(stage, {stages.GetStageInfo(stage), times}, skill, chance);
    }
    return count;
  };
  EXPECT_GT(wins(Stage::Easy, Skill::Good), games * 8 / 10);
  EXPECT_GT(wins(Stage::Normal, Skill::Good), games * 6 / 10);
  EXPECT_EQ(wins(Stage::Normal, Skill::Random), 0);
  EXPECT_EQ(wins(Stage::Easy, Skill::None), 0);
}

// ---- 2023

double Defend(const Manager::Af2023StageTable::Info& stage,
              const std::vector<Manager::Af2023TimetableInfoTable::Info>& timetable, Skill skill, Random& chance) {
  using namespace Aprilfool2023;
  DefenceField field(stage, timetable, chance);
  for (int step = 0; !field.IsSunk() && field.PlayTime() < 600; ++step) {
    if (skill == Skill::Random && step % 30 == 0) field.Drag(chance.Float(-60, 60));
    if (skill == Skill::Random && step % 40 == 0) field.Tap();
    // Later goals replace earlier ones: first the ship, then a chest, then the way out of a ball's
    // path. The fire comes last and only narrows what was chosen.
    if (skill == Skill::Good && step % 4 == 0) {
      constexpr double flight = 0.9;  // of a ball to the ship
      // It aims ahead of the ship on the side to which it sails, by 0.9 * 66, about 59.
      const float aim = field.Ship().x + (field.SailsLeft() ? -1.f : 1.f) * float(flight * 66);
      float to = aim;
      // A chest is worth aiming at only while it is shown and closed and the player isn't strong
      // yet. The 45 leads it in the direction of its travel.
      for (const auto& one : field.Drifters())
        if (one.IsChest() && one.isShown && !one.isOpen && !field.IsStrong())
          to = one.position.x + (one.ComesFromRight() ? -1.f : 1.f) * 45;
      for (const auto& ball : field.Balls())
        if (ball.kind == DefenceField::BallKind::Ships && std::abs(ball.position.x - field.Player().x) < 60 &&
            ball.position.y < 60)
          to = ball.position.x + (ball.position.x > 0 ? -90.f : 90.f);
      const auto& fire = field.GetFire();
      if (fire.state == DefenceField::FireState::Flying || fire.state == DefenceField::FireState::Waiting)
        to = fire.place == 0 ? std::min(to, 30.f) : std::max(to, -30.f);
      field.Drag(std::clamp(to - field.Player().x, -24.f, 24.f));
      // This stands within the check for every fourth step, so a tap comes with every fourth
      // decision.
      if (step % 16 == 0) field.Tap();
    }
    field.Step();
  }
  // 0 stands for a ship that didn't sink, not for a very fast win.
  return field.IsSunk() ? field.Milliseconds() : 0;
}

TEST_F(AprilFieldsTest, TheShipSinksSoonerForWhoAims) {
  using namespace Aprilfool2023;
  const auto& stages = Sheet<Manager::Af2023StageTable>();
  const auto& timetable = Sheet<Manager::Af2023TimetableInfoTable>();
  const auto& grades = Sheet<Manager::Af2023ResultTable>();
  for (const Stage stage : {Stage::Easy, Stage::Normal, Stage::Hard}) {
    const auto time = [&](Skill skill) {
      return int(Median([&](Random& chance) {
        return Defend(stages.GetStageInfo(stage), timetable.GetGroupInfoArray(stage), skill, chance);
      }));
    };
    const auto grade = [&](Skill skill) { return grades.GetStageRankInfo(stage, time(skill)).Grade; };
    EXPECT_EQ(grade(Skill::Good), Grade::SS) << int(stage) << " " << time(Skill::Good);
    EXPECT_EQ(grade(Skill::Random), Grade::A) << int(stage) << " " << time(Skill::Random);
    // A median of 0 means that at least three of the five ships stayed afloat.
    EXPECT_EQ(time(Skill::None), 0) << "it never sinks by itself";
  }
}

TEST(Crossing, FindsWhereAWayEnters) {
  using Aprilfool2023::Crossing;
  // The box has its middle at 10 and is 4 wide, so it reaches from 8 to 12 in x and from -2 to 2
  // in y. A way from 0 to 16 enters at 8, after half its length. From 20 leftwards to 8 it enters
  // at 12, after 8 of 12. The way at height 3 passes above it.
  const Aprilfool2023::Box box{{10, 0}, {4, 4}};
  EXPECT_FLOAT_EQ(Crossing({0, 0}, {16, 0}, box).value(), 0.5f);
  EXPECT_FLOAT_EQ(Crossing({20, 0}, {8, 0}, box).value(), 8 / 12.f) << "leftwards";
  EXPECT_EQ(Crossing({10, 0}, {10, -50}, box), 0) << "it begins inside";
  EXPECT_EQ(Crossing({0, 0}, {7, 0}, box), std::nullopt) << "too short";
  EXPECT_EQ(Crossing({0, 3}, {16, 3}, box), std::nullopt) << "beside";
}

}  // namespace
