// The steps of the popup queue, in the order in which they are shown.
#pragma once

#include "popup/popup_entries.h"
#include "popup/popup_manager.h"

namespace Manager {

// Shows either what replies have left under a type, or something that a record of the store holds.
struct PopupStep {
  std::optional<PopupManager::PopupType> type;
  Task<> (*show)(Json entry) = nullptr;
  size_t (*take)(std::vector<PopupEntries::Entries>& replies) = PopupEntries::TakeOne;  // 0: another step shows them
  Task<> (*showStored)() = nullptr;
};

std::span<const PopupStep> PopupSteps();
PopupStep SilentPackStep();  // leaves the packs to Home
PopupStep WelcomeStep();     // on whichever screen
PopupStep ReadingStep();     // leads to the story that the player has chosen to read when all have been seen

}  // namespace Manager
