/*
 * Changes between the top screen and the game behind a curtain, and shows the help pages for both.
 * SwitchTo waits for Cover, activates one of the two managers and then runs its Init. The first
 * Init of the top screen, in OnStart, needs no curtain. The help keeps a flag that tells whether
 * its window is open.
 */
#include "minigames/af2026/scene_manager.h"

#include "data/april/af_util.h"
#include "data/data_manager.h"
#include "engine/answer.h"
#include "engine/draw/sprite.h"
#include "framework/windows/loading_curtain.h"
#include "minigames/af2026/play/main_game_manager.h"
#include "minigames/af2026/top/top_manager.h"
#include "resources/scene_manager.h"

using namespace Manager;

namespace AF2026 {

static const KnownComponent<AF2026SceneManager> knownAF2026SceneManager;

void AF2026SceneManager::OnStart() { StartTask(topManager->Init(*this)); }

Task<> AF2026SceneManager::Cover() {
  const auto& curtain = SceneManager::Instance()->GetCurtain();
  const Signal isCovered;
  curtain->object.SetActive(true);
  // The callback gets a copy of the signal, which shares its state with the one awaited below.
  curtain->Show([isCovered] { isCovered.Give(); });
  co_await isCovered;
}

Task<> AF2026SceneManager::SwitchTo(GameDisplayState state) {
  co_await Cover();
  // If this check reports true, neither screen is changed and no Init runs.
  if (AfUtil::DateChangeCheck()) co_return;
  // Every state except Top, so also Result, leads to the main game.
  const bool isTop = state == GameDisplayState::Top;
  topManager->object.SetActive(isTop);
  mainGameManager->object.SetActive(!isTop);
  co_await (isTop ? topManager->Init(*this) : mainGameManager->Init(*this));
}

// ---- help

SliderWinCloseButtonUISetting AF2026SceneManager::GetCloseButtonUISetting() const {
  return {.FontSize = 27,
          .TextColor = Colour{0x1A / 255.f, 0x7D / 255.f, 0xBC / 255.f},
          .CloseButtonSprite = FindAsset<Sprite>("button_white_close")};
}

void AF2026SceneManager::OpenHelp(AF2026Util::HelpType type, bool isForceHelp, std::function<void()> callback) {
  std::vector<std::string> pages;
  // A forced help keeps only the pages marked helpKyousei, otherwise all are shown.
  for (const HelpInfo& page : Tables().Help.GetHelpInfoList(type))
    if (page.helpKyousei || !isForceHelp) pages.push_back(page.imageName);
  isShowingHelp = !pages.empty();
  if (pages.empty()) {
    if (callback) callback();
    return;
  }
  AF2026Util::PlaySe(AF2026Util::SE_WINDOW_OPEN);
  const auto setting = GetCloseButtonUISetting();
  const auto whenClosed = [this, callback] {
    // Cleared before the callback, which may open another help. In the other order, that help's
    // flag would be overwritten with false.
    isShowingHelp = false;
    if (callback) callback();
  };
  helpWindow = Store().InitSlideController(pages, {*this, whenClosed}, !isForceHelp, true,
                                           CommonSE::af2026_window_open_se, CommonSE::af2026_cancel_se, &setting);
}

void AF2026SceneManager::CloseHelp() {
  // The flag is needed as well, because helpWindow isn't reset when the help closes.
  if (isShowingHelp && helpWindow) helpWindow->CloseWin();
}

void AF2026SceneManager::Describe(Description& d) {
  using T = AF2026SceneManager;
  d.Members<&T::topManager, &T::mainGameManager>();
}

}  // namespace AF2026
