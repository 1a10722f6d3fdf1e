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

// Calls back once all have come, in the order of their names; perhaps at once. One that fails to load is empty.
using Sprites = std::vector<Asset<Sprite>>;
void Load(const std::vector<std::string>& spriteNames, Callback<const Sprites&> onAllLoaded);

void ShowItem(PresentItem& target, ItemID id, int count = -1);  // -1: shows no count

void LoadAndInitPresentItem(const Ref<PresentItem>& target, std::string_view mainSpriteName, int rarity, int count,
                            Callback<PresentItem&> onInitialized = {});
// As above, with the time for which the item can still be had.
void LoadAndInitPresentItem(const Ref<PresentItem>& target, std::string_view mainSpriteName, int rarity, int count,
                            DateTime dayCount, bool setDayCount);

}  // namespace Manager::ItemSpriteLoader
