// RecipeDetailWindow: describes a dish in one taste: its ingredients and who likes it. A button puts the ingredients
// into the kitchen's slots.
#pragma once

#include "data/cooking/cooking_types.h"
#include "framework/windows/passing_window.h"

class Image;
class Text;

namespace Cooking {

class FaceRow;

// The ingredients for the kitchen's five slots: first those that the dish requires, then others with which the player
// cooked it last time.
struct RecipeRow {
  std::vector<Manager::ItemID> items;  // at most five
  size_t required = 0;                 // how many of the items, from the first, are required
  bool operator==(const RecipeRow&) const = default;
};
RecipeRow CombineIngredients(const std::vector<Manager::ItemID>& required, const std::vector<Manager::ItemID>& last);

class RecipeDetailWindow : public PassingWindow {
 public:
  void Init(FoodId food, Taste taste, Callback<> onClose);
  void OnMakeRecipeButton();
  void OnCloseButton();
  static void Describe(Description& d);

 private:
  void ShowIngredients();
  void OpenTutorial();

  Ref<Image> bgImage, iconImage, toolImage;
  Ref<Text> titleText, descriptionText, lastCombiText, cookwareText;
  Ref<Object> lastCombiContent, makeRecipeButtonTrans, lastCombinationTrans, cookwareObjTrans;
  Ref<FaceRow> faces;
  FoodId saveFoodId{};
  Taste saveTaste{};
  RecipeRow row;
  Callback<> closeCallback;
};

}  // namespace Cooking
