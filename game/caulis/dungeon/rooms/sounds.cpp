/*
 * Turns the occasions of a run into audio files and plays them through the AudioManager. Two
 * constant tables map occasions to file names: a sound has one fixed file, a voice has one or two
 * patterns that take the character's id. PlayVoice for a list picks a character and passes it to
 * PlayVoice for a single one, which picks the file. The voice for low HP bypasses the table,
 * because its file depends on the character as well as on the occasion.
 */
#include "caulis/dungeon/rooms/sounds.h"

#include <map>

#include "core/random.h"
#include "engine/motion/tween.h"
#include "resources/audio_manager.h"

using namespace Manager;

namespace CaulisEvent {

namespace {

// Needs an entry for each DungeonSeType, because PlaySe uses at(), which throws std::out_of_range
// if one is missing. Occasions may share a file, as SkillGetFirst and NewBlessingGet do, so
// renaming a file can affect several entries.
const std::map<DungeonSeType, std::string_view> sounds{
    {DungeonSeType::RootSelect, "caulis_dungeon_rootselect_se"},
    {DungeonSeType::RootDecision, "caulis_dungeon_rootselect_enter_se"},
    {DungeonSeType::MapMove, "caulis_dungeon_moving_se"},
    {DungeonSeType::CaulisStart, "caulis_start_se"},
    {DungeonSeType::DoorOpen, "caulis_dungeon_dooropning_se"},
    {DungeonSeType::Finish, "caulis_finish_se"},
    {DungeonSeType::DoorClose, "caulis_dungeon_doorclosing_se"},
    {DungeonSeType::FloorClear, "caulis_dungeon_floorclear_se"},
    {DungeonSeType::TresureNormal, "tresure_nomal_se"},
    {DungeonSeType::TresureGold, "tresure_gold_se"},
    {DungeonSeType::DungeonContinue, "caulis_dungeon_continue_cutin_se"},
    {DungeonSeType::BeastSkill, "caulis_dungeon_beastskill_se"},
    {DungeonSeType::Heal, "caulis_dungeon_recovery_se"},
    {DungeonSeType::Mass_Battle, "caulis_dungeon_disaster_notice_se"},
    {DungeonSeType::Battle_NomalDisaster, "disaster_appearance2_se"},
    {DungeonSeType::Battle_NomalDisasterDown, "disaster_down_se"},
    {DungeonSeType::BattleDamageEffect, "caulis_dungeon_damage_effect_se"},
    {DungeonSeType::BattleDamage, "caulis_dungeon_damage_se"},
    {DungeonSeType::BattleAvoid, "caulis_dungeon_avoid_se"},
    {DungeonSeType::SpecialiAttackCutIn, "caulis_dungeon_specialattack_se"},
    {DungeonSeType::SpecialiAttackGlitterCutIn, "caulis_dungeon_specialattack_glitter_se"},
    {DungeonSeType::SpecialiAttack, "caulis_dungeon_specialattack_se"},
    {DungeonSeType::BattleDisasterDamage, "mission_hit_se"},
    {DungeonSeType::BattleDisasterAvoid, "mission_fail_se"},
    {DungeonSeType::BattleWin, "mission_win_se"},
    {DungeonSeType::BattleLose, "mission_lose_se"},
    {DungeonSeType::Mass_HealCutin, "caulis_dungeon_recovery_cutin_se"},
    {DungeonSeType::CharaHeal, "caulis_dungeon_recovery_se"},
    {DungeonSeType::Mass_CharaResurrection, "caulis_dungeon_revival_cutin_se"},
    {DungeonSeType::Mass_TresureTrap, "caulis_dungeon_trap_se"},
    {DungeonSeType::Mass_TresureCutIn, "caulis_dungeon_trap_cutin_se"},
    {DungeonSeType::SkillGetFirst, "caulis_dungeon_get_cutin_se"},
    {DungeonSeType::SkillGet, "caulis_dungeon_skill_get_se"},
    {DungeonSeType::SkillGetMultiple, "caulis_dungeon_skill_get_se"},
    {DungeonSeType::NewBlessingShow, "caulis_dungeon_blessing_cutin_se"},
    {DungeonSeType::NewBlessingGet, "caulis_dungeon_get_cutin_se"},
    {DungeonSeType::NewBlessingNotGet, "caulis_dungeon_yawn_se"},
    {DungeonSeType::BlessingCutin, "caulis_dungeon_get_cutin_se"},
    {DungeonSeType::BlessingLvUp, "caulis_dungeon_get_cutin_se"},
    {DungeonSeType::FureaiCutin, "caulis_dungeon_fureai_cutin_se"},
    {DungeonSeType::ItemGet, "item_get_se"},
    {DungeonSeType::SympathyExpUp, "caulis_sympathy_exp_up_se"},
    {DungeonSeType::SympathyLvUp, "caulis_sympathy_level_up_se"},
    {DungeonSeType::SpecialDrop, "caulis_special_drop_se"},
    {DungeonSeType::KeyReturnWindow, "caulis_dungeon_keyreturn_se"},
    {DungeonSeType::TapSe, "tap_se"},
    {DungeonSeType::CancelSe, "cancel_se"},
    {DungeonSeType::EnterSe, "enter_se"},
};

// The voice files of each occasion. {} is the character's id. If there are two, one is chosen at random.
const std::map<DungeonVoiceType, std::vector<std::string_view>> voices{
    {DungeonVoiceType::RootSelect, {"dungeon_rootselect_caulis_{}"}},
    {DungeonVoiceType::Win_RowToHigh, {"voice_{}_disaster_win_1", "voice_{}_disaster_win_2"}},
    {DungeonVoiceType::BattleStart_RowToHigh, {"voice_{}_mission_skill_1", "voice_{}_mission_start_1"}},
    {DungeonVoiceType::Heal, {"voice_{}_iku_feel_3", "voice_{}_iku_feel_2"}},
    {DungeonVoiceType::Resurrection, {"voice_{}_stamina_2"}},
    {DungeonVoiceType::TresureOrSkillGet, {"dungeon_get_caulis_{}"}},
    {DungeonVoiceType::TresureTrap, {"dungeon_trap_caulis_{}"}},
    {DungeonVoiceType::DungeonStart, {"dungeon_start_{}"}},
    {DungeonVoiceType::DungeonLose, {"dungeon_lose_{}"}},
    {DungeonVoiceType::Continue, {"dungeon_continue_caulis_{}"}},
    {DungeonVoiceType::Win_SuperDisaster, {"dungeon_win_{}"}},
};

}  // namespace

void PlaySe(DungeonSeType seType) { AudioManager::Instance()->PlaySe(sounds.at(seType)); }

// The lambda copies seType, as it runs after this function has returned. The file is looked up
// only then, so a missing entry would not show at the time of this call.
void PlaySeAfter(DungeonSeType seType, double seconds) {
  DelayedCall(seconds, Unowned{[seType] { PlaySe(seType); }});
}

// Some characters have voice files of their own for low HP.
static std::string_view HpDownVoice(CharaId charaId, bool isFirst) {
  // Gives only the end of the file name; PlayVoice puts the prefix and the id before it. Character
  // 7 gets voice_7_stamina_3 or voice_7_iku_feel_4, and character 5, who has no case here,
  // voice_5_stamina_1 or voice_5_iku_feel_4.
  switch (int(charaId)) {
    case 3:
      return isFirst ? "iku_feel_5" : "iku_feel_4";
    case 4:
    case 7:
      return isFirst ? "stamina_3" : "iku_feel_4";
    case 14:
      return isFirst ? "stamina_3" : "iku_feel_5";
    default:
      return isFirst ? "stamina_1" : "iku_feel_4";
  }
}

void PlayVoice(DungeonVoiceType voiceType, CharaId charaId) {
  // Has to come before the lookup below: voices has no entry for HpDown, so at() would throw.
  if (voiceType == DungeonVoiceType::HpDown) {
    // Int excludes its upper bound, so it gives 0 or 1. Here isFirst just selects one of two
    // variants at random; it doesn't tell whether the voice is played for the first time.
    const std::string_view words = HpDownVoice(charaId, Random::Shared().Int(0, 2) == 0);
    return AudioManager::Instance()->PlayVoice(fmt::format("voice_{}_{}", int(charaId), words));
  }
  const auto& files = voices.at(voiceType);
  // A list in voices must hold one or two files: Int(0, 2) gives 0 or 1, so a third would never be
  // played. With a single file no random number is drawn.
  const std::string_view file = files.size() == 1 ? files[0] : files[size_t(Random::Shared().Int(0, 2))];
  // The pattern is known only at run time, and fmt takes such a pattern only through fmt::runtime.
  // Win_SuperDisaster with the id 12 gives dungeon_win_12.
  AudioManager::Instance()->PlayVoice(fmt::format(fmt::runtime(file), int(charaId)));
}

void PlayVoice(DungeonVoiceType voiceType, const std::vector<CharaId>& charaIds) {
  // An empty list plays nothing, for example when CharaIds finds nobody alive. The size serves as
  // the excluded upper bound: with three characters the index is 0, 1 or 2.
  if (!charaIds.empty()) PlayVoice(voiceType, charaIds[size_t(Random::Shared().Int(0, int(charaIds.size())))]);
}

}  // namespace CaulisEvent
