/*
 * Gives the 2026 game's screens access to their data, builds the names of its sounds and pictures,
 * and remembers which helps were shown. LoadClientTables has to succeed before Tables() is used,
 * and the file list for the main game depends on it, because the numbers of voices, jewels and
 * skills come from those tables. The names in the load lists come from the same functions and
 * constants that are used for playing, so the two stay in step.
 */
#include "minigames/af2026/af2026_util.h"

#include "data/april/af_util.h"
#include "data/data_manager.h"
#include "data/game_data.h"
#include "engine/draw/sprite.h"
#include "minigames/common/json_record.h"
#include "minigames/shell/april_game.h"
#include "resources/audio_manager.h"
#include "resources/error_manager.h"
#include "resources/resource_manager.h"
#include "util/storage/settings.h"

using namespace Manager;

namespace AF2026 {

Data& Season() { return *GameData::AF2026Data; }
const ClientTables& Tables() { return *Season().Tables; }

static const AprilGame game({.year = AfYear::Y26,
                             .scene = "AF2026MainGame",
                             .beforeScene =
                                 [](bool isFromTitle) {
                                   using enum AF2026Util::TopType;
                                   // Records where the player came from before the scene opens, so
                                   // that the scene can read it from Season().
                                   Season().Info.TopType = isFromTitle ? Title : Home;
                                 },
                             .doorSound = AF2026Util::SE_DOOR_TAP,
                             .titleVoice = "title_call_af_7th_",
                             .titleFiles = AF2026Util::GetTitleLoadResourceFiles});

namespace AF2026Util {

void PlaySe(std::string_view name) { AudioManager::Instance()->PlaySe(name); }

std::string GetSkillSEFileName(int skillType, int num) {
  if (SkillType(skillType) != SkillType::DeleteRandomJewel) return fmt::format("26af_minigame_skill_{}_se", skillType);
  return fmt::format("26af_minigame_skill_{}_{}_se", skillType, num);
}

std::string GetJewelSEFileName(JewelType type) { return fmt::format("26af_minigame_jewel_{}_se", type); }

// Each character becomes a sprite tag of its own: 120 gives the sprites "1", "2" and "0" in a row.
// A negative number would also need a sprite named "-".
std::string GetNumSpriteString(int num) {
  std::string text;
  for (const char sign : std::to_string(num)) text += fmt::format("<sprite name=\"{}\">", sign);
  return text;
}

std::string_view SkillName(SkillType type) {
  constexpr std::string_view names[] = {"アップグレード", "シェイク", "チェンジ", "クリア"};
  // Skill types count from 1, so type 1 reads names[0]. A new skill type needs a new entry here,
  // or the index runs past the four names.
  return names[int(type) - 1];
}

// ---- pictures and other files

Asset<Sprite> GetIconSprite(CharaId chara, FaceType face) {
  return ResourceManager::Instance()->GetSpriteDirect(fmt::format("af2026_icon_{}_{}", int(chara), int(face)));
}

Asset<Sprite> GetRankSprite(RankType rank) {
  // The pictures are numbered one above the enum's values: the rank with value 1 uses
  // af2026_rank_2.
  return rank == RankType::None ? nullptr : FindAsset<Sprite>(fmt::format("af2026_rank_{}", int(rank) + 1));
}

Asset<Sprite> GetJewelSprite(JewelType type) { return FindAsset<Sprite>(fmt::format("af2026_jewel_{}", type)); }

Task<bool> LoadClientTables() {
  const Asset<TextAsset> text =
      co_await ResourceManager::Instance()->GetObjectAsync(std::string(ClientTableDataFileName));
  const OrError<ClientTables> tables = ReadJsonRecord<ClientTables>(text);
  // Unreadable tables end the loading before Season().Tables is touched, so whatever it held stays
  // in place.
  if (!tables) {
    Log::Warning("{}: {}", ClientTableDataFileName, tables.error());
    ErrorManager::Instance()->FatalError("00199", "", false);
    co_return false;
  }
  Season().Tables = std::make_shared<const ClientTables>(*tables);
  co_await ResourceManager::Instance()->LoadSpritesFromSpriteAtlasAsync(std::string(SpriteResourceDataFileName));
  // The caller gets true only if the season's tables load as well.
  co_return co_await AfUtil::LoadSeasonTables();
}

std::vector<std::string> GetTitleLoadResourceFiles() {
  std::vector<std::string> files;
  // The title voices are listed only when AprilFoolDay() holds, while the door sound is needed in
  // either case.
  if (AfUtil::AprilFoolDay()) files = OfEachCharacter("title_call_af_7th_");
  files.emplace_back(SE_DOOR_TAP);
  return files;
}

std::vector<std::string> GetTopLoadResourceFiles() {
  return {std::string(SE_CANCEL), std::string(SE_ENTER), std::string(SE_TAP), std::string(SE_START),
          std::string(BGM_TOP)};
}

std::vector<std::string> GetMainGameLoadResourceFiles(CharaId charaId) {
  std::vector<std::string> files;
  for (int type = 1; type <= Tables().Voice.GetVoiceTypeCount(int(charaId)); ++type)
    files.push_back(Tables().Voice.GetVoiceFileName(int(charaId), type));
  for (const std::string_view name : {SE_START_EFFECT_SE, SE_FINISH_EFFECT_SE, SE_ARM_DROP}) files.emplace_back(name);
  // Starts at 2, so no sound is listed for type 1. With a highest type of 11, this adds ten files,
  // for types 2 to 11.
  for (JewelType type = 2; type <= Tables().Jewel.GetMaxType(); ++type) files.push_back(GetJewelSEFileName(type));
  for (const std::string_view name : {SE_SKILL_MAX, SE_SKILL_CUTIN}) files.emplace_back(name);
  for (int skill = 1; skill <= Tables().Character.GetMaxSkillType(); ++skill) {
    // The number 1 matters only for DeleteRandomJewel, whose second sound is added below. The
    // other skills have one file, whatever the number.
    files.push_back(GetSkillSEFileName(skill, 1));
    if (SkillType(skill) == SkillType::DeleteRandomJewel) files.push_back(GetSkillSEFileName(skill, 2));
  }
  for (const std::string_view name : {SE_WINDOW_OPEN, BGM_MAINGAME}) files.emplace_back(name);
  return files;
}

// ---- what this device stores

static constexpr std::string_view AF2026_FORCE_HELP_TOP_SHOWED = "af2026_force_help_top_showed",
                                  AF2026_FORCE_HELP_MAINGAME_SHOWED = "af2026_force_help_maingame_showed";

static std::string_view KeyOf(HelpType type) {
  // Any type other than Top falls to the main game's key, so saving one such type would mark all
  // of them as shown.
  return type == HelpType::Top ? AF2026_FORCE_HELP_TOP_SHOWED : AF2026_FORCE_HELP_MAINGAME_SHOWED;
}

// A device that has stored nothing yet reads 0, which means the help hasn't been shown.
bool IsForceHelpShowed(HelpType type) { return Util::LoadInt(KeyOf(type), 0) == 1; }

void SaveForceHelpShowed(HelpType type) {
  Util::SaveInt(KeyOf(type), 1);
  Util::Save();
}

}  // namespace AF2026Util

}  // namespace AF2026
