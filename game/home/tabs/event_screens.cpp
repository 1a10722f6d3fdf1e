// The tab of the item-collection campaign.
#include "shell/home_game_screen.h"
#include "util/not_yet.h"

// Fills the campaign's tab for now: it reports through NotYet, then fades in like other tabs.
class PlaceholderScreen : public HomeGameScreen {
 public:
  Task<> OpenScreen() override {
    NotYet("the campaign that collects items");
    return FadeIn();
  }
};

static const HomeTab<PlaceholderScreen> collection("CollectItemCp");
