// The constants of the common training rules, of each training mode, and of automatic training.
#pragma once

#include "core/ordered_map.h"
#include "data/training/training_ids.h"

class Sheet;

namespace Manager::IkuseiData {

class IkuConstant {
 public:
  IkuConstant() = default;
  explicit IkuConstant(const Sheet& sheet);

  // A partner joins a commu with a chance of love * (Bonus + commu bonus + Random * a roll from 0 to 100) per cent.
  // Small: for a commu bonus below 10; Large: from 10 on.
  float Small_JoinCommuRate_Random = 0, Small_JoinCommuRate_Bonus = 0;
  float Large_JoinCommuRate_Random = 0, Large_JoinCommuRate_Bonus = 0;
  float CommuEffectValue = 0;          // the factor of a great success on the gains
  int Correction_CommuBigSuccess = 0;  // the base of the chance of a great success
  // The stamina that a rest restores, and its chance in per cent.
  int Large_StaminaRecoveryValue = 0, Large_StaminaRecoveryRate = 0;
  int Middle_StaminaRecoveryValue = 0, Middle_StaminaRecoveryRate = 0;
  int Small_StaminaRecoveryValue = 0, Small_StaminaRecoveryRate = 0;
  int CommuEXP = 0, CommuLevel_NeedEXP = 0;  // the experience that one commu brings, and that a commu's level needs
  // The factor `love` of the chance to join, for a partner whose love is at least 0, 30, 50 and 70.
  float Partner_FavorabilityEffect_1 = 0, Partner_FavorabilityEffect_2 = 0, Partner_FavorabilityEffect_3 = 0,
        Partner_FavorabilityEffect_4 = 0;
  // The factors that a very good, good and normal condition, a cold and an injury have on the chance of a great
  // success, and on how well stamina protects from failures.
  float ConditionEffect_1 = 0, ConditionEffect_2 = 0, ConditionEffect_3 = 0, ConditionEffect_4 = 0,
        ConditionEffect_5 = 0;
  float Small_Main_FavorabilityEffect = 0, Large_Main_FavorabilityEffect = 0;  // no rule reads them
  // Weights of the ranks in a lottery of characteristics.
  float CharacteristcN_LotteryRate = 0, CharacteristcR_LotteryRate = 0, CharacteristcSR_LotteryRate = 0,
        CharacteristcSSR_LotteryRate = 0;
  float Injured_CommuEffect = 0;  // divides the gains of actions during an injury
  // At the start of a turn, a good condition ends with a chance of (the turns so far - value 1) * value 2 per cent.
  float ConditionChangeValue_1 = 0, ConditionChangeValue_2 = 0;
  // The factors on the chance of a great success: from turn 1, 10, 20, 30 and 40 on.
  float TurnEffect_1 = 0, TurnEffect_2 = 0, TurnEffect_3 = 0, TurnEffect_4 = 0, TurnEffect_5 = 0;
  int Turn_ControlSubEpisode = 0;  // up to this turn, the garden of the magical house has no sub episodes
};

// The constants of the training modes. Each mode defines the meaning of its constants by their position; see
// ModeConstants.
class SpecialCommandConstant {
 public:
  SpecialCommandConstant() = default;
  explicit SpecialCommandConstant(const Sheet& sheet);

  // A missing one is reported to developers, and reads as 0.
  float GetValue(SpecialCommandId id, int array_pos) const;
  const std::vector<float>* GetAllValue(SpecialCommandId id) const { return dict.Find(id); }

 private:
  OrderedMap<SpecialCommandId, std::vector<float>> dict;
};

}  // namespace Manager::IkuseiData

namespace Manager {

class TrainingAutoGlobal {
 public:
  static constexpr int COST_PER_TIME_ID = 1, UNLOCK_SCORE_ID = 2;

  TrainingAutoGlobal() = default;
  explicit TrainingAutoGlobal(const Sheet& sheet);

  int costPerTime = 0;  // seconds that one training point takes
  int unlockScore = 0;  // automatic training unlocks when an awakened character has reached this score

 private:
  static int GetValue(const Sheet& rows, int id);
};

}  // namespace Manager
