// Runs a group of the seventh anniversary's steps side by side. A step may wait for an earlier one.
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
  Task<> RunAsync();  // to the step's end

  float Progress = 0;  // of its move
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
