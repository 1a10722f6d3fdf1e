// ShooterField: the play of 2022's game without its looks. Ogres come down three lanes and shoot; the player moves
// below them and shoots back without a pause. When all have been beaten, their boss comes. Lengths are in canvas units,
// from the middle of the screen.
#pragma once

#include <map>

#include "core/geometry.h"
#include "core/random.h"
#include "data/april/af2020_to_2022_tables.h"

namespace Aprilfool2022 {

enum class EnemyType : int32_t { Enemy1, Enemy2, Boss };
enum class DropItem : int32_t { None, Flower, Dumplings };
constexpr int enemyTypes = 3;

class ShooterField {
 public:
  struct Layout {  // tall screens have more room
    bool isTall = false;
    float Lowest() const { return isTall ? -850.f : -1200.f; }  // where things leave the field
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
    double appeared = 0, shaken = 0;  // shaken: how long hits have held it up
    double shakenUntil = 0, lastShot = 0;
    int shots = 0, hits = 0, sway = 0;
    bool isOut = false;     // on the field
    double fadesFrom = -1;  // beaten: it goes soon after
    bool IsHurt() const { return type == EnemyType::Boss && hp <= (fullHp + 1) / 3; }
  };
  struct Bullet {
    int id = 0;
    Vec2 position;
    bool isMine = false, isBoost = false, isBoss = false;
    double fired = 0, angle = 0;  // a boss's bullet grows faster, and flies that way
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

  std::vector<Happening> Step(Vec2 steering);  // a 60th of a second
  bool IsBoostReady() const { return boostGauge == fullGauge; }
  void DoBoost();  // after its cut-in

  Vec2 Player() const { return player; }
  double PlayTime() const { return playTime; }
  int Hp() const { return hp; }
  int BoostGauge() const { return boostGauge; }
  bool IsBoosting() const { return boostLeft > 0; }
  bool IsQuick() const { return quickLeft > 0; }
  bool IsInvincible() const { return invincibleLeft > 0; }
  int EnemiesLeft() const { return int(enemies.size()) - beaten; }  // the boss counts
  bool GameClear() const { return enemies.back().hp < 1; }
  bool GameOver() const { return hp < 1; }
  const std::vector<Enemy>& Enemies() const { return enemies; }
  const std::vector<Bullet>& Bullets() const { return bullets; }
  const std::vector<Item>& Items() const { return items; }

  bool IsBossComing() const;  // nothing can hurt it yet

  static constexpr int maxHp = 5, fullGauge = 10;
  static constexpr double vanishing = 0.6;  // from an ogre's defeat until it is gone, and leaves something

 private:
  struct Turn {
    double delay = 0;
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

  std::vector<Enemy> enemies;  // the boss is the last
  std::vector<Bullet> bullets;
  std::vector<Item> items;
  std::vector<std::pair<DropItem, Vec2>> drops;  // decided; they fall from the next step on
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
