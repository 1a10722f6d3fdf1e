// The steps of the popup queue, in the order in which they are shown. They are defined in home/, which knows every
// window.
#pragma once

#include "popup/popup_entries.h"
#include "popup/popup_manager.h"

namespace Manager {

// Shows either the queued notices of one type, which replies have brought (type, show and take), or something that the
// client's store holds (only showStored).
struct PopupStep {
  std::optional<PopupManager::PopupType> type;
  Task<> (*show)(Json entry) = nullptr;
  // Moves the entries that the next window shows to the front of replies[0], and returns their number. 0: this step
  // shows no more, and leaves the rest to another one.
  size_t (*take)(std::vector<PopupEntries::Entries>& replies) = PopupEntries::TakeOne;
  Task<> (*showStored)() = nullptr;
};

std::span<const PopupStep> PopupSteps();
// Stores new rank packs, the shop's offers for a new rank, without showing a window. Home announces them later.
PopupStep SilentPackStep();
PopupStep WelcomeStep();  // shows the welcome campaign's rewards, whichever screen is open
PopupStep ReadingStep();  // opens the story that the player has chosen to read, when all popups have been seen

}  // namespace Manager
