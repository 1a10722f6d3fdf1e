// ItemSelectSetData: the three items that the player takes on a run or a mission, and the sets between which they can
// switch. Three sets are stored on this device; `Default` lasts only as long as this object.
#pragma once

#include "data/items/item_tables.h"
#include "engine/event.h"

class ItemSelectSetData {
 public:
  static constexpr size_t slotCount = Manager::itemsToTake;
  using ItemIds = std::array<Manager::ItemID, slotCount>;
  static constexpr Manager::ItemID noItem = Manager::ItemID::none;
  enum class SetType : int32_t { Default, Set1, Set2, Set3 };
  static constexpr int setCount = 4;

  // For a training run: ItemType::ikusei and the chosen spot. For a mission: ItemType::mission and {}.
  ItemSelectSetData(Manager::ItemType itemType, Manager::ResinId resinId) : itemType(itemType), resinId(resinId) {}

  SetType CurrentSet() const { return currentSet; }
  Manager::ItemID GetItemId(size_t slot) const { return itemIds[slot]; }
  void ChangeItem(size_t slot, Manager::ItemID id);
  void ChangeSet(int step);  // +1 or -1; wraps around
  Event<> changed;

  std::vector<Manager::ItemID> OwnedItems() const;  // those that fit the item type
  bool IsBarred(Manager::ItemID id) const;          // an item for event spots that can't be used at the chosen spot
  // How many of the item are left for this slot, after those in the slots before it; by default, after all slots.
  int GetItemCount(Manager::ItemID id, size_t slot = slotCount) const;
  bool IsUsable(size_t slot) const;
  ItemIds UsableItems() const;  // slots whose item is lacking or barred are empty

  // The key of the device's setting that stores this slot.
  static std::string GetPPKName(Manager::ItemType itemType, SetType setType, size_t slot);

 private:
  Manager::ItemID StoredItem(size_t slot) const;

  Manager::ItemType itemType;
  Manager::ResinId resinId;
  SetType currentSet = SetType::Default;
  ItemIds itemIds{noItem, noItem, noItem}, defaultItemIds = itemIds;
};
