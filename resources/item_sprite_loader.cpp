/*
 * Collects several pictures before anything is shown. Load asks for each one and counts the
 * answers; LoadCell uses it for the three pictures of a cell, and both versions of
 * LoadAndInitPresentItem pass these on to the cell's Init.
 */
#include "resources/item_sprite_loader.h"

#include "framework/present_item.h"
#include "resources/resource_manager.h"

namespace Manager::ItemSpriteLoader {

using Sprites = std::vector<Asset<Sprite>>;

void Load(const std::vector<std::string>& spriteNames, std::function<void(Sprites)> onAllLoaded) {
  // Shared by the callbacks, which keep it alive after Load has returned. The counter is a plain
  // number, so they must not run on several threads at once.
  struct Loading {
    Sprites sprites;
    size_t left;  // one more than there are pictures, until all have been asked for
    std::function<void(Sprites)> done;
    void Finish() {
      if (--left == 0 && done) done(std::move(sprites));
    }
  };
  // The list has its full size from the start, so that each picture goes to the place of its name
  // in whatever order they arrive. Three names start the counter at 4.
  const auto loading =
      std::make_shared<Loading>(Sprites(spriteNames.size()), spriteNames.size() + 1, std::move(onAllLoaded));
  for (size_t i = 0; i < spriteNames.size(); ++i) {
    if (spriteNames[i].empty()) {
      loading->Finish();
      continue;
    }
    ResourceManager::Instance()->GetSprite(spriteNames[i], [loading, i](Asset<Sprite> sprite) {
      loading->sprites[i] = std::move(sprite);
      loading->Finish();
    });
  }
  // Takes off the extra one. For an empty list this is what calls back, with no pictures.
  loading->Finish();
}

static void LoadCell(std::string_view mainSpriteName, int rarity, const Ref<PresentItem>& target,
                     std::function<void(PresentItem&, const Sprites&)> fill) {
  // The order fixes the indices used below: 0 is the picture, 1 the frame and 2 the frame of the
  // count. Rarity 3 asks for "item_icon-frame_3" and "item_icon-frame_count_3".
  Load({std::string(mainSpriteName), fmt::format("item_icon-frame_{}", rarity),
        fmt::format("item_icon-frame_count_{}", rarity)},
       [target, fill = std::move(fill)](const Sprites& sprites) {
         // If the cell is gone, onInitialized isn't called either.
         if (target) fill(*target, sprites);
       });
}

void LoadAndInitPresentItem(const Ref<PresentItem>& target, std::string_view mainSpriteName, int rarity, int count,
                            std::function<void(PresentItem&)> onInitialized) {
  LoadCell(mainSpriteName, rarity, target, [=](PresentItem& cell, const Sprites& sprites) {
    cell.Init(sprites[1], sprites[0], sprites[2], count);
    if (onInitialized) onInitialized(cell);
  });
}

void LoadAndInitPresentItem(const Ref<PresentItem>& target, std::string_view mainSpriteName, int rarity, int count,
                            DateTime dayCount, bool setDayCount) {
  LoadCell(mainSpriteName, rarity, target, [=](PresentItem& cell, const Sprites& sprites) {
    cell.Init(sprites[1], sprites[0], sprites[2], count, dayCount, setDayCount);
  });
}

}  // namespace Manager::ItemSpriteLoader
