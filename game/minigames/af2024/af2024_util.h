// What the screens of the April game of 2024 (a card table for blackjack) share: its data, help pages, and the state of
// the game stored on this device.
#pragma once

#include "data/april/af2024_data.h"
#include "engine/callback.h"
#include "framework/controls/z8_button.h"
#include "util/common_se.h"

namespace Af2024 {

namespace Af2024Util {

Data& TheData();  // only valid while the game is open

void ReturnOpenTopScene();  // opens the game's top screen, over the title or Home

// If a new day has begun, shows a dialog that leads to the title, and returns true; the caller must then stop.
// isCheckEventEnd: also does so if the event is over.
bool DateChangeCheck(bool isCheckEventEnd);

// endCallback runs when the help has been closed, or at once if there is nothing to show. isForceHelpOnly: shows only
// the pages that every player must see.
void OpenHelp(HelpType type, Callback<> endCallback, bool isForceHelpOnly);
Task<> OpenForceHelp(HelpType type);  // ends when the help has been closed

GameStatus LocalGameStatus();  // the state of the current game ("hand") that this device has stored
void SetLocalGameStatus(GameStatus status);

std::string Get3DigitString(int64_t value);  // "12,345"

template <class T>
const T& GetRankElement(const std::vector<T>& elements, MemberRank rank) {
  return elements.at(int(rank) - 1);
}

}  // namespace Af2024Util

// The button that opens the rules. It lights up while it is pressed.
class Af2024RuleButton : public Component {
 public:
  void Open();
  void OnPointerDown(PointerEvent&) override;
  void OnPointerClick(PointerEvent&) override;
  void OnPointerExit(PointerEvent&) override;
  static void Describe(Description& d);

 private:
  int helpType = int(HelpType::AFTop);
  Ref<Object> lightOnObj;
};

}  // namespace Af2024
