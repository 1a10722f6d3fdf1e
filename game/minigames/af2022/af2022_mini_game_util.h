// The names of the sounds in 2022's April game.
#pragma once

namespace Aprilfool2022::Af2022MiniGameUtil {

// The music outside the playing screen, and on it.
constexpr std::string_view Bgm1 = "event_bgm_55", Bgm2 = "event_bgm_55-2";
constexpr std::string_view DoorTapSe = "af_minigame_3rd_door_tap_se", EnterSe = "af_minigame_3rd_enter_se",
                           TapSe = "af_minigame_3rd_tap_se", CancelSe = "af_minigame_3rd_cancel_se",
                           CountSe = "af_minigame_3rd_start_count_se", GameStartSe = "af_minigame_3rd_start_se",
                           PlayerDamageSe = "af_minigame_3rd_damage_se",
                           PlayerAttackSe = "af_minigame_3rd_minichara_attack_se",
                           PlayerBoostSe = "af_minigame_3rd_boostattack_se",
                           ItemGetSe = "af_minigame_3rd_minichara_item_se",
                           EnemyDeathSe = "af_minigame_3rd_enemy_defeat_se",
                           BossDeathSe = "af_minigame_3rd_boss_defeat_se", WinSe = "af_minigame_3rd_win_se",
                           LoseSe = "af_minigame_3rd_lose_se";
// Followed by a character's id.
constexpr std::string_view TitleVoice = "title_call_af_3rd_", SkillVoice = "minigame_skill_af_3rd_";

std::vector<std::string> GetTitleLoadResourceFiles();
std::vector<std::string> GetGameLoadResourceFiles();

}  // namespace Aprilfool2022::Af2022MiniGameUtil
