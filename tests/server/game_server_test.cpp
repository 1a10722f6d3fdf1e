/*
 * Hands requests straight to a server whose data is in memory and judges the status, body and HTTP
 * status of its replies. Most tests sign up first, which leaves a uid in the fixture that later
 * requests send along with the name of a device. From there they follow a player through login,
 * transfer and deletion, or have the server give bad answers, lose replies and refuse cheats.
 * Rules that no request can show are run inside the player's state by Arrange.
 */
#include "server/faulty_server.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/json.h"
#include "core/log.h"
#include "net/api_paths.h"
#include "server/boot/profile.h"
#include "server/endpoint.h"
#include "tests/server/prepared_home.h"
#include "tests/server/status.h"

using namespace Server;

namespace {

class GameServerTest : public testing::Test {
 protected:
  // Asks as a device; keeps the uid that the server gives, as a client does.
  Json Ask(const std::string& path, const std::string& body = "{}", const std::string& did = "phone") {
    // The uid belongs to the fixture and not to a device: a tablet sends the same one as the
    // phone, and only x-did tells them apart.
    const ServerReply reply = server_.Answer({path, {{"x-did", did}, {"x-uid", uid_}}, body});
    // Needs a body that is JSON. Tests that order another one call Answer themselves.
    const Json json = Json::Parse(reply.body).value();
    if (json.Has("uid")) uid_ = json.String("uid");
    return json;
  }
  int StatusOf(const std::string& path, const std::string& body = "{}", const std::string& did = "phone") {
    return Ask(path, body, did).Int("status");
  }
  void SignUp() {
    // ASSERT leaves only this method; a test whose sign-up failed goes on without a player.
    ASSERT_EQ(
        StatusOf("game/signup", R"({"birth_month":4,"birth_day":1,"gender_id":2,"first_name":"光","last_name":"星",
      "player_name":"ひかり","service_term_id":1})"),
        0);
  }

  // Stands before server_, as members are built in this order and destroyed in reverse: it is
  // there for whatever the server logs from its start to its end.
  Log::Listener quiet_{[](Log::Level, std::string_view) {}, true};
  FaultyServer server_{":memory:", "nowhere"};
  std::string uid_;
};

// A slip of the pen in one would turn its flags off without a word.
TEST(ApiPathsTest, AreEndpoints) {
  for (const auto& [path, flags] : Manager::AllPathFlags()) EXPECT_TRUE(FindEndpoint(path)) << path;
}

TEST_F(GameServerTest, ANewPlayerComesHome) {
  EXPECT_EQ(Ask("game/title")["service_term"].Int("id"), 1);
  EXPECT_EQ(StatusOf("game/home"), 90006) << "nobody is known yet";
  SignUp();
  EXPECT_FALSE(Ask("game/title").Has("service_term")) << "accepted when signing up";
  // The first login has no earlier one to report, the second reports the first.
  EXPECT_FALSE(Ask("game/login").Has("last_login_time"));
  EXPECT_TRUE(Ask("game/login").Has("last_login_time"));
  const Json home = Ask("game/home");
  EXPECT_EQ(home["user"]["data"].String("player_name"), "ひかり");
  Ask("game/updateForgingTutorialStatus", R"({"forging_tutorial_status":70})");
  EXPECT_EQ(Ask("game/home")["user"].Int("forging_tutorial_status"), 70);
}

TEST_F(GameServerTest, AnAccountMovesToAnotherDeviceOnce) {
  SignUp();
  // The code is read while the phone still owns the account, since home is refused there after the
  // transfer.
  const std::string code = Ask("game/home")["user"]["data"].String("transfer_id");
  const auto transfer = [&](const char* password) {
    return Json::Object({{"transfer_id", code}, {"pw", password}}).Write();
  };
  EXPECT_EQ(StatusOf("game/transferExec", transfer("secret"), "tablet"), 30001) << "no password was set";
  EXPECT_EQ(StatusOf("game/transferSet", R"({"pw":"secret"})"), 0);
  EXPECT_EQ(StatusOf("game/transferExec", transfer("guess"), "tablet"), 30001);
  EXPECT_EQ(StatusOf("game/transferExec", transfer("secret"), "tablet"), 0);
  EXPECT_EQ(StatusOf("game/home", "{}", "tablet"), 0);
  EXPECT_EQ(StatusOf("game/home"), 10007) << "the old device has lost it";
  EXPECT_EQ(StatusOf("game/checkAppVersion"), 10007) << "before it shows any terms";

  EXPECT_EQ(StatusOf("game/accountDelete", "{}", "tablet"), 0);
  // The same status as for somebody who never signed up. The code is void as well, even with the
  // right password.
  EXPECT_EQ(StatusOf("game/home", "{}", "tablet"), 90006);
  EXPECT_EQ(StatusOf("game/transferExec", transfer("secret"), "tablet"), 30001);
}

TEST_F(GameServerTest, RefusesWhatItCannotRead) {
  SignUp();
  // In turn: broken JSON, no object, a wrong type, a missing field and an empty password. All get
  // the same status in a readable reply, whereas an unknown path is told by HTTP alone.
  for (const char* body : {"{", "[]", R"({"pw":5})", "{}", R"({"pw":""})"})
    EXPECT_EQ(StatusOf("game/transferSet", body), 30001) << body;
  EXPECT_EQ(server_.Answer({"game/unknown", {}, ""}).httpStatus, 404);
}

TEST_F(GameServerTest, DevelopersOrderBadAnswers) {
  const ServerRequest order{"debug/answerBadly", {}, R"({"path":"game/title","status":90000})"};
  EXPECT_EQ(server_.Answer(order).httpStatus, 200);
  EXPECT_EQ(StatusOf("game/title"), 90000);
  EXPECT_EQ(StatusOf("game/title"), 0) << "once";
  // Without a path an order holds for whatever is asked next. Both wait in line, so 90001 must
  // come before 90002.
  for (const char* next : {R"({"status":90001})", R"({"status":90002})"})
    EXPECT_EQ(server_.Answer({order.path, {}, next}).httpStatus, 200) << "an order isn't spoiled by the one before";
  EXPECT_EQ(StatusOf("game/title"), 90001);
  EXPECT_EQ(StatusOf("game/title"), 90002);
  EXPECT_EQ(server_.Answer({order.path, {}, R"({"status":"down"})"}).httpStatus, 400);
  server_.RefuseCheats();
  EXPECT_EQ(server_.Answer(order).httpStatus, 404);
  // Title answers normally again: the order refused just before has left nothing behind.
  EXPECT_EQ(StatusOf("game/title"), 0);
}

TEST_F(GameServerTest, RefusesImpossibleNewPlayers) {
  const auto signUp = [&](int month, int day, const std::string& name) {
    return StatusOf("game/signup", Json::Object({{"birth_month", month},
                                                 {"birth_day", day},
                                                 {"gender_id", 2},
                                                 {"first_name", name},
                                                 {"last_name", name},
                                                 {"player_name", name}})
                                       .Write());
  };
  // 257 and -255 would both turn into 1 if cut down to eight bits, and so pass as a valid month or
  // day. They must be checked before any narrowing.
  for (const auto& [month, day] : {std::pair(13, 1), {2, 30}, {257, 1}, {4, -255}})
    EXPECT_EQ(signUp(month, day, "光"), 30001) << month << "/" << day;
  // The date is valid here, so only the name can be at fault: one has six characters, the other a
  // line break. February 29 is accepted because no year is given.
  for (const char* name : {"星あかりの光", "星\n光"}) EXPECT_EQ(signUp(2, 29, name), 30001) << name;
  EXPECT_EQ(signUp(2, 29, "光"), 0);
}

TEST_F(GameServerTest, WhatACallShowsOfItsChanceTellsNothingAboutTheNext) {
  SignUp();
  struct Chance {
    decltype(Random::state) before, after;
  };
  // Notes the state of the chance around one draw within a call. A refusal makes Arrange throw,
  // but the notes are kept, as they are written to a local of this lambda.
  const auto draw = [&](bool isRefused = false) {
    Chance chance;
    const auto rule = [&](Call& call) {
      chance.before = call.chance.state;
      call.chance.Int(0, 100);
      chance.after = call.chance.state;
      Require(!isRefused, "refused");
    };
    try {
      server_.Arrange(uid_, rule);
    } catch (const std::runtime_error&) {
    }
    return chance;
  };
  const Chance shown = draw();
  // Whoever knows the state at the end of one call must not know where the next begins.
  EXPECT_NE(draw().before, shown.after);
  const Chance refused = draw(true);
  // After a refusal the next call begins at the same state, so failing on purpose can't bring
  // another draw.
  EXPECT_EQ(draw().before, refused.before) << "a refusal is no second try";
  server_.Seed(7);
  const Chance first = draw();
  // Once seeded, each call goes on exactly where the last ended, unlike above.
  EXPECT_EQ(draw().before, first.after) << "a walk is played again as it was";
}

TEST_F(GameServerTest, AFaultInASavedStateIsNoWrongInput) {
  GameServer server(":memory:", SampleContent());
  const std::string uid = server.AddPreparedPlayer("ハル", "phone");
  // The month is put into the saved state past the checks of the sign-up, so the fault lies with
  // the server's data. Home must report Failed, not the 30001 of a wrong input.
  server.Arrange(uid, [](Call& call) { call.State<Profile>().birth_month = 257; });
  const ServerReply reply = server.Answer({"game/home", {{"x-did", "phone"}, {"x-uid", uid}}, "{}"});
  EXPECT_EQ(Json::Parse(reply.body)->Int("status"), Failed);
}

TEST_F(GameServerTest, PlayersCannotCheat) {
  SignUp();
  constexpr const char* later = R"({"_setTime":"2050-01-01 00:00:00"})";
  // Logs in twice: the first login carries the wanted time and its status is dropped, the second
  // reports when the first took place. So it shows whether the time was obeyed, however the server
  // answers the wish.
  const auto lastLogin = [&] { return StatusOf("game/login", later), Ask("game/login").String("last_login_time"); };
  EXPECT_TRUE(lastLogin().starts_with("2050"));
  constexpr const char* order = R"({"debug_attack_values":{"sky":1}})";
  EXPECT_EQ(StatusOf("debug/resetScenarioFavorites"), 0);
  EXPECT_EQ(StatusOf("game/login", order), 0);
  server_.RefuseCheats();
  EXPECT_EQ(StatusOf("game/login", order), 30001);
  EXPECT_FALSE(lastLogin().starts_with("2050"));
  EXPECT_EQ(server_.Answer({"debug/resetScenarioFavorites", {{"x-uid", uid_}}, "{}"}).httpStatus, 404);
}

TEST_F(GameServerTest, AnswersBadlyWhenTold) {
  // The order counts only matching paths: the title in between uses up none of the two. The third
  // login gets the true answer, 90006, as nobody has signed up.
  server_.AnswerBadly(BadAnswer::FromJson(Json::Parse(R"({"path":"game/login","times":2,"status":90000})").value()));
  EXPECT_EQ(StatusOf("game/title"), 0);
  EXPECT_EQ(StatusOf("game/login"), 90000);
  EXPECT_EQ(StatusOf("game/login"), 90000);
  EXPECT_EQ(StatusOf("game/login"), 90006);

  server_.AnswerBadly({.httpStatus = 500, .withoutTime = true});
  const ServerReply reply = server_.Answer({"game/title", {}, ""});
  EXPECT_EQ(reply.httpStatus, 500);
  EXPECT_EQ(reply.body, "");
  EXPECT_EQ(reply.time, "");
}

TEST_F(GameServerTest, KnowsWhetherAClientMissesALostReply) {
  SignUp();
  constexpr const char* set = "game/transferSet";
  // Orders a fault, sends one request and asks whether the client still misses a reply. The answer
  // is dropped unread, since it may be no JSON.
  const auto isMissedAfter = [&](const char* path, const char* body, const BadAnswer& bad = {}) {
    server_.AnswerBadly(bad);
    std::ignore = server_.Answer({path, {{"x-did", "phone"}, {"x-uid", uid_}}, body});
    return server_.HasLostReply(uid_);
  };
  EXPECT_FALSE(isMissedAfter(set, "{}", {.body = "<html>"})) << "it was not carried out";
  EXPECT_TRUE(isMissedAfter(set, "{}", {.isLost = true}));
  EXPECT_TRUE(isMissedAfter(set, "{}", {.body = "<html>"})) << "the retry fails, too";
  EXPECT_TRUE(isMissedAfter("game/login", "{}")) << "it is about something else";
  EXPECT_TRUE(isMissedAfter("game/home", "{}")) << "the present box asks so";
  EXPECT_TRUE(server_.HasLostReplyTo(set));
  EXPECT_FALSE(server_.HasLostReplyTo("game/home"));
  // A bare home left the loss standing, but one that brings a change of its own shows that the
  // client has moved on.
  EXPECT_FALSE(isMissedAfter("game/home", R"({"finish_ikusei_tutorial_flag":true})"));

  EXPECT_TRUE(isMissedAfter(set, "{}", {.isLost = true}));
  EXPECT_FALSE(isMissedAfter(set, "{}")) << "the retry";
}

}  // namespace
