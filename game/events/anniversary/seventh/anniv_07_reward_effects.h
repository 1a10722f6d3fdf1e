// Anniv07RewardEffectController: what bursts and glitters around the seventh anniversary's rewards.
#pragma once

#include "engine/component.h"

class AnniversaryRewardController;

namespace Anniv07LoginBonus {

class Anniv07RewardEffectController : public Component {
 public:
  void StartLoopEffects();  // each reward's icon moves into an effect of its own
  Task<> PlayCrackerAsync();
  void StopLoopEffects();
  static void Describe(Description& d);

 private:
  Ref<AnniversaryRewardController> rewardController;
  Ref<Object> crackerEffect;
  std::vector<Ref<Object>> itemEffects, iconParents;  // of the first reward, the second ...
  std::vector<Ref<Object>> loopEffects;
};

}  // namespace Anniv07LoginBonus
