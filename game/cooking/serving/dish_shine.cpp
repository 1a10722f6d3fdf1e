/*
 * Sets the effects above a dish from its taste and its result. Charcoal is handled first and gets
 * only the smoke, so its taste and result don't matter.
 */
#include "cooking/serving/dish_shine.h"

#include "engine/assets.h"
#include "engine/particles/particles.h"

namespace Cooking {

static const KnownComponent<DishShine> knownDishShine;

static Colour ColourOf(Taste taste) {
  constexpr Colour colours[] = {{0.41f, 0.69f, 0.5f}, {0.94f, 0.55f, 0.66f}, {0.42f, 0.69f, 0.88f},
                                {0.6f, 0.44f, 0.36f}, {0.91f, 0.78f, 0.2f},  {0.93f, 0.5f, 0.3f},
                                {0.41f, 0.75f, 0.5f}};
  // The remainder keeps any taste inside the table: with seven colours, taste 8 uses entry 1.
  return colours[size_t(taste) % std::size(colours)];
}

void DishShine::Show(FoodId food, Taste taste, CookResult result) {
  object.SetActive(true);
  const bool isBurnt = food == charcoal;
  smoke->SetActive(isBurnt);
  glow->object.SetActive(!isBurnt);
  marks->object.SetActive(!isBurnt);
  if (isBurnt) return;
  glow->startColour = ColourOf(taste);
  marks->sprite = FindAsset<Sprite>(fmt::format("cook_spark_{}", int(taste)));
  // The result works as a factor, so a result of 2 gives twice as many marks.
  marks->rate *= float(result);
  // A great success has the stars as well as the burst.
  stars->SetActive(result >= CookResult::Success);
  burst->SetActive(result == CookResult::GreatSuccess);
}

void DishShine::Describe(Description& d) {
  using T = DishShine;
  d.Members<&T::glow, &T::marks, &T::smoke, &T::stars, &T::burst>();
}

}  // namespace Cooking
