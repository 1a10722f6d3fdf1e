// ItemSpriteLoader: fills the cells of items with their pictures.
#pragma once

#include "core/date_time.h"
#include "engine/asset.h"
#include "engine/callback.h"
#include "engine/ref.h"
#include "util/ids.h"

class PresentItem;
class Sprite;

namespace Manager::ItemSpriteLoader {

// Loads the pictures of a cell, of which the item's own is the last, and calls `fill` with them in the order of their
// names. One that fails to load is empty. While the item's own is still loading, `fill` is first called without it, so
// that the frame and the amount can be seen; areAll is false then. A newer load for the cell replaces this one.
using Sprites = std::vector<Asset<Sprite>>;
void LoadForCell(PresentItem& cell, const std::vector<std::string>& spriteNames,
                 std::function<void(const Sprites&, bool areAll)> fill);

void ShowItem(PresentItem& target, ItemID id, int count = -1);  // -1: shows no count

// Loads an item's picture and the frame for its rarity, and fills the cell with them.
void LoadAndInitPresentItem(const Ref<PresentItem>& target, std::string_view mainSpriteName, int rarity, int count,
                            Callback<PresentItem&> onInitialized = {});
// Loads the picture and the frame, and fills the cell. If setDayCount is true, the cell also shows the time that is
// left until dayCount.
void LoadAndInitPresentItem(const Ref<PresentItem>& target, std::string_view mainSpriteName, int rarity, int count,
                            DateTime dayCount, bool setDayCount);

}  // namespace Manager::ItemSpriteLoader
