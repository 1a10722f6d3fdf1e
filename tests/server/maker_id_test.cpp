#include "server/boot/maker_id.h"

#include <gmock/gmock.h>

#include "server/boot/profile.h"
#include "server/items/rewards.h"
#include "tests/server/server_test.h"

namespace {

class MakerIdTest : public ServerTest {
 protected:
  // As the service's pages ask: they know neither device nor player.
  Json Page(const std::string& path, Json body = Json::Object(), const std::string& password = "lighthouse") {
    body.Set("mail", "Haru@game.example").Set("password", password);
    return Json::Parse(server->Answer({"account/" + path, {}, body.Write()}).body).value();
  }
  int StatusOfPage(const std::string& path, Json body = Json::Object(), const std::string& password = "lighthouse") {
    return Page(path, std::move(body), password).Int("status");
  }
  Json Me() const { return Json::Object({{"userid", uid}}); }
};

TEST_F(MakerIdTest, ALinkedAccountMovesToAnotherDevice) {
  EXPECT_FALSE(Page("handover").Bool("is_linked"));
  EXPECT_NE(StatusOfPage("link", Json::Object({{"userid", "neighbour-1"}})), 0);
  EXPECT_NE(StatusOfPage("link", Me(), "short"), 0);
  EXPECT_FALSE(User().Bool("dedo_id_link_flag"));
  EXPECT_EQ(StatusOfPage("link", Me()), 0);
  EXPECT_TRUE(User().Bool("dedo_id_link_flag"));
  const std::string other = server->AddPreparedPlayer("ソラ", "tablet");
  EXPECT_NE(StatusOfPage("link", Json::Object({{"userid", other}})), 0) << "it belongs to somebody";

  EXPECT_NE(StatusOfPage("handover", Json::Object(), "lighthouses"), 0);
  const Json account = Page("handover")["result"];
  EXPECT_EQ(account.String("uid"), uid);
  EXPECT_EQ(account.Int("force_tutorial_status"), Server::Tutorials::finished);
  EXPECT_EQ(StatusOf("game/home"), 10007) << "the old device has lost it";
  const auto home = server->Answer({"game/home", {{"x-did", account.String("did")}, {"x-uid", uid}}, "{}"});
  EXPECT_EQ(home.httpStatus, 200);
}

TEST_F(MakerIdTest, WhatIsBoughtThereArrivesOnceInTheRunningGame) {
  const auto buy = [this](int id) { return StatusOfPage("buy", Json::Object({{"id", id}})); };
  EXPECT_NE(buy(2), 0) << "no account is linked";
  Page("link", Me());
  const auto products = Page("products")["products"].Items();
  ASSERT_FALSE(products.empty());
  for (const Json& product : products)
    EXPECT_FALSE(product.String("name").contains('<')) << "the page shows it as it is";
  const int stones = State<Server::Items>().Count(Server::paidStones);
  EXPECT_NE(buy(2), 0) << "no date of birth yet";
  Ask("game/profileUpdate", R"({"purchase_birthdate":"1990-4-7"})");
  EXPECT_EQ(buy(2), 0);
  EXPECT_NE(buy(99999), 0);
  EXPECT_EQ(Page("products")["arrived"].Items().size(), 1) << "nobody orders it again because an answer was lost";
  EXPECT_EQ(StatusOf("game/profileUpdate", R"({"comment":"よろしく"})"), 0) << "what the player arranges isn't lost";
  EXPECT_EQ(StatusOf("game/home"), 90009);
  EXPECT_EQ(StatusOf("game/home"), 90009) << "until the player has been told";
  Ask("game/dedoIdPurchaseReflectDialogNotification");
  EXPECT_TRUE(Page("products")["arrived"].Items().empty());
  const Json user = User();
  EXPECT_EQ(user["dedo_id_new_purchase_list"].Items()[0].String("product_name"), "マナ石 55個");
  EXPECT_EQ(State<Server::Items>().Count(Server::paidStones), stones + 50);
  EXPECT_TRUE(User()["dedo_id_new_purchase_list"].IsNull());
  EXPECT_TRUE(Ask("game/manaBuyHistory")["history"].Items()[0].Bool("from_dedo_id_flag"));

  const Json code = Json::Object({{"code", "HOSHIAKARI"}});
  EXPECT_EQ(StatusOfPage("serial", code), 0);
  EXPECT_NE(StatusOfPage("serial", code), 0);
  EXPECT_EQ(StatusOf("game/home"), 90010);
  Ask("game/login");
  EXPECT_TRUE(User().Bool("dedo_id_new_serial_code_entry_flag")) << "a new start of the game has it all";
}

}  // namespace
