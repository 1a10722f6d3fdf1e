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

  // The guided first one outlives the program until its end has been seen. Without it, or if it is damaged: nothing.
  static std::optional<Serving> Stored();
  void Store() const;
  static void Forget();
};

std::string Write(const Serving& serving);  // seven numbers, "2#1#5#3#3#0#40"
std::optional<Serving> ReadServing(std::string_view text);

}  // namespace Cooking
