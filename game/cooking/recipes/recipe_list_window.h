// The recipe book. Each dish has an entry for each taste in which the player has cooked it, and there are entries for
// dishes still to be tried.
#pragma once

#include "data/cooking/cooking_types.h"
#include "engine/component.h"

class Image;
class Text;
class Z8TabButton;
class Z8Window;

namespace Cooking {

class RecipeController : public Component {
 public:
  void SetFoodInfo(FoodId id, Taste taste);
  void SetMarks(bool isNew, bool isCookable);
  void OnRecipe() { onTap(saveFoodId, saveTasteId); }
  static void Describe(Description& d);

  Callback<FoodId, Taste> onTap;
  int Order = 0;  // the dish's place in the recipe book
  FoodId saveFoodId{};
  Taste saveTasteId{};

 private:
  Ref<Image> bgImage, iconImage;
  Ref<Text> titleText;
  Ref<Object> newImage, cookableImage;
};

class RecipeListWindow : public Component {
 public:
  void Init();
  void OnCloseButton();
  static void Describe(Description& d);

 private:
  void Sort();
  void PerformRefineSearch();
  void OpenRecipeDetailWindow(FoodId food, Taste taste);
  void OnRefineButton();
  void OnSrotButton();
  void OpenTutorial();
  bool IsCookable(FoodId food, Taste taste) const;

  Ref<Z8Window> z8Window;
  Ref<Z8TabButton> shiboriTab, sortTabButton;
  Ref<Object> content, noText;
  std::vector<Ref<RecipeController>> recipeList;  // in the order in which they are shown
};

}  // namespace Cooking
