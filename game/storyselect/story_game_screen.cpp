// StoryGameScreen: Home's story tab, which contains StorySelectScreenController. It also shows running campaigns on the
// tab's button.
#include "shell/home_game_screen.h"
#include "shell/home_scene_controller.h"
#include "shell/home_tab_bar.h"
#include "storyselect/store.h"
#include "storyselect/story_select_screen.h"

using namespace Manager;

namespace Home {

class StoryGameScreen : public HomeGameScreen {
 public:
  void InitScreen() override { CheckStoryCampaign(*HomeSceneController::Instance()->tabBar); }

  Task<> OpenScreen() override {
    object.SetActive(true);
    // Starts opening a page before the tab fades in, since Clear has removed the pages of the
    // previous visit.
    storySelectScreen->Init();
    return FadeIn();
  }

  Task<> CloseScreen() override {
    // Leave blocks taps while the page is still visible. Clear has to wait for the fade, or the
    // page would vanish at once.
    storySelectScreen->Leave();
    co_await FadeOut();
    storySelectScreen->Clear();
  }

  void ResetScreen() override { storySelectScreen->Close(); }

  static void Describe(Description& d) { d.Members<&StoryGameScreen::storySelectScreen>(); }

 private:
  // Lets the icons of the running campaigns blink one after another.
  void CheckStoryCampaign(const HomeTabBar& bar) {
    if (!Campaigns().IsStoryCampaignOpen()) return;
    // The order has to match storyCampaignIcon, because the loop below uses one index for both.
    const bool runs[] = {Campaigns().CheckCampaign(CampaignType::OpenMainStory) && Status().IsMainCampaignUnlockedIds(),
                         Campaigns().CheckCampaign(CampaignType::OpeenEventStory)};
    if (!runs[0] && !runs[1]) return;
    const Sequence blinking(*this);
    for (size_t i = 0; i < std::size(runs); ++i) {
      CanvasGroup& icon = *bar.storyCampaignIcon[i];
      icon.object.SetActive(runs[i]);
      // An icon takes 0.7 + 1 + 0.7 + 1 = 3.4 seconds. With two campaigns a round lasts 6.8
      // seconds; with one, its icon blinks every 3.4 seconds, without a gap for the other.
      if (runs[i]) blinking.Append(FadeTo(icon, 1, 0.7)).Wait(1).Append(FadeTo(icon, 0, 0.7)).Wait(1);
    }
    blinking.SetLoops(-1);
  }

  Ref<StorySelectScreenController> storySelectScreen;
};

static const HomeTab<StoryGameScreen> tab("Story");

}  // namespace Home
