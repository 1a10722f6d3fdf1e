// DefenceField: the rules of 2023's April game, without its graphics. A ghost ship sails to and fro and fires at the
// player's deck, and the player fires back. Waves stop the cannonballs of both sides. Hitting a chest makes the
// player's next shots stronger. Positions are in canvas units from the screen's centre.
#pragma once

#include "core/geometry.h"
#include "core/random.h"
#include "data/april/af2023_tables.h"

namespace Aprilfool2023 {

struct Box {
  Vec2 middle, size;
};
// Returns where the line between two points enters the box, as a share of the line's length. 0 if it starts inside,
// none if it misses the box.
std::optional<float> Crossing(Vec2 from, Vec2 to, const Box& box);

class DefenceField {
 public:
  static constexpr double step = 0.01;  // seconds
  static constexpr double MaxTime = 3599.99;

  enum class BallKind : int32_t { Mine, Strong, Ships };
  struct Ball {
    int id = 0;
    BallKind kind{};
    Vec2 from;
    double fired = 0;
    Vec2 position;
  };
  struct Drifter {  // a wave or a chest
    int id = 0;
    Manager::Af2023TimetableInfoTable::Info info;
    // In seconds: when it first appears, how often it does so, and how far it is ahead of the first wave of its group.
    double start = 0, cycle = 0, delay = 0;
    Vec2 position;
    bool isShown = false;
    bool isPastHalf = false;  // it has covered more than half of its way
    bool isOpen = false;      // a chest that was hit; it closes when it starts its next way
    bool IsChest() const { return info.TimetableType == TimetableType::TREASURE; }
    bool ComesFromRight() const { return int(info.AppearSpot) % 2 == 0; }
  };
  // Waiting: it burns on the deck. Attacking: it has burnt the player, who can't move.
  enum class FireState : int32_t { Idle, Flying, Waiting, Attacking, Exit };
  struct Fire {  // the fire that the ship throws onto the deck
    FireState state{};
    int place = 0;     // which of the places on the deck
    double since = 0;  // when it entered its state
    Vec2 from, position;
    float aside = 0;  // how far it moves sideways while it disappears
    float size = 1;
  };
  enum class Event {
    Shot,
    StrongShot,
    ShipShot,
    ShipHit,
    ShipSunk,
    WaveHit,
    ChestOpened,
    CannonHurt,
    FireHurt,
    FireComes,
    FireLeaves,
  };
  struct Happening {
    Event event{};
    Vec2 at;
  };

  DefenceField(const Manager::Af2023StageTable::Info& stage,
               const std::vector<Manager::Af2023TimetableInfoTable::Info>& timetable, Random& chance);

  std::vector<Happening> Step();
  void Tap();            // fires if the cannon is ready
  void Drag(float way);  // moves the player sideways; running into the fire burns them

  double PlayTime() const { return double(steps) * step; }
  int Milliseconds() const { return steps * 10; }
  bool IsTimeUp() const { return PlayTime() >= MaxTime; }
  bool IsSunk() const { return hp < 1; }
  // How much of the ship's HP is left, from 0 to 1.
  float ShipHp() const { return float(hp) / float(stage.EnemyStamina); }

  Vec2 Ship() const;
  bool SailsLeft() const;
  Vec2 Player() const { return {playerX, deckY}; }
  bool IsStunned() const { return PlayTime() < stunnedUntil; }
  bool IsStrong() const { return PlayTime() < strongUntil; }
  float Reload() const;    // how far the cannon has been reloaded, from 0 to 1
  bool NeedsHint() const;  // whether to remind a player who hasn't fired for a while
  const std::vector<Ball>& Balls() const { return balls; }
  const std::vector<Drifter>& Drifters() const { return drifters; }
  const Fire& GetFire() const { return fire; }

  static constexpr float deckY = -330;

 private:
  Box ShipBox() const;
  Box PlayerBox() const;
  Box FireBox() const;
  static Box BoxOf(const Drifter& one);
  void MoveDrifters();
  void MoveBalls();
  bool Strikes(const Ball& ball, Vec2 from, Vec2 to);
  void MoveFire();
  void FlyFire(double time);
  void Enter(FireState state);
  void AddDamage(int damage);
  void Stun(Event event, float seconds);
  bool StandsInFire() const;
  void Burn();
  void EndAttacking();
  void Tell(Event event, Vec2 at) { told.push_back({event, at}); }

  const Manager::Af2023StageTable::Info stage;
  Random& chance;
  std::vector<Happening> told;
  int steps = 0, nextId = 0;

  int hp;
  size_t thresholds = 0;  // how many of the ship's HP thresholds have been passed
  double nextShipShot;

  float playerX = 0;
  double nextShot = 0, strongUntil = 0, stunnedUntil = 0;
  bool wasStunned = false;

  std::vector<Ball> balls;
  std::vector<Drifter> drifters;
  Fire fire;
  int firesDue = 0;
};

}  // namespace Aprilfool2023
