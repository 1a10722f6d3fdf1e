/*
 * Runs the jewels as circles in a Box2D world and turns touches between equal ones into merges.
 * Step moves the pot, lets the world advance while Contacts collects touching pairs, copies the
 * bodies' places into the jewels, and only then begins and advances merges. A merging pair leaves
 * the physics and slides together by plain interpolation until a new jewel replaces it. Jewel ids
 * link the map, the bodies and the merges, and start at 1, because 0 stands for the pot.
 */
#include "minigames/af2026/rules/pot.h"

#include <box2d/box2d.h>

namespace AF2026 {

namespace {

// Canvas units are divided by this for Box2D, which works in metres: the half width of 250 becomes
// about 1.95.
constexpr float unitsOfMetre = 128, degree = std::numbers::pi_v<float> / 180;
constexpr double growth = 0.15, merging = 0.15;  // seconds
constexpr float gravity = 9.81f;

b2Vec2 ToWorld(Vec2 place) { return {place.x / unitsOfMetre, place.y / unitsOfMetre}; }
Vec2 FromWorld(b2Vec2 place) { return {place.x * unitsOfMetre, place.y * unitsOfMetre}; }

// Collects the contacts, because the world can't be changed while it reports them.
struct Contacts : b2ContactListener {
  void BeginContact(b2Contact* contact) override {
    const int a = IdOf(*contact->GetFixtureA()), b = IdOf(*contact->GetFixtureB());
    // The larger id comes first, so a pair looks the same whichever fixture Box2D names first.
    // ApplyContacts relies on this order.
    found.emplace_back(std::max(a, b), std::min(a, b));
  }
  static int IdOf(b2Fixture& fixture) { return int(fixture.GetBody()->GetUserData().pointer); }

  std::vector<std::pair<int, int>> found;  // pairs of jewel ids; 0 stands for the pot
};

// Adds walls that are so thick that nothing is pushed through them, and higher than the crane.
void AddWalls(b2Body& pot, float friction) {
  constexpr float thick = 300, height = 2400;
  // `half` holds half extents, as SetAsBox expects. The right wall has its centre at x = 250 + 150
  // = 400 and reaches from 250 to 550, so its inner face lies exactly at halfWidth.
  const auto add = [&](Vec2 centre, Vec2 half) {
    b2PolygonShape box;
    box.SetAsBox(half.x / unitsOfMetre, half.y / unitsOfMetre, ToWorld(centre), 0);
    pot.CreateFixture(&box, 0)->SetFriction(friction);
  };
  for (const float side : {-1.f, 1.f})
    add({side * (Pot::halfWidth + thick / 2), Pot::floor + height / 2}, {thick / 2, height / 2 + thick});
  add({0, Pot::floor - thick / 2}, {Pot::halfWidth + thick, thick / 2});
  add({0, Pot::floor + height + thick / 2}, {Pot::halfWidth + thick, thick / 2});
}

}  // namespace

struct Pot::World {
  b2World bodies{{0, -gravity}};
  b2Body* pot = nullptr;
  Contacts contacts;
};

Pot::Pot(const JewelTable& kinds, const PhysicsInfo& physics)
    : kinds(kinds), physics(physics), world(std::make_unique<World>()) {
  world->bodies.SetContactListener(&world->contacts);
  b2BodyDef def;
  // A kinematic body follows its velocity but isn't moved by gravity or by the jewels that hit it.
  def.type = b2_kinematicBody;
  world->pot = world->bodies.CreateBody(&def);
  AddWalls(*world->pot, physics.friction);
}

// Defined here, because the unique_ptr can only delete World where that type is complete.
Pot::~Pot() = default;

// Growing takes 8 steps: age 7 gives 0.14 / 0.15, about 0.93, and age 8 is limited to 1.
float Pot::GrownShare(int age) { return float(std::min(1.0, age * step / growth)); }

int Pot::Drop(JewelType type, Vec2 at, int age) {
  // Uses the full radius, not the current one, so that the jewel doesn't grow into a wall. With a
  // radius of 40, the centre stays within -210 and 210.
  const float room = halfWidth - kinds.GetJewelInfo(type)->radius;
  return Add(type, {std::clamp(at.x, -room, room), at.y}, 0, age).id;
}

Pot::Jewel& Pot::Add(JewelType type, Vec2 at, float angle, int age) {
  Jewel& jewel = jewels[++lastId];
  jewel = {.id = lastId, .type = type, .position = at, .former = at, .angle = angle, .formerAngle = angle, .age = age};
  b2BodyDef def;
  def.type = b2_dynamicBody;
  def.position = ToWorld(at);
  def.angle = angle * degree;
  def.gravityScale = physics.gravityScale;
  def.userData.pointer = uintptr_t(jewel.id);
  jewel.body = world->bodies.CreateBody(&def);
  b2CircleShape circle;
  // Only a provisional size: Resize replaces it, and also the mass that Box2D derives from the
  // density.
  circle.m_radius = 0.01f;
  b2FixtureDef fixture;
  fixture.shape = &circle;
  fixture.density = 1;
  fixture.friction = physics.friction;
  fixture.restitution = physics.bounce;
  jewel.body->CreateFixture(&fixture);
  Resize(jewel);
  return jewel;
}

// Sets the jewel's current size, but its final mass from the beginning. The mass is proportional to the radius, not to
// the area: otherwise, the largest jewels would crush small ones.
void Pot::Resize(Jewel& jewel) const {
  const float full = kinds.GetJewelInfo(jewel.type)->radius, least = 2;
  jewel.radius = std::max(least, full * GrownShare(jewel.age));
  jewel.body->GetFixtureList()->GetShape()->m_radius = jewel.radius / unitsOfMetre;
  const float metres = full / unitsOfMetre, mass = metres;
  // The last value is the rotational inertia of a solid disc, half the mass times the radius
  // squared.
  const b2MassData data{mass, {0, 0}, mass * metres * metres / 2};
  jewel.body->SetMassData(&data);
  // A sleeping body isn't simulated, so it wouldn't react to its new size.
  jewel.body->SetAwake(true);
}

void Pot::Remove(int id) {
  const auto jewel = jewels.find(id);
  if (jewel == jewels.end()) return;
  world->bodies.DestroyBody(jewel->second.body);
  jewels.erase(jewel);
}

void Pot::SetPhysics(const PhysicsInfo& changed) {
  physics = changed;
  for (auto& [id, jewel] : jewels) {
    jewel.body->SetGravityScale(physics.gravityScale);
    jewel.body->GetFixtureList()->SetFriction(physics.friction);
    jewel.body->GetFixtureList()->SetRestitution(physics.bounce);
  }
}

bool Pot::IsLineTouched() const {
  return std::ranges::any_of(jewels, [](const auto& one) {
    const Jewel& jewel = one.second;
    // Compares only heights: with the line at 265, a jewel of radius 30 at 240 touches it, since
    // 25 < 30. Merging jewels don't count, but falling ones do.
    return jewel.state != MoveState::Merge && std::abs(jewel.position.y - line) < jewel.radius;
  });
}

std::vector<Pot::Made> Pot::Step() {
  // Many short steps work better than more iterations: they quickly separate jewels between which another one has
  // grown.
  constexpr int solverSteps = 8, velocityIterations = 5, positionIterations = 4;
  // Must come before the world's steps, which carry out the velocity set here.
  MovePot();
  for (int i = 0; i < solverSteps; ++i)
    world->bodies.Step(float(step) / solverSteps, velocityIterations, positionIterations);
  for (auto& [id, jewel] : jewels) {
    // Also done for merging jewels, whose position AdvanceMerges sets later in this step. Without
    // it, drawing between steps would start from an outdated place.
    jewel.former = jewel.position;
    jewel.formerAngle = jewel.angle;
    if (jewel.state == MoveState::Merge) continue;
    jewel.position = FromWorld(jewel.body->GetPosition());
    jewel.angle = jewel.body->GetAngle() / degree;
    if (GrownShare(jewel.age) < 1) {
      ++jewel.age;
      Resize(jewel);
    }
  }
  ApplyContacts();
  return AdvanceMerges();
}

// ---- shaking

void Pot::Shake(float seconds, float magnitude) {
  shakeTime = 0;
  shakeDuration = seconds;
  shakeMagnitude = magnitude / 100;
}

// Returns the pot's offset while it is shaken. It starts slowly, since a sudden start would throw the jewels out.
static b2Vec2 ShakenBy(float time, float duration, float magnitude) {
  constexpr float rise = 0.15f;
  if (time >= duration) return {0, 0};
  // The strength rises within 0.15 s and then fades to 0 at the end. With magnitude 1 and duration
  // 1, it is 0.5 × 0.925, about 0.46, at 0.075 s.
  const float way = magnitude * std::min(1.f, time / rise) * (1 - time / duration);
  return {std::sin(20 * time) * way, std::sin(24 * time + std::numbers::pi_v<float> / 3) * way / 2};
}

// Moves the pot by its velocity, because a body that is placed directly doesn't push others properly.
void Pot::MovePot() {
  if (shakeTime >= shakeDuration) {
    world->pot->SetLinearVelocity({0, 0});
    // Removes the small remainder that the last movement may have left, so that repeated shakes
    // don't shift the pot.
    if (world->pot->GetPosition() != b2Vec2{0, 0}) world->pot->SetTransform({0, 0}, 0);
    return;
  }
  shakeTime += float(step);
  // Aims at the place for this moment, starting from where the pot really is. Dividing the way by
  // the step time makes it arrive after one step: 0.01 m needs 0.5 m/s.
  const b2Vec2 way = ShakenBy(shakeTime, shakeDuration, shakeMagnitude) - world->pot->GetPosition();
  world->pot->SetLinearVelocity((1 / float(step)) * way);
}

Vec2 Pot::Offset() const { return FromWorld(world->pot->GetPosition()); }

// ---- merging

void Pot::EndMerges() { canMerge = false; }

void Pot::ApplyContacts() {
  auto contacts = std::exchange(world->contacts.found, {});
  // Makes the outcome independent of the order in which Box2D reports contacts. If equal jewels
  // give the pairs (7, 3) and (7, 5), 7 merges with 3, and the second pair is then refused.
  std::ranges::sort(contacts);
  for (const auto& [later, earlier] : contacts) {
    const auto first = jewels.find(later), second = jewels.find(earlier);
    // The pot's id 0 isn't in the map, so touching a wall or the floor lets a jewel settle but
    // begins no merge.
    for (const auto& one : {first, second})
      if (one != jewels.end() && one->second.state == MoveState::Fall) one->second.state = MoveState::Stay;
    if (canMerge && first != jewels.end() && second != jewels.end()) BeginMerge(first->second, second->second);
  }
}

void Pot::BeginMerge(Jewel& first, Jewel& second) {
  // A jewel takes part in one merge at most. The largest kind never merges, so `first.type + 1` in
  // AdvanceMerges stays within the known kinds.
  if (!first.CanMerge || !second.CanMerge || first.type != second.type || first.type == kinds.GetMaxType()) return;
  const b2Vec2 velocity = 0.5f * (first.body->GetLinearVelocity() + second.body->GetLinearVelocity());
  merges.push_back({.first = first.id,
                    .second = second.id,
                    .startPos1 = first.position,
                    .startPos2 = second.position,
                    .velocity = FromWorld(velocity),
                    .angularVelocity = (first.body->GetAngularVelocity() + second.body->GetAngularVelocity()) / 2});
  for (Jewel* one : {&first, &second}) {
    one->CanMerge = false;
    one->state = MoveState::Merge;
    // Takes the body out of collisions. The jewel itself must stay in the map until AdvanceMerges
    // has finished with it.
    one->body->SetEnabled(false);
  }
}

std::vector<Pot::Made> Pot::AdvanceMerges() {
  std::vector<Made> made;
  for (Merge& merge : merges) {
    Jewel &first = Get(merge.first), &second = Get(merge.second);
    const Vec2 middle = (merge.startPos1 + merge.startPos2) * 0.5f;
    // A merge advances for the first time in the step that began it and ends in the eighth: 3
    // steps give 0.06 / 0.15 = 0.4 of the way.
    const float share = float(std::min(1.0, ++merge.steps * step / merging));
    first.position = merge.startPos1 + (middle - merge.startPos1) * share;
    second.position = merge.startPos2 + (middle - merge.startPos2) * share;
    if (share < 1) continue;
    // Inserting into a std::map leaves `first` and `second` valid. Age 0 lets the new jewel grow
    // from a small size, so it doesn't suddenly overlap its neighbours.
    Jewel& next = Add(first.type + 1, middle, (first.angle + second.angle) / 2, 0);
    // It appears among the others instead of falling in, and DeleteRandomJewel only considers
    // jewels in this state.
    next.state = MoveState::Stay;
    next.body->SetLinearVelocity(ToWorld(merge.velocity));
    next.body->SetAngularVelocity(merge.angularVelocity);
    made.push_back({next.type, middle});
    Remove(merge.first);
    Remove(merge.second);
  }
  // Done after the loop, because erasing inside would disturb the iteration. A finished merge is
  // recognised by its removed first jewel.
  std::erase_if(merges, [this](const Merge& merge) { return !jewels.contains(merge.first); });
  return made;
}

}  // namespace AF2026
