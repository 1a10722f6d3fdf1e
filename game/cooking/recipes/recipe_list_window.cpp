/*
 * Lists the recipes that the player knows, sorts and filters them, and opens the details of the
 * one tapped. Init creates an entry for each pair of food and taste, then loads the stored filter
 * and applies it. Sorting changes only the order of the entries and filtering only their
 * visibility, so either can run without the other. The detail and refine windows replace this one
 * for a while: it closes but isn't destroyed, and their callbacks open it again.
 */
#include "cooking/recipes/recipe_list_window.h"

#include "cooking/common/guide.h"
#include "cooking/common/pictures.h"
#include "cooking/kitchen/cooking_top_controller.h"
#include "cooking/recipes/recipe_detail_window.h"
#include "cooking/recipes/recipe_refine_window.h"
#include "cooking/recipes/seen_recipes.h"
#include "core/contains.h"
#include "data/cooking/cooking_tables.h"
#include "data/filters/recipe_shibori.h"
#include "engine/draw/image.h"
#include "engine/draw/sprite.h"
#include "engine/text/text.h"
#include "framework/controls/z8_tab_button.h"
#include "framework/windows/passing_window.h"
#include "framework/windows/z8_window.h"
#include "tutorial/mini_tutorial_controller.h"

using namespace Manager;

namespace Cooking {

using List = RecipeListWindow;

static RecipeShibori& Filter() { return *Store().cooking_recipe_shibori; }

// ---- an entry

void RecipeController::SetFoodInfo(FoodId id, Taste taste) {
  // The id and taste are kept because sorting and filtering read them from the entry later.
  saveFoodId = id;
  saveTasteId = taste;
  // Belongs to the food alone, so all tastes of a dish have the same value; Sort needs further
  // keys to separate them.
  Order = Store().cookingFoodBasicTable->GetInfo(id).order;
  bgImage->SetSprite(PlateOf(taste));
  titleText->SetText(Store().cookingFoodTable->GetInfo(id, taste).name_br);
  ShowFood(*iconImage, id);
}

void RecipeController::SetMarks(bool isNew, bool isCookable) {
  newImage->SetActive(isNew);
  cookableImage->SetActive(isCookable);
}

void RecipeController::Describe(Description& d) {
  using T = RecipeController;
  d.Members<&T::bgImage, &T::iconImage, &T::titleText, &T::newImage, &T::cookableImage, &T::OnRecipe>();
}

// ---- the list

void List::Init() {
  // Entries missing from this list are marked as new. They are added at once and saved after the
  // loop, so the mark appears only the first time that a recipe is listed.
  SeenRecipes seen = LoadSeenRecipes();
  for (const auto& [food, tastes] : Kitchen().cooking_recipe_dict)
    for (const auto& [taste, recipe] : tastes) {
      const std::pair entry{int(food), int(taste)};
      const bool isNew = !Contains(seen, entry);
      if (isNew) seen.push_back(entry);
      auto& view = Instantiate<RecipeController>(content.Get());
      view.object.SetName(fmt::format("Recipe{}_{}", int(food), int(taste)));
      view.SetFoodInfo(food, taste);
      view.SetMarks(isNew, IsCookable(food, taste));
      view.onTap = {*this, [this](FoodId id, Taste of) { OpenRecipeDetailWindow(id, of); }};
      recipeList.emplace_back(view);
    }
  SaveSeenRecipes(seen);
  // Has to come before the next two calls: both read the filter, and PerformRefineSearch also
  // saves it, which would otherwise overwrite the stored one.
  Filter().LoadShibori();
  Sort();
  PerformRefineSearch();
  z8Window->Open([this] {
    if (Kitchen().cooking_data.NeedTutorial()) OpenTutorial();
  });
}

// Looks at the ingredients of the last cooking, not at the required ones. One that has run out is
// enough to remove the mark, while an empty list counts as cookable.
bool List::IsCookable(FoodId food, Taste taste) const {
  return std::ranges::all_of(Kitchen().GetCookedRecipeInfo(food, taste).last_ingredients,
                             [](ItemID item) { return CookingTopController::Instance()->GetShowStuffCount(item) > 0; });
}

void List::Sort() {
  const auto keyOf = [](const Ref<RecipeController>& entry) {
    // Entries are compared by the dish's order, then by food and then by taste. Two tastes of one
    // dish thus stay next to each other in a fixed sequence.
    return std::tuple(entry->Order, int(entry->saveFoodId), int(entry->saveTasteId));
  };
  std::ranges::sort(recipeList, {}, keyOf);
  // Reverses the finished order, so foods and tastes with equal order values are turned round as
  // well.
  if (Filter().isSort) std::ranges::reverse(recipeList);
  // Each entry in turn is moved to the end of its siblings, so after the loop the screen shows the
  // order of recipeList.
  for (const auto& entry : recipeList) entry->object.SetAsLast();
  sortTabButton->SetTab(Filter().isSort);
}

void List::OnSrotButton() {
  Filter().SetIsSortData();
  // Saved here because Sort only reads the filter.
  RecipeShibori::SaveShibori(Filter());
  Sort();
}

void List::PerformRefineSearch() {
  // Saving makes the filter in use the one that LoadShibori brings back when a later refinement is
  // cancelled.
  RecipeShibori::SaveShibori(Filter());
  bool isEmpty = true;
  for (const auto& entry : recipeList) {
    // If CheckShibori says no, every entry is shown without being matched.
    const bool isShown = !Filter().CheckShibori() || Filter().IsMatch(entry->saveFoodId, entry->saveTasteId);
    entry->object.SetActive(isShown);
    // Stays true only if no entry is shown, which includes a list without entries; the text for an
    // empty list depends on it.
    isEmpty &= !isShown;
  }
  // The tab is marked as soon as one of the four conditions is narrowed. It reflects the settings
  // and not the result, so it can be marked even if every recipe still matches.
  const bool isWide = Filter().HasAllCharacters() && Filter().GetTerms(Taste::All) &&
                      Filter().GetTerms(Cooktool::All) && Filter().GetTerms(Cookday::All);
  shiboriTab->SetTab(!isWide);
  noText->SetActive(isEmpty);
}

void List::OnRefineButton() {
  const auto reopen = [this] { z8Window->Open(); };
  // The first callback applies and saves the changed filter before the list returns. The second
  // loads the saved filter again, so changes that weren't confirmed are dropped.
  Instantiate<RecipeRefineWindow>(object.Parent())
      .Init({*this,
             [this, reopen] {
               PerformRefineSearch();
               reopen();
             }},
            {*this, [reopen] {
               Filter().LoadShibori();
               reopen();
             }});
  z8Window->Close();
}

void List::OpenRecipeDetailWindow(FoodId food, Taste taste) {
  // The list comes back only through this callback, which the detail window runs from its close
  // button.
  Instantiate<RecipeDetailWindow>(object.Parent()).Init(food, taste, {*this, [this] { z8Window->Open(); }});
  z8Window->Close();
}

void List::OnCloseButton() { CloseAndDestroy(*z8Window, object); }

void List::OpenTutorial() {
  const auto& guide = MiniTutorialController::Instance();
  // The guide points at an entry, so an empty list can't have one.
  if (!guide || recipeList.empty()) return;
  // Sort has already run when the window opens, so this is the first entry in the displayed order.
  Object& first = recipeList.front()->object;
  guide->AddInfo({{.serifu = "今、お主が作れる料理は\nこの３つのようじゃな。\n今回はコールスローを作ってみるかの。",
                   .mini_pos = {-225, -356},
                   .arrow_pos = PointOver(first),
                   .arrow_pos_ref = PosRef::down,
                   .serifu_pos_ref = PosRef::down,
                   .copy_highlight_images = {first},
                   .return_all_images = true,
                   .restrict_tap_highlight = true}});
  MiniTutorialController::SkipIfRunning();
}

void List::Describe(Description& d) {
  using T = List;
  d.Members<&T::z8Window, &T::shiboriTab, &T::sortTabButton, &T::content, &T::noText, &T::OnCloseButton,
            &T::OnRefineButton, &T::OnSrotButton>();
}

}  // namespace Cooking
