/*
 * Builds the lists of files that the game loads, and turns grades and times into the texts shown
 * on its screens. The title needs only its own short list; the sounds and voices of the game
 * itself are in the second one.
 */
#include "minigames/af2023/af2023_mini_game_util.h"

#include "data/characters/character_info_table.h"
#include "data/voices/voice_type.h"
#include "minigames/shell/april_game.h"

namespace Aprilfool2023 {

using Manager::VoiceType;

std::string Af2023MiniGameUtil::GetResultVoice(Manager::CharaId id, VoiceType type) {
  // Character 3 with a type numbered 7 would give "voice_3_7_1".
  return fmt::format("voice_{}_{}_1", int(id), int(type));
}

std::vector<std::string> Af2023MiniGameUtil::GetTitleLoadResourceFiles() {
  std::vector<std::string> files = OfEachCharacter(TitleVoice);
  files.emplace_back("af_minigame_4th_door_tap_se");
  return files;
}

std::vector<std::string> Af2023MiniGameUtil::GetGameLoadResourceFiles() {
  std::vector<std::string> files{std::string(OutGameBgm),  std::string(InGameBgm),    std::string(CountDown),
                                 std::string(Start),       std::string(Attack),       std::string(SkillAttack),
                                 std::string(SkillStart),  std::string(OpenBox),      std::string(Win),
                                 std::string(Finish),      std::string(CannonDamage), std::string(FireDamage),
                                 std::string(WaveDamage),  std::string(EnemySkill),   std::string(EnemySkillEnd),
                                 std::string(EnemyDamage), std::string(EnemyAttack)};
  // Character ids start at 1 and include the last one. Each character adds five files: the skill
  // and start voices and three result voices, one for each level of success.
  for (int chara = 1; chara <= Manager::mainCharaCount; ++chara) {
    files.push_back(fmt::format("{}{}", SkillVoice, chara));
    files.push_back(fmt::format("{}{}", StartVoice, chara));
    for (const VoiceType type : {VoiceType::minigame_result_low_4th, VoiceType::minigame_result_middle_4th,
                                 VoiceType::minigame_result_high_4th})
      files.push_back(GetResultVoice(Manager::CharaId(chara), type));
  }
  return files;
}

std::string Af2023MiniGameUtil::GradeText(Grade grade) {
  // The grade's number is the index, so the order here must follow the enum: none, A, S, SS.
  constexpr const char* texts[] = {"", "A", "S", "SS"};
  return texts[int(grade)];
}

std::string Af2023MiniGameUtil::TimeText(int milliseconds) {
  // The last digit is cut off, not rounded: 83456 ms become 8345 hundredths, which are 1 minute,
  // 23 seconds and 45 hundredths, or "01:23:45".
  const int hundredths = milliseconds / 10;
  return fmt::format("{:02}:{:02}:{:02}", hundredths / 6000, hundredths / 100 % 60, hundredths % 100);
}

}  // namespace Aprilfool2023
