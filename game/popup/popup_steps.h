// The steps of the popup queue, in the order in which they are shown. They are defined in home/, which knows every
// window.
#pragma once

#include "popup/popup_entries.h"
#include "popup/popup_manager.h"

namespace Manager {

// Shows either what replies have left under a type, or something that a record of the store holds.
struct PopupStep {
  std::optional<PopupManager::PopupType> type;
  Task<> (*show)(Json entry) = nullptr;
  // Returns how many of the entries the next window shows (see popup_entries.h). 0: the rest is left to another step.
  size_t (*take)(std::vector<PopupEntries::Entries>& replies) = PopupEntries::TakeOne;
  Task<> (*showStored)() = nullptr;
};

std::span<const PopupStep> PopupSteps();
PopupStep SilentPackStep();  // notes new rank packs without a window, so that Home shows them
PopupStep WelcomeStep();     // shows the welcome campaign's rewards, whichever screen is open
PopupStep ReadingStep();     // opens the story that the player has chosen to read, when all popups have been seen

}  // namespace Manager
