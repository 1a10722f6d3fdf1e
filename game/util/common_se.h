// The sound effects that controls and windows play.
#pragma once

#include "engine/field_value.h"

namespace Manager {

enum class CommonSE : int32_t {
  none,
  home_menu,
  ikusei_kaishi,
  tap,
  news_popup,
  enter,
  cancel,
  tab_change,
  gacha_enter,
  item_get,
  window_popup,
  birthday_open,
  global_menu,
  af2022_tap_se,
  af2022_enter_se,
  af2022_cancel_se,
  anniv3rd_logbo_tap_se,
  af2023_cancel_se,
  af2023_tap_se,
  af2023_enter_se,
  af2024_cancel_se,
  af2024_tap_se,
  af2024_enter_se,
  af2025_tap_se,
  af2025_cancel_se,
  af2025_gift_select_se,
  af2026_tap_se,
  af2026_cancel_se,
  af2026_enter_se,
  af2026_window_open_se,
  rally_enter_se,
  rally_tap_se,
  rally_peek_se,
  rally_storygroup_select_se,
  rally_goalwindow_popup_se,
  rally_clearwindow_popup_se,
  cooking_window_popup_se,
  rally_minigame_tap_se,
};

std::span<const EnumName<CommonSE>> NamesOf(CommonSE);
std::string_view FileOf(CommonSE effect);  // the name of the sound's file; empty for CommonSE::none

}  // namespace Manager
