// The screens of item synthesis: the overview with three slots, and the choice of materials for a slot.
#pragma once

#include "engine/answer.h"
#include "room/synthesis/synthesis_rules.h"

class CanvasGroup;

namespace Home {

class IndoorTrainingPlaceController;
class WorkshopShelf;

// One of the five places for materials.
class SynthesisItem : public Component {
 public:
  void SetIcon(Manager::ItemID itemID);
  void SwitchHazusuObj(bool active) { hazusuObj->SetActive(active); }  // the mark that says that a tap removes the item
  static void Describe(Description& d);

 private:
  Ref<Image> iconFrameImg, iconImg;
  Ref<Object> hazusuObj;
};

class ItemSynthesisSelectController : public Component {
 public:
  // Ends when the screen has faded out, because the player has gone back or has started the synthesis.
  Task<> Visit(Ref<IndoorTrainingPlaceController> within, int slot_id);
  static void Describe(Description& d);

 private:
  void InitShelf();
  void RefreshItemList();
  void OnSetItem(int index);
  void OnResetButton();
  void OnAutoSelectButton();
  void OnTimeShorteringButton();
  void SwitchTimeShorteringButton(Manager::ItemID itemID);
  bool CanStart() const;
  void OnSynthesisButton() { StartTask(Start()); }
  Task<> Start();
  Task<> PlayStart();
  void OpenTutorial1();
  void OpenTutorial2();

  Ref<CanvasGroup> thisCanvas;
  Ref<WorkshopShelf> shelf;
  std::vector<Ref<SynthesisItem>> setItems;
  Ref<Object> selectItemsRect, selectingFrame, nabeRect, itemSetEffectParticle, itemAfterSetEffectParticle;
  Ref<Image> synthesisButton, timeShorteringButton, miniItemIconImg;
  Ref<Text> enText, useEnText, useTimeItemCount;
  std::array<Asset<Sprite>, 2> timeShorteringButtonSprites;

  Ref<IndoorTrainingPlaceController> place;
  SynthesisPlaces places;
  int saveSlotId = 0;
  Manager::ItemID useTimeShortItem = Manager::ItemID::none;
  Signal done;
};

class ItemSynthesisTopController;

// One of the three slots, each with its own synthesis. It follows the state in the store, and the time.
class ItemSynthesisSlot : public Component {
 public:
  Manager::SynthesisStatus Status() const;  // Complete as soon as the time is over, before the server says so
  TimeSpan Remaining() const;
  void SwitchSlotUI();
  void OnUpdate() override;
  static void Describe(Description& d);

  int saveSlotId = 0;

 private:
  void SelectSlot();
  void OnShortTime();

  Ref<Object> beforeSynthesisObj, synthesizeingObj, completeObj;
  Ref<Text> slotTitleText, remainingTimeText;
  int64_t shownSecond = 0;
  friend class ItemSynthesisTopController;
  Ref<ItemSynthesisTopController> top;
};

class ItemSynthesisTopController : public Component {
 public:
  // Ends when the player has gone back and the screen has faded out.
  Task<> Visit(Ref<IndoorTrainingPlaceController> within);
  static void Describe(Description& d);

 private:
  friend class ItemSynthesisSlot;
  Task<> ShowItemSynthesisTop();
  Task<> ShowItemSynthesisSelect(int slot_id);
  Task<> StartSynthesisFinishEffect(int slot_id);
  void OpenTimeShorteringWindow(int slot_id);
  Task<> ResetSlot(int slot_id, Manager::ItemID item);
  void OpenTutorial();

  Ref<CanvasGroup> thisCanvas;
  std::vector<Ref<ItemSynthesisSlot>> slotArray;
  Ref<IndoorTrainingPlaceController> place;
  Signal left;
};

}  // namespace Home
