/*
 * Helpers that the screens of the house share. They work out which model to load for a character,
 * and wrap the notice dialog and the item icon. ModelOf looks at what the stored room data says
 * the character wears: a card comes first, then a costume, and the main model is the fallback.
 * Nothing is cached, so a change of clothes counts from the next call.
 */
#include "room/magicalhouse/house.h"

#include "core/text.h"
#include "data/cards/character_card_table.h"
#include "data/characters/costume_table.h"
#include "data/items/item_tables.h"
#include "data/master/rows.h"
#include "engine/widgets/canvas_group.h"
#include "framework/lists/present_item.h"
#include "framework/pictures.h"
#include "framework/windows/dialog.h"
#include "framework/windows/z8_window.h"
#include "resources/item_sprite_loader.h"
#include "shell/daily_parts.h"

using namespace Manager;

namespace House {

static const BuiltInPictures pictures("house");

std::string MainModelOf(CharaId chara) {
  return Strings::Lower(Store().chara_info_table->GetCharaInfo(chara).romaji_name) + "_main";
}

static void WarnOfUnknownCostume(int id, const std::vector<CostumeTable::Info>& known) {
  Debug::LogWarningFormat("API 指定のコスチュームID が CSVにない。API 指定の ID:{}", id);
  for (const auto& costume : known)
    Debug::LogWarningFormat("CSV の情報。id:{} icon_id:{} layered2d_name:{}", int(costume.costume_id), costume.icon_id,
                            costume.model_name);
}

std::string ModelOf(CharaId chara) {
  const RoomCharaInfo::Info& room = Store().room_chara_info->GetInfo(chara);
  if (room.wearing_card_id != CardId::none)
    return Store().character_card_table->GetInfo(room.wearing_card_id).model_name;
  const auto& costumes = Store().costume_table->GetInfoList(chara);
  if (const auto* worn = FindRow(costumes, &CostumeTable::Info::costume_id, CostumeId(room.wearing_costume_id)))
    return worn->model_name;
  // An id of 0 without a row falls back quietly. Another id that the table lacks is logged
  // together with the character's known costumes, and the main model is still returned, so the
  // caller gets a name in both cases.
  if (room.wearing_costume_id != 0) WarnOfUnknownCostume(room.wearing_costume_id, costumes);
  return MainModelOf(chara);
}

void ShowNotice(std::string_view text) { Dialog::Notice("確認", text).BlueTitle().Show(); }

Task<> AwaitNotice(std::string text) { co_await Dialog::Notice("確認", text).BlueTitle().Ask(); }

PresentItem& ShowItemIcon(ItemID item, Object& parent, int count) {
  auto& icon = Instantiate<PresentItem>(&parent);
  ItemSpriteLoader::ShowItem(icon, item, count);
  return icon;
}

}  // namespace House
