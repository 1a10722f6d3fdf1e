// The kitchen's ingredients: the tabs of tastes, the list, and the five slots.
#include "cooking/common/pictures.h"
#include "cooking/kitchen/cooking_top_controller.h"
#include "cooking/kitchen/get_stuff_window.h"
#include "cooking/kitchen/stuff_controller.h"
#include "cooking/kitchen/stuffs_of_taste.h"
#include "cooking/recipes/recipe_list_window.h"
#include "data/items/item_tables.h"
#include "data/items/my_item.h"
#include "data/master/server_now.h"
#include "engine/draw/image.h"
#include "engine/draw/sprite.h"
#include "engine/widgets/canvas_group.h"
#include "framework/controls/usable.h"
#include "framework/controls/z8_tab_button.h"
#include "framework/objects.h"
#include "framework/windows/dialog.h"
#include "tutorial/mini_tutorial_controller.h"

using namespace Manager;

namespace Cooking {

using Top = CookingTopController;

// Goes through the items of type cook and keeps those that have started, have this taste and are
// offered. Ingredients that the player has run out of stay in the list, except birthday ones.
std::vector<ItemID> StuffsOf(Taste taste) {
  const CookingIngredientTable& table = *Store().cookingIngredientTable;
  std::vector<ItemID> items;
  for (const ItemTable::Info& item : Store().item_table->GetItemsbyType(ItemType::cook)) {
    const CookingIngredientTable::Info& info = table.GetInfo(item.id);
    // Lists a birthday ingredient only if the player has some, as most birthdays are far away.
    const bool isOffered = info.birthday_chara_id == CharaId() || Held(item.id) > 0;
    if (item.start <= ServerNow() && info.taste == taste && isOffered) items.push_back(item.id);
  }
  // Orders by ingredient_no; being stable, the sort leaves equal numbers in the item table's
  // order.
  std::ranges::stable_sort(items, {}, [&](ItemID id) { return table.GetInfo(id).ingredient_no; });
  return items;
}

// Ingredients in the slots are still held until the dish is made, so they are subtracted here:
// with 3 held and 2 in slots, 1 is shown.
int Top::GetShowStuffCount(ItemID item) const { return Held(item) - CountOf(foodstuffList, item); }

void Top::OnTabButton(int tab) {
  // The exchange saves the new tab and returns the old one, so tapping the current tab doesn't
  // rebuild the list. Tabs are numbered like Taste, from 1, while tasteTab starts at 0: tab 1
  // selects tasteTab[0] and lists Taste(1).
  if (std::exchange(saveTabId, tab) != tab) {
    SelectTab(tasteTab, tab - 1);
    CreateFoodstuffView(StuffsOf(Taste(tab)));
  }
  // Outside the condition, so that the tutorial's step goes on even if the requested tab was
  // already selected.
  MiniTutorialController::SkipIfRunning();
}

// Reuses the icons of the previous tab.
void Top::CreateFoodstuffView(const std::vector<ItemID>& items) {
  const auto choose = [this](ItemID item) { SetFoodstuff(item); };
  const auto guideOn = [this] {
    if (NeedsTutorial()) OpenTutorial3();
  };
  const auto describe = [this, guideOn](ItemID item) { OpenStuffDetail(item, {*this, guideOn}); };
  // The number of icons only grows. After a tab with 8 ingredients, one with 5 refills the first
  // five icons and hides the other three. The callbacks are set once, as they receive the
  // ingredient at each tap.
  while (stuffs.size() < items.size()) {
    auto& view = Instantiate<StuffController>(contents.Get());
    view.Init({*this, choose}, {*this, describe});
    stuffs.emplace_back(view);
  }
  for (size_t i = 0; i < stuffs.size(); ++i) {
    stuffs[i]->object.SetActive(i < items.size());
    if (i < items.size()) stuffs[i]->object.SetName(fmt::format("Stuff{}", int(items[i])));
    if (i < items.size()) stuffs[i]->SetItemInfo(items[i], GetShowStuffCount(items[i]), false);
  }
  // Needed after the refill, because SetItemInfo doesn't touch the mask and a reused icon would
  // keep the grey state of its former ingredient.
  RefreshStuffList();
}

// Puts the ingredient into the first empty slot and does nothing if all are taken. It doesn't
// check the count or MayJoin; for taps the grey mask does that.
void Top::SetFoodstuff(ItemID item) {
  // In this part of the tutorial the player should hold the ingredient, so a short tap has no
  // effect.
  if (tutorialStatus == TutorialStatus::TasteChange) return;
  if (tutorialStatus == TutorialStatus::StuffSelect) MiniTutorialController::SkipIfRunning();
  const auto free = std::ranges::find(foodstuffList, noStuff);
  if (free == foodstuffList.end()) return;
  *free = item;
  Image& picture = *setStuff[size_t(free - foodstuffList.begin())];
  picture.object.SetActive(true);
  ShowItem(picture, item);
  RefreshStuffList();
}

// Empties one slot without moving the others, so a gap can arise, which the next SetFoodstuff
// fills first. It is blocked while the tutorial has the player add ingredients.
void Top::OnSetStuff(int slot) {
  if (tutorialStatus == TutorialStatus::StuffSelect) return;
  foodstuffList[size_t(slot)] = noStuff;
  setStuff[size_t(slot)]->object.SetActive(false);
  RefreshStuffList();
}

void Top::OnResetButton() {
  if (tutorialStatus != TutorialStatus::None) return;
  for (int slot = 0; slot < int(maxStuff); ++slot) OnSetStuff(slot);
}

// Replaces the contents of the slots with a whole list, for instance that of a recipe; items
// beyond the number of slots are dropped by SetFoodstuff.
void Top::SetFoodstuffList(std::vector<ItemID> items) {
  if (openedRecipeWindow) openedRecipeWindow->OnCloseButton();
  // Has to come before the next two steps: OnResetButton returns early in any other status, and
  // SetFoodstuff does so in TasteChange.
  tutorialStatus = TutorialStatus::None;
  OnResetButton();
  for (const ItemID item : items) SetFoodstuff(item);
  if (NeedsTutorial()) OpenTutorial2();
}

// Must run after each change to foodstuffList, as one choice alters the counts and can forbid or
// allow other ingredients.
void Top::RefreshStuffList() {
  Dim(*startCookingButtonTrans->Get<Image>(), foodstuffList == Stuffs{});
  for (const auto& view : stuffs) {
    // Hidden icons still carry the ingredient of an earlier tab and needn't be updated.
    if (!view->object.IsActiveSelf()) continue;
    const ItemID item = view->GetItemId();
    const int count = GetShowStuffCount(item);
    view->SetCount(count);
    // Grey means either that none is left or that MayJoin refuses it beside the present choice,
    // which also depends on the selected character.
    view->GrayOut(count == 0 || !MayJoin(*Store().cookingIngredientTable, foodstuffList, item, selectedCharaId));
  }
}

void Top::ShowNoStuff() {
  // Stops the fade of an earlier call, which would otherwise go on dimming the text and hide it in
  // the middle of the new display. The text then stays for 3 seconds and fades in half a second.
  KillTweensOf(*NotStuffText);
  NotStuffText->object.SetActive(true);
  NotStuffText->SetAlpha(1);
  FadeTo(*NotStuffText, 0, 0.5).SetDelay(3).OnComplete([this] { NotStuffText->object.SetActive(false); });
}

void Top::OpenStuffDetail(ItemID item, Callback<> onClose) {
  // A long tap here would cover the icon that the tutorial wants tapped.
  if (tutorialStatus == TutorialStatus::StuffSelect) return;
  Instantiate<StuffDescriptionWindow>(windows.Get())
      .Init(
          item, GetShowStuffCount(item),
          {*this, [this](ItemID id, bool hasSource, Callback<> reopen) { OpenGetStuffSelect(id, hasSource, reopen); }},
          std::move(onClose));
}

void Top::OpenGetStuffSelect(ItemID item, bool hasSource, Callback<> onClose) {
  // Both ways receive onClose, so the player returns to the description from the notice as well as
  // from the list.
  if (!hasSource) return Dialog::Notice("入手不可", "現在入手可能な方法が\nありません", onClose).Show();
  Instantiate<GetStuffSelectWindow>(windows.Get()).Init(item, std::move(onClose));
}

// ---- when the minigame begins

Tween Top::GatherStuffs() {
  constexpr double flight = 0.9;
  const Sequence all(*this);
  // The fade isn't joined to the sequence, so a caller waiting for the returned tween waits for
  // the flights. At 0.6 it is over before their 0.9.
  FadeTo(*mahoujinImg->Get<Image>(), 0, 0.6);
  for (const auto& picture : setStuff)
    if (picture->object.IsActiveSelf())
      all.Join(MoveWorldTo(picture->object, mahoujinImg->WorldPosition(), flight).SetEase(Ease::InCubic));
  return all;
}

// Tools count from 1 and the effects from 0, so tool 1 shows setEffects[0].
void Top::ShowSetEffect(Cooktool tool) { ShowOnly(setEffects, int(tool) - 1); }

// Changes only the pictures and keeps foodstuffList, so the choice can be shown again; empty slots
// stay hidden in either case.
void Top::SetStuffsShown(bool isShown) {
  for (size_t i = 0; i < setStuff.size(); ++i) setStuff[i]->object.SetActive(isShown && foodstuffList[i] != noStuff);
}

}  // namespace Cooking
