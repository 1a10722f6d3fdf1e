// The window that sells the cauldron for party cooking. The number that a player can buy is limited per month.
#pragma once

#include "framework/windows/passing_window.h"
#include "util/ids.h"

class Image;
class Text;

namespace Cooking {

class CookwareBuyConfirmWindow : public PassingWindow {
 public:
  void Init(Manager::ItemID itemId, Callback<> onBought);
  static void Describe(Description& d);

 private:
  void OnOkButton();
  void OnIcon();
  Task<> Buy();

  Ref<Image> okButton, iconImage;
  Ref<Text> priceText, heldText, leftText, itemNameText, infoText, limitText;
  Manager::ItemID cookware{};
  Callback<> bought;
  Work buying;
};

}  // namespace Cooking
