// Pot: simulates the jewels as rigid bodies. Two equal jewels that touch merge into one of the next larger kind.
//
// The simulation advances in steps of 1/50 second. Positions are in canvas units from the centre of the play field, and
// are the same on every screen. Angles are in degrees.
#pragma once

#include "core/geometry.h"
#include "data/april/af2026_data.h"

class b2Body;

namespace AF2026 {

class Pot {
 public:
  static constexpr double step = 0.02;
  static constexpr float halfWidth = 250, floor = -395, line = 265;  // touching `line` for too long ends the game

  enum class MoveState { Fall, Stay, Merge };  // Stay: it has touched the pot or another jewel

  struct Jewel {
    int id = 0;
    JewelType type = 0;
    MoveState state = MoveState::Fall;
    bool CanMerge = true;
    float radius = 0;  // the current radius, which grows at first
    Vec2 position, former;
    // formerAngle, like `former`: the state before the last step, to draw positions in between.
    float angle = 0, formerAngle = 0;
    int age = 0;  // counted in steps, until it has its full size
    b2Body* body = nullptr;
  };
  struct Made {
    JewelType type;
    Vec2 at;
  };

  Pot(const JewelTable& kinds, const PhysicsInfo& physics);
  ~Pot();

  int Drop(JewelType type, Vec2 at, int age = 0);  // returns the new jewel's id
  std::vector<Made> Step();                        // returns the jewels that have been made by merging
  void Remove(int id);
  void Shake(float seconds, float magnitude);  // magnitude: how far the pot moves at most, in canvas units
  void EndMerges();                            // prevents any further merging
  void SetPhysics(const PhysicsInfo& physics);

  const std::map<int, Jewel>& Jewels() const { return jewels; }
  Jewel& Get(int id) { return jewels.at(id); }
  bool IsLineTouched() const;
  Vec2 Offset() const;  // how far the shaken pot is away from its place

  static float GrownShare(int age);  // the size after this many steps, as a share of the full size

 private:
  struct World;
  struct Merge {
    int first, second;
    Vec2 startPos1, startPos2, velocity;
    float angularVelocity;
    int steps = 0;
  };

  Jewel& Add(JewelType type, Vec2 at, float angle, int age);
  void Resize(Jewel& jewel) const;
  void MovePot();
  void ApplyContacts();
  void BeginMerge(Jewel& first, Jewel& second);
  std::vector<Made> AdvanceMerges();

  const JewelTable& kinds;
  PhysicsInfo physics;
  std::unique_ptr<World> world;
  std::map<int, Jewel> jewels;
  std::vector<Merge> merges;
  int lastId = 0;
  bool canMerge = true;
  float shakeTime = 0, shakeDuration = 0, shakeMagnitude = 0;
};

}  // namespace AF2026
