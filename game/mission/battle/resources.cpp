/*
 * Collects the names of the files that a battle's playback loads, in two rounds. The first gathers
 * figures, fighters' effects and the disaster's staging data; the second looks into that staging
 * data for the effects it names. Both rounds go through one helper that drops empty names and
 * duplicates, so the same name may be added more than once.
 */
#include "mission/battle/resources.h"

#include "battle/disaster_cut_in_data.h"
#include "data/master/rows.h"
#include "figures/mini/mini_chara_util.h"

namespace Mission {

using namespace MiniCharaUtil;
using enum ParticleResourceType;

using Names = std::vector<std::string>;

static void Add(Names& names, std::string name) {
  if (!name.empty()) Manager::AddIfMissing(names, name);
}

static void AddEffects(Names& names, const MissionCharacterInfo& fighter,
                       std::initializer_list<ParticleResourceType> types) {
  for (const ParticleResourceType type : types)
    Add(names, GetParticleResourceName(fighter.charaId, type, fighter.missionCharaId));
}

static void AddFigure(Names& names, const MissionCharacterInfo& fighter) {
  Add(names, fmt::format("mission_chara_{}", int(fighter.missionCharaId)));
}

static void AddLeader(Names& names, const MissionCharacterInfo& leader) {
  AddFigure(names, leader);
  AddEffects(names, leader,
             {TeamSkillBg, LeaderSkillMain, LeaderSkillMainMagicCircle, LeaderSkillMagicCircle, BattleMagicCircleAnm,
              BattleBeam, BattleCharge});
}

std::vector<std::string> ResourcesOf(const Battle& battle) {
  Names names;
  for (const Camp* camp : {&battle.own, &battle.rival})
    for (const MissionCharacterInfo& fighter : *camp) {
      if (fighter.missionCharaId == MissionCharaId::none) continue;
      // Place 0 is the leader's in both camps, so the rival's leader gets the full set as well.
      if (fighter.place == 0) {
        AddLeader(names, fighter);
        continue;
      }
      AddEffects(names, fighter, {TeamAttackMove});
      // Of the rival's other members only the TeamAttackMove effect is needed; the rest below is
      // for the player's members.
      if (camp == &battle.rival) continue;
      AddFigure(names, fighter);
      AddEffects(names, fighter, {TeamAttackCharge, BattleCharge});
      if (!fighter.isActivateSkill) continue;
      AddEffects(names, fighter, {TeamSkillBg, TeamSkillStart, BattleMagicCircle});
      // The id is padded to two digits: 7 gives "_teamskill_07".
      Add(names, fmt::format("{}_teamskill_{:02}", GetCharaPrefixName(fighter.charaId), int(fighter.missionCharaId)));
    }
  if (!battle.IsDisaster()) return names;
  const int model = battle.disaster.yakusai_model_id;
  // Staging data is loaded for both forms, but models only for the forms before and after the
  // battle. If these are the same, the second name is dropped as a duplicate.
  for (const int form : {1, 2}) Add(names, DisasterCutInData::NameOf(model, form));
  for (const DisasterFormType form : {battle.DisasterCurrentForm(), battle.DisasterAfterForm()})
    Add(names, DisasterCutInData::ModelNameOf(model, int(form)));
  return names;
}

std::vector<std::string> DisasterEffectsOf(const Battle& battle) {
  Names names;
  for (const int form : {1, 2})
    if (const DisasterCutInData* staging = DisasterCutInData::Find(battle.disaster.yakusai_model_id, form))
      for (std::string& name : staging->ParticleNames()) Add(names, std::move(name));
  return names;
}

}  // namespace Mission
