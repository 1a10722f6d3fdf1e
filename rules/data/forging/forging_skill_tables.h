// The skills that awakened characters use in the training ground, and the computer's characters there. Lookups return
// the first row that matches, or null.
#pragma once

#include "data/forging/fighter.h"
#include "data/mission/mission_ids.h"
#include "util/ids.h"

class Sheet;

namespace Manager {

class ForgingLeaderSkillTable {
 public:
  struct Info {
    ForgingSkillId SkillId{};
    // See BattleLog::ForgingLeaderSkillType: 1 buff, 2 debuff, 3 more drops of certain items, 4 more drops.
    int SkillType = 0;
    int TurnType = 0;  // the turns in which it acts, as BattleLog::LeaderSkillTurnType; -1: none
    std::optional<int> ReferenceType, ReferenceParameterId, ReflectType, ReflectParameterId;  // not used
    int MaxValue = 0;         // the limit of the effect; -1: none
    int SkillTermsId = 0;     // not used
    std::string Description;  // placeholders: "#1" the chance, "#2" the effect, "#3" its limit

    // Empty for an unknown level. Defined in game/, which looks into the table of effects.
    std::string GetLeaderSkillDescription(int forgingSkillLevel) const;
  };

  ForgingLeaderSkillTable() = default;
  explicit ForgingLeaderSkillTable(const Sheet& sheet);
  const Info* GetInfo(int skillId) const;

 private:
  std::vector<Info> infos;
};

class ForgingMemberSkillTable {
 public:
  struct Info {
    ForgingSkillId SkillId{};
    int SkillType = 0;                                                         // a BattleLog::ActionType
    std::optional<int> BuffTarget;                                             // a BattleLog::BuffTarget
    int ReferenceType = 0;                                                     // not used
    std::optional<int> ReferenceParameterId, ReflectType, ReflectParameterId;  // not used
    int MaxValue = 0;                    // the limit of the effect, in thousandths
    int MaxCount = 0, SkillTermsId = 0;  // not used
    // Placeholders: "#1" the chance, "#2" the effect, "#3" the actions for which it lasts, "#4" the addition, "#5" the
    // limit.
    std::string Description;

    // Empty for an unknown level. Defined in game/, which looks into the table of effects.
    std::string GetMemberSkillDescription(int forgingSkillLevel) const;
  };

  ForgingMemberSkillTable() = default;
  explicit ForgingMemberSkillTable(const Sheet& sheet);
  const Info* GetInfo(int skillId) const;

 private:
  std::vector<Info> infos;
};

// A table of the skills' effects, with one row for each skill and level.
template <class Effect>
class ForgingSkillEffects {
 public:
  using Info = Effect;

  const Info* GetInfo(int skillId, int level) const {
    for (const Info& info : infos)
      if (info.SkillId == skillId && info.Level == level) return &info;
    return nullptr;
  }
  int GetMaxLevel(int skillId) const {
    int highest = 0;
    for (const Info& info : infos)
      if (info.SkillId == skillId) highest = std::max(highest, info.Level);
    return highest;
  }

 protected:
  std::vector<Info> infos;
};

struct ForgingLeaderSkillEffect {
  int SkillId = 0, Level = 0;
  int Probability = 0;  // in per cent
  int EffectValue = 0;  // in tenths of a per cent; for skills of type 3 the number of items in thousandths
};

class ForgingLeaderSkillEffectTable : public ForgingSkillEffects<ForgingLeaderSkillEffect> {
 public:
  ForgingLeaderSkillEffectTable() = default;
  explicit ForgingLeaderSkillEffectTable(const Sheet& sheet);
};

struct ForgingMemberSkillEffect {
  int SkillId = 0, Level = 0;
  int Probability = 0;                      // in per cent
  int EffectActionCount = 0;                // for how many actions the effect lasts
  int EffectValue = 0, AddEffectValue = 0;  // in tenths of a per cent
};

class ForgingMemberSkillEffectTable : public ForgingSkillEffects<ForgingMemberSkillEffect> {
 public:
  ForgingMemberSkillEffectTable() = default;
  explicit ForgingMemberSkillEffectTable(const Sheet& sheet);
};

class ForgingNpcCharacterTable {
 public:
  struct Info {
    int NpcId = 0;
    Manager::MissionCharaId MissionCharaId{};  // the awakened form with whose name and pictures it is shown
    std::vector<int> BasicParams;
    int Score = 0;
    int ForgingLeaderSkillLv = 0, ForgingMemberSkillLv = 0;
    std::vector<CharacteristicId> AcquiredCharacteristics;
  };

  ForgingNpcCharacterTable() = default;
  explicit ForgingNpcCharacterTable(const Sheet& sheet);

  const Info* GetInfo(int npcId) const;
  Forging::Fighter GetFighter(int npcId) const;  // empty without a row

 private:
  std::vector<Info> infos;
};

}  // namespace Manager
