/*
 * Provides names and icons for rewards, and the opening and closing of pages that replace Home's
 * main screen. A page hides that screen once it has opened and shows it again as it closes.
 */
#include "shell/daily_parts.h"

#include "data/data_manager.h"
#include "engine/answer.h"
#include "framework/lists/present_item.h"
#include "framework/pictures.h"
#include "framework/windows/z8_window.h"
#include "net/api_manager.h"
#include "shell/home_main_game_screen.h"
#include "shell/home_scene_controller.h"

using namespace Manager;

static const BuiltInPictures pictures("daily");

namespace Home {

std::string NameOf(const RewardInfo& reward) {
  const std::string name = reward.GetName();
  // The reward's own name comes first; the Store's is used only if that is empty.
  return name.empty() ? Store().GetRewardInfoNameDesc(reward).first : name;
}

std::string NameAndCountOf(const RewardInfo& reward) { return fmt::format("{} × {}", NameOf(reward), reward.count); }

PresentItem& AddRewardIcon(const RewardInfo& reward, Object& parent, float scale) {
  PresentItem& icon = Store().GetSingleRewardItem(reward, &parent, DateTime::Min);
  icon.object.SetAnchoredPosition({});
  icon.object.SetLocalScale(scale);
  icon.object.SetAsFirst();
  return icon;
}

static void ShowMainScreen(bool isShown) { HomeSceneController::Instance()->home_screen->SetHomeUiActive(isShown); }

void HomePage::OpenPage(std::function<void()> whenOpen) {
  window->Open([this, whenOpen = std::move(whenOpen)] {
    // If the page is closed before it has fully opened, OnClosing has already brought the main
    // screen back, and hiding it now would leave it hidden.
    if (IsClosing()) return;
    ShowMainScreen(false);
    if (whenOpen) whenOpen();
  });
}

void HomePage::OnClosing() { ShowMainScreen(true); }

}  // namespace Home
