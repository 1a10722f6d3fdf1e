// DishShine: what rises from a dish on the table: marks of its taste, and the more light the better it turned out;
// from charcoal, only smoke.
#pragma once

#include "data/cooking/cooking_types.h"
#include "engine/component.h"

class Particles;

namespace Cooking {

class DishShine : public Component {
 public:
  void Show(FoodId food, Taste taste, CookResult result);
  static void Describe(Description& d);

 private:
  Ref<Particles> glow, marks;
  Ref<Object> smoke, stars, burst;  // of charcoal; of a success; of a great one
};

}  // namespace Cooking
