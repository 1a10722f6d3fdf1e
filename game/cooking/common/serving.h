// Serving: a dish on its way to somebody, with what the server says of it.
#pragma once

#include "data/cooking/cooking_types.h"

namespace Cooking {

struct Serving {
  Manager::CharaId chara{};  // 0: the player eats it
  FoodId food{};
  Taste taste{};
  CookResult result{};
  Manager::EatResultType reaction = Manager::EatResultType::Gratitude;
  int beforeAffection = 0, afterAffection = 0;
  Manager::CharaId birthday{};  // whose cake it is

  static Serving OfStore(Manager::CharaId chara, CookResult result);  // from the last replies

  // The tutorial's serving is saved on this device until the player has seen its end. Nothing if it can't be read, or
  // if the player has eaten it: nobody's affection is shown then.
  static std::optional<Serving> Stored();
  void Store() const;
  static void Forget();
};

std::string Write(const Serving& serving);  // seven numbers, "2#1#5#3#3#0#40"
std::optional<Serving> ReadServing(std::string_view text);

}  // namespace Cooking
