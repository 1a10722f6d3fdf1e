// Battle: a mission's battle as the scene "Mission" plays it back. The server has decided it; this says who fights,
// whose skills work when, and who strikes at which second.
#pragma once

#include "battle/fighter.h"
#include "core/random.h"
#include "data/mission/battle_results.h"
#include "data/mission/my_mini.h"
#include "data/mission/my_mini_parties.h"

namespace Mission {

enum class ModeType : int32_t { Training, Disaster };
enum class DisasterFormType : int32_t { First = 1, Second, Third };  // Third: it has been defeated
enum class DisasterDisappearCutinType : int32_t { None, KnockDown, NextForm };

// Developers may begin with any part of the playback.
enum class StartTiming : int32_t { Default, BattleField, LeaderBattle, Result };

// Outlives accounts: the developers'.
inline bool isSuperKakuseiMode = false;  // a developer sees all skills of the own party at work

using Camp = std::array<MissionCharacterInfo, places>;

struct Battle {
  ModeType mode{};
  StartTiming startTiming{};
  Camp own, rival;         // nobody stands in a disaster's camp
  int lastCutInPhase = 0;  // the last phase that shows a member's skill; 0: none does
  bool isWin = false;
  int finalScore = 0;
  bool isHighScore = false;
  std::array<bool, 3> isPositionWin{};  // sky, land, sea
  Manager::HomeData::MissionStagePickInfo stage;
  Manager::HomeData::YakusaiInfo disaster, disasterAfter;

  bool IsTraining() const { return mode == ModeType::Training; }
  bool IsDisaster() const { return mode == ModeType::Disaster; }
  bool CanSkip() const { return IsDisaster() && disaster.can_skip; }
  int TotalPhaseNum() const { return std::max(lastCutInPhase, 1); }
  const Camp& CampOf(CampType camp) const { return camp == CampType::Own ? own : rival; }
  // The player's members whose skills work in this phase, ordered by place.
  std::vector<const MissionCharacterInfo*> GetActivateSkillCharaInfoList(int phase) const;
  // The player's members at this position whose skills work in any phase, ordered by place.
  std::vector<const MissionCharacterInfo*> GetActivateSkillCharaInfoList(PositionType position) const;

  DisasterFormType DisasterCurrentForm() const;
  DisasterFormType DisasterAfterForm() const;
  int DisasterDamage() const { return disaster.actual_hp - disasterAfter.actual_hp; }
  DisasterDisappearCutinType DisasterDisappearCutin() const;
  // The staging of the disaster's current form; null until it is loaded.
  const class DisasterCutInData* DisasterStaging() const;
};

void NumberPlaces(Camp& camp);  // sets each fighter's `place`, an index of Camp
// Makes a fighter from one of the player's or the rival's characters. place: an index of Camp; 0 is the leader.
MissionCharacterInfo MakeFighter(const Manager::MyMiniInfo& card, int place);

// ApplyEffectLog takes over what the server's log says of the fighters. SetupAttackInfo decides when they act, which is
// random each time that the battle is shown, and depends on each position's power.
void ApplyEffectLog(Battle& battle, std::span<const Manager::HomeData::MissionResultInfo::EffectLog> log);
void SetupAttackInfo(Battle& battle, const std::array<int, 3>& ownPower, const std::array<int, 3>& rivalPower,
                     Random& random);

Battle CurrentBattle(Random& random);  // the battle that the server has decided last

}  // namespace Mission
