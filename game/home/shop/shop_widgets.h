// What the windows of all shops share. Their templates are in shop_widgets.ui.
#pragma once

#include "data/data_manager.h"
#include "home/shop/shop_rules.h"
#include "popup/windows/popup_window.h"
#include "resources/mana_stones.h"

class Image;
class Text;
class Z8Button;

namespace Shop {

using Manager::Store;
const std::string& ItemName(Manager::ItemID id);
const std::vector<Manager::RewardInfo>& RewardsOf(Manager::RewardGroupId group);
// If the group is empty, returns a reward without a type.
Manager::RewardInfo FirstRewardOf(Manager::RewardGroupId group);

void ShowItemIcon(Image& image, Manager::ItemID id);

// The picture of a product. For an item, the frame behind it shows the rarity.
class ProductIcon : public Component {
 public:
  void Show(std::string_view sprite, std::string_view frameSprite = {});
  void Show(const Manager::RewardInfo& reward);
  void ShowItem(Manager::ItemID id);

  static void Describe(Description& d);

 private:
  Ref<Image> frame, picture;
};

// The base class of windows that ask for a single choice and are destroyed when they close.
class ChoiceWindow : public PopupWindow {
 public:
  void OnTransactionButton() { Util::OpenLegalNotice(); }
  static void Describe(Description& d);

 protected:
  void Open() { PopupWindow::Open({}, CallsBack::WhenClosed); }
};

// The banner of an archive shop or of a series of voices. It is covered if the player owns everything there.
class CollectionBanner : public Component {
 public:
  void Init(Callback<> action, std::string_view bannerName, bool allComp);
  static void Describe(Description& d);

 private:
  Ref<Z8Button> shopBannerButton;
  Ref<Object> mask;
};

}  // namespace Shop
