/*
 * Keeps the chosen materials, and decides what shortening costs and when results appear. Nothing
 * here reads the store or draws, so callers pass in the held counts and candidates and redraw
 * afterwards.
 */
#include "room/synthesis/synthesis_rules.h"

#include "core/random.h"
#include "data/items/my_item.h"

using namespace Manager;

namespace Home {

void SynthesisPlaces::Tap(int index) {
  if (std::exchange(selected, index) == index) items[index] = ItemID::none;
}

void SynthesisPlaces::Put(ItemID item, int held) {
  // Copies in all places count: with 2 held, a third Put() changes nothing, not even the
  // selection.
  if (CountOf(item) >= held) return;
  items[selected] = item;
  if (!IsAllItemSet()) selected = int(std::ranges::find(items, ItemID::none) - items.begin());
}

void SynthesisPlaces::AutoSelect(std::vector<ItemID> eligible, Random& chance) {
  if (eligible.empty()) return;
  // Shuffles just the front of the list, drawing each entry from position i onwards. With 3
  // candidates all are taken, and resize() leaves two places empty.
  if (eligible.size() >= items.size())
    for (int i = 0; i < int(items.size()); ++i) std::swap(eligible[i], eligible[chance.Int(i, int(eligible.size()))]);
  eligible.resize(items.size(), ItemID::none);
  items = std::move(eligible);
}

ItemID TimeShorteningItem(const MyItem& items) {
  for (const ItemInfo& held : items.GetItemByType(ItemType::synthesis_time_shortering))
    if (held.count > 0) return held.id;
  for (const ItemID stone : {ItemIds::freeManaIshi, ItemIds::paidManaIshi})
    if (items.GetitemCount(stone) > 0) return stone;
  return ItemID::none;
}

double RevealTime(int index, int count, Rarity rarity) {
  // Finish::Reveal() first waits a second less than this, so keep the values at 1 or more.
  if (rarity == Rarity::ssr) return 2 + 0.5 * index;
  if (index == 0) return count == 2 ? 1.75 : 1.85;
  return index == 1 ? 2.4 : 3;
}

}  // namespace Home
