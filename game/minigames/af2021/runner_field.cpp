/*
 * Simulates the game in steps of fixed length, with no drawing or sound. Each Step first advances
 * playTime, against which spawning, movement, hits and the drain are all measured. New obstacles
 * are added before the movement, and collisions are checked after it, so hits use the positions of
 * the current step. The hits are returned for the caller to show. Once hp is 0, Step changes
 * nothing more.
 */
#include "minigames/af2021/runner_field.h"

#include "engine/motion/ease.h"
#include "minigames/common/fixed_steps.h"

namespace Aprilfool2021 {

namespace {

struct Way {
  Shape shape;
  double seconds;  // the time to cross the screen
  // The furthest it strays from its straight path, sideways or, for a bird, up and down.
  float sway = 0;
};

// In the order of ObstacleType, whose values start at 1. A type from the motion table must
// therefore lie between 1 and 9.
constexpr Way ways[] = {
    {Shape::Hurdle, 4.2}, {Shape::Bike, 8, 100}, {Shape::Bike, 3.5, 100}, {Shape::Bike, 5},  {Shape::Bike, 3},
    {Shape::Bike, 3.7},   {Shape::Bird, 5, 100}, {Shape::Bird, 5, 100},   {Shape::Heart, 5},
};
const Way& Of(ObstacleType type) { return ways[int(type) - 1]; }

constexpr std::array<float, 5> lanes{-150, -75, 0, 75, 150}, birdHeights{-450, -250, -50, 150, 350};
constexpr float damage = 33;

// The sideways movement after this share of the way: two full swings.
float Sway(double share) { return float(std::sin(share * 4 * std::numbers::pi)); }

// Deals all of its values in random order before any value comes again.
class Deck {
 public:
  // Keeps a reference, so the values must outlive the deck.
  explicit Deck(const std::array<float, 5>& values) : values_(values) {}
  float Draw(Random& chance) {
    if (left_.empty()) left_.assign(values_.begin(), values_.end());
    // The upper bound is exclusive, so the iterator never reaches the end.
    const auto drawn = left_.begin() + chance.Int(0, int(left_.size()));
    const float value = *drawn;
    left_.erase(drawn);
    return value;
  }

 private:
  const std::array<float, 5>& values_;
  std::vector<float> left_;
};

}  // namespace

Shape ShapeOf(ObstacleType type) { return Of(type).shape; }

RunnerField::RunnerField(const Manager::AF2021Global& rules, const Manager::AF2021ItemMotionTable& table, Edges edges,
                         Random& chance)
    : rules(rules), table(table), edges(edges), chance(chance) {
  InsObstacle();
}

std::vector<RunnerField::Hit> RunnerField::Step(Vec2 steering) {
  if (GameOver()) return {};
  playTime += FixedSteps::length;
  InsObstacle();
  Steer(steering);
  Move();
  std::vector<Hit> hits = CollisionChecke();
  DotDamage();
  return hits;
}

// ---- new obstacles

void RunnerField::InsObstacle() {
  // Each entry is the time at which a stage ends. The last stage has no successor and lasts until
  // the game is over, which keeps the index valid.
  if (playTime > rules.GetOccurrence().at(stage) && stage + 1 < rules.GetOccurrence().size()) ++stage;
  std::vector<ObstacleType> types;
  if (ChecksHeart()) types.push_back(ObstacleType::heart);
  // In spite of its name, this value is the number of seconds between two rolls.
  if (playTime - lastRoll > rules.GetOccurrenceProb().at(stage)) {
    lastRoll = playTime;
    const std::vector<ObstacleType> rolled = Roll();
    types.insert(types.end(), rolled.begin(), rolled.end());
  }
  Add(types);
}

// Tosses a coin every 5 seconds. A window spans about two tosses: if the one at 5 seconds brings
// no heart, the one at 10 seconds must, and the next window starts there.
bool RunnerField::ChecksHeart() {
  constexpr double between = 5, window = 10;
  if (playTime - lastHeartCheck < between) return false;
  lastHeartCheck = playTime;
  const bool isWindowOver = playTime - heartWindow >= window;
  const bool comes = chance.Int(0, 2) == 1 || (isWindowOver && !hadHeart);
  hadHeart |= comes;
  if (isWindowOver) {
    heartWindow = playTime;
    hadHeart = false;
  }
  return comes;
}

// Draws obstacles from the latest group of rows that has started. A row with a chance of 100 fails once in 101 times.
std::vector<ObstacleType> RunnerField::Roll() {
  // The rows needn't be sorted. With groups starting at 0, 20 and 40, a time of 25 selects group
  // 20. Each of its rows is then drawn independently, so one roll may bring several obstacles or
  // none.
  int group = -1;
  for (const auto& row : table.GetInfos())
    if (row.start_time < playTime) group = std::max(group, row.start_time);
  std::vector<ObstacleType> types;
  for (const auto& row : table.GetInfos())
    if (row.start_time == group && chance.Int(0, 101) < row.prob) types.push_back(ObstacleType(row.item));
  return types;
}

void RunnerField::Add(const std::vector<ObstacleType>& types) {
  constexpr float beside = 500, heartsHigher = 200;
  // New decks for each call: obstacles that appear together get different lanes until all five are
  // taken.
  Deck xs(lanes), ys(birdHeights);
  for (const ObstacleType type : types) {
    Vec2 from;
    if (ShapeOf(type) == Shape::Bird)
      from = {type == ObstacleType::rightBard ? beside : -beside, ys.Draw(chance)};
    else
      from = {xs.Draw(chance), type == ObstacleType::downFastBike ? -edges.top : edges.top};
    // Move mirrors the start, so this lengthens the path at both ends: with a top of 640, a heart
    // travels from 840 to -840.
    if (type == ObstacleType::heart) from.y += heartsHigher;
    obstacles.push_back({nextId++, type, playTime, from, from});
  }
}

// ---- each step

void RunnerField::Steer(Vec2 way) {
  constexpr float side = 200, highest = 270;
  // At 66 hp a drag of 10 units moves the player by only 6.
  const float speed = hp > 66 ? 1 : hp > 33 ? 0.6f : 0.3f;  // a damaged bike is slower
  player = {std::clamp(player.x + way.x * speed, -side, side),
            std::clamp(player.y + way.y * speed, edges.lowest, highest)};
}

void RunnerField::Move() {
  std::erase_if(obstacles, [this](Obstacle& one) {
    const Way& way = Of(one.type);
    const double share = (playTime - one.start) / way.seconds;
    // Runs from 1 to -1, so each obstacle ends opposite its start. A hurdle takes 4.2 seconds;
    // after 2.1 the share is 0.5, the factor 0, and it is at mid-height. The sign of the start
    // alone sets the direction.
    const float across = 1 - 2 * float(share), sway = way.sway * Sway(share);
    one.position = way.shape == Shape::Bird ? Vec2{one.from.x * across, one.from.y + sway}
                                            : Vec2{one.from.x + sway, one.from.y * across};
    return share > 1;
  });
}

std::vector<RunnerField::Hit> RunnerField::CollisionChecke() {
  constexpr float width = 70, height = 125;
  constexpr double invincibleTime = 1;  // applies to each obstacle separately
  std::vector<Hit> hits;
  std::erase_if(obstacles, [&](Obstacle& one) {
    const Vec2 from = one.position - player;
    // The limits are half the size of a box around the player: 60 aside and 130 above is a miss.
    // After a hit, an obstacle that still overlaps hits again one second later.
    if (std::abs(from.x) > width || std::abs(from.y) > height || playTime - one.lastHit < invincibleTime) return false;
    one.lastHit = playTime;
    hits.push_back({ShapeOf(one.type), one.position});
    const bool isHeart = one.type == ObstacleType::heart;
    ChangeHp(isHeart ? damage : -damage);
    if (isHeart) UpdateScore(rules.GetHeartPoint());
    // Only a heart is used up; the others fly on.
    return isHeart;
  });
  return hits;
}

void RunnerField::DotDamage() {
  // Once a second, staying alive costs hp and earns points.
  if (playTime - lastDrain <= 1) return;
  lastDrain = playTime;
  ChangeHp(-float(rules.GetStaminaSpeed()));
  UpdateScore(rules.GetScoreIncrease());
}

// A heart taken at 80 hp fills up to 100, not 113.
void RunnerField::ChangeHp(float change) { hp = std::clamp(hp + change, 0.f, 100.f); }

void RunnerField::UpdateScore(int more) {
  constexpr int maxScore = 999'999;
  score = std::min(score + more, maxScore);
}

}  // namespace Aprilfool2021
