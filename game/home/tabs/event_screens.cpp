// The tabs of a timed event and of the item-collection campaign.
#include "resources/scene_manager.h"
#include "shell/home_game_screen.h"
#include "util/not_yet.h"

class PlaceholderScreen : public HomeGameScreen {
 public:
  Task<> OpenScreen() override {
    NotYet("the top screens of events");
    Manager::SceneManager::Instance()->FadeCurtainOut();  // the loading leaves that to the event's tab
    return FadeIn();
  }
};

static const HomeTab<PlaceholderScreen> event("Event");
static const HomeTab<PlaceholderScreen> collection("CollectItemCp");
