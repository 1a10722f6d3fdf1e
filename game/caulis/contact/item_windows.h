// The windows in which items give contact points back, or make the beast hungry again.
#pragma once

#include "data/items/item_tables.h"
#include "engine/event.h"
#include "framework/windows/passing_window.h"

class Image;
class PresentItem;
class Text;

namespace CaulisEvent {

// How many of an item can be used at once: only the last one may do more than is needed.
struct ItemUse {
  int held = 0, each = 0;
  int needed = 0;
  int count = 1;

  bool MayAddOne() const { return count < held && each * count < needed; }
  int Gain() const { return each * count; }
};

// Asks how many of an item to use, and shows what came of it.
class UseBeastItemWindow : public PassingWindow {
 public:
  void Open(Manager::ItemID id, Callback<> onCancelled = {});
  void ChangeCount(int by);
  void Use();
  static void Describe(Description& d);

 protected:
  virtual int Needed() const = 0;      // now: the clock lowers it
  virtual int ShownValue() const = 0;  // what the item changes, as the player sees it
  virtual std::string Question(const std::string& itemName, const ItemUse& plan) const = 0;
  virtual std::string Success(int gain) const = 0;
  virtual void Refuse() const = 0;  // says why it can't be used now
  virtual Task<bool> Request(Manager::ItemID id, int count) = 0;

 private:
  void OnClosed() override;
  void Show(int valueAfter, int heldAfter);
  Task<> UseAndShowResult();

  Ref<PresentItem> itemIcon;
  Ref<Text> noteText;  // until when it can be used, or what it is
  Ref<Text> titleText, messageText, countText, valueBefore, valueAfter, heldNameText, heldBefore, heldAfter;
  Ref<Object> choice, result;  // what belongs to the question, and to the answer
  Ref<Image> plus, minus;

  Manager::ItemTable::Info item;
  ItemUse plan;
  int value = 0;  // when the window was opened
  Callback<> onCancelled;
  bool isUsed = false;
};

class ContactPointRecoveryConfirmView : public UseBeastItemWindow {
  int Needed() const override;
  int ShownValue() const override;
  std::string Question(const std::string& itemName, const ItemUse& plan) const override;
  std::string Success(int gain) const override;
  void Refuse() const override;
  Task<bool> Request(Manager::ItemID id, int count) override;
};

class ResetSatietyDegreeConfirmView : public UseBeastItemWindow {
  int Needed() const override;
  int ShownValue() const override;  // how often it can still be fed
  std::string Question(const std::string& itemName, const ItemUse& plan) const override;
  std::string Success(int gain) const override;
  void Refuse() const override;
  Task<bool> Request(Manager::ItemID id, int count) override;
};

class ContactPointRecoveryItemContent : public Component {
 public:
  void SetInformation(Manager::ItemID id);
  void Use() { onUse.Raise(); }
  static void Describe(Description& d);
  Event<> onUse;

 private:
  Ref<PresentItem> _itemIcon;
  Ref<Text> _itemNameText, _effectDescriptionText, _expiryDateText, _possessionCountText;
  Ref<Image> _useButton;
};

// The items that give contact points back, those that end soonest first.
class ContactPointRecoverySelectItemView : public PassingWindow {
 public:
  void Open();
  static void Describe(Description& d);

 private:
  void OnClosed() override;

  Ref<Object> rows;
  Manager::ItemID chosen = Manager::ItemID::none;
};

// ---- the ways in: these say why nothing can be used, if so

void OpenContactPointRecovery(Object& parent);
void OpenResetSatietyDegree(Object& parent);

}  // namespace CaulisEvent
