// RunnerField: the rules of 2021's April game, without its graphics. The player flies an air bike, avoids hurdles,
// bikes and birds, and collects hearts. Positions are in canvas units from the screen's centre.
#pragma once

#include "core/geometry.h"
#include "core/random.h"
#include "data/april/af2020_to_2022_tables.h"

namespace Aprilfool2021 {

enum class ObstacleType : int32_t {
  hurdle = 1,
  shakingSlowBike,
  shakingBike,
  bike,
  fastBike,
  downFastBike,  // comes from below
  rightBard,     // a bird that enters from the right
  leftBard,
  heart,
};
enum class Shape : int32_t { Hurdle, Bike, Bird, Heart };
Shape ShapeOf(ObstacleType type);

class RunnerField {
 public:
  struct Obstacle {
    int id = 0;
    ObstacleType type{};
    double start = 0;  // when it appeared, in seconds of the game
    Vec2 from, position;
    double lastHit = -10;  // when it last hit the player, in seconds of the game
  };
  struct Hit {
    Shape shape{};
    Vec2 at;
  };
  struct Edges {
    float top = 640;      // the height at which obstacles appear
    float lowest = -500;  // the lowest height at which the player can fly
  };

  RunnerField(const Manager::AF2021Global& rules, const Manager::AF2021ItemMotionTable& table, Edges edges,
              Random& chance);

  // Advances the game by 1/60 second; steering: how far the finger has moved meanwhile.
  std::vector<Hit> Step(Vec2 steering);

  const std::vector<Obstacle>& Obstacles() const { return obstacles; }
  Vec2 Player() const { return player; }
  float Hp() const { return hp; }  // from 0 to 100
  int GetScore() const { return score; }
  bool GameOver() const { return hp <= 0; }

 private:
  void InsObstacle();
  bool ChecksHeart();
  std::vector<ObstacleType> Roll();
  void Add(const std::vector<ObstacleType>& types);
  void Steer(Vec2 way);
  void Move();
  std::vector<Hit> CollisionChecke();
  void DotDamage();
  void ChangeHp(float change);
  void UpdateScore(int more);

  const Manager::AF2021Global& rules;
  const Manager::AF2021ItemMotionTable& table;
  Edges edges;
  Random& chance;

  std::vector<Obstacle> obstacles;
  int nextId = 0;
  Vec2 player{0, -275};
  float hp = 100;
  int score = 0;
  double playTime = 0, lastDrain = 0, lastRoll = 0;
  size_t stage = 0;                            // the section of the game, which decides how often obstacles appear
  double lastHeartCheck = 0, heartWindow = 0;  // at least one heart appears in each window of time
  bool hadHeart = false;
};

}  // namespace Aprilfool2021
