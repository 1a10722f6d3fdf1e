#include "room/magicalhouse/house.h"

#include "core/text.h"
#include "data/characters/character_info_table.h"
#include "data/items/item_tables.h"
#include "engine/widgets/canvas_group.h"
#include "framework/lists/present_item.h"
#include "framework/pictures.h"
#include "framework/windows/dialog.h"
#include "framework/windows/z8_window.h"
#include "resources/item_sprite_loader.h"
#include "shell/daily_parts.h"

namespace House {

static const BuiltInPictures pictures("house");

const std::string& NameOf(CharaId chara) { return Store().chara_info_table->GetCharaInfo(chara).chara_name; }

std::string MainModelOf(CharaId chara) {
  return Strings::Lower(Store().chara_info_table->GetCharaInfo(chara).romaji_name) + "_main";
}

void ShowNotice(std::string_view text) { Dialog::Notice("確認", text).BlueTitle().Show(); }

Task<> AwaitNotice(std::string text) { co_await Dialog::Notice("確認", text).BlueTitle().Ask(); }

PresentItem& ShowItemIcon(ItemID item, Object& parent, int count) {
  auto& icon = Instantiate<PresentItem>(&parent);
  ItemSpriteLoader::ShowItem(icon, item, count);
  return icon;
}

void CloseAndDestroy(Z8Window& window, Callback<> then) {
  window.Close([&window, then] {
    then();
    Destroy(window.object);
  });
  window.WindowCanvasGroup().SetInteractable(false);
}

}  // namespace House
