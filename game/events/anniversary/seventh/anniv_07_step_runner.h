// Runs the steps of a group at the same time, in the seventh anniversary's show. A step may wait for an earlier one.
#pragma once

#include <deque>

#include "events/anniversary/seventh/anniv_07_character_slot.h"

namespace Anniv07LoginBonus {

using Slots = std::vector<Ref<Anniv07CharacterSlot>>;

class Anniv07StepRunner {
 public:
  using Group = std::deque<Anniv07StepRunner>;

  Anniv07StepRunner(const Anniv07Step& step, const Group& group, Ref<Anniv07CharacterSlot> slot)
      : step(step), group(group), slot(std::move(slot)) {}
  Task<> RunAsync();  // ends with the step

  float Progress = 0;  // the elapsed share of the step's movement
  bool IsFinished = false;

 private:
  Task<> WaitStartAsync();
  Task<> PlayMoveAsync();
  Task<> PlayVoiceAsync();
  Task<> PlayEffectAsync();

  const Anniv07Step step;
  const Group& group;
  const Ref<Anniv07CharacterSlot> slot;
};

}  // namespace Anniv07LoginBonus
