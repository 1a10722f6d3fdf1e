// The windows for items that recover contact points, and for items that make the beast hungry again.
#pragma once

#include "data/items/item_tables.h"
#include "engine/event.h"
#include "framework/windows/passing_window.h"

class Image;
class PresentItem;
class Text;

namespace CaulisEvent {

// How many of an item the player may use at once: as many as are needed, where the last one may exceed the need.
struct ItemUse {
  int held = 0, each = 0;  // how many the player holds, and how much each restores
  int needed = 0;          // how much can still be restored
  int count = 1;           // how many will be used

  bool MayAddOne() const { return count < held && each * count < needed; }
  int Gain() const { return each * count; }
};

// The base class of the windows that ask how many of an item to use, and then show the result.
class UseBeastItemWindow : public PassingWindow {
 public:
  void Open(Manager::ItemID id, Callback<> onCancelled = {});
  void ChangeCount(int by);
  void Use();
  static void Describe(Description& d);

 protected:
  virtual int Needed() const = 0;      // how much the item could still recover; it shrinks as time passes
  virtual int ShownValue() const = 0;  // the current value of what the item changes, as the window shows it
  virtual std::string Question(const std::string& itemName, const ItemUse& plan) const = 0;
  virtual std::string Success(int gain) const = 0;
  virtual void Refuse() const = 0;  // tells the player why the item can't be used now
  virtual Task<bool> Request(Manager::ItemID id, int count) = 0;

 private:
  void OnClosed() override;
  void Show(int valueAfter, int heldAfter);
  Task<> UseAndShowResult();

  Ref<PresentItem> itemIcon;
  Ref<Text> noteText;  // the item's expiry time, or its description if it doesn't expire
  Ref<Text> titleText, messageText, countText, valueBefore, valueAfter, heldNameText, heldBefore, heldAfter;
  Ref<Object> choice, result;  // the parts that belong to the question, and to the result
  Ref<Image> plus, minus;

  Manager::ItemTable::Info item;
  ItemUse plan;
  int value = 0;  // ShownValue() when the window was opened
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
  int ShownValue() const override;  // how many more times the beast can be fed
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

// Lists the player's items that recover contact points. Those that expire first come first.
class ContactPointRecoverySelectItemView : public PassingWindow {
 public:
  void Open();
  static void Describe(Description& d);

 private:
  void OnClosed() override;

  Ref<Object> rows;
  Manager::ItemID chosen = Manager::ItemID::none;
};

// ---- these open the window that fits; if the player can't use any item, a dialog says why

void OpenContactPointRecovery(Object& parent);
void OpenResetSatietyDegree(Object& parent);

}  // namespace CaulisEvent
