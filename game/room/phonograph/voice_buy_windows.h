// The windows in which the player unlocks voices with tickets: a single voice, or a pack of voices from the item shop.
#pragma once

#include "data/shops/item_shop.h"
#include "engine/component.h"
#include "framework/windows/passing_window.h"

class PhonographPackVoiceContentLoopVertical;
class Z8Window;

class VoiceBuyWindow : public PassingWindow {
 public:
  void Init(Manager::PhonographId id, Callback<> callback);  // the callback runs when the voice has been unlocked
  static void Describe(Description& d);

 private:
  void OnOkButto();

  Ref<Object> itemParent, offer, shortage;
  Ref<Text> titleText, confirmText, detailText;
  Manager::PhonographId id{};
  Callback<> callback;
};

class PackVoiceBuyWindow : public Component {
 public:
  // id: any voice of the pack. isItemShop: the window was opened in the item shop, so the dialog after the purchase
  // also leads to the phonograph. apiCallback runs when the player has closed that dialog, closeCallback whenever this
  // window has closed.
  void Init(Manager::PhonographId id, bool isItemShop, Callback<> apiCallback, Callback<> closeCallback);
  static void Describe(Description& d);

 private:
  void OnOkButto();
  void OnBought();
  void Close();

  Ref<Z8Window> window;
  Ref<PhonographPackVoiceContentLoopVertical> contentLoop;
  Ref<Image> itemIcon, ticketImage;
  Ref<Text> titleText, priceText, detailText;
  Ref<Object> okButtonMask;
  Manager::ItemShopTable::Info set;
  bool isItemShop = false;
  Callback<> apiCallback, closeCallback;
};
