// StuffController: the icon of an ingredient (called "stuff" in this folder), on a plate, with the number left and its
// marks. StuffDescriptionWindow describes it.
#pragma once

#include "data/cooking/cooking_types.h"
#include "framework/windows/passing_window.h"

class Image;
class Text;

namespace Cooking {

class StuffController : public Component {
 public:
  // Either callback may be empty. longTap isn't called for an empty slot.
  void Init(Callback<Manager::ItemID> tap, Callback<Manager::ItemID> longTap);
  void SetItemInfo(Manager::ItemID id, int count, bool showAlert);  // showAlert: marks the ingredient if the count is 0
  void SetCount(int count);
  void GrayOut(bool isGray);  // a greyed icon ignores taps, but not long ones
  void FrameActive(bool active) { frameImage->SetActive(active); }
  void NonSetStuff();  // shows an empty slot
  Manager::ItemID GetItemId() const { return saveItemID; }

  void OnTap();
  void OnLongTap();
  static void Describe(Description& d);

 private:
  Ref<Image> bgImage, iconImage, eventIconImage;
  Ref<Object> frameImage, alertIconImage, offObj, mask;
  Ref<Text> countText;
  Manager::ItemID saveItemID{};
  Callback<Manager::ItemID> tapCallback, longTapCallback;
};

class StuffDescriptionWindow : public PassingWindow {
 public:
  // Called when the player asks where to get the ingredient. The bool says whether there is such a place; the callback
  // reopens this window.
  using OnSources = Callback<Manager::ItemID, bool, Callback<>>;
  void Init(Manager::ItemID id, int count, OnSources onSources, Callback<> onClose);
  void OnObtainButton();
  static void Describe(Description& d);

 private:
  void OnClosing() override;
  void OpenTutorial();

  Ref<Image> frameImage, itemImage;
  Ref<Text> itemNameText, itemCountText, descriptionText;
  Ref<Object> closeButtonRect;
  Ref<Image> obtainButton;
  Manager::ItemID saveItemId{};
  bool isGet = false;
  OnSources getStuffCallback;
  Callback<> closeCallback;
};

}  // namespace Cooking
