// The effects that story scripts can show.
#pragma once

#include "core/text.h"

namespace story {

// Scripts can refer to these effects by their index. The former file format only knows the first oldEffectCount ones.
constexpr std::string_view effect_names[] = {
    "head_angry_ec",      "head_ase_ec",     "head_bikuri_ec",    "head_kiduki_ec",
    "head_kira_ec",       "head_onpu_ec",    "head_ooase_ec",     "head_question_ec",
    "head_shock_ec",      "head_tameiki_ec", "flowerpiece_ec",    "flashlight_ec",
    "hinoko_ec",          "kinkira_ec",      "kiri_ec",           "eina_kiri01_ec",
    "eina_kiri02_ec",     "moya_ec",         "rain_hard_ec",      "rain_soft_ec",
    "elevator_ec",        "suityu_ec",       "zangeki_suityu_ec", "zangeki2_suityu_ec",
    "tornado_suityu_ec",  "aurora_ec",       "memai_ec",          "hinoko3_ec",
    "hinoko4_ec",         "hanabi_ec",       "hanabi2_ec",        "flashlight_red_ec",
    "flashlight_red2_ec", "dageki_ec"};
constexpr int oldEffectCount = 21;

inline std::string GetEffectName(std::string_view filename) {
  const auto index = size_t(Strings::ToInt(filename).value_or(-1));
  return std::string(index < std::size(effect_names) ? effect_names[index] : filename);
}

// The symbols that are shown at a character's head.
constexpr std::string_view chara_effect_name[] = {
    "head_angry_ec",  "head_ase_ec",      "head_bikuri_ec",   "head_kiduki_ec", "head_kira_ec",
    "head_onpu_ec",   "head_ooase_ec",    "head_question_ec", "head_shock_ec",  "head_tameiki_ec",
    "hakkou_fire_ec", "head_laughter_ec", "head_heart_ec"};

// Effects that fill the screen. They keep the position and the drawing order of their templates.
constexpr std::string_view global_effect_name[] = {"flowerpiece_ec", "flashlight_ec",  "kinkira_ec",   "kiri_ec",
                                                   "eina_kiri01_ec", "eina_kiri02_ec", "rain_hard_ec", "rain_soft_ec",
                                                   "elevator_ec",    "storm_ec",       "snow_ec"};

// Effects that were made in world units, but are placed on the canvas.
constexpr std::string_view global_effect_name_scale_one[] = {"moya_ec"};

}  // namespace story
