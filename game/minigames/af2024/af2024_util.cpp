/*
 * Gives the screens of the game their common steps: going back to the top, checking for a new day,
 * showing help, and keeping the game status on the device. OpenForceHelp turns the callback of
 * OpenHelp into a task, while the rules button calls OpenHelp directly. Help pages come from the
 * game's data, which must be in the store by then.
 */
#include "minigames/af2024/af2024_util.h"

#include "data/april/af_util.h"
#include "data/data_manager.h"
#include "engine/answer.h"
#include "engine/description.h"
#include "minigames/shell/af_takeovers.h"
#include "resources/scene_manager.h"
#include "util/storage/settings.h"
#include "util/text.h"

using namespace Manager;

namespace Af2024 {

constexpr std::string_view LocalGameStateKey = "af2024_game_status";

Data& Af2024Util::TheData() { return *Store().Af2024Data; }

void Af2024Util::ReturnOpenTopScene() {
  if (TheData().Info.fromType == InGameOpenFrom::Title) return AfTitleSceneController::ReturnToMiniGame();
  SceneManager::Instance()->LoadScene("Home");
}

bool Af2024Util::DateChangeCheck(bool isCheckEventEnd) {
  // The end of the event is checked first and returns before the flag is reset; only a change of
  // date resets it.
  if (isCheckEventEnd && AfUtil::EventEndTimeCheck()) return true;
  if (!SceneManager::Instance()->DateChangeCheck()) return false;
  AfUtil::ResetTopOpenFlag();
  return true;
}

// ---- help

void Af2024Util::OpenHelp(HelpType type, Callback<> endCallback, bool isForceHelpOnly) {
  std::vector<std::string> pages;
  // Of three pages with one marked help_kyousei, a forced opening shows that one and the rules
  // button shows all three.
  for (const HelpTable::HelpInfo& page : TheData().Help->GetHelpInfo(type))
    if (page.help_kyousei || !isForceHelpOnly) pages.push_back(page.image_name);
  if (pages.empty()) return endCallback();
  Store().InitSlideController(pages, std::move(endCallback), !isForceHelpOnly, true, CommonSE::af2024_tap_se,
                              CommonSE::af2024_cancel_se);
}

Task<> Af2024Util::OpenForceHelp(HelpType type) {
  const Signal isClosed;
  OpenHelp(type, Unowned{[isClosed] { isClosed.Give(); }}, true);
  co_await isClosed;
}

static const KnownComponent<Af2024RuleButton> knownAf2024RuleButton;

void Af2024RuleButton::Open() { Af2024Util::OpenHelp(HelpType(helpType), {}, false); }

void Af2024RuleButton::OnPointerDown(PointerEvent&) { lightOnObj->SetActive(true); }
void Af2024RuleButton::OnPointerClick(PointerEvent&) { lightOnObj->SetActive(false); }
// Turns the light off when the pointer is dragged off the button, where no click would follow.
void Af2024RuleButton::OnPointerExit(PointerEvent&) { lightOnObj->SetActive(false); }

void Af2024RuleButton::Describe(Description& d) {
  using T = Af2024RuleButton;
  d.Members<&T::helpType, &T::lightOnObj, &T::Open>();
}

// ---- what this device stores

GameStatus Af2024Util::LocalGameStatus() { return GameStatus(Util::LoadInt(LocalGameStateKey, 0)); }
// The number of the status is stored, so renumbering GameStatus would change what an already
// stored value means.
void Af2024Util::SetLocalGameStatus(GameStatus status) { Util::SaveInt(LocalGameStateKey, int(status)); }

std::string Af2024Util::Get3DigitString(int64_t value) { return Util::Get3DigitSring(double(value)); }

}  // namespace Af2024
