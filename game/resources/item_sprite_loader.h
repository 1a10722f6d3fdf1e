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
// fails to load is empty.
using Sprites = std::vector<Asset<Sprite>>;
void Load(const std::vector<std::string>& spriteNames, Callback<const Sprites&> onAllLoaded);

void ShowItem(PresentItem& target, ItemID id, int count = -1);  // -1: shows no count

void LoadAndInitPresentItem(const Ref<PresentItem>& target, std::string_view mainSpriteName, int rarity, int count,
                            Callback<PresentItem&> onInitialized = {});
// The same, with the time that is left to get the item.
void LoadAndInitPresentItem(const Ref<PresentItem>& target, std::string_view mainSpriteName, int rarity, int count,
                            DateTime dayCount, bool setDayCount);

}  // namespace Manager::ItemSpriteLoader
