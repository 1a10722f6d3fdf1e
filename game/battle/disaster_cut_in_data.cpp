/*
 * Finds the staging asset of a disaster by a name built from its model and form, and gathers the
 * effects it needs. The expected order is to load the asset under NameOf, fetch it with Find, load
 * what ParticleNames returns, and then take each effect from GetParticleResource. Both lookups
 * give null when the resource manager has no such object.
 */
#include "battle/disaster_cut_in_data.h"

#include <fmt/format.h>

#include "engine/description.h"
#include "engine/particles/particles.h"
#include "resources/resource_manager.h"

namespace Mission {

static const KnownComponent<DisasterCutInData> knownDisasterCutInData;

// Model 12 in form 2 gives "disaster_cutin_data_12_2". Assets must be named exactly so, or Find
// returns null.
std::string DisasterCutInData::NameOf(int modelId, int form) {
  return fmt::format("disaster_cutin_data_{}_{}", modelId, form);
}

std::string DisasterCutInData::ModelNameOf(int modelId, int form) {
  return fmt::format("mission_yakusai_{}_{}", modelId, form);
}

const DisasterCutInData* DisasterCutInData::Find(int modelId, int form) {
  const Asset<Object> asset = Manager::ResourceManager::Instance()->GetObjectDirect(NameOf(modelId, form));
  return asset ? asset->Get<DisasterCutInData>() : nullptr;
}

// The list is put together by hand, so a new field that names an effect must be added here as well
// as to its Describe. A name used in two fields appears twice.
std::vector<std::string> DisasterCutInData::ParticleNames() const {
  const LeaderBattle& battle = leaderBattleData;
  std::vector names{switchingParticleName,    smallAttackParticleName,  battle.mainParticleName,
                    battle.eyeParticleName,   battle.underParticleName, battle.chargeTeamMagicParticleName,
                    battle.chargeParticleName};
  names.insert(names.end(), startData.innerCutInParticleName.begin(), startData.innerCutInParticleName.end());
  names.insert(names.end(), closingData.particleName.begin(), closingData.particleName.end());
  // Effects are optional, and a field left unset is an empty string, which names nothing to load.
  std::erase(names, "");
  return names;
}

Particles* GetParticleResource(std::string_view name) {
  // An empty name skips the lookup, so callers can pass an unset field straight in and test just
  // the result.
  const Asset<Object> effect = name.empty() ? nullptr : Manager::ResourceManager::Instance()->GetObjectDirect(name);
  return effect ? effect->Get<Particles>() : nullptr;
}

void DisasterCutInData::Start::Describe(Description& d) {
  using T = Start;
  d.OptionalMembers<&T::cameraPosText, &T::cameraSizeText, &T::shakeFrame, &T::switchingParticleStartFrame1,
                    &T::switchingParticleStartFrame2, &T::innerCutInParticleName>();
}

void DisasterCutInData::LeaderBattle::Describe(Description& d) {
  using T = LeaderBattle;
  d.OptionalMembers<&T::cameraPosText, &T::cameraSizeText, &T::mainParticleName, &T::eyeParticleName,
                    &T::underParticleName, &T::chargeTeamMagicParticleName, &T::chargeParticleName, &T::eyeParticlePos,
                    &T::chargeParticlePos, &T::charaPos, &T::mainParticleStartFrame, &T::actionStartFrame,
                    &T::shakeFrame>();
}

void DisasterCutInData::Closing::Describe(Description& d) {
  using T = Closing;
  d.OptionalMembers<&T::cameraPosText, &T::cameraSizeText, &T::particleName, &T::switchingParticleStartFrame>();
}

void DisasterCutInData::Describe(Description& d) {
  using T = DisasterCutInData;
  // The three nested parts list their own fields in their own Describe.
  d.OptionalMembers<&T::switchingParticleName, &T::smallAttackParticleName, &T::backgroundColor, &T::auraColor,
                    &T::startData, &T::leaderBattleData, &T::closingData>();
}

}  // namespace Mission
