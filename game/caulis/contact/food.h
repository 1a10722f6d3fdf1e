// SelectFoodItemView: the event's food, of which the player chooses what the beast gets. The choice is remembered.
#pragma once

#include "engine/event.h"
#include "util/ids.h"

class Image;
class Text;

namespace CaulisEvent {

enum class SelectFoodItemState { CanChangeItem, PleaseSelectItem, ShortageItem, None };
SelectFoodItemState FoodStateOf(int sufficing, bool isChosen);  // sufficing: kinds of which there is enough

class SelectFoodItemContent : public Component {
 public:
  void Show(Manager::ItemID item, bool isSelected);  // as many as the player holds now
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
  void Initialize();  // with the food that was chosen last
  void Refresh();     // forgets the choice when too little of it is left
  Manager::ItemID SelectedFoodItemId() const { return selected; }
  bool HasEnough() const;  // of any food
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
