// Pot: the jewels as rigid bodies. Two equal ones that touch become one of the next kind.
//
// It moves in steps of a fiftieth of a second. Lengths are canvas units from the middle of the play field, the same on
// every screen; angles are degrees.
#pragma once

#include "core/geometry.h"
#include "data/april/af2026_data.h"

class b2Body;

namespace AF2026 {

class Pot {
 public:
  static constexpr double step = 0.02;
  static constexpr float halfWidth = 250, floor = -395, line = 265;  // what lies still above the line ends the game

  enum class MoveState { Fall, Stay, Merge };  // Stay: it has touched something

  struct Jewel {
    int id = 0;
    JewelType type = 0;
    MoveState state = MoveState::Fall;
    bool CanMerge = true;
    float radius = 0;  // now: it grows at first
    Vec2 position, former;
    float angle = 0, formerAngle = 0;  // former: a step ago, to draw what lies between
    int age = 0;                       // in steps, until it has grown
    b2Body* body = nullptr;
  };
  struct Made {
    JewelType type;
    Vec2 at;
  };

  Pot(const JewelTable& kinds, const PhysicsInfo& physics);
  ~Pot();

  int Drop(JewelType type, Vec2 at, int age = 0);  // its id
  std::vector<Made> Step();                        // what merges have made
  void Remove(int id);
  void Shake(float seconds, float magnitude);
  void EndMerges();  // from now on nothing merges
  void SetPhysics(const PhysicsInfo& physics);

  const std::map<int, Jewel>& Jewels() const { return jewels; }
  Jewel& Get(int id) { return jewels.at(id); }
  bool IsLineTouched() const;
  Vec2 Offset() const;  // of the shaken pot

  static float GrownShare(int age);  // of the size after so many steps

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
