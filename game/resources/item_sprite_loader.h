// ItemSpriteLoader: loads several pictures by name at once, and fills the cells of items with them.
#pragma once

#include "core/date_time.h"
#include "engine/asset.h"
#include "engine/callback.h"
#include "engine/ref.h"
#include "util/ids.h"

class PresentItem;
class Sprite;

namespace Manager::ItemSpriteLoader {

// Calls back once all pictures are loaded, perhaps at once, with the sprites in the order of their names. A sprite that
// fails to load is empty. The pictures count as needed until `owner` is destroyed, and then nothing is called.
using Sprites = std::vector<Asset<Sprite>>;
void Load(const std::vector<std::string>& spriteNames, const Watched& owner,
          std::function<void(const Sprites&)> onAllLoaded);

// Loads the pictures of a cell, of which the item's own is the last, and calls `fill` with them. While that one is
// still loading, `fill` is first called without it, so that the frame and the amount can be seen; areAll is false then.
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
