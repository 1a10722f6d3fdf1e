// The party tab, which contains PartySelectorController.
#include "home/party/party_selector_controller.h"
#include "shell/home_game_screen.h"

class PartyGameScreen : public HomeGameScreen {
 public:
  // The fade-in waits for Init, so the tab begins to appear only once the selector has finished
  // preparing itself.
  Task<> OpenScreen() override {
    object.SetActive(true);
    co_await selector->Init();
    co_await FadeIn();
  }

  Task<> CloseScreen() override {
    // The selector closes only after the fade-out, so it isn't torn down while still visible.
    co_await FadeOut();
    selector->Close();
  }

  void ResetScreen() override { selector->ResetScreen(); }
  static void Describe(Description& d) { d.Members<&PartyGameScreen::selector>(); }

 private:
  Ref<party::PartySelectorController> selector;
};

static const HomeTab<PartyGameScreen> partyTab("Party");
