/*
 * Runs the shooting round in fixed steps of game time and draws nothing itself. The constructor
 * lists every enemy of the stage in advance; after that, Step does the work. It runs down the
 * timers, lets enemies in, moves everything, fires, and then settles the collisions. The methods
 * share playTime as their clock, so an ogre's place and shots follow from the moment it appeared.
 * What happens is gathered in told and returned to the caller. Once the player or the boss has no
 * HP left, Step changes nothing more and returns an empty list.
 */
#include "minigames/af2022/shooter_field.h"

#include "minigames/common/fixed_steps.h"

namespace Aprilfool2022 {

namespace {

// In seconds: the pause after the last ogre's defeat, the boss's way down, and its halt before it
// sways and shoots.
constexpr double bossWait = 3, bossEntry = 2, bossHover = 3;
// Indexed by EnemyType, so the order must be that of the enum.
constexpr Vec2 sizes[enemyTypes] = {{104, 116}, {120, 132}, {240, 250}};
constexpr double shotIntervals[] = {3.2, 2.9, 2.8};  // the ogres' intervals between two shots, by stage

double Wave(double turns) { return std::sin(turns * 2 * std::numbers::pi); }

template <class T>
bool IsGone(const T& one, float lowest) {
  return one.position.y <= lowest;
}

}  // namespace

ShooterField::ShooterField(Stage stage, Rules rules, Layout layout, Random& chance)
    : stage(stage), rules(rules), layout(layout), chance(chance) {
  const auto add = [this](EnemyType type, int hp) {
    enemies.push_back({.id = int(enemies.size()), .type = type, .hp = hp, .fullHp = hp});
  };
  for (int i = 0; i < rules.stage.enemyType1Amount; ++i) add(EnemyType::Enemy1, 1);
  for (int i = 0; i < rules.stage.enemyType2Amount; ++i) add(EnemyType::Enemy2, 2);
  // The boss has to be added last, because the other methods find it with enemies.back().
  add(EnemyType::Boss, rules.stage.bossHp);
  RandomScheduleLane();
}

std::vector<ShooterField::Happening> ShooterField::Step(Vec2 steering) {
  told.clear();
  if (GameOver() || GameClear()) return {};
  playTime += FixedSteps::length;
  for (double* left : {&invincibleLeft, &boostLeft, &quickLeft}) *left = std::max(0., *left - FixedSteps::length);

  AppearEnemy();
  // Takes the drops of the last step before this one can add new ones.
  for (const auto& [kind, at] : std::exchange(drops, {})) items.push_back({nextId++, kind, at});
  MovePlayer(steering);
  MoveItems();
  MoveEnemies();
  MoveBullets();
  AttackPlayer();
  AttackEnemy();
  CollisionCheck();
  return told;
}

// Doesn't check that the gauge is full, so the caller has to ask IsBoostReady first.
void ShooterField::DoBoost() {
  boostGauge = 0;
  boostLeft = rules.times.boost_duration;
}

// ---- new ogres

void ShooterField::RandomScheduleLane() {
  // staysIn: one time in seven, the next ogre uses the same lane.
  constexpr int lanes = 3, turnsAtOnce = 30, staysIn = 7;
  const auto [soonest, latest] = std::array<std::pair<float, float>, 3>{{{2, 3}, {1.5f, 3}, {1.5f, 2}}}[int(stage) - 1];
  turn = 0;
  turns.clear();
  for (int lane = -1; int(turns.size()) < turnsAtOnce;) {
    // The first lane is free. After that, six times in seven, 1 or 2 is added modulo 3, which
    // can't give the same lane: from lane 2, adding 1 gives 3 % 3 = 0.
    if (lane < 0)
      lane = chance.Int(0, lanes);
    else if (chance.Int(0, staysIn) > 0)
      lane = (lane + chance.Int(1, lanes)) % lanes;
    turns.push_back({chance.Float(soonest, latest), lane});
  }
}

bool ShooterField::IsBossComing() const {
  const Enemy& boss = enemies.back();
  return boss.isOut && playTime - boss.appeared <= bossEntry + bossHover;
}

void ShooterField::AppearEnemy() {
  constexpr double firstAppearance = 3;
  if (playTime < firstAppearance) return;
  Enemy& boss = enemies.back();
  // The boss comes when it alone is unbeaten: with 12 ogres, enemies.size() is 13 and beaten has
  // to reach 12.
  if (!boss.isOut && beaten + 1 == int(enemies.size()) && playTime - lastDeath >= bossWait) {
    Tell(Event::BossComes, {});
    return Appear(boss, 1);
  }
  std::vector<Enemy*> waiting;
  for (Enemy& enemy : enemies)
    if (&enemy != &boss && !enemy.isOut && enemy.hp > 0) waiting.push_back(&enemy);
  // lastAppearance starts at 0 and no delay exceeds 3 s, so the first ogre comes as soon as
  // firstAppearance is reached.
  if (waiting.empty() || playTime < lastAppearance + turns[turn].delay) return;
  Appear(*waiting[chance.Int(0, int(waiting.size()))], turns[turn].lane);
  lastAppearance = playTime;
  if (++turn == turns.size()) RandomScheduleLane();
}

// Builds the enemy anew and keeps just its id, type, full HP and hits. An ogre that comes back
// thus has full HP again, and its count of shots starts from 0.
void ShooterField::Appear(Enemy& enemy, int lane) {
  constexpr float lanes[] = {-200, 0, 200};
  const Vec2 from{lanes[lane], layout.isTall ? 664.f : 570.f};
  enemy = {.id = enemy.id,
           .type = enemy.type,
           .hp = enemy.fullHp,
           .fullHp = enemy.fullHp,
           .from = from,
           .position = from,
           .appeared = playTime,
           .hits = enemy.hits,
           .sway = chance.Int(0, 2),
           .isOut = true};
}

// ---- everything moves

void ShooterField::MovePlayer(Vec2 way) {
  const Vec2 least = layout.isTall ? Vec2{-230, -650} : Vec2{-250, -495},
             most = layout.isTall ? Vec2{230, 400} : Vec2{250, 320};
  player = {std::clamp(player.x + way.x, least.x, most.x), std::clamp(player.y + way.y, least.y, most.y)};
}

void ShooterField::MoveItems() {
  constexpr float speed = 2;
  for (Item& item : items) item.position.y -= speed;
  std::erase_if(items, [this](const Item& item) { return IsGone(item, layout.Lowest()); });
}

void ShooterField::MoveEnemies() {
  constexpr double crossing = 10;
  constexpr float swayWidth = 40;
  for (Enemy& enemy : enemies) {
    if (!enemy.isOut) continue;
    // A beaten ogre stays for the 0.6 s of vanishing and then has one chance to drop an item, as
    // later steps skip it. A boosted shot takes 2 HP: an ogre with 2 ends at 0 and may drop
    // something, one with 1 ends at -1 and doesn't. The boss never gets here, since Step stops
    // once it is beaten.
    if (enemy.hp < 1) {
      enemy.isOut = playTime - enemy.fadesFrom < vanishing;
      if (!enemy.isOut && enemy.hp == 0) DropItemCheck(enemy);  // an ogre whose HP have fallen below 0 leaves no item
      continue;
    }
    if (playTime < enemy.shakenUntil) continue;
    if (enemy.type == EnemyType::Boss) {
      MoveBoss(enemy);
      continue;
    }
    // Time spent shaken is taken off, so that the ogre goes on from where it stopped. Hit once
    // after 4 s, it moves again at 4.2 s with share (4.2 - 0.2) / 10 = 0.4. A crossing holds two
    // full sways.
    const double share = (playTime - enemy.appeared - enemy.shaken) / crossing;
    enemy.position = {enemy.from.x + swayWidth * float(Wave(share * 2) * (enemy.sway ? 1 : -1)),
                      std::lerp(enemy.from.y, layout.Lowest(), float(share))};
    enemy.isOut = !IsGone(enemy, layout.Lowest());  // an ogre that has left the field will come back
  }
}

void ShooterField::MoveBoss(Enemy& boss) const {
  constexpr float battleY = 300, swayWidth = 200;
  constexpr double swaySeconds = 10;
  const double time = playTime - boss.appeared, swaying = time - bossEntry - bossHover;
  // Squaring slows the boss down as it arrives. On a tall screen after 1 s, left is 0.5 and y is
  // 300 + 0.25 * (664 - 300) = 391. Between the entry and the swaying, neither branch runs and it
  // stands still.
  if (time < bossEntry) {
    const float left = 1 - float(time / bossEntry);
    boss.position.y = std::lerp(battleY, boss.from.y, left * left);
  } else if (swaying >= 0) {
    boss.position.x = boss.from.x + swayWidth * float(Wave((swaying + boss.shaken) / swaySeconds));
  }
}

void ShooterField::MoveBullets() {
  constexpr float mySpeed = 25, ogreSpeed = 15, bossSpeed = 20, side = 500, top = 1500;
  for (Bullet& bullet : bullets) {
    if (bullet.isMine) {
      bullet.position.y += mySpeed;
    } else if (bullet.isBoss) {
      // The way is per step and grows with the bullet's age: 20 units after 1 s, 40 after 2 s. An
      // angle of 270 points straight down.
      const float way = float(playTime - bullet.fired) * bossSpeed,
                  angle = float(bullet.angle * std::numbers::pi / 180);
      bullet.position += Vec2{std::cos(angle), std::sin(angle)} * way;
    } else {
      bullet.position.y -= ogreSpeed;
    }
  }
  std::erase_if(bullets, [&](const Bullet& one) {
    return one.isMine ? one.position.y >= top : IsGone(one, layout.Lowest()) || std::abs(one.position.x) > side;
  });
}

// ---- shots

void ShooterField::AttackPlayer() {
  constexpr double interval = 0.75;
  constexpr float above = 195;
  if (IsBossComing() || playTime - lastShot < (IsQuick() ? interval / 2 : interval)) return;
  lastShot = playTime;
  const Vec2 from = player + Vec2{0, above};
  // Whether a shot is boosted is settled here; it stays so even if the boost runs out during its
  // flight.
  bullets.push_back({.id = nextId++, .position = from, .isMine = true, .isBoost = IsBoosting()});
  Tell(IsBoosting() ? Event::BoostShot : Event::Shot, from);
}

void ShooterField::AttackEnemy() {
  constexpr double wait = 0.6, bossInterval = 1;
  constexpr float below = 110;
  for (Enemy& enemy : enemies) {
    if (!enemy.isOut || enemy.hp < 1) continue;
    const double time = playTime - enemy.appeared;
    if (enemy.type == EnemyType::Boss) {
      if (time >= bossEntry + bossHover && playTime - enemy.lastShot >= bossInterval) Fire(enemy);
    } else if (time - wait >= shotIntervals[int(stage) - 1] * enemy.shots) {
      // Shots are timed from the appearance, not from the last shot, so delays don't add up. With
      // an interval of 3.2 s, they fall due after 0.6, 3.8 and 7 s.
      ++enemy.shots;
      bullets.push_back({.id = nextId++, .position = enemy.position - Vec2{0, below}});
    }
  }
}

void ShooterField::Fire(Enemy& boss) {
  constexpr float below = 110;
  constexpr double three[] = {240, 270, 300}, four[] = {250, 260, 280, 290};
  // The three angles include straight down; the four leave a gap there. Normal alternates and
  // begins with the three, as shots starts at 0.
  const bool isWide = stage == Stage::Easy || (stage == Stage::Normal && boss.shots % 2 == 0);
  for (const double angle : isWide ? std::span<const double>(three) : std::span<const double>(four))
    bullets.push_back({.id = nextId++,
                       .position = boss.position - Vec2{0, below},
                       .isBoss = true,
                       .fired = playTime,
                       .angle = angle});
  boss.lastShot = playTime;
  ++boss.shots;
}

// ---- collisions

// Whether the upper edge and the left or right edge of one box lie within the other.
bool ShooterField::HitCheck(const Box& a, const Box& b) {
  const auto touches = [](const Box& one, const Box& other) {
    const Vec2 from = one.middle - other.middle, half = one.size * 0.5f, room = other.size * 0.5f;
    const bool hasSide = std::abs(from.x - half.x) <= room.x || std::abs(from.x + half.x) <= room.x;
    return hasSide && std::abs(from.y + half.y) <= room.y;
  };
  // Tested both ways, because a small box inside a large one has its edges in the large one, but
  // not the reverse. An ogre's bullet of 30 x 40 in the middle of the player's 52 x 112 passes
  // just the second test: 15 <= 26 and 20 <= 56.
  return touches(a, b) || touches(b, a);
}

ShooterField::Box ShooterField::BoxOf(const Bullet& bullet) {
  if (bullet.isMine) return {bullet.position, bullet.isBoost ? Vec2{70, 70} : Vec2{50, 50}};
  return {bullet.position, bullet.isBoss ? Vec2{60, 80} : Vec2{30, 40}};
}
ShooterField::Box ShooterField::BoxOf(const Enemy& enemy) { return {enemy.position, sizes[int(enemy.type)]}; }
// Narrower than the figure, so that a bullet that only grazes it does no harm.
ShooterField::Box ShooterField::PlayerBox() const { return {player, {52, 112}}; }

// The order matters. A player hurt by touching an ogre is already invincible when HitPlayer is
// due, and bullets cleared by boosted shots can do no harm. Items come last, so a flower can still
// lift HP from 0 to 1 within the same step.
void ShooterField::CollisionCheck() {
  HitEnemies();
  HitBullets();
  if (!IsInvincible()) HitPlayer();
  PickUpItems();
}

void ShooterField::HitEnemies() {
  const float highest = layout.isTall ? 610 : 530;
  for (Enemy& enemy : enemies) {
    if (!enemy.isOut || enemy.hp < 1 || enemy.position.y > highest) continue;
    if (!IsInvincible() && HitCheck(PlayerBox(), BoxOf(enemy))) HitDamage();
    if (enemy.type == EnemyType::Boss && IsBossComing()) continue;
    std::erase_if(bullets, [&](const Bullet& bullet) {
      // Once the enemy is beaten, the remaining bullets fly on. Strike runs inside erase_if, so it
      // must not add or remove bullets.
      if (!bullet.isMine || enemy.hp < 1 || !HitCheck(BoxOf(bullet), BoxOf(enemy))) return false;
      Strike(enemy, bullet);
      return true;
    });
  }
}

// A boosted shot removes enemy bullets in its way and flies on.
void ShooterField::HitBullets() {
  // A copy, because erase_if moves the elements of bullets while the condition still searches them
  // for boosted shots.
  const std::vector<Bullet> before = bullets;
  std::erase_if(bullets, [&](const Bullet& bullet) {
    return !bullet.isMine && std::ranges::any_of(before, [&](const Bullet& other) {
      return other.isMine && other.isBoost && HitCheck(BoxOf(other), BoxOf(bullet));
    });
  });
}

// Each bullet costs one HP, even if two hit at the same time.
void ShooterField::HitPlayer() {
  std::erase_if(bullets, [this](const Bullet& bullet) {
    if (bullet.isMine || !HitCheck(PlayerBox(), BoxOf(bullet))) return false;
    HitDamage();
    return true;
  });
}

void ShooterField::PickUpItems() {
  std::erase_if(items, [this](const Item& item) {
    if (!HitCheck(PlayerBox(), {item.position, {70, 70}})) return false;
    // At 5 HP a flower is used up without effect. Dumplings restart the quick time instead of
    // adding to it.
    if (item.kind == DropItem::Flower)
      hp = std::min(hp + 1, maxHp);
    else
      quickLeft = rules.times.attackSpeedUpTime;
    Tell(item.kind == DropItem::Flower ? Event::Flower : Event::Dumplings, item.position);
    return true;
  });
}

// Leaves it to the callers to check IsInvincible. Several bullets in one step can take HP below 0,
// which is why GameOver tests for less than 1. Being hurt also ends the quick shooting.
void ShooterField::HitDamage() {
  constexpr double invincibleTime = 1.5;
  if (!IsInvincible()) invincibleLeft = invincibleTime;
  --hp;
  quickLeft = 0;
  Tell(Event::Hurt, player);
}

void ShooterField::Strike(Enemy& enemy, const Bullet& bullet) {
  constexpr double shake = 0.2;
  enemy.hp -= bullet.isBoost ? 2 : 1;
  ++enemy.hits;
  // Counts hits, not lost HP, and rests during a boost. The cap matters, since IsBoostReady tests
  // for equality.
  if (!IsBoosting()) boostGauge = std::min(boostGauge + 1, fullGauge);
  if (enemy.hp < 1) return Beat(enemy);
  enemy.shaken += shake;
  enemy.shakenUntil = playTime + shake;
  Tell(Event::EnemyHit, enemy.position);
  if (enemy.type == EnemyType::Boss) DropItemCheck(enemy);
}

// Runs once per enemy, as one without HP is no longer struck. EnemiesLeft and the boss's entry
// rely on that count.
void ShooterField::Beat(Enemy& enemy) {
  const bool isBoss = enemy.type == EnemyType::Boss;
  ++beaten;
  enemy.fadesFrom = playTime;
  if (!isBoss) lastDeath = playTime;
  Tell(isBoss ? Event::BossBeaten : Event::EnemyBeaten, enemy.position);
}

// Decides whether the enemy drops an item. A chance of 100 always succeeds; a chance of 0 still succeeds once in 101
// times.
void ShooterField::DropItemCheck(const Enemy& enemy) {
  constexpr int bossDropsEach = 5;  // the boss may drop an item at every fifth hit
  const bool isBoss = enemy.type == EnemyType::Boss;
  if (isBoss && enemy.hits % bossDropsEach != 0) return;
  // With a chance of 30, the draws 0 to 30 pass, which is 31 out of 101.
  if (chance.Int(0, 101) > (isBoss ? rules.stage.bossItemProb : rules.stage.itemDropProb)) return;
  drops.emplace_back(chance.Int(0, 2) ? DropItem::Flower : DropItem::Dumplings, enemy.position);
}

}  // namespace Aprilfool2022
