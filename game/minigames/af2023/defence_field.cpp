/*
 * Simulates the battle in fixed steps, without drawing anything. Each Step moves the waves and
 * chests, lets the ship shoot, moves the balls and then the fire. Tap and Drag act between steps,
 * and the player, balls and fire meet through box tests. Whatever happens is collected by Tell and
 * handed out by the next Step that runs. Most positions are computed from the play time and a
 * starting point, so small errors don't add up.
 */
#include "minigames/af2023/defence_field.h"

#include "engine/motion/ease.h"

namespace Aprilfool2023 {

namespace {

// Units per second. The player's balls fly up towards the ship, and the ship's ball comes down.
constexpr Vec2 ballSpeeds[] = {{0, 640}, {0, 760}, {0, -330}};  // by kind
constexpr double normalAttackTime = 1, powerUpTime = 5;
// A strong ball does less damage than a normal one, but it needs no reload and flies through
// waves, so fast tapping makes it worth more.
constexpr int normalDamage = 4, strongDamage = 3;
constexpr Vec2 shipLeft{-200, 330}, shipRight{200, 330}, firePlaces[] = {{150, -330}, {-150, -330}};
// Seconds for the whole way from one end to the other and back.
constexpr double shipCycle = 12;

// The durations of the fire's states, in seconds.
constexpr double flight = 1.9, waitTime = 4, exitTime = 0.5;

double Fraction(double value) { return value - std::floor(value); }

}  // namespace

// Returns the share of the way at which a moving point first touches the box, or none if it
// misses. The way is clipped to the box in x and then in y, and what remains must not be empty. A
// move from y = 0 to 100 meets a box that spans 60 to 100 at 0.6, if x fits too. A point that
// starts inside gives 0, which still counts as a hit, so callers must test the optional and not
// the number.
std::optional<float> Crossing(Vec2 from, Vec2 to, const Box& box) {
  float enters = 0, leaves = 1;
  const auto clip = [&](float at, float way, float middle, float size) {
    const float near = middle - size / 2 - at, far = middle + size / 2 - at;
    // Without movement on this axis there is nothing to divide by: the point is between the two
    // sides all the time or never.
    if (way == 0) return near <= 0 && far >= 0;
    // A negative way meets the far side first, hence the min and max.
    enters = std::max(enters, std::min(near / way, far / way));
    leaves = std::min(leaves, std::max(near / way, far / way));
    return enters <= leaves;
  };
  if (!clip(from.x, to.x - from.x, box.middle.x, box.size.x)) return std::nullopt;
  if (!clip(from.y, to.y - from.y, box.middle.y, box.size.y)) return std::nullopt;
  return enters;
}

DefenceField::DefenceField(const Manager::Af2023StageTable::Info& stage,
                           const std::vector<Manager::Af2023TimetableInfoTable::Info>& timetable, Random& chance)
    : stage(stage), chance(chance), hp(stage.EnemyStamina), nextShipShot(stage.EnemyCanonInterval) {
  constexpr double crossing = 10, betweenWaves = 0.9;
  for (const auto& row : timetable) {
    // Creates as many as can be on the field at the same time. They repeat at the same interval, one after another.
    const int count = int(std::ceil(crossing / row.Interval / row.SpeedMagnification));
    // Except for chests, the type's number is the number of waves in a group. Their delay is
    // divided by the speed, which keeps the distance between them the same for slow and fast
    // groups.
    const int waves = row.TimetableType == TimetableType::TREASURE ? 1 : int(row.TimetableType);
    for (int i = 0; i < count; ++i)
      for (int wave = 0; wave < waves; ++wave)
        drifters.push_back({.id = nextId++,
                            .info = row,
                            .start = row.StartTime + double(row.Interval) * i / count,
                            .cycle = double(row.Interval) * count,
                            .delay = betweenWaves * wave / row.SpeedMagnification});
  }
  // No damage is done, but a fire whose threshold is already reached at full strength becomes due
  // at once.
  AddDamage(0);
}

std::vector<DefenceField::Happening> DefenceField::Step() {
  if (IsSunk() || IsTimeUp()) return {};
  ++steps;
  // After the pause, the fire burns the player once more and then leaves.
  if (wasStunned && !IsStunned() && StandsInFire()) {
    // This concerns a fire that landed while the player was stunned by a cannon ball, since
    // FlyFire doesn't burn a stunned player.
    Burn();
    EndAttacking();
  }
  // Comes after Burn, so that the new stun is remembered and its end is noticed too.
  wasStunned = IsStunned();
  MoveDrifters();
  if (nextShipShot < PlayTime()) {
    constexpr Vec2 muzzle{0, -80};
    // Adding to the planned time, not to the current one, keeps the rhythm even though steps don't
    // fall exactly on it.
    nextShipShot += stage.EnemyCanonInterval;
    balls.push_back({nextId++, BallKind::Ships, Ship() + muzzle, PlayTime(), Ship() + muzzle});
    Tell(Event::ShipShot, Ship() + muzzle);
  }
  MoveBalls();
  MoveFire();
  return std::exchange(told, {});
}

// ---- the ship

// The ship starts in the middle and sails to the left. After a quarter of its cycle, it has reached the left end.
Vec2 DefenceField::Ship() const {
  // At 0 seconds the phase is 0.25 and right is 0.5, the middle. At 3 seconds right is 0, the left
  // end, and at 9 seconds it is 1, the right end.
  const float right = float(std::abs(2 * Fraction(PlayTime() / shipCycle + 0.25) - 1));
  return shipLeft * (1 - right) + shipRight * right;
}

bool DefenceField::SailsLeft() const { return Fraction(PlayTime() / shipCycle + 0.25) <= 0.5; }

void DefenceField::AddDamage(int damage) {
  hp = std::max(0, hp - damage);
  // The thresholds must be sorted from high to low, because the loop stops at the first one not
  // yet reached. With 70 and 40, a fall from 72 to 68 makes one fire due. A big hit can pass
  // several at once.
  for (; thresholds < stage.EnemySkillStamina.size() && stage.EnemySkillStamina[thresholds] >= float(hp); ++thresholds)
    ++firesDue;
  if (IsSunk()) Tell(Event::ShipSunk, Ship());
}

// ---- waves and chests

void DefenceField::MoveDrifters() {
  constexpr double crossing = 10;
  constexpr float side = 460, rows[] = {150, 40, -70};
  for (Drifter& one : drifters) {
    // The share of the way across: 0 at one side, 1 at the other. At double speed, 2.5 seconds
    // after the start give 0.5. Before the start it is negative, which keeps the drifter hidden.
    const double share =
        std::fmod(PlayTime() - one.start + one.delay, one.cycle) * one.info.SpeedMagnification / crossing;
    const bool isPastHalf = share >= 0.5;
    // The share falls back below a half only when the cycle starts again. This must run before
    // open chests are skipped, or they would never close.
    if (std::exchange(one.isPastHalf, isPastHalf) && !isPastHalf) one.isOpen = false;  // a new way has begun
    one.isShown = share >= 0 && share <= 1;
    if (one.isOpen) continue;  // an opened chest stays at its place
    const float x = std::lerp(-side, side, float(share));
    // Spots 1 and 2 use the top row, 3 and 4 the middle one, 5 and 6 the lowest.
    one.position = {one.ComesFromRight() ? -x : x, rows[(int(one.info.AppearSpot) - 1) / 2]};
  }
}

// ---- balls

Box DefenceField::ShipBox() const { return {Ship(), {210, 130}}; }
Box DefenceField::PlayerBox() const { return {Player(), {70, 130}}; }
Box DefenceField::FireBox() const { return {fire.position, {130, 150}}; }
Box DefenceField::BoxOf(const Drifter& one) { return {one.position, one.IsChest() ? Vec2{84, 70} : Vec2{120, 50}}; }

void DefenceField::MoveBalls() {
  constexpr Vec2 room{420, 800};
  std::erase_if(balls, [&](Ball& ball) {
    // The whole way since the last step is tested, so a fast ball can't jump over a box.
    const Vec2 before = ball.position;
    ball.position = ball.from + ballSpeeds[int(ball.kind)] * float(PlayTime() - ball.fired);
    // Strikes changes the field while the list is being filtered, so it must not add or remove
    // balls itself.
    return Strikes(ball, before, ball.position) || std::abs(ball.position.x) > room.x ||
           std::abs(ball.position.y) > room.y;
  });
}

// Handles everything that the ball hits in this step. Returns true if that stops the ball.
bool DefenceField::Strikes(const Ball& ball, Vec2 from, Vec2 to) {
  // The loop doesn't end at the first hit: within one step a ball can hit several drifters and
  // also its target behind them.
  bool isSpent = false;
  const auto meets = [&](const Box& box) {
    const auto share = Crossing(from, to, box);
    return share ? std::optional(from + (to - from) * *share) : std::nullopt;
  };
  for (Drifter& one : drifters) {
    // Strong balls fly through waves and chests.
    if (!one.isShown || one.isOpen || ball.kind == BallKind::Strong) continue;
    // The ship's balls pass chests, but waves stop them just as they stop the player's normal
    // balls.
    if (one.IsChest() && ball.kind != BallKind::Mine) continue;
    const auto at = meets(BoxOf(one));
    if (!at) continue;
    isSpent = true;
    Tell(one.IsChest() ? Event::ChestOpened : Event::WaveHit, *at);
    if (!one.IsChest()) continue;
    one.isOpen = true;
    strongUntil = PlayTime() + powerUpTime;
    // Drops the rest of the reload, so the bar is full and the wait for the hint starts again.
    nextShot = PlayTime();
  }
  if (const auto at = meets(ball.kind == BallKind::Ships ? PlayerBox() : ShipBox())) {
    isSpent = true;
    if (ball.kind == BallKind::Ships) {
      // A player who is already stunned isn't stunned for longer, but the ball is used up all the
      // same.
      Stun(Event::CannonHurt, stage.EnemyCanonPauseTime);
    } else {
      Tell(Event::ShipHit, *at);
      AddDamage(ball.kind == BallKind::Strong ? strongDamage : normalDamage);
    }
  }
  return isSpent;
}

// ---- the player

void DefenceField::Tap() {
  constexpr Vec2 muzzle{0, 90};
  if (IsStunned() || IsSunk() || (!IsStrong() && PlayTime() < nextShot)) return;
  const BallKind kind = IsStrong() ? BallKind::Strong : BallKind::Mine;
  // A strong shot is ready again at once, a normal one after a second.
  nextShot = PlayTime() + (IsStrong() ? 0 : normalAttackTime);
  balls.push_back({nextId++, kind, Player() + muzzle, PlayTime(), Player() + muzzle});
  Tell(IsStrong() ? Event::StrongShot : Event::Shot, Player() + muzzle);
}

void DefenceField::Drag(float way) {
  constexpr float side = 250;
  if (IsStunned()) return;
  const bool isWaiting = fire.state == FireState::Waiting;
  // The whole drag is tested, so the player can't skip over a waiting fire. On a hit the player
  // stays put and the fire comes to them.
  if (isWaiting && Crossing(Player(), Player() + Vec2{way, 0}, FireBox())) return Burn();
  playerX = std::clamp(playerX + way, -side, side);
}

float DefenceField::Reload() const {
  // A quarter of a second after a normal shot, 0.75 seconds are left and the result is 0.25. The
  // clamp holds it at 1 once the shot is ready.
  return std::clamp(float(1 - (nextShot - PlayTime()) / normalAttackTime), 0.f, 1.f);
}

bool DefenceField::NeedsHint() const {
  constexpr double patience = 7;
  // Counted from the moment the cannon was ready, which is 8 seconds after a normal shot.
  return PlayTime() - nextShot > patience;
}

void DefenceField::Stun(Event event, float seconds) {
  if (IsStunned()) return;
  stunnedUntil = PlayTime() + seconds;
  Tell(event, Player());
}

// ---- the fire

bool DefenceField::StandsInFire() const {
  // The test reaches 100 units down from the player's middle, since the fire lies on the deck.
  return fire.state == FireState::Waiting && Crossing(Player(), Player() - Vec2{0, 100}, FireBox());
}

void DefenceField::Burn() {
  Stun(Event::FireHurt, stage.EnemySkillPauseTime);
  // The fire attacks for as long as the stun lasts and then goes out where the player stands.
  Enter(FireState::Attacking);
  fire.position = Player();
}

void DefenceField::Enter(FireState state) {
  fire.state = state;
  fire.since = PlayTime();
  // The exit measures its sideways way from this point.
  fire.from = fire.position;
}

void DefenceField::EndAttacking() {
  constexpr float exitLength = 160;
  // The fire leaves towards its own side: to the right from the first place, to the left from the
  // second.
  fire.aside = std::copysign(exitLength, firePlaces[fire.place].x);
  Enter(FireState::Exit);
  Tell(Event::FireLeaves, fire.position);
}

void DefenceField::MoveFire() {
  const double time = PlayTime() - fire.since;
  switch (fire.state) {
    case FireState::Idle:
      // Only one fire is out at a time. Others that are due wait until this state is reached
      // again.
      if (firesDue == 0) return;
      --firesDue;
      fire.place = chance.Int(0, int(std::size(firePlaces)));
      fire.position = Ship();
      fire.aside = 0;
      Enter(FireState::Flying);
      return Tell(Event::FireComes, Ship());
    case FireState::Flying:
      return FlyFire(time);
    case FireState::Waiting:
      if (time > waitTime) EndAttacking();
      return;
    case FireState::Attacking:
      // Unlike EndAttacking, this leaves aside at 0 and tells nothing, so the fire shrinks on the
      // spot.
      if (time > stage.EnemySkillPauseTime) Enter(FireState::Exit);
      return;
    case FireState::Exit:
      // Halfway, after 0.25 seconds, the size is 0.5 and a fire that moves aside has gone 80 of
      // its 160 units.
      fire.size = float(std::max(0., 1 - time / exitTime));
      fire.position.x = fire.from.x + fire.aside * (1 - fire.size);
      if (time > exitTime) Enter(FireState::Idle);
      return;
  }
}

void DefenceField::FlyFire(double time) {
  constexpr double hold = 0.7;  // seconds above the ship, before the fire flies to the deck
  const double share = std::clamp((time - hold) / (flight - hold), 0., 1.);
  const Vec2 to = firePlaces[fire.place];
  // While it hangs there, the fire follows the ship, so its flight starts from wherever the ship
  // is after 0.7 seconds. At 1.3 seconds the share is 0.5.
  if (time < hold) fire.from = Ship();
  fire.position = {std::lerp(fire.from.x, to.x, float(Easing{Ease::InOutSine}.At(share))),
                   std::lerp(fire.from.y, to.y, float(Easing{Ease::InQuad}.At(share)))};
  fire.size = time < hold ? float(time / hold) : 1;
  if (time < flight) return;
  Enter(FireState::Waiting);
  // For a stunned player the burn is left to Step, which checks again when the stun ends.
  if (!IsStunned() && StandsInFire()) Burn();
}

}  // namespace Aprilfool2023
