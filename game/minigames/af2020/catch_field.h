// CatchField: the rules of 2020's April game, without its graphics. Items fall in three lanes, and the player runs
// below them with a bag. Positions are in canvas units from the screen's centre.
#pragma once

#include "core/geometry.h"
#include "core/random.h"

namespace Aprilfool2020 {

enum class ItemKind : int32_t { Sheep = 1, Textbook, Credit, Bread, Eraser, Test };
constexpr int itemKinds = 6;
int PointsOf(ItemKind kind);

struct Score {
  int TotalScore = 0;
  std::array<int, itemKinds> counts{};  // the number of caught items of each kind

  void Add(ItemKind kind);
};

enum class Direction : int32_t { left, right };

class CatchField {
 public:
  struct Item {
    ItemKind kind{};
    int second = 0;          // the second of the game in which it begins to fall
    float x = 0, drift = 0;  // where it begins to fall, and how far it moves sideways until it lands
    Vec2 position;
    bool isGone = false;
  };

  static constexpr float floorY = -406;

  // schedule: pairs of a second and an item's kind. top: the height above the screen from which items fall.
  CatchField(const std::vector<std::pair<int, int>>& schedule, int seconds, float top, Random& chance);

  // Advances the game by 1/60 second and returns the items caught meanwhile.
  std::vector<ItemKind> Step(std::optional<Direction> held);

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
