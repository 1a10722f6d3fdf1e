/*
 * Moves the reward icons into their effects and turns the effects on and off. StartLoopEffects
 * changes the parents of the icons, and StopLoopEffects only hides the effects: it doesn't put the
 * icons back.
 */
#include "events/anniversary/seventh/anniv_07_reward_effects.h"

#include "engine/description.h"
#include "engine/object.h"
#include "events/anniversary/anniversary_rewards.h"
#include "framework/objects.h"

namespace Anniv07LoginBonus {

static const KnownComponent<Anniv07RewardEffectController> knownAnniv07RewardEffectController;

void Anniv07RewardEffectController::StartLoopEffects() {
  const auto &icons = rewardController->RewardItems(), &places = rewardController->RewardRoots();
  // Rewards, effects and parents are matched by index. The shorter of the first two lists sets the
  // limit, so iconParents and the reward roots need at least that many entries.
  for (size_t i = 0; i < std::min(icons.size(), itemEffects.size()); ++i) {
    // The effect takes the icon's position first, because the lines below give the icon a new
    // parent and reset its place.
    itemEffects[i]->SetWorldPosition(icons[i]->WorldPosition());
    itemEffects[i]->SetActive(true);
    icons[i]->SetParent(*iconParents[i]);
    icons[i]->SetAnchoredPosition({});
    icons[i]->SetLocalScale(1);
  }
  for (size_t i = 0; i < std::min(icons.size(), itemEffects.size()); ++i) places[i]->SetActive(false);
  ShowFirst(loopEffects, int(loopEffects.size()));
}

Task<> Anniv07RewardEffectController::PlayCrackerAsync() {
  constexpr double crackerSeconds = 1.2;
  crackerEffect->SetActive(true);
  co_await Seconds(crackerSeconds);
}

void Anniv07RewardEffectController::StopLoopEffects() {
  crackerEffect->SetActive(false);
  ShowFirst(itemEffects, 0);
  ShowFirst(loopEffects, 0);
}

void Anniv07RewardEffectController::Describe(Description& d) {
  using T = Anniv07RewardEffectController;
  d.Members<&T::rewardController, &T::crackerEffect, &T::itemEffects, &T::iconParents, &T::loopEffects>();
}

}  // namespace Anniv07LoginBonus
