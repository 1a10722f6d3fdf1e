/*
 * Goes through the web pages that link a game to a mail address and password, hand it over to
 * another device, and sell or redeem things for it. Page sends such a request without headers,
 * From and Me supply the proof that ties it to a device, a player and a time, and Order adds the
 * state of the store it was made from. Ask, Home and User stand for the running game, so a test
 * sees what one side changes for the other. Buying and handing over need a link made first.
 */
#include "server/boot/maker_id.h"

#include <gmock/gmock.h>

#include "data/account/dedo_id.h"
#include "server/boot/profile.h"
#include "server/items/rewards.h"
#include "server/tasks/titles.h"
#include "tests/server/server_test.h"

namespace {

class MakerIdTest : public ServerTest {
 protected:
  // As the service's pages ask: they know neither device nor player.
  Json Page(const std::string& path, Json body = Json::Object(), const std::string& password = "lighthouse") {
    if (!body.Has("mail")) body.Set("mail", "Haru@game.example");
    body.Set("password", password);
    return Json::Parse(server->Answer({"account/" + path, {}, body.Write()}).body).value();
  }
  int StatusOfPage(const std::string& path, Json body = Json::Object(), const std::string& password = "lighthouse") {
    return Page(path, std::move(body), password).Int("status");
  }
  // What the game's own page knows, when it was opened now.
  Json Me() { return From("phone", uid); }
  Json From(const std::string& did, const std::string& userId) {
    return Json::Object({{"userid", userId}, {"proof", Manager::LinkProof(did, userId, server->Now())}});
  }
  // From the store as it is now.
  Json Order(int id) {
    const Json answer = Page("products");
    // Without a linked account there is no store and the state is empty, but the order is still
    // sent, so that the server has to refuse it.
    return Json::Object({{"id", id}, {"state", answer.Has("store") ? answer["store"].String("state") : ""}});
  }
};

TEST_F(MakerIdTest, ALinkedAccountMovesToAnotherDevice) {
  EXPECT_FALSE(Page("handover").Bool("is_linked"));
  EXPECT_NE(StatusOfPage("link", Json::Object({{"userid", "neighbour-1"}})), 0);
  EXPECT_NE(StatusOfPage("link", Me(), "short"), 0);
  for (const char* slip : {"", "haru", "haru@", "@game.example", "haru @game.example", "haru@haru@game.example",
                           "haru@game", "haru@game,example", "haru@game.example.", "ｈａｒｕ@game.example"})
    EXPECT_NE(StatusOfPage("link", Me().Set("mail", slip)), 0) << slip;
  EXPECT_FALSE(User().Bool("dedo_id_link_flag"));
  EXPECT_EQ(StatusOfPage("link", Me()), 0);
  EXPECT_TRUE(User().Bool("dedo_id_link_flag"));
  const std::string other = server->AddPreparedPlayer("ソラ", "tablet");
  EXPECT_NE(StatusOfPage("link", From("tablet", other)), 0) << "it belongs to somebody";

  EXPECT_NE(StatusOfPage("handover", Json::Object(), "lighthouses"), 0);
  const Json account = Page("handover")["result"];
  EXPECT_EQ(account.String("uid"), uid);
  EXPECT_EQ(account.Int("force_tutorial_status"), Server::Tutorials::finished);
  EXPECT_EQ(StatusOf("game/home"), 10007) << "the old device has lost it";
  // The device id comes from the handover's reply; with it the player is let in, while the old
  // phone gets 10007.
  const auto home = server->Answer({"game/home", {{"x-did", account.String("did")}, {"x-uid", uid}}, "{}"});
  EXPECT_EQ(home.httpStatus, 200);
}

TEST_F(MakerIdTest, TheLinkCountsForTasks) {
  const auto linked = [this] { return State<Server::TitleTallies>().counts[Manager::IraiType::DedoId]; };
  Home();
  EXPECT_EQ(linked(), 0);
  StatusOfPage("link", Me());
  Home();
  EXPECT_EQ(linked(), 1);
}

// The user id stands in support mails and in the addresses of all pages.
TEST_F(MakerIdTest, WhoeverKnowsTheUserIdCannotTakeTheAccount) {
  const std::string thief = server->AddPreparedPlayer("ナギ", "laptop");
  const auto steal = [&](Json page, const char* mail = "thief@game.example") {
    return StatusOfPage("link", page.Set("mail", mail), "skeleton key");
  };
  // The four attempts have no proof, one for a device that isn't the player's, one for another
  // player, and one with an empty device. The last check is that the other address opens no game.
  const auto tryAll = [&](const char* when) {
    SCOPED_TRACE(when);
    EXPECT_NE(steal(Json::Object({{"userid", uid}})), 0);
    EXPECT_NE(steal(From("laptop", uid)), 0) << "from another device";
    EXPECT_NE(steal(From("laptop", thief).Set("userid", uid)), 0) << "with a proof for another player";
    EXPECT_NE(steal(From("", uid)), 0);
    EXPECT_FALSE(Page("handover", Json::Object({{"mail", "thief@game.example"}}), "skeleton key").Bool("is_linked"));
  };
  // Made while it is valid and tried two days later, still before there is a link, so its age is
  // the reason left for the refusal.
  const Json leaked = Me();
  tryAll("before the player links");
  Pass(TimeSpan::FromDays(2));
  EXPECT_NE(steal(leaked), 0) << "a page's address counts for a day";

  EXPECT_EQ(StatusOfPage("link", Me()), 0);
  tryAll("after that");
  // Once there is a link, a fresh proof isn't enough: changing the address takes the former one
  // with its password.
  EXPECT_NE(steal(Me()), 0) << "nor does a new one count any more";
  EXPECT_NE(steal(Me().Set("former_mail", "haru@game.example").Set("former_password", "skeleton key")), 0);
  // Links the other game to an address of its own, which is allowed. The next line offers that
  // pair as the former one for this player: address and password match, but they belong to another
  // game.
  EXPECT_EQ(steal(From("laptop", thief), "other@game.example"), 0);
  EXPECT_NE(steal(Me().Set("former_mail", "other@game.example").Set("former_password", "skeleton key")), 0);
  EXPECT_TRUE(User().Bool("dedo_id_link_flag"));
  EXPECT_EQ(Page("handover")["result"].String("uid"), uid);
}

// The address of the page that links a game may come from somebody else, and so may an account.
TEST_F(MakerIdTest, ThePagesNameTheGameThatTheyAreAbout) {
  const std::string id = State<Server::Profile>().friend_id;
  // No proof goes with this request; the user id is enough for the page to show which game it is
  // about.
  const Json game = Page("game", Json::Object({{"userid", uid}}))["game"];
  EXPECT_EQ(game.String("name") + game.String("friend_id"), "ハル" + id);
  EXPECT_NE(StatusOfPage("game", Json::Object({{"userid", "nobody"}})), 0);
  Page("link", Me());
  EXPECT_EQ(Page("products")["store"]["game"].String("friend_id"), id);
}

TEST_F(MakerIdTest, PlayersGetTheirLinkWhenAnswersAreLostAndMailsOrPasswordsChange) {
  const Json page = Me();
  Pass(TimeSpan::FromHours(12));
  EXPECT_EQ(StatusOfPage("link", page), 0) << "it was open across a night";
  Pass(TimeSpan::FromDays(3));
  // The proof is older than a day by now, but the request asks for the link that already exists,
  // so it is answered like the first time.
  EXPECT_EQ(StatusOfPage("link", page), 0) << "the answer was lost";

  const Json anew = Json(page).Set("mail", "haru@new.example");
  EXPECT_NE(StatusOfPage("link", anew, "new lamp"), 0);
  // The former address and password stand in for a fresh proof, as the one copied from page is
  // over three days old. Sent twice, the request succeeds both times, although the former address
  // is no longer linked at the second.
  const Json former = Json(anew).Set("former_mail", "haru@game.example").Set("former_password", "lighthouse");
  EXPECT_EQ(StatusOfPage("link", former, "new lamp"), 0);
  EXPECT_EQ(StatusOfPage("link", former, "new lamp"), 0) << "the answer was lost";
  EXPECT_FALSE(Page("handover").Bool("is_linked")) << "the former mail address is free";

  // A new password goes the same way, with the unchanged address given as the former one.
  const Json newPassword = Json(anew).Set("former_mail", "haru@new.example").Set("former_password", "new lamp");
  EXPECT_NE(StatusOfPage("link", anew, "newer lamp"), 0);
  EXPECT_EQ(StatusOfPage("link", newPassword, "newer lamp"), 0);
  const Json account = Json::Object({{"mail", "haru@new.example"}});
  EXPECT_NE(StatusOfPage("handover", account, "new lamp"), 0);
  EXPECT_EQ(Page("handover", account, "newer lamp")["result"].String("uid"), uid);
}

TEST_F(MakerIdTest, WhatIsBoughtThereArrivesOnceInTheRunningGame) {
  EXPECT_NE(StatusOfPage("buy", Order(2)), 0) << "no account is linked";
  Page("link", Me());
  const Json store = Page("products")["store"];
  for (const Json& product : store["products"].Items()) {
    EXPECT_FALSE(product.String("name").contains('<')) << "the page shows it as it is";
    EXPECT_FALSE(product.String("contents").empty()) << product.String("name");
  }
  const int stones = State<Server::Items>().Count(Server::paidStones);
  EXPECT_NE(StatusOfPage("buy", Order(2)), 0) << "no date of birth yet";
  Ask("game/profileUpdate", R"({"purchase_birthdate":"1990-4-7"})");
  EXPECT_NE(StatusOfPage("buy", Order(99999)), 0);
  EXPECT_TRUE(Page("buy", Order(2)).Bool("is_taken"));
  // The purchase on the page waits as news. Requests that save something go through, but game/home
  // gets 90009 until the game reports that the player was told.
  EXPECT_EQ(StatusOf("game/profileUpdate", R"({"comment":"よろしく"})"), 0) << "what the player arranges isn't lost";
  EXPECT_EQ(StatusOf("game/standInPurchase", R"({"shop_item_id":1,"price":120})"), 0) << "its own purchase is no news";
  EXPECT_EQ(StatusOf("game/home"), 90009);
  EXPECT_EQ(StatusOf("game/home"), 90009) << "until the player has been told";
  Ask("game/dedoIdPurchaseReflectDialogNotification");
  const Json user = User();
  EXPECT_EQ(user["dedo_id_new_purchase_list"].Items()[0].String("product_name"), "マナ石 55個");
  EXPECT_FALSE(user["dedo_id_new_purchase_list"].Items()[0].Bool("expired_flag"));
  // 50 of the 55 stones in the pack count as paid; the 10 come from the game's own purchase above.
  EXPECT_EQ(State<Server::Items>().Count(Server::paidStones), stones + 50 + 10);
  EXPECT_TRUE(User()["dedo_id_new_purchase_list"].IsNull());
  EXPECT_TRUE(Ask("game/manaBuyHistory")["history"].Items().back().Bool("from_dedo_id_flag"));

  // The code is accepted in spite of the blank at its end, and a second time it is refused.
  const Json code = Json::Object({{"code", "hoshiakari "}});
  EXPECT_EQ(StatusOfPage("serial", code), 0);
  EXPECT_NE(StatusOfPage("serial", code), 0);
  EXPECT_EQ(StatusOf("game/home"), 90010);
  Ask("game/login");
  EXPECT_TRUE(User().Bool("dedo_id_new_serial_code_entry_flag")) << "a new start of the game has it all";

  const int onceAMonth = 41;
  EXPECT_TRUE(Page("buy", Order(onceAMonth)).Bool("is_taken"));
  EXPECT_EQ(StatusOf("game/standInPurchase", R"({"shop_item_id":41,"price":2000})"), 90009) << "that is why it is gone";
}

// A page sends its order again after a lost answer; a second page still shows the store as it was.
TEST_F(MakerIdTest, AnOrderFromAStoreThatHasChangedBuysNothing) {
  Page("link", Me());
  Ask("game/profileUpdate", R"({"purchase_birthdate":"1990-4-7"})");
  const int stones = State<Server::Items>().Count(Server::paidStones);
  // Both orders carry the state from before the first purchase. That purchase changes the store,
  // so the repeated order and the one for another product are outdated, and the reply brings the
  // new store with its last order.
  const Json order = Order(2), another = Order(1);
  EXPECT_TRUE(Page("buy", order).Bool("is_taken"));
  for (const Json& late : {order, another}) {
    const Json answer = Page("buy", late);
    EXPECT_FALSE(answer.Bool("is_taken"));
    EXPECT_EQ(answer["store"]["last_order"].String("name"), "マナ石 55個");
  }
  EXPECT_TRUE(Page("buy", Order(2)).Bool("is_taken")) << "whoever has seen that may buy it again";
  EXPECT_EQ(State<Server::Items>().Count(Server::paidStones), stones + 2 * 50);
}

TEST_F(MakerIdTest, APassThatRanOutBeforeTheGameWasOpenedSaysSo) {
  Page("link", Me());
  Ask("game/profileUpdate", R"({"purchase_birthdate":"1990-4-7"})");
  const int teaPass = 22;
  EXPECT_TRUE(Page("buy", Order(teaPass)).Bool("is_taken"));
  // The pass runs from the purchase, not from the next login, so 20 days use it up unseen.
  Pass(TimeSpan::FromDays(20));
  Ask("game/login");
  EXPECT_TRUE(User()["dedo_id_new_purchase_list"].Items()[0].Bool("expired_flag"));
}

}  // namespace
