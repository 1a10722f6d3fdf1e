// DishShine: what rises from a dish on the table: marks of its taste, and the more light the better it turned out.
#pragma once

#include "data/cooking/cooking_types.h"
#include "engine/component.h"

class Particles;

namespace Cooking {

class DishShine : public Component {
 public:
  void Show(Taste taste, CookResult result);
  static void Describe(Description& d);

 private:
  Ref<Particles> glow, marks;
  Ref<Object> stars, burst;  // of a success; of a great one
};

}  // namespace Cooking
