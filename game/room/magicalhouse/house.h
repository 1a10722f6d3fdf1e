// What all screens of the magical house share. The characters live there.
#pragma once

#include "data/characters/character_info_table.h"
#include "data/data_manager.h"
#include "data/home/home_screen_display_info.h"
#include "data/house/mahousha_info.h"
#include "data/house/room_records.h"
#include "framework/effects/fade_group.h"
#include "tutorial/guides.h"
#include "util/platform/screen.h"

class Z8Window;

namespace House {

using Util::IfTall;
using ScreenStatus = Manager::HomeScreenDisplayInfo::MagicalHouseScreenStatus;

constexpr Manager::CharaId kettra{5}, dorrin{6};  // the twins, who share a room

inline Manager::MahoushaInfo& HouseInfo() { return *Manager::Store().mahousha_info; }
inline void SetScreenName(ScreenStatus status) {
  Manager::Store().homeScreenDisplayInfo->SetMagicalHouseStatus(status);
}
constexpr bool IsTwin(Manager::CharaId chara) { return chara == kettra || chara == dorrin; }

std::string MainModelOf(Manager::CharaId chara);
std::string ModelOf(Manager::CharaId chara);  // in the clothes that the character is wearing
void ShowNotice(std::string_view text);       // shows a dialog that can only be closed
Task<> AwaitNotice(std::string text);

// Adds the icon to `parent`. Without a count, it shows no number.
PresentItem& ShowItemIcon(Manager::ItemID item, Object& parent, int count = -1);

}  // namespace House
