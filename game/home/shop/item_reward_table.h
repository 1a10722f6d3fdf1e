// ItemRewardTable: a row that shows how many of an item the player holds now, and how many they will have after the
// planned action.
#pragma once

#include "engine/component.h"
#include "util/ids.h"

class Image;
class Text;

class ItemRewardTable : public Component {
 public:
  void SetRewardItemTable(Manager::ItemID id, int add_value);  // add_value: the change per unit; negative for a price
  // select_count: the number of units. isAfterNumPositive: shows 0 instead of a negative result.
  void ChangeRewardItemNum(int select_count, bool isAfterNumPositive);
  bool IsAfterNumMinus() const { return After() < 0; }  // whether the real result is negative, even if the row shows 0
  void WideFramePosition();                             // moves the two numbers apart, for a row with a wide frame

  // For amounts that aren't the number of an item.
  void SetLabel(std::string text);
  void ShowIcon(Manager::ItemID id);
  void Show(int64_t before, int64_t after);

  static void Describe(Description& d);

 private:
  int64_t After() const { return actual_posses_count + int64_t(selectCount) * add_value; }

  Ref<Image> item_icon;
  Ref<Text> label, before_num, after_num;
  int add_value = 0, actual_posses_count = 0, selectCount = 0;
};
