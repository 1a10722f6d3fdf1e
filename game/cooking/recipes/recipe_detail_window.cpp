/*
 * Shows one dish in one taste and carries its ingredients over to the kitchen. Init fills in the
 * texts and pictures, and ShowIngredients builds the row from the required ingredients and those
 * used last time. That row is kept, because OnMakeRecipeButton later puts the same items into the
 * kitchen's slots as far as the player holds them. Closing with the close button runs the caller's
 * callback, while making the recipe doesn't.
 */
#include "cooking/recipes/recipe_detail_window.h"

#include "cooking/common/face_row.h"
#include "cooking/common/guide.h"
#include "cooking/common/pictures.h"
#include "cooking/kitchen/cooking_top_controller.h"
#include "cooking/kitchen/stuff_controller.h"
#include "data/cooking/cooking_tables.h"
#include "data/items/my_item.h"
#include "engine/draw/image.h"
#include "engine/draw/sprite.h"
#include "engine/text/text.h"
#include "framework/windows/z8_window.h"
#include "tutorial/mini_tutorial_controller.h"

using namespace Manager;

namespace Cooking {

using Window = RecipeDetailWindow;

static CookingTopController& Top() { return *CookingTopController::Instance(); }

// Required items come first, and last time's items follow without repeating them. Each required
// item cancels only one equal item: required A, B and last A, A, C give A, B, A, C, because the
// second A was an extra one.
RecipeRow CombineIngredients(const std::vector<ItemID>& required, const std::vector<ItemID>& last) {
  RecipeRow row{.items = required, .required = required.size()};
  // A copy to cross off from, since row.items must keep the required items.
  std::vector<ItemID> shown = required;
  for (const ItemID item : last) {
    if (row.items.size() >= maxStuff) break;
    if (const auto found = std::ranges::find(shown, item); found != shown.end())
      shown.erase(found);
    else
      row.items.push_back(item);
  }
  return row;
}

void Window::Init(FoodId food, Taste taste, Callback<> onClose) {
  // The food and taste must be stored before ShowIngredients, which reads them from the fields.
  saveFoodId = food;
  saveTaste = taste;
  closeCallback = std::move(onClose);
  const CookingFoodBasicTable::Info& dish = Store().cookingFoodBasicTable->GetInfo(food);
  bgImage->SetSprite(PlateOf(taste));
  ShowFood(*iconImage, food);
  titleText->SetText(Store().cookingFoodTable->GetInfo(food, taste).name);
  descriptionText->SetText(dish.description);
  cookwareText->SetText(std::string(NameOf(dish.tool)));
  toolImage->SetSprite(IconOf(dish.tool));
  // For the basic taste the heading mentions only the recipe; for others it adds last time's
  // combination to the dish's name.
  lastCombiText->SetText(taste == Taste::Basic ? "レシピ" : dish.name + "レシピと、前回の組み合わせ");
  ShowIngredients();
  faces->Show(FacesOf(food, taste));
  window->Open([this] {
    if (Kitchen().cooking_data.NeedTutorial()) OpenTutorial();
  });
}

// Adds new icons without removing earlier ones, so it is meant to run once per window.
void Window::ShowIngredients() {
  const bool isReleased = Kitchen().IsReleasedRecipe(saveFoodId);
  row = CombineIngredients(
      isReleased ? Store().cooking_ingredient_terms_table->Required(saveFoodId) : std::vector<ItemID>(),
      Kitchen().GetCookedRecipeInfo(saveFoodId, saveTaste).last_ingredients);
  for (size_t i = 0; i < maxStuff; ++i) {
    auto& icon = Instantiate<StuffController>(lastCombiContent.Get());
    // Slots beyond the row still get an icon, an empty one, so the number of slots shown stays the
    // same for every dish.
    if (i >= row.items.size()) {
      icon.NonSetStuff();
      continue;
    }
    icon.Init(
        [](ItemID item) { Top().OpenStuffDetail(item, {}); },
        [](ItemID item) { Top().OpenGetStuffSelect(item, Kitchen().GetIngredientPlaces(item).ExistsDrop(), {}); });
    icon.SetItemInfo(row.items[i], Top().GetShowStuffCount(row.items[i]), true);
    // The required items stand at the front, so comparing the position is enough: with 2 required,
    // icons 0 and 1 are framed.
    icon.FrameActive(i < row.required);
  }
}

// Fills the kitchen's slots with the ingredients. Leaves out those that the player lacks; the kitchen then says so.
void Window::OnMakeRecipeButton() {
  const CookingFoodBasicTable::Info& dish = Store().cookingFoodBasicTable->GetInfo(saveFoodId);
  // A dish that goes with all tools leaves the player's current cookware as it is.
  if (dish.tool != Cooktool::All) Top().OnChangeCookware(int(dish.tool));
  std::vector<ItemID> items;
  for (const ItemID item : row.items) {
    // Counts the copies taken so far, so a repeated item needs enough stock. If an item occurs
    // twice and one is held, the first is taken (0 >= 1 is false) and the second is left out (1 >=
    // 1).
    if (std::ranges::count(items, item) >= Held(item)) continue;
    items.push_back(item);
    const CharaId birthday = Store().cookingIngredientTable->GetInfo(item).birthday_chara_id;
    // If several ingredients belong to characters, SetCharacter is called for each in the row's
    // order.
    if (birthday != CharaId()) Top().SetCharacter(birthday);
  }
  Top().SetFoodstuffList(items);
  if (items.size() < row.items.size()) Top().ShowNoStuff();
  // Doesn't run closeCallback: the recipe list uses it to open itself again, but here the player
  // goes on to the kitchen.
  Close();
}

void Window::OnCloseButton() {
  closeCallback();
  Close();
}

void Window::OpenTutorial() {
  const auto& guide = MiniTutorialController::Instance();
  // Without a tutorial controller, the window works normally and shows no guide.
  if (!guide) return;
  guide->AddInfo({{.serifu = "これはコールスローを作るために\n必要な材料と調理器具じゃ。",
                   .mini_pos = {-200, -590},
                   .serifu_pos_ref = PosRef::up,
                   .highlight_images = {lastCombinationTrans, cookwareObjTrans},
                   .return_all_images = true},
                  {.serifu = "準備が整ったところで、\nさあレッツクッキング！",
                   .mini_pos = {-92, -537},
                   .arrow_pos = PointOver(*makeRecipeButtonTrans),
                   .arrow_pos_ref = PosRef::down,
                   .serifu_pos_ref = PosRef::up,
                   .highlight_images = {makeRecipeButtonTrans},
                   .return_all_images = true,
                   .restrict_tap_highlight = true}});
  MiniTutorialController::SkipIfRunning();
}

void Window::Describe(Description& d) {
  using T = Window;
  PassingWindow::Describe(d);
  d.Members<&T::bgImage, &T::iconImage, &T::toolImage, &T::titleText, &T::descriptionText, &T::lastCombiText,
            &T::cookwareText, &T::lastCombiContent, &T::makeRecipeButtonTrans, &T::lastCombinationTrans,
            &T::cookwareObjTrans, &T::faces, &T::OnMakeRecipeButton, &T::OnCloseButton>();
}

}  // namespace Cooking
