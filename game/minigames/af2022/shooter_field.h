// ShooterField: the rules of 2022's April game, without its graphics. Ogres come down three lanes and shoot. The player
// moves below them and shoots continuously. When all ogres are defeated, their boss appears. Positions are in canvas
// units from the screen's centre.
#pragma once

#include <map>

#include "core/geometry.h"
#include "core/random.h"
#include "data/april/af2020_to_2022_tables.h"

namespace Aprilfool2022 {

enum class EnemyType : int32_t { Enemy1, Enemy2, Boss };
// A flower restores 1 HP. Dumplings let the player shoot faster for a while.
enum class DropItem : int32_t { None, Flower, Dumplings };
constexpr int enemyTypes = 3;

class ShooterField {
 public:
  struct Layout {  // tall screens have a larger field
    bool isTall = false;
    float Lowest() const { return isTall ? -850.f : -1200.f; }  // below this height, things leave the field
  };
  struct Rules {
    Manager::AF2022StageTable::Info stage;
    Manager::AF2022Global times;
  };

  struct Enemy {
    int id = 0;
    EnemyType type{};
    int hp = 1, fullHp = 1;
    Vec2 from, position;
    double appeared = 0, shaken = 0;  // shaken: for how long hits have stopped it so far
    double shakenUntil = 0, lastShot = 0;
    int shots = 0, hits = 0, sway = 0;  // sway: 0 or 1, the side to which it sways first
    bool isOut = false;                 // whether it is on the field
    double fadesFrom = -1;              // when it was defeated; it disappears shortly afterwards
    bool IsHurt() const { return type == EnemyType::Boss && hp <= (fullHp + 1) / 3; }
  };
  struct Bullet {
    int id = 0;
    Vec2 position;
    bool isMine = false, isBoost = false, isBoss = false;
    double fired = 0, angle = 0;  // the boss's bullets accelerate and fly at this angle
  };
  struct Item {
    int id = 0;
    DropItem kind{};
    Vec2 position;
  };
  enum class Event { Shot, BoostShot, Hurt, Flower, Dumplings, EnemyHit, EnemyBeaten, BossBeaten, BossComes };
  struct Happening {
    Event event{};
    Vec2 at;
  };

  ShooterField(Stage stage, Rules rules, Layout layout, Random& chance);

  // Advances the game by 1/60 second; steering: how far the finger has moved meanwhile.
  std::vector<Happening> Step(Vec2 steering);
  bool IsBoostReady() const { return boostGauge == fullGauge; }
  void DoBoost();  // starts the boost; call it after the cut-in

  Vec2 Player() const { return player; }
  double PlayTime() const { return playTime; }
  int Hp() const { return hp; }
  int BoostGauge() const { return boostGauge; }
  bool IsBoosting() const { return boostLeft > 0; }
  bool IsQuick() const { return quickLeft > 0; }  // whether the player shoots faster
  bool IsInvincible() const { return invincibleLeft > 0; }
  int EnemiesLeft() const { return int(enemies.size()) - beaten; }  // includes the boss
  bool GameClear() const { return enemies.back().hp < 1; }
  bool GameOver() const { return hp < 1; }
  const std::vector<Enemy>& Enemies() const { return enemies; }
  const std::vector<Bullet>& Bullets() const { return bullets; }
  const std::vector<Item>& Items() const { return items; }

  bool IsBossComing() const;  // while the boss appears, nothing can hurt it

  static constexpr int maxHp = 5, fullGauge = 10;
  // Seconds between an ogre's defeat and its disappearance, when it may drop an item.
  static constexpr double vanishing = 0.6;

 private:
  struct Turn {        // the appearance of an ogre
    double delay = 0;  // seconds after the previous one
    int lane = 0;
  };
  struct Box {
    Vec2 middle, size;
  };
  static bool HitCheck(const Box& a, const Box& b);
  static Box BoxOf(const Bullet& bullet);
  static Box BoxOf(const Enemy& enemy);
  Box PlayerBox() const;

  void RandomScheduleLane();
  void AppearEnemy();
  void Appear(Enemy& enemy, int lane);
  void MovePlayer(Vec2 way);
  void MoveItems();
  void MoveEnemies();
  void MoveBoss(Enemy& boss) const;
  void MoveBullets();
  void AttackPlayer();
  void AttackEnemy();
  void Fire(Enemy& boss);
  void CollisionCheck();
  void HitEnemies();
  void HitBullets();
  void HitPlayer();
  void PickUpItems();
  void Strike(Enemy& enemy, const Bullet& bullet);
  void Beat(Enemy& enemy);
  void DropItemCheck(const Enemy& enemy);
  void HitDamage();
  void Tell(Event event, Vec2 at) { told.push_back({event, at}); }

  Stage stage;
  Rules rules;
  Layout layout;
  Random& chance;

  std::vector<Enemy> enemies;  // the boss is the last one
  std::vector<Bullet> bullets;
  std::vector<Item> items;
  std::vector<std::pair<DropItem, Vec2>> drops;  // items that appear in the next step
  std::vector<Turn> turns;
  size_t turn = 0;
  std::vector<Happening> told;
  int nextId = 0, beaten = 0;

  Vec2 player{0, -275};
  int hp = maxHp, boostGauge = 0;
  double playTime = 0, lastAppearance = 0, lastDeath = 0, lastShot = 0;
  double invincibleLeft = 0, boostLeft = 0, quickLeft = 0;
};

}  // namespace Aprilfool2022
