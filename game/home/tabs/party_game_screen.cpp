// The party tab hosts the party selector.
#include "framework/not_yet.h"
#include "home/shell/home_game_screen.h"

class PartyGameScreen : public HomeGameScreen {
 public:
  void InitScreen() override { NotYet("the party selector"); }  // tells the character views how far they may reach

  Task<> OpenScreen() override {
    NotYet("the party selector");  // awaits its Init
    co_await FadeIn();
  }

  Task<> CloseScreen() override {
    NotYet("the party selector");  // its Close
    co_await FadeOut();
  }

  void ResetScreen() override { NotYet("the party selector"); }  // its ResetScreen
};

static const HomeTab<PartyGameScreen> tab("Party");
