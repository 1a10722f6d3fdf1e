// The list of the player's items in the menu, and the two windows that describe a single item.
#pragma once

#include "framework/windows/home_game_window.h"
#include "home/shop/shop_widgets.h"

class Z8TabButton;
namespace Manager {
enum class ItemTab : int32_t;
enum class ItemUseCode : int32_t;
}  // namespace Manager

class RewardItem_Data : public Component {
 public:
  void Init(Manager::ItemID id, int count, Object& tra);  // tra: the parent of the window that a tap opens
  static void Describe(Description& d);

 private:
  void Details_Button();

  Ref<Shop::ProductIcon> icon;
  Ref<Image> Count_frame_Image;
  Ref<Text> text, itemName, Item_Use_LimitObj;
  Ref<Object> DescriptionWin_tra;
  Manager::ItemID iD{};
};

class ItemWin : public HomeGameWindow {
 public:
  void OnTabButton(int tabId);
  static void Describe(Description& d);

 private:
  void Init() override;
  void ShowHeld();
  void OnIndoorTrainiingButton();

  std::vector<Ref<Z8TabButton>> tabImages;
  Ref<Object> rows, emptyNotice, tra, indoorTrainingButton, indoorTrainingButtonMask, scrollRectTrans;
  std::vector<Ref<RewardItem_Data>> Reward_Item_List;  // reused when the tab changes
  int activeTabId = -1;
};

// Describes an item. Its button leads to the place where the item is used.
class ItemDescription : public Shop::ChoiceWindow {
 public:
  enum class windowType { caulis, other };  // caulis: the window has no button that leads elsewhere

  void Init(Manager::ItemID itemId, windowType type);
  static void Describe(Description& d);

 private:
  bool CheckEventOpen() const;
  void SceneSelectButton();
  void UseForRecovery();

  Ref<Shop::ProductIcon> icon;
  Ref<Text> itemNameText, description, limitObjText, useButtonText;
  Ref<Z8Button> useButton;
  Ref<Object> closeButton;
  Asset<Sprite> pinkButtonSprite;
  Manager::ItemID _itemId{};
  Manager::ItemUseCode useCode{};
};

// Describes an item. It can open above any scene, with DataManager::OpenItemInfo.
class ItemShosaiWin : public Shop::ChoiceWindow {
 public:
  void Init(Manager::ItemID id);
  static void Describe(Description& d);

 private:
  Ref<Shop::ProductIcon> icon;
  Ref<Text> item_name, description;
};
