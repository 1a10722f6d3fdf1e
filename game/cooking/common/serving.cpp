/*
 * Collects what is known about a served dish from the store, and saves it as text on the device.
 * Reading checks the text before any number becomes an enum, and an entry that fails the check is
 * deleted.
 */
#include "cooking/common/serving.h"

#include "cooking/common/pictures.h"
#include "core/text.h"
#include "data/characters/character_info_table.h"
#include "util/storage/settings.h"

using namespace Manager;

namespace Cooking {

Serving Serving::OfStore(CharaId chara, CookResult result) {
  const CookingData& waiting = Kitchen().cooking_data;
  // A dish that still waits to be eaten takes precedence; otherwise the last finished one is used.
  const CookingData& dish = waiting.IsWaiting() ? waiting : Manager::Store().cooking_end_info->cooking_data;
  const EatCookedFoodInfo& eaten = *Manager::Store().eat_cooked_food_info;
  return {.chara = chara,
          .food = dish.food_id,
          .taste = dish.taste,
          .result = result,
          .reaction = eaten.giving_food_result,
          .beforeAffection = eaten.before_affection,
          .afterAffection = eaten.after_affection,
          .birthday = dish.birthday_chara_id};
}

std::string Write(const Serving& serving) {
  // The order must match the indices in ReadServing. The birthday isn't written, so a serving that
  // is read back has none.
  return fmt::format("{}#{}#{}#{}#{}#{}#{}", int(serving.chara), int(serving.food), int(serving.taste),
                     int(serving.result), int(serving.reaction), serving.beforeAffection, serving.afterAffection);
}

std::optional<Serving> ReadServing(std::string_view text) {
  std::vector<int> numbers;
  for (const std::string_view part : Strings::Split(text, "#")) {
    const auto number = Strings::ToInt(part);
    if (!number || *number < 0) return {};
    numbers.push_back(*number);
  }
  const auto isWithin = [&](size_t i, int first, int last) { return first <= numbers[i] && numbers[i] <= last; };
  // The count is tested first, so the indices exist when the ranges are checked. "2#1#5#3#3#0#40"
  // passes: seven numbers, character 2, taste 5, result 3. Character 0 is refused, while food,
  // reaction and affection need only be non-negative.
  if (numbers.size() != 7 || !isWithin(0, 1, mainCharaCount) || !isWithin(2, 1, 6) || !isWithin(3, 1, 3)) return {};
  return Serving{.chara = CharaId(numbers[0]),
                 .food = FoodId(numbers[1]),
                 .taste = Taste(numbers[2]),
                 .result = CookResult(numbers[3]),
                 .reaction = EatResultType(numbers[4]),
                 .beforeAffection = numbers[5],
                 .afterAffection = numbers[6]};
}

std::optional<Serving> Serving::Stored() {
  const std::string text = TutorialServing();
  if (text.empty()) return {};
  const auto serving = ReadServing(text);
  // Removes an unreadable entry, so that later calls find none.
  if (!serving) Forget();
  return serving;
}

void Serving::Store() const {
  Util::SaveString(Util::PPKeys::COOKING_TUTORIAL_BEHAVE_DATA, Write(*this));
  Util::Save();
}

void Serving::Forget() {
  Util::Delete(Util::PPKeys::COOKING_TUTORIAL_BEHAVE_DATA);
  Util::Save();
}

}  // namespace Cooking
