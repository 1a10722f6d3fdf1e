/*
 * Keeps the item chosen for each slot and works out which choices can really be taken. itemIds
 * holds what the current set shows: ChangeItem writes to it and to the set's storage, ChangeSet
 * refills it from there, and both end by raising `changed`. Usability is not stored but computed
 * from stock, bars and earlier slots at each question, so an unusable choice stays in its slot.
 */
#include "cards/items/item_select_set_data.h"

#include "core/format.h"
#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "data/items/my_item.h"
#include "data/master/server_now.h"
#include "data/mission/my_mini.h"
#include "data/player/tutorial_util.h"
#include "util/storage/settings.h"

using namespace Manager;

namespace {

bool IsOutOfPeriod(ItemID id) {
  const ItemTable::Info& item = Store().item_table->GetInfo(id);
  const DateTime now = ServerNow();
  // Both limits belong to the period, and an end of DateTime::Min means that there is none.
  return item.start > now || (item.end != DateTime::Min && item.end < now);
}

}  // namespace

std::string ItemSelectSetData::GetPPKName(ItemType itemType, SetType setType, size_t slot) {
  return Format(Util::PPKeys::ItemSelectSetData, itemType == ItemType::mission ? "mission" : "ikusei", int(setType),
                int(slot));
}

void ItemSelectSetData::ChangeItem(size_t slot, ItemID id) {
  itemIds[slot] = id;
  if (currentSet == SetType::Default) {
    defaultItemIds[slot] = id;
  } else {
    // The key contains the item type, so runs and missions have separate sets.
    Util::SaveInt(GetPPKName(itemType, currentSet, slot), int(id));
    Util::Save();
  }
  changed.Raise();
}

void ItemSelectSetData::ChangeSet(int step) {
  // Adding setCount keeps the dividend from going negative: from Default, step -1 gives (0 - 1 +
  // 4) % 4 = 3, which is Set3.
  currentSet = SetType((int(currentSet) + step + setCount) % setCount);
  for (size_t slot = 0; slot < slotCount; ++slot) itemIds[slot] = StoredItem(slot);
  changed.Raise();
}

ItemID ItemSelectSetData::StoredItem(size_t slot) const {
  if (currentSet == SetType::Default) return defaultItemIds[slot];
  const ItemID id{Util::LoadInt(GetPPKName(itemType, currentSet, slot), int(noItem))};
  if (id != noItem && Store().item_table->GetInfo(id).id != id)
    Debug::LogWarning(Format("Not Found Item.GetInfo({0})", int(id)));
  // An expired item reads as an empty slot, but the stored setting is left as it is.
  return IsOutOfPeriod(id) ? noItem : id;
}

std::vector<ItemID> ItemSelectSetData::OwnedItems() const {
  std::vector<ItemID> ids;
  const auto add = [&ids](ItemType type) {
    for (const ItemInfo& item : Store().my_item->GetItemByType(type))
      if (item.count != 0) ids.push_back(item.id);
  };
  add(itemType);
  if (itemType == ItemType::ikusei) add(ItemType::super_class_yakusai_appear_up);
  return ids;
}

bool ItemSelectSetData::IsBarred(ItemID id) const {
  constexpr int neededCharacters = 10;
  if (Store().item_table->GetInfo(id).type != ItemType::super_class_yakusai_appear_up) return false;
  return TutorialUtil::NeedKobetsuTutorial(TutorialUtil::KobetsuType::PreMission) ||
         Store().my_mini->GetCardCount() < neededCharacters || !Store().event_info->IsResinEvent(resinId);
}

int ItemSelectSetData::GetItemCount(ItemID id, size_t slot) const {
  // With 2 owned and the item in all three slots, slots 0, 1 and 2 get 2, 1 and 0, so the last one
  // isn't usable.
  return Held(id) - int(std::count(itemIds.begin(), itemIds.begin() + ptrdiff_t(slot), id));
}

bool ItemSelectSetData::IsUsable(size_t slot) const {
  const ItemID id = itemIds[slot];
  return id != noItem && !IsBarred(id) && GetItemCount(id, slot) > 0;
}

ItemSelectSetData::ItemIds ItemSelectSetData::UsableItems() const {
  ItemIds usable;
  // Items keep their positions; an unusable one leaves a gap instead of moving the others up.
  for (size_t slot = 0; slot < slotCount; ++slot) usable[slot] = IsUsable(slot) ? itemIds[slot] : noItem;
  return usable;
}
