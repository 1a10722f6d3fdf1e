// RunnerField: the play of 2021's game without its looks. The player flies an air bike; hurdles, bikes and birds come
// their way, and hearts. Lengths are in canvas units, from the middle of the screen.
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
    double start = 0;  // of its way, in seconds of play
    Vec2 from, position;
    double lastHit = -10;
  };
  struct Hit {
    Shape shape{};
    Vec2 at;
  };
  struct Edges {
    float top = 640;      // where obstacles come from
    float lowest = -500;  // how far down the player may fly
  };

  RunnerField(const Manager::AF2021Global& rules, const Manager::AF2021ItemMotionTable& table, Edges edges,
              Random& chance);

  std::vector<Hit> Step(Vec2 steering);  // a 60th of a second; the finger's way in it

  const std::vector<Obstacle>& Obstacles() const { return obstacles; }
  Vec2 Player() const { return player; }
  float Hp() const { return hp; }  // of 100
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
  size_t stage = 0;
  double lastHeartCheck = 0, heartWindow = 0;  // a heart comes at least once in each window
  bool hadHeart = false;
};

}  // namespace Aprilfool2021
