/*
 * Fills a cell in up to two passes. The public functions work out frame, count badge and picture
 * names and hand them to LoadForCell, which runs Load once without the item's own picture if that
 * isn't there yet, and then once with all of them. Both passes belong to one request of the cell,
 * so that renewing it drops them together.
 */
#include "resources/item_sprite_loader.h"

#include "core/format.h"
#include "data/data_manager.h"
#include "data/items/item_tables.h"
#include "framework/lists/present_item.h"
#include "resources/resource_manager.h"
#include "util/names.h"

namespace Manager::ItemSpriteLoader {

// Calls back once all pictures are loaded, perhaps at once, with the sprites in the order of their names. The pictures
// count as needed until `owner` is destroyed, and then nothing is called.
static void Load(const std::vector<std::string>& spriteNames, const Watched& owner,
                 std::function<void(const Sprites&)> onAllLoaded) {
  const size_t total = spriteNames.size();
  const auto results = std::make_shared<Sprites>(total);
  // Results and counter are shared by the callbacks, which may run long after this function has
  // returned.
  const auto loaded = std::make_shared<size_t>(0);
  for (size_t i = 0; i < total; ++i) {
    const auto take = [=](const Asset<Sprite>& sprite) {
      (*results)[i] = sprite;
      // Pictures may arrive in any order, so they are counted; index i keeps each in the place of
      // its name.
      if (++*loaded == total) onAllLoaded(*results);
    };
    // An empty name counts as loaded at once, with an empty sprite.
    spriteNames[i].empty() ? take({}) : ResourceManager::Instance()->GetSprite(spriteNames[i], {owner, take});
  }
}

void LoadForCell(PresentItem& cell, const std::vector<std::string>& spriteNames,
                 std::function<void(const Sprites&, bool areAll)> fill) {
  const Watched& request = cell.pictureRequest.Renew();
  if (!ResourceManager::Instance()->HasSprite(spriteNames.back())) {
    std::vector<std::string> others = spriteNames;
    // Clears the name but keeps its place, so that `fill` finds the other sprites at the same
    // indices in both passes.
    others.back().clear();
    Load(others, request, [fill](const Sprites& sprites) { fill(sprites, false); });
  }
  Load(spriteNames, request, [fill](const Sprites& sprites) { fill(sprites, true); });
}

static void LoadAndInit(const Ref<PresentItem>& target, std::string_view mainSpriteName, int rarity, int count,
                        DateTime dayCount, bool setDayCount, Callback<PresentItem&> onInitialized) {
  if (!target) return;
  const std::string frame = Format(Util::item_frame_prefix, rarity),
                    badge = Format(Util::item_frame_count_prefix, rarity);
  LoadForCell(*target, {frame, badge, std::string(mainSpriteName)}, [=](const Sprites& sprites, bool areAll) {
    // Init takes the item's picture second and the badge third, unlike the list of names.
    target->Init(sprites[0], sprites[2], sprites[1], count, dayCount, setDayCount);
    // The first pass must not report: the item's picture is still missing then.
    if (areAll) onInitialized(*target);
  });
}

void ShowItem(PresentItem& target, ItemID id, int count) {
  const int rarity = int(Store().item_table->GetInfo(id).rarity);
  LoadAndInitPresentItem(target, Store().GetItemSpriteFileName(id), rarity, count);
}

void LoadAndInitPresentItem(const Ref<PresentItem>& target, std::string_view mainSpriteName, int rarity, int count,
                            Callback<PresentItem&> onInitialized) {
  LoadAndInit(target, mainSpriteName, rarity, count, {}, true, std::move(onInitialized));
}

void LoadAndInitPresentItem(const Ref<PresentItem>& target, std::string_view mainSpriteName, int rarity, int count,
                            DateTime dayCount, bool setDayCount) {
  LoadAndInit(target, mainSpriteName, rarity, count, dayCount, setDayCount, {});
}

}  // namespace Manager::ItemSpriteLoader
