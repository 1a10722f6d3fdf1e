// What the screens of the April game of 2024 share: its data, help pages, and what this device keeps of a hand.
#pragma once

#include "data/april/af2024_data.h"
#include "engine/callback.h"
#include "framework/controls/z8_button.h"
#include "util/common_se.h"

namespace Af2024 {

namespace Af2024Util {

Data& TheData();  // only while the game is on

void ReturnOpenTopScene();  // the game's top, over the title or Home

bool DateChangeCheck(bool isCheckEventEnd);  // true: stop, a dialog leads to the title

// The callback runs when the window has closed, or when there is nothing to show.
void OpenHelp(HelpType type, Callback<> endCallback, bool isForceHelpOnly);
Task<> OpenForceHelp(HelpType type);  // until it is closed

GameStatus LocalGameStatus();
void SetLocalGameStatus(GameStatus status);

std::string Get3DigitString(int64_t value);  // "12,345"

template <class T>
const T& GetRankElement(const std::vector<T>& elements, MemberRank rank) {
  return elements.at(int(rank) - 1);
}

}  // namespace Af2024Util

// Opens the rules. It lights up while it is held.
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
