// Serving: a dish that is served to a character or eaten by the player, with the server's reply.
#pragma once

#include "data/cooking/cooking_types.h"

namespace Cooking {

struct Serving {
  Manager::CharaId chara{};  // 0: the player eats the dish
  FoodId food{};
  Taste taste{};
  CookResult result{};
  Manager::EatResultType reaction = Manager::EatResultType::Gratitude;
  int beforeAffection = 0, afterAffection = 0;
  Manager::CharaId birthday{};  // for a birthday cake: the character whose birthday it is

  static Serving OfStore(Manager::CharaId chara, CookResult result);  // made from the last replies in the store

  // The serving of the tutorial, which is saved on this device until the player has seen all of it. Empty if there is
  // none, or if it can't be read.
  static std::optional<Serving> Stored();
  void Store() const;
  static void Forget();
};

std::string Write(const Serving& serving);  // the members from chara to afterAffection: "2#1#5#3#3#0#40"
std::optional<Serving> ReadServing(std::string_view text);

}  // namespace Cooking
