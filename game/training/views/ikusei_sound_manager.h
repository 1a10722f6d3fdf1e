// IkuseiSoundManager: the music, sounds and voices of a run. Only one voice plays at a time. rules/run_voices.h has the
// names of most voices.
#pragma once

#include "data/training/run_values.h"
#include "engine/callback.h"
#include "util/common_se.h"

// A forward declaration is enough, since the functions here take the source only by reference.
class AudioSource;

namespace Manager {
// The fixed underlying type makes the enum complete, so it can be passed by value without its list
// of enumerators. The type must be the same as in the full definition.
enum class CommonBGM : int32_t;
}

namespace story {
class Command;
}

namespace Ikusei::IkuseiSoundManager {

// Also remembers bgm for PlayLastScenarioBGM. Music that an episode starts through PlayCommand is
// not remembered, which is why the run's own music can come back afterwards.
void PlayScenarioBGM(Manager::CommonBGM bgm);
// Does nothing before the first PlayScenarioBGM.
void PlayLastScenarioBGM();  // resumes the run's music after that of an episode

void PlaySE(Manager::CommonSE se);
// Takes a file name, such as the constants below. Unlike a voice, a sound effect is not tracked
// here, so starting one does not stop the voice.
void PlaySE(std::string_view fileName);

// audio_callback gets the voice's source as soon as it plays.
void PlayVoice(std::string_view filename, Callback<AudioSource&> audio_callback = {});
// Stops the voice registered before, unless it is the same source. The next PlayVoice then stops
// this one in turn, so voices from models and from files share one slot.
void SetVoiceAudioSource(AudioSource& source);  // registers a voice that a character model has started

// These return names of voice files.
std::string GetKakuseiSerif(MissionCharaId missionCharaId);
// CharaId 7 gives "voice_7_rank_up_1".
std::string GetRankUpSerif(CharaId charaId);

// ---- the music commands of an episode
void PlayCommand(const story::Command& command, float playSpeed);
// Sound effects and voices are dropped. A music command starts or stops the music at once, because
// its fade time is multiplied by 0.
void PlayCommandInBackground(const story::Command& command);  // plays only the music, without fades

// ---- sound effects
constexpr std::string_view SENameStartCutIn = "ikusei_start_cutin_se";
// The quoted text is handed to the AudioManager unchanged as the file name. Its spelling must
// therefore match the resource, even where it looks odd; renaming the constant alone is harmless
// to playback.
constexpr std::string_view SENameCommand = "ikusei_command_se";
constexpr std::string_view SENameInteractionChoice = "interaction_choice_se";
constexpr std::string_view SENameParamApperance = "ikusei_param_up_effect_se";
constexpr std::string_view SENameCharacteristicApperance = "characteristic_apperance_se";
constexpr std::string_view SENameCharacteristicGet = "param_get_se";
// TreasureCounter::DropItem plays this for a drop that is not rare, and the next one for a rare
// drop.
constexpr std::string_view SENameTresureNomal = "tresure_nomal_se";
constexpr std::string_view SENameTresureGold = "tresure_gold_se";
constexpr std::string_view SENameMessage = "ikusei_message_se";
constexpr std::string_view SENameInjure = "injure_se";
constexpr std::string_view SENameBigsuccess = "ikusei_bigsuccess_se";
constexpr std::string_view SENameFailure1 = "ikusei_failure1_se";
constexpr std::string_view SENameFailure2 = "ikusei_failure2_se";
constexpr std::string_view SENameSkillCutin = "ikusei_skill_cutin_se";
constexpr std::string_view SENameEpiCutin1 = "epi_cutin1_se";
constexpr std::string_view SENameEpiCutin2 = "epi_cutin2_se";
constexpr std::string_view SENameExpUp = "exp_up_se";
constexpr std::string_view SENameItemGet = "item_get_se";
constexpr std::string_view SENameSdAwakening1 = "sd_awakening1_se";
constexpr std::string_view SENameSdAwakening2 = "sd_awakening2_se";
constexpr std::string_view SENameSdAwakening3 = "sd_awakening3_se";
constexpr std::string_view SENameSdAwakening4 = "sd_awakening4_se";
constexpr std::string_view SENameSdTap = "sd_tap_se";
constexpr std::string_view SENameSuccess = "ikusei_success_se";
constexpr std::string_view SENameGardenHarvest = "special_harvest_se";
constexpr std::string_view SENameSpecialCommandSuccess = "specialcommand_success_se";
constexpr std::string_view SENameSpecialCommandFailure = "specialcommand_failure_se";
constexpr std::string_view SENameDanceHold = "special_dance_hold_se";
constexpr std::string_view SENameDanceStart = "special_dance_start_se";
constexpr std::string_view SENameDisasterCutIn1 = "disaster_cutin1_se";
constexpr std::string_view SENameDisasterCutIn2 = "disaster_cutin2_se";
constexpr std::string_view SENameDisasterSuperCutIn = "disaster_super_cutin_se";
constexpr std::string_view SENameAssembly = "special_assembly_se";
constexpr std::string_view SENameSpecialAccident = "special_accident_se";
constexpr std::string_view SENamePartStart = "ikusei_part_start_se";
constexpr std::string_view SENameCommuButtonChoice = "ikusei_interaction_select_se";
constexpr std::string_view SENameCommuResultSuccessMessage = "ikusei_success_text_se";
constexpr std::string_view SENameCommuResultBigSuccessMessage = "ikusei_bigsuccess_text_se";
constexpr std::string_view SENameCommuResultFailureMessage = "ikusei_failure_text_se";
constexpr std::string_view SENameParamGet = "ikusei_param_up_se";
constexpr std::string_view SENameParamRankUp = "ikusei_param_rankup_se";
constexpr std::string_view SETurnPageYogensyo = "turn_page_yogensyo_se";

}  // namespace Ikusei::IkuseiSoundManager
