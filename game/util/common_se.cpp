/*
 * Keeps one table that ties each CommonSE value to its name and its sound file. A row's position
 * is the value's number: FileOf indexes the table with it, and NamesOf counts rows to get the
 * value back. A new value therefore needs its row at the same place as in the enum, or the later
 * effects get the wrong names and sounds.
 */
#include "util/common_se.h"

namespace Manager {

// Both views point at string literals, so they stay valid for the whole run. Files may repeat:
// home_menu and global_menu share one.
struct Effect {
  std::string_view name, file;
};

// The effects in the order of CommonSE.
constexpr Effect effects[] = {
    {"none", ""},
    {"home_menu", "global_menu_se"},
    {"ikusei_kaishi", "ikusei_start_tap_se"},
    {"tap", "tap_se"},
    {"news_popup", "news_popup_se"},
    {"enter", "enter_se"},
    {"cancel", "cancel_se"},
    {"tab_change", "tab_change_se"},
    {"gacha_enter", "gacha_enter_se"},
    {"item_get", "item_get_se"},
    {"window_popup", "window_popup_se"},
    {"birthday_open", "loginbonus_birthday_se"},
    {"global_menu", "global_menu_se"},
    {"af2022_tap_se", "af_minigame_3rd_tap_se"},
    {"af2022_enter_se", "af_minigame_3rd_enter_se"},
    {"af2022_cancel_se", "af_minigame_3rd_cancel_se"},
    {"anniv3rd_logbo_tap_se", "3rdanniv_start_se"},
    {"af2023_cancel_se", "af_minigame_4th_cancel_se"},
    {"af2023_tap_se", "af_minigame_4th_tap_se"},
    {"af2023_enter_se", "af_minigame_4th_enter_se"},
    {"af2024_cancel_se", "24af_minigame_cancel_se"},
    {"af2024_tap_se", "24af_minigame_tap_se"},
    {"af2024_enter_se", "24af_minigame_enter_se"},
    {"af2025_tap_se", "25af_tap_se"},
    {"af2025_cancel_se", "25af_cancel_se"},
    {"af2025_gift_select_se", "25af_gift_select_se"},
    {"af2026_tap_se", "26af_minigame_tap_se"},
    {"af2026_cancel_se", "26af_minigame_cancel_se"},
    {"af2026_enter_se", "26af_minigame_enter_se"},
    {"af2026_window_open_se", "26af_minigame_window_open_se"},
    {"rally_enter_se", "rally_enter_se"},
    {"rally_tap_se", "rally_tap_se"},
    {"rally_peek_se", "rally_peek_se"},
    {"rally_storygroup_select_se", "rally_storygroup_select_se"},
    {"rally_goalwindow_popup_se", "rally_goalwindow_popup_se"},
    {"rally_clearwindow_popup_se", "rally_clearwindow_popup_se"},
    {"cooking_window_popup_se", "cooking_window_popup_se"},
    {"rally_minigame_tap_se", "rally_minigame_tap_se"},
};

std::string_view FileOf(CommonSE effect) {
  // A negative value turns into a huge index here, so the single comparison below rejects numbers
  // on both sides of the table.
  const size_t index = size_t(effect);
  return index < std::size(effects) ? effects[index].file : "";
}

// The argument is unnamed because only its type matters: it picks the overload for this enum.
std::span<const EnumName<CommonSE>> NamesOf(CommonSE) {
  // Built at the first call and kept, since the returned span only points into the vector.
  static const auto names = [] {
    std::vector<EnumName<CommonSE>> all;
    // The size before the push is the row's index: 0 for none, 3 for tap.
    for (const Effect& effect : effects) all.push_back({effect.name, CommonSE(all.size())});
    return all;
  }();
  return names;
}

}  // namespace Manager
