// PartyCookingController: the scene "PartyCooking". The player fills a cauldron with ingredients, which cook for some
// hours, and then serves the dish to several characters.
#pragma once

#include "cooking/party/cauldron.h"
#include "data/items/item_tables.h"
#include "framework/lists/content_loop_vertical.h"
#include "util/singleton_component.h"

class Image;
class Text;
class Z8Button;
class Z8TabButton;

namespace Cooking {

class DishShine;
class PartyCookingController;

// One ingredient, with buttons that add it to the cauldron and remove it.
class IngredientContent : public LoopContentBase<Manager::ItemID> {
 public:
  void Init(const FuncList& funcList) override;
  void Show(Manager::ItemID id);
  void Refresh();
  static void Describe(Description& d);

 private:
  void Change(int step);
  void OnMost();
  void OnIcon();

  Ref<Text> nameText, possessCount, useCount;
  Ref<Image> iconImage, upButton, up10Button, maxButton, downButton, down10Button;
  Ref<PartyCookingController> party;
  Manager::ItemID item{};
};

class IngredientContentLoopVertical : public ContentLoopVertical<Manager::ItemID, IngredientContent> {};

class PartyCookingController : public SingletonComponent<PartyCookingController> {
 public:
  using Chosen = std::map<Manager::ItemID, int>;  // how many of each ingredient; contains no zeros

  void OnStart() override { StartTask(Open()); }

  // ---- called by the ingredients' rows
  int CountOfIngredient(Manager::ItemID item) const {
    return ingredientDic.contains(item) ? ingredientDic.at(item) : 0;
  }
  Cauldron Pot() const;
  void SetIngredients(Manager::ItemID item, int count);  // limited to what the player holds
  void OpenConfirmWindow();                              // offers to buy a cauldron if the player has none

  static void Describe(Description& d);

 private:
  Task<> Open();
  void UpdateUi();
  void OnFoodstuffTab(int taste);
  void OnStartButton();
  Task<> Start();
  void OnResetButton();
  void OpenCookwareBuyConfirmWindow();
  void OnHelpButton();
  void Close();
  Task<> ServeDish();

  Ref<IngredientContentLoopVertical> contentLoop;
  std::vector<Ref<Z8TabButton>> tabButtons;
  Ref<Object> winParentRect, startEffect, finishEffect, cookingPanel, buyPanel, cauldronImage, gaugeMaxObj;
  Ref<Image> startButton, gaugeImage, iconImage, finishedDish;
  Ref<DishShine> finishShine;
  Ref<Text> servingsCountText, endTimeText, enduranceValueText, costText, resetTimeText;

  Chosen ingredientDic;
  bool isStarting = false;
};

}  // namespace Cooking
