// SelectFoodItemView: the panel on which the player chooses which of the event's foods the beast gets. The choice is
// stored.
#pragma once

#include "engine/event.h"
#include "util/ids.h"

class Image;
class Text;

namespace CaulisEvent {

enum class SelectFoodItemState { CanChangeItem, PleaseSelectItem, ShortageItem, None };
// sufficing: the number of food kinds of which the player has enough.
SelectFoodItemState FoodStateOf(int sufficing, bool isChosen);

class SelectFoodItemContent : public Component {
 public:
  void Show(Manager::ItemID item, bool isSelected);  // with the number that the player holds
  void Choose();
  static void Describe(Description& d);
  Event<> onChosen;
  Manager::ItemID FoodItemId{};

 private:
  Ref<Image> _foodIconImage;
  Ref<Object> _notAvailableImage, _selectingObject;
  Ref<Text> _countText;
};

class SelectFoodItemView : public Component {
 public:
  void Initialize();  // selects the food that was chosen last
  void Refresh();     // updates the counts, and deselects the chosen food if too little of it is left
  Manager::ItemID SelectedFoodItemId() const { return selected; }
  bool HasEnough() const;  // whether there is enough of at least one food
  static void Describe(Description& d);
  Event<> onChanged;

 private:
  void Select(Manager::ItemID item);

  std::vector<Ref<SelectFoodItemContent>> _foodItemContents;
  Ref<Object> _canChangeItemTextObj, _chooseItemTextObj, _shortageItemTextObj, _selectableFrameObj;
  std::vector<Manager::ItemID> items;
  Manager::ItemID selected{};
};

}  // namespace CaulisEvent
