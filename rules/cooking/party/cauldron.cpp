/*
 * Converts the chosen ingredients to points and the points to servings, anew on each call, so a
 * change to the referenced map shows at once.
 */
#include "cooking/party/cauldron.h"

#include "data/items/item_tables.h"

namespace Cooking {

using namespace Manager;

static int DivideUp(int value, int by) { return value <= 0 ? 0 : (value + by - 1) / by; }

int Cauldron::ValueOf(ItemID item) const { return numbers.ValueOf(items.GetInfo(item).rarity); }

int Cauldron::Value() const {
  // Summed in 64 bits and then capped, so that large counts can't overflow an int.
  int64_t value = 0;
  for (const auto& [item, count] : chosen) value += int64_t(ValueOf(item)) * count;
  return int(std::min<int64_t>(value, INT32_MAX));
}

float Cauldron::Gauge() const {
  if (IsFull()) return 1;
  const int rest = Value() % numbers.oneServingsNum;
  if (rest == 0) return Servings() > 0 ? 1 : 0;
  return float(rest) / float(numbers.oneServingsNum);
}

int Cauldron::StepOfTen(ItemID item) const { return std::min(DivideUp(Capacity() - Value(), ValueOf(item)), 10); }

int Cauldron::StepToMost(ItemID item) const {
  // With 100 points a serving, an endurance of 5 and a value of 230, 100 * 3 - 30 = 270 points are
  // missing, which takes 7 items of 40.
  const int missing = numbers.oneServingsNum * (endurance - Servings()) - Value() % numbers.oneServingsNum;
  return DivideUp(missing, ValueOf(item));
}

}  // namespace Cooking
