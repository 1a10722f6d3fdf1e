// The names of the sounds in 2023's April game, and the texts for its times and grades.
#pragma once

#include "util/ids.h"

namespace Manager {
enum class VoiceType : int32_t;
}
namespace Aprilfool2023 {
enum class Grade : int32_t;
}

namespace Aprilfool2023::Af2023MiniGameUtil {

constexpr std::string_view OutGameBgm = "event_bgm_76", InGameBgm = "event_bgm_76-2";
constexpr std::string_view CountDown = "af_minigame_4th_start_count_se", Start = "af_minigame_4th_start_se",
                           CannonDamage = "af_minigame_4th_cannon_damage_se",
                           FireDamage = "af_minigame_4th_fire_damage_se",
                           Attack = "af_minigame_4th_minichara_cannon_se",
                           SkillAttack = "af_minigame_4th_minichara_strong_attack_se",
                           SkillStart = "af_minigame_4th_power_up_se", OpenBox = "af_minigame_4th_open_treasure_box_se",
                           EnemyDamage = "af_minigame_4th_enemy_damage_se",
                           EnemyAttack = "af_minigame_4th_enemy_cannon_se",
                           EnemySkill = "af_minigame_4th_enemy_fire_se",
                           EnemySkillEnd = "af_minigame_4th_vanish_fiire_se", WaveDamage = "af_minigame_4th_vanish_se",
                           Win = "af_minigame_4th_win_se", Finish = "af_minigame_4th_finish_se";
// These are followed by a character's id.
constexpr std::string_view TitleVoice = "title_call_af_4th_", SkillVoice = "minigame_skill_af_4th_",
                           StartVoice = "minigame_start_af_4th_";

std::string GetResultVoice(Manager::CharaId id, Manager::VoiceType type);
std::vector<std::string> GetTitleLoadResourceFiles();
std::vector<std::string> GetGameLoadResourceFiles();

std::string GradeText(Grade grade);      // for example "SS"; empty if there is no grade
std::string TimeText(int milliseconds);  // for example "01:23:45": minutes, seconds and hundredths

}  // namespace Aprilfool2023::Af2023MiniGameUtil
