// MiniCharaUtil: the names and the handling of the effects and voices around mini characters, in battles and cut-ins.
#pragma once

#include "core/geometry.h"
#include "engine/ref.h"
#include "engine/task.h"
#include "util/ids.h"

class Object;
class Particles;
class Z8MiniKyara;

namespace MiniCharaUtil {

using Manager::CharaId;
using Manager::MissionCharaId;

enum class ParticleResourceType : int32_t {
  TeamAttackCharge,
  TeamAttackMove,
  TeamSkillBg,
  TeamSkillStart,
  LeaderSkillMain,
  LeaderSkillMainMagicCircle,
  LeaderSkillMagicCircle,
  BattleMagicCircleAnm,
  BattleMagicCircle,
  BattleBeam,
  BattleCharge,
};
enum class NormalAttackMoveType : int32_t { Normal, Stop };  // whether the shot flies, or stays where it is

constexpr int s_miniCharaThisSideOrder = 20;  // parts of an effect from this order on lie in front of the figure

// ---- names of effects
std::string GetCharaPrefixName(CharaId charaId);  // "miori"
std::string GetCharaFolderName(CharaId charaId);  // "01_miori"
// These two are empty for a team attack that the character doesn't have.
std::string GetParticleResourceName(CharaId charaId, ParticleResourceType type, MissionCharaId missionCharaId);
std::string GetTeamAttackParticleName(CharaId charaId, ParticleResourceType type, MissionCharaId missionCharaId);

// The effects of team attacks have names such as "miori_team_attack_n_r_charge": the charge, for the rarities N and R.
// Returns the endings that a character has, such as "n_r_charge".
std::span<const std::string_view> TeamAttackEndings(CharaId charaId);
std::string_view TeamAttackEnding(CharaId charaId, Manager::Rarity rarity, bool isCharge);  // empty: there is none

// ---- effects. Wherever one is missing, nothing happens
// Null if it isn't loaded.
Particles* GetResourceParticle(CharaId charaId, ParticleResourceType type, MissionCharaId missionCharaId);
// Returns a copy of `source`, hidden until it is played; null without a source. plusSortOrderValue is added to the draw
// order of its parts; miniCharaSortingGroupNum is the number of sorting groups of the figure that it surrounds.
Particles* InstantiateParticle(const Particles* source, Object& parent, int plusSortOrderValue,
                               int miniCharaSortingGroupNum = 0);
// The copy isn't destroyed when it stops, so it can be played again.
Particles* InstantiateParticleNotDestroy(const Particles* source, Object& parent, int plusSortOrderValue,
                                         int miniCharaSortingGroupNum);
// Makes room in the draw order for a figure of many sorting groups.
void AdjustMiniCharaParticleOrder(Particles& particle);
// Adds plusSortOrderValue to the draw order of all parts, and moves them to the layer, unless its name is empty.
void SetParticleLayerValue(Particles& particle, int plusSortOrderValue, std::string_view layerName = {});
void PlayParticle(const Ref<Particles>& particle);
void PlayParticles(std::span<const Ref<Particles>> particles);
void StopParticle(const Ref<Particles>& particle);
// Loads the effect of the character's skill and adds it to the parent, hidden until it is played.
Task<std::vector<Ref<Particles>>> GetMemberSkillParticles(MissionCharaId missionCharaId,
                                                          Ref<Object> skillParticleParent, Ref<Z8MiniKyara> miniChara);

// ---- the ordinary attack. Bad master data is reported to developers, and replaced by the usual values
struct AttackParticle {
  std::optional<Vec2> position, timing;
  std::optional<NormalAttackMoveType> moveType;
};
// The text is "x#y#delay#delay" or "x#y#delay#delay#move": where the shot starts, when it charges, when it leaves, and
// its NormalAttackMoveType.
AttackParticle ParseAttackParticle(std::string_view text);
Vec3 GetAttackParticlePos(MissionCharaId id);
Vec2 GetAttackParticleTiming(MissionCharaId id);  // when the shot charges, and when it leaves, in seconds
NormalAttackMoveType GetAttackParticleMoveType(MissionCharaId id);

// A cell of master data without spaces and quotation marks, which mean nothing there.
std::string WithoutPadding(std::string_view cell);
void ReportBadMasterData(const std::string& message);  // logs the message, and shows it to developers

// ---- voices
std::string GetVoiceName(CharaId id, std::string_view line);
inline std::string GetVoiceNameKunrenStart(CharaId id) { return GetVoiceName(id, "mission_start_1"); }
inline std::string GetVoiceNameDisasterStart(CharaId id) { return GetVoiceName(id, "disaster_select_1"); }
inline std::string GetVoiceNameLeaderSkill(CharaId id) { return GetVoiceName(id, "leader_skill_1"); }
inline std::string GetVoiceNameMissionSkill(CharaId id) { return GetVoiceName(id, "mission_skill_1"); }
inline std::string GetVoiceNameKunrenWin(CharaId id) { return GetVoiceName(id, "kunren_win_1"); }
inline std::string GetVoiceNameDisasterWin1(CharaId id) { return GetVoiceName(id, "disaster_win_1"); }
inline std::string GetVoiceNameDisasterWin2(CharaId id) { return GetVoiceName(id, "disaster_win_2"); }
inline std::string GetVoiceNameKunrenLose(CharaId id) { return GetVoiceName(id, "kunren_lose_1"); }
inline std::string GetVioceNameDisasterContinue1(CharaId id) { return GetVoiceName(id, "disaster_continue_1"); }
inline std::string GetVioceNameDisasterContinue2(CharaId id) { return GetVoiceName(id, "disaster_continue_2"); }
inline std::string GetVoiceNameClassUp(CharaId id) { return GetVoiceName(id, "class_up_1"); }
inline std::string GetVoiceNameRankUp(CharaId id) { return GetVoiceName(id, "rank_up_1"); }

}  // namespace MiniCharaUtil
