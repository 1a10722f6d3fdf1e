// ItemSpriteLoader: several pictures at once, for cells that shall not fill up piece by piece.
#pragma once

#include "core/date_time.h"
#include "engine/asset.h"
#include "engine/ref.h"

class PresentItem;
class Sprite;

namespace Manager::ItemSpriteLoader {

// In the order of their names; empty for an empty name and for one that can't be had. May call back at once.
void Load(const std::vector<std::string>& spriteNames, std::function<void(std::vector<Asset<Sprite>>)> onAllLoaded);

// Fills the cell with the picture and the frames of the rarity, if it still exists then.
void LoadAndInitPresentItem(const Ref<PresentItem>& target, std::string_view mainSpriteName, int rarity, int count,
                            std::function<void(PresentItem&)> onInitialized = {});
void LoadAndInitPresentItem(const Ref<PresentItem>& target, std::string_view mainSpriteName, int rarity, int count,
                            DateTime dayCount, bool setDayCount);

}  // namespace Manager::ItemSpriteLoader
