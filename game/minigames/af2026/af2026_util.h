// What the screens of the April game of 2026 (merging jewels in a pot) share: names, texts, and what this device stores
// about the player.
#pragma once

#include "data/april/af2026_data.h"
#include "engine/task.h"
#include "util/ids.h"

namespace AF2026 {

Data& Season();                // the game's data; only valid while its scene is open
const ClientTables& Tables();  // valid once the top screen has loaded them

namespace AF2026Util {

enum class CharacterVoiceType : int32_t {
  GameStart = 1,
  SpawnLv6Jewel,
  SpawnLv8Jewel,
  SpawnLv11Jewel,
  SkillActive,
  SkillUse,
  NoMove,
  ResultRankA,
  ResultRankS,
  ResultRankSS
};

constexpr std::string_view SE_CANCEL = "26af_minigame_cancel_se", SE_ENTER = "26af_minigame_enter_se",
                           SE_TAP = "26af_minigame_tap_se", SE_DOOR_TAP = "26af_minigame_door_tap_se",
                           SE_START = "26af_minigame_start_se", SE_START_EFFECT_SE = "26af_minigame_start_obi_se",
                           SE_FINISH_EFFECT_SE = "26af_minigame_finish_obi_se",
                           SE_ARM_DROP = "26af_minigame_arm_drop_se", SE_SKILL_MAX = "26af_minigame_skill_max_se",
                           SE_SKILL_CUTIN = "26af_minigame_skill_cutin_se",
                           SE_WINDOW_OPEN = "26af_minigame_window_open_se";
constexpr std::string_view BGM_TOP = "26af_minigame_bgm_1", BGM_MAINGAME = "26af_minigame_bgm_2";
constexpr std::string_view SpriteResourceDataFileName = "af2026_sprite_resource",
                           ClientTableDataFileName = "af2026_client_master_data";

void PlaySe(std::string_view name);
// skillType: a SkillType. num: 1 or 2, for the two sounds of DeleteRandomJewel; the other skills ignore it.
std::string GetSkillSEFileName(int skillType, int num = 0);
std::string GetJewelSEFileName(JewelType type);
std::string GetNumSpriteString(int num);  // the number in the game's own digits
std::string_view SkillName(SkillType type);

enum class FaceType { Normal = 1, CloseEye, Special };
Asset<Sprite> GetIconSprite(Manager::CharaId chara, FaceType face);
Asset<Sprite> GetRankSprite(RankType rank);  // null for RankType::None
Asset<Sprite> GetJewelSprite(JewelType type);

Task<bool> LoadClientTables();  // returns false if a dialog leads the player to the title
std::vector<std::string> GetTitleLoadResourceFiles();
std::vector<std::string> GetTopLoadResourceFiles();
std::vector<std::string> GetMainGameLoadResourceFiles(Manager::CharaId charaId);

// ---- whether a help has opened by itself, as each does once per device, except for the skills' help
bool IsForceHelpShowed(HelpType type);
void SaveForceHelpShowed(HelpType type);

}  // namespace AF2026Util

}  // namespace AF2026
