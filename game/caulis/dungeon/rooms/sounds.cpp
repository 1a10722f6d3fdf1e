#include "caulis/dungeon/rooms/sounds.h"

#include <array>

#include "core/random.h"
#include "engine/motion/tween.h"
#include "resources/audio_manager.h"

using namespace Manager;

namespace CaulisEvent {

namespace {

// By DungeonSeType.
constexpr std::string_view sounds[] = {"caulis_dungeon_rootselect_se",
                                       "caulis_dungeon_rootselect_enter_se",
                                       "caulis_dungeon_moving_se",
                                       "caulis_start_se",
                                       "caulis_dungeon_dooropning_se",
                                       "caulis_finish_se",
                                       "caulis_dungeon_doorclosing_se",
                                       "caulis_dungeon_floorclear_se",
                                       "tresure_nomal_se",
                                       "tresure_gold_se",
                                       "caulis_dungeon_continue_cutin_se",
                                       "caulis_dungeon_beastskill_se",
                                       "caulis_dungeon_recovery_se",
                                       "caulis_dungeon_disaster_notice_se",
                                       "disaster_appearance2_se",
                                       "disaster_down_se",
                                       "caulis_dungeon_damage_effect_se",
                                       "caulis_dungeon_damage_se",
                                       "caulis_dungeon_avoid_se",
                                       "caulis_dungeon_specialattack_se",
                                       "caulis_dungeon_specialattack_glitter_se",
                                       "caulis_dungeon_specialattack_se",
                                       "mission_hit_se",
                                       "mission_fail_se",
                                       "mission_win_se",
                                       "mission_lose_se",
                                       "caulis_dungeon_recovery_cutin_se",
                                       "caulis_dungeon_recovery_se",
                                       "caulis_dungeon_revival_cutin_se",
                                       "caulis_dungeon_trap_se",
                                       "caulis_dungeon_trap_cutin_se",
                                       "caulis_dungeon_get_cutin_se",
                                       "caulis_dungeon_skill_get_se",
                                       "caulis_dungeon_skill_get_se",
                                       "caulis_dungeon_blessing_cutin_se",
                                       "caulis_dungeon_get_cutin_se",
                                       "caulis_dungeon_yawn_se",
                                       "caulis_dungeon_get_cutin_se",
                                       "caulis_dungeon_get_cutin_se",
                                       "caulis_dungeon_fureai_cutin_se",
                                       "item_get_se",
                                       "caulis_sympathy_exp_up_se",
                                       "caulis_sympathy_level_up_se",
                                       "caulis_special_drop_se",
                                       "caulis_dungeon_keyreturn_se",
                                       "tap_se",
                                       "cancel_se",
                                       "enter_se"};

// By DungeonVoiceType; {} is the character. Where there are two, chance decides.
constexpr std::array<std::string_view, 2> voices[] = {{"dungeon_rootselect_caulis_{}"},
                                                      {},  // HpDownVoice
                                                      {"voice_{}_disaster_win_1", "voice_{}_disaster_win_2"},
                                                      {"voice_{}_mission_skill_1", "voice_{}_mission_start_1"},
                                                      {"voice_{}_iku_feel_3", "voice_{}_iku_feel_2"},
                                                      {"voice_{}_stamina_2"},
                                                      {"dungeon_get_caulis_{}"},
                                                      {"dungeon_trap_caulis_{}"},
                                                      {"dungeon_start_{}"},
                                                      {"dungeon_lose_{}"},
                                                      {"dungeon_continue_caulis_{}"},
                                                      {"dungeon_win_{}"}};

}  // namespace

void PlaySe(DungeonSeType seType) { AudioManager::Instance()->PlaySe(sounds[size_t(seType)]); }

void PlaySeAfter(DungeonSeType seType, double seconds) {
  DelayedCall(seconds, [seType] { PlaySe(seType); });
}

// A few groan in words of their own.
static std::string_view HpDownVoice(CharaId charaId, bool isFirst) {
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
  if (voiceType == DungeonVoiceType::HpDown) {
    const std::string_view words = HpDownVoice(charaId, Random::Shared().Int(0, 2) == 0);
    return AudioManager::Instance()->PlayVoice(fmt::format("voice_{}_{}", int(charaId), words));
  }
  const auto& files = voices[size_t(voiceType)];
  const std::string_view file = files[1].empty() ? files[0] : files[size_t(Random::Shared().Int(0, 2))];
  AudioManager::Instance()->PlayVoice(fmt::format(fmt::runtime(file), int(charaId)));
}

void PlayVoice(DungeonVoiceType voiceType, const std::vector<CharaId>& charaIds) {
  if (!charaIds.empty()) PlayVoice(voiceType, charaIds[size_t(Random::Shared().Int(0, int(charaIds.size())))]);
}

}  // namespace CaulisEvent
