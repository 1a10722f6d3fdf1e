// What developers set for the card game of 2024. It stays on this device, and players' builds ignore it.
#pragma once

#include "minigames/af2024/rules/deal.h"

namespace Af2024::InGame {

struct Af2024InGameDebugData {
  Af2024InGameDebugData() { Load(); }
  void Load();
  void Save() const;

  bool IsDebugMode = false;          // the table shows its state and log
  bool IsDebugCharCardView = false;  // and both hands
  bool IsLocalMode = false;          // it does without the server, whose coins then stay as they are
  // Only then:
  std::string CardOverride;  // "CA D10 hk" lie on top of the deck
  int CharaDrawRate = -1;    // percent; -1: the house draws by the table
};

Hands GenerateTestHand(std::string_view cardOverride);  // what such a deck deals

}  // namespace Af2024::InGame
