// Developers' settings for the card game of 2024. They are stored on this device; the players' version ignores them.
#pragma once

#include "minigames/af2024/rules/deal.h"

namespace Af2024::InGame {

struct Af2024InGameDebugData {
  Af2024InGameDebugData() { Load(); }
  void Load();
  void Save() const;

  bool IsDebugMode = false;          // the table shows its state and a log
  bool IsDebugCharCardView = false;  // it also shows both players' cards
  bool IsLocalMode = false;          // plays without the server; the server's coins don't change
  // The next two only work with IsLocalMode:
  std::string CardOverride;  // the cards on top of the deck, as suits and ranks: "CA D10 hk"
  int CharaDrawRate = -1;    // the chance that the dealer draws another card, in per cent; -1: as in the master data
};

// Returns the two hands that are dealt from a deck with these cards on top.
Hands GenerateTestHand(std::string_view cardOverride);

}  // namespace Af2024::InGame
