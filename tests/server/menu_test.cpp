#include "server/cards/cards.h"
#include "tests/server/server_test.h"

using namespace Manager;

class MenuServerTest : public ServerTest {
 protected:
  bool ComesLocked(int card) {
    bool isLocked = false;
    Arrange([&](Server::Call& call) { isLocked = Server::AddCard(call, CardId(card)).lock; });
    return isLocked;
  }
};

TEST_F(MenuServerTest, NewCardsAreLockedAsTheOptionsSay) {
  constexpr int r = 20, sr = 30, ssr = 50;
  EXPECT_FALSE(ComesLocked(ssr));

  Ask("game/profileUpdate", R"({"card_auto_lock":true,"card_auto_lock_new":false,"card_auto_lock_rarity":3})");
  EXPECT_FALSE(ComesLocked(r));
  EXPECT_TRUE(ComesLocked(sr));
  EXPECT_TRUE(ComesLocked(ssr));

  Ask("game/profileUpdate", R"({"card_auto_lock_new":true,"card_auto_lock_rarity":4})");
  EXPECT_FALSE(ComesLocked(sr + 1));
  EXPECT_FALSE(ComesLocked(ssr));
  EXPECT_TRUE(ComesLocked(ssr + 1));
}
