// The sounds and voices of a run, by the occasion on which they are played.
#pragma once

#include "util/ids.h"

namespace CaulisEvent {

enum class DungeonSeType : int32_t {
  RootSelect,
  RootDecision,
  MapMove,
  CaulisStart,
  DoorOpen,
  Finish,
  DoorClose,
  FloorClear,
  TresureNormal,
  TresureGold,
  DungeonContinue,
  BeastSkill,
  Heal,
  Mass_Battle,
  Battle_NomalDisaster,
  Battle_NomalDisasterDown,
  BattleDamageEffect,
  BattleDamage,
  BattleAvoid,
  SpecialiAttackCutIn,
  SpecialiAttackGlitterCutIn,
  SpecialiAttack,
  BattleDisasterDamage,
  BattleDisasterAvoid,
  BattleWin,
  BattleLose,
  Mass_HealCutin,
  CharaHeal,
  Mass_CharaResurrection,
  Mass_TresureTrap,
  Mass_TresureCutIn,
  SkillGetFirst,
  SkillGet,
  SkillGetMultiple,
  NewBlessingShow,
  NewBlessingGet,
  NewBlessingNotGet,
  BlessingCutin,
  BlessingLvUp,
  FureaiCutin,
  ItemGet,
  SympathyExpUp,
  SympathyLvUp,
  SpecialDrop,
  KeyReturnWindow,
  TapSe,
  CancelSe,
  EnterSe
};

enum class DungeonVoiceType : int32_t {
  RootSelect,
  HpDown,
  Win_RowToHigh,
  BattleStart_RowToHigh,
  Heal,
  Resurrection,
  TresureOrSkillGet,
  TresureTrap,
  DungeonStart,
  DungeonLose,
  Continue,
  Win_SuperDisaster
};

void PlaySe(DungeonSeType seType);
void PlaySeAfter(DungeonSeType seType, double seconds);
void PlayVoice(DungeonVoiceType voiceType, Manager::CharaId charaId);
// Plays the voice of one of these characters, chosen at random.
void PlayVoice(DungeonVoiceType voiceType, const std::vector<Manager::CharaId>& charaIds);

}  // namespace CaulisEvent
