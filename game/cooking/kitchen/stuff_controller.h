// StuffController: one ingredient: its picture on a plate, how many are left, and marks. StuffDescriptionWindow tells
// more of it.
#pragma once

#include "data/cooking/cooking_types.h"
#include "framework/windows/passing_window.h"

class Image;
class Text;

namespace Cooking {

class StuffController : public Component {
 public:
  // Either may be empty. The long one isn't called for an empty slot.
  void Init(Callback<Manager::ItemID> tap, Callback<Manager::ItemID> longTap);
  void SetItemInfo(Manager::ItemID id, int count, bool showAlert);
  void SetCount(int count);
  void GrayOut(bool isGray);  // then taps are ignored, but not long ones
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
  // onSources gets whether there are any; the window comes back when what it opens has been closed.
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
