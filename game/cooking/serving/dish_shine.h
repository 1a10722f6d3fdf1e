// DishShine: the effects above a finished dish: symbols of its taste, and more light the better it turned out. A burnt
// dish only smokes.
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
  Ref<Object> smoke, stars, burst;  // for a burnt dish, for a success, and for a great success
};

}  // namespace Cooking
