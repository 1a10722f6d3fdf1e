// RecipeDetailWindow: one dish in one taste: what it needs, who likes it, and the button that sets its ingredients.
#pragma once

#include "data/cooking/cooking_types.h"
#include "framework/windows/passing_window.h"

class Image;
class Text;

namespace Cooking {

class FaceRow;

// The five places: what the dish requires, and what it was last cooked with beyond that.
struct RecipeRow {
  std::vector<Manager::ItemID> items;  // no more than five
  size_t required = 0;                 // the first ones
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
