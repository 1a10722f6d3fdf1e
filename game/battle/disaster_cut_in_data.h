// DisasterCutInData: how a disaster's cut-ins are staged, one asset for each model and form, named by NameOf. Timings
// count frames, 30 a second. The camera's texts are those of figures/mini/cut_in_motion.h.
#pragma once

#include "core/geometry.h"
#include "engine/component.h"

class Particles;

namespace Mission {

class DisasterCutInData : public Component {
 public:
  static std::string NameOf(int modelId, int form);             // form: 1 or 2
  static const DisasterCutInData* Find(int modelId, int form);  // null until it is loaded
  static std::string ModelNameOf(int modelId, int form);        // the figure's name. Form 3: it has been defeated
  std::vector<std::string> ParticleNames() const;               // all effects that must be loaded for it

  std::string switchingParticleName, smallAttackParticleName;
  Colour backgroundColor{0.2f, 0.15f, 0.3f}, auraColor;

  struct Start {  // the disaster's entrance
    std::string cameraPosText, cameraSizeText;
    int shakeFrame = 0, switchingParticleStartFrame1 = 0, switchingParticleStartFrame2 = 0;
    std::vector<std::string> innerCutInParticleName;
    static void Describe(Description& d);
  } startData;
  struct LeaderBattle {
    std::string cameraPosText, cameraSizeText;
    std::string mainParticleName, eyeParticleName, underParticleName, chargeTeamMagicParticleName, chargeParticleName;
    Vec2 eyeParticlePos, chargeParticlePos, charaPos;
    int mainParticleStartFrame = 0, actionStartFrame = 0, shakeFrame = 0;
    static void Describe(Description& d);
  } leaderBattleData;
  struct Closing {  // the disaster changes its form, or falls
    std::string cameraPosText, cameraSizeText;
    std::vector<std::string> particleName;
    int switchingParticleStartFrame = 0;
    static void Describe(Description& d);
  } closingData;

  static void Describe(Description& d);
};

Particles* GetParticleResource(std::string_view name);  // null unless it is loaded

}  // namespace Mission
