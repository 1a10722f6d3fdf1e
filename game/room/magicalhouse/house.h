// What all screens of the magical house share.
#pragma once

#include "data/data_manager.h"
#include "data/home/home_screen_display_info.h"
#include "data/house/mahousha_info.h"
#include "data/house/room_records.h"
#include "framework/effects/fade_group.h"
#include "util/platform/screen.h"

class Z8Window;

namespace House {

using namespace Manager;
using Util::IfTall;
using ScreenStatus = HomeScreenDisplayInfo::MagicalHouseScreenStatus;

constexpr MissionCharaId elderGuide{44}, youngerGuide{54};
constexpr CharaId kettra{5}, dorrin{6};  // the twins, who share a room

inline MahoushaInfo& HouseInfo() { return *Store().mahousha_info; }
inline void SetScreenName(ScreenStatus status) { Store().homeScreenDisplayInfo->SetMagicalHouseStatus(status); }
constexpr bool IsTwin(CharaId chara) { return chara == kettra || chara == dorrin; }

const std::string& NameOf(CharaId chara);
std::string MainModelOf(CharaId chara);
std::string ModelOf(const RoomCharaInfo::Info& room);  // in what they wear
void ShowNotice(std::string_view text);                // a dialog that can only be closed
Task<> AwaitNotice(std::string text);

PresentItem& ShowItemIcon(ItemID item, Object& parent, int count = -1);

}  // namespace House
