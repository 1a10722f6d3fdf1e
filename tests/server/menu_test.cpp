/*
 * Checks two menu settings through the server: which new cards arrive locked, and how long a
 * player's name may be.
 */
#include "core/text.h"
#include "server/boot/profile.h"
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

  // card_auto_lock isn't sent and stays on. The card sr + 1 is new but below rarity 4, ssr was
  // added before and isn't new, and ssr + 1 is both new and rare enough.
  Ask("game/profileUpdate", R"({"card_auto_lock_new":true,"card_auto_lock_rarity":4})");
  EXPECT_FALSE(ComesLocked(sr + 1));
  EXPECT_FALSE(ComesLocked(ssr));
  EXPECT_TRUE(ComesLocked(ssr + 1));
}

TEST_F(MenuServerTest, NamesFitIntoTheListsOfOthers) {
  const auto rename = [&](const std::string& name) {
    return StatusOf("game/profileUpdate", Json::Object({{"player_name", name}}).Write());
  };
  const std::string fits = "灯台もりみつきとなぎさん", tooLong = fits + "と";
  EXPECT_EQ(rename(fits), 0);
  EXPECT_NE(rename(tooLong), 0);

  Arrange([&](Server::Call& call) {
    // Written straight to the state, because a rename refuses it: 13 characters, one more than
    // fits. The reply for a lender then shows the first 12.
    call.State<Server::Profile>().player_name = tooLong;
    call.State<Server::Parties>().lend_card_id = Server::AddCard(call, CardId(1)).row_id;
    EXPECT_EQ(Server::LenderReply(call)->String("player_name"), fits);
  });
  EXPECT_EQ(rename(tooLong), 0) << "it is sent with every change of the profile";
}
