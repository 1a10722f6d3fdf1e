// The names of the icons of cards, items and titles, for ShowSprite. A whole reward with its count is a PresentItem.
#pragma once

#include "core/format.h"
#include "util/names.h"

namespace Icons {

inline std::string OfCard(Manager::CardId card) { return Format(Util::card_icon_prefix, int(card)); }

// By the item's own id. DataManager::GetItemSpriteFileName also knows items that share a picture.
inline std::string OfItem(Manager::ItemID item) { return Format(Util::item_icon_prefix, int(item)); }

inline std::string OfTitle(Manager::ShougouId title) {  // empty for a player without a title
  return title == Manager::ShougouId::none ? "" : Format(Util::shougou_icon_prefix, int(title));
}

// The pictures behind an item's icon and behind its count.
inline std::string Frame(Manager::Rarity rarity) { return Format(Util::item_frame_prefix, int(rarity)); }
inline std::string CountFrame(Manager::Rarity rarity) { return Format(Util::item_frame_count_prefix, int(rarity)); }

}  // namespace Icons
