// The windows of item synthesis, and the animation that reveals its results.
#pragma once

#include "room/synthesis/synthesis_rules.h"

class CanvasGroup;
class Z8Window;

namespace Home {

class TimeShorteningConfirmWindow : public Component {
 public:
  void Init(TimeSpan remaining, Callback<Manager::ItemID> callback);  // callback receives the item to spend
  static void Describe(Description& d);

 private:
  void OnOKButton();
  void OnCancelButton();
  void OpenTransactionWebview();

  Ref<Z8Window> z8Window;
  Ref<Object> windowRect, iconParent, manaIshiCountObj;
  Ref<Text> descriptionText, beforeTimeText, afterTimeText;
  std::array<Ref<Text>, 3> beforeCounts, afterCounts;  // for the total, free stones and paid stones
  Manager::ItemID useItemID{};
  Callback<Manager::ItemID> confirmed;
};

// Tells the player that they have too few mana stones, and offers the shop.
class NoManaIshiConfirmWindow : public Component {
 public:
  void Init(int useCount);  // useCount: the number of stones needed
  static void Describe(Description& d);

 private:
  void GoToShop();
  void Close();

  Ref<Z8Window> z8Window;
  Ref<Text> descriptionText, myItemCountText, manaIshiCountText, useCountText;
};

// Shows smoke, out of which one to three items appear in a row.
class SynthesisFinishAnimationController : public Component {
 public:
  Task<> Play(std::vector<Manager::ItemID> items);  // fades out by itself afterwards
  static void Describe(Description& d);

 private:
  Task<> Reveal(Manager::ItemID item, int index, int count);

  Ref<CanvasGroup> thisCanvas;
  Ref<Object> rareGlitter, burst, rarityHalo;
};

class GetSynthesisItemSlot : public Component {
 public:
  void Init(const Manager::SynthesisResultItemInfo::Info& info);
  static void Describe(Description& d);

 private:
  Ref<Object> iconParent, omakeObj;
  Ref<Text> itemNameText;
};

// Lists the results that are in the store.
class ItemSynthesisResultWindow : public Component {
 public:
  void Init(Callback<> callback);
  static void Describe(Description& d);

 private:
  void OnOKButton();

  Ref<Z8Window> z8Window;
  Ref<Object> frame, slotParent;
  Callback<> closeCallback;
};

}  // namespace Home
