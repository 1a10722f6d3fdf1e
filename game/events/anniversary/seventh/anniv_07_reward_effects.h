// Anniv07RewardEffectController: the effects around the rewards in the seventh anniversary's show.
#pragma once

#include "engine/component.h"

class AnniversaryRewardController;

namespace Anniv07LoginBonus {

class Anniv07RewardEffectController : public Component {
 public:
  void StartLoopEffects();  // moves each reward's icon into a glittering effect
  Task<> PlayCrackerAsync();
  void StopLoopEffects();
  static void Describe(Description& d);

 private:
  Ref<AnniversaryRewardController> rewardController;
  Ref<Object> crackerEffect;
  std::vector<Ref<Object>> itemEffects, iconParents;  // in the order of the rewards
  std::vector<Ref<Object>> loopEffects;
};

}  // namespace Anniv07LoginBonus
