// CatchField: the play of 2020's game without its looks. Things fall in three lanes; the player runs below them with a
// bag. Lengths are in canvas units, from the middle of the screen.
#pragma once

#include "core/geometry.h"
#include "core/random.h"

namespace Aprilfool2020 {

enum class ItemKind : int32_t { Sheep = 1, Textbook, Credit, Bread, Eraser, Test };
constexpr int itemKinds = 6;
int PointsOf(ItemKind kind);

struct Score {
  int TotalScore = 0;
  std::array<int, itemKinds> counts{};  // what was caught, by kind

  void Add(ItemKind kind);
};

enum class Direction : int32_t { left, right };

class CatchField {
 public:
  struct Item {
    ItemKind kind{};
    int second = 0;  // of the play, when it begins to fall
    float x = 0, drift = 0;
    Vec2 position;
    bool isGone = false;
  };

  static constexpr float floorY = -406;

  // schedule: seconds and kinds. top: where things wait above the screen.
  CatchField(const std::vector<std::pair<int, int>>& schedule, int seconds, float top, Random& chance);

  std::vector<ItemKind> Step(std::optional<Direction> held);  // a 60th of a second; what was caught in it

  const std::vector<Item>& Items() const { return items; }
  const Score& GetScore() const { return score; }
  float PlayerX() const { return playerX; }
  bool IsMoving() const { return isMoving; }
  bool IsStunned() const { return time < stunnedUntil; }
  int SecondsLeft() const;
  bool IsOver() const { return SecondsLeft() <= 0; }

 private:
  void Fall(Item& item) const;
  bool IsInBag(const Item& item) const;

  std::vector<Item> items;
  Score score;
  int seconds;
  float top;
  double time = 0, stunnedUntil = 0;
  float playerX = 0;
  bool isMoving = false;
};

}  // namespace Aprilfool2020
