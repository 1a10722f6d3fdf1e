/*
 * Decides whether a dish passes the player's choices of characters, tastes, tools and days. In
 * each group value 0 stands for "all", so value n belongs to flag n - 1, and character ids count
 * from 1 in the same way. IsMatch joins the four groups with "and". The characters follow a rule
 * of their own: with none chosen no dish matches, while an empty choice of tastes, tools or days
 * filters nothing.
 */
#include "data/filters/recipe_shibori.h"

#include "core/contains.h"
#include "data/cooking/cooking_info.h"
#include "data/cooking/cooking_tables.h"
#include "data/data_manager.h"
#include "data/filters/flags.h"

namespace Manager {

using namespace Cooking;

static bool IsUniform(const FilterFile::Flags& flags) {
  return std::ranges::all_of(flags, [&](bool flag) { return flag == flags[0]; });
}

std::pair<int, int> RecipeShibori::GetCharaId(KuniType kuni) {
  constexpr std::pair<int, int> ranges[] = {{0, 0}, {1, 4}, {5, 9}, {10, 13}, {14, 17}, {18, 21}};
  return size_t(kuni) < std::size(ranges) ? ranges[size_t(kuni)] : ranges[0];
}

bool RecipeShibori::GetTerms(KuniType kuni) const {
  const auto [first, last] = GetCharaId(kuni);
  for (int id = first; id <= last; ++id)
    if (!Filter::IsChosen(kyara_shibori, id - 1)) return false;
  return true;
}

bool RecipeShibori::HasAllCharacters() const { return !Contains(kyara_shibori, false); }

void RecipeShibori::SetTerms(bool isOn, KuniType kuni) {
  const auto [first, last] = GetCharaId(kuni);
  // A country without characters has the range {0, 0}. Starting at 1 makes the loop empty then; id
  // 0 would give an index before the first flag.
  for (int id = std::max(first, 1); id <= last; ++id) SetTerms(isOn, CharaId(id));
}

bool RecipeShibori::Get(const Flags& flags, int value) {
  return value == 0 ? IsUniform(flags) : Filter::IsChosen(flags, value - 1);
}

// Value 0 sets the whole group. A value beyond the group is ignored, and so is a negative one,
// because it becomes a huge size_t.
void RecipeShibori::Set(Flags& flags, int value, bool isOn) {
  if (value == 0)
    flags.assign(flags.size(), isOn);
  else if (size_t(value) <= flags.size())
    flags[size_t(value) - 1] = isOn;
}

void RecipeShibori::Reset(ResetType type) {
  // Characters must be set to true, as all false would match no dish. For the other groups either
  // uniform state lifts the filter.
  if (type != ResetType::Recipe) kyara_shibori.assign(kyara_shibori.size(), true);
  if (type == ResetType::Character) return;
  SetTerms(true, Taste::All);
  SetTerms(true, Cooktool::All);
  SetTerms(true, Cookday::All);
}

void RecipeShibori::AllReset() {
  Reset(ResetType::All);
  isSort = false;
}

bool RecipeShibori::CheckShibori() const {
  return Filter::AnyChosen(kyara_shibori) || Filter::AnyChosen(taste_shibori) || Filter::AnyChosen(cooktook_shibori) ||
         Filter::AnyChosen(cooktday_shibori);
}

// ---- matching

bool RecipeShibori::Passes(const Flags& flags, int value) {
  // With flags {true, false, false}, value 1 passes and value 2 doesn't; value 0 passes too, since
  // such a dish isn't tied to one choice.
  return IsUniform(flags) || value == 0 || Filter::IsChosen(flags, value - 1);
}

bool RecipeShibori::IsCharaMatch(FoodId food, Taste taste) const {
  if (HasAllCharacters()) return true;
  const CookingInfo::CookingRecipe& recipe = Store().cooking_info->GetCookedRecipeInfo(food, taste);
  const auto isChosen = [this](CharaId id) { return Filter::IsChosen(kyara_shibori, int(id) - 1); };
  return std::ranges::any_of(recipe.favorite_chara_ids, isChosen) ||
         std::ranges::any_of(recipe.like_chara_ids, isChosen);
}

bool RecipeShibori::IsMatch(FoodId food, Taste taste) const {
  const CookingFoodBasicTable::Info& dish = Store().cookingFoodBasicTable->GetInfo(food);
  // Here value 0 is treated differently from tool and day: a dish with Taste::All fails once some,
  // but not all, tastes are chosen.
  const bool hasTaste = IsUniform(taste_shibori) || (taste != Taste::All && GetTerms(taste));
  return hasTaste && Passes(cooktook_shibori, int(dish.tool)) && Passes(cooktday_shibori, int(dish.day)) &&
         IsCharaMatch(food, taste);
}

// ---- the file

void RecipeShibori::LoadShibori() {
  if (const auto stored = FilterFile::Load<RecipeShibori>(GetPath())) return FilterFile::CopyStored(*stored, *this);
  AllReset();
}

}  // namespace Manager
