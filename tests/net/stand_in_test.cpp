// The client against a real server, over the network.
#include "data/account/title_info.h"
#include "net/account_api.h"
#include "tests/net/api_test.h"
#include "tests/server/stand_in_transport.h"
#include "util/storage/settings.h"

using namespace Manager;
using testing::Contains;
using testing::HasSubstr;
using testing::Not;

namespace {

class StandInTest : public ApiTest {
 protected:
  // What became of the request, then the number of the dialog that tells the player.
  std::string Post(ApiRecord record, bool before_title = false) {
    // Stays empty until a callback runs. "failed " ends in a space because End() appends the
    // dialog's number, as in "failed 10007".
    std::string outcome;
    api.Post(std::move(record), Unowned{[&] { outcome = "done"; }}, Unowned{[&] { outcome = "failed "; }},
             before_title);
    return End(outcome);
  }
  std::string PostAsync(ApiRecord record) {
    std::string outcome;
    // The lambda takes parameters instead of captures: a coroutine keeps its parameters in its own
    // frame, while captures would die with the temporary lambda at the first suspension. outcome
    // is a reference, valid because End() runs the game while the caller's string still lives.
    StartGlobalTask([](ApiManager& api, ApiRecord record, std::string& outcome) -> Task<> {
      outcome = co_await api.PostAsync(record) == ApiManager::APIResult::Success ? "done" : "failed ";
    }(api, std::move(record), outcome));
    return End(outcome);
  }
  std::string End(const std::string& outcome) {
    // A dialog alone also ends the wait, since a lost reply brings up 1008 without either callback
    // having run.
    EXPECT_TRUE(Reach([&] { return !outcome.empty() || !Dialog().empty(); }));
    const std::string end = outcome + Dialog();
    // A dialog left open would end the next request's wait at once, under the old number.
    errors.CloseAllErrorWin();
    Step(0.1, 4);
    return end;
  }
  void SignUp() { ASSERT_EQ(Post(SignUpApi(4, 1, 2, "光", "星", "ひかり", Util::DIDGenerate())), "done"); }

  // Members are built in order of declaration and destroyed in reverse, so the server has to stand
  // above the transport that is made from it.
  Server::StandIn server{":memory:", folder};
  StandInTransport transport{server};
};

TEST_F(StandInTest, AnAccountBeginsMovesAndEnds) {
  EXPECT_EQ(Post(TitleAPI(), true), "done");
  EXPECT_EQ(store.title_info->master_name, "Z8MasterData");
  EXPECT_TRUE(Util::IsNewUser());
  SignUp();
  EXPECT_FALSE(Util::IsNewUser());
  EXPECT_EQ(Post(LogInApi()), "done");
  // The fixture set the clock to 2024, so a later year proves that the time came with a reply.
  EXPECT_GT(store.GetAcutalServerTime().Year(), 2024);
  // Neither the device id nor the user id may appear in a log line.
  for (const std::string& secret : {Util::Did(), Util::Uid()}) EXPECT_THAT(log, Not(Contains(HasSubstr(secret))));

  // Keeps just the user part of the reply, where the transfer id for the move below is found.
  struct Home : IAPI {
    Home() : IAPI("game/home") {}
    void SetResponse(const Json& api_data) override { user = api_data["user"]; }
    Json user;
  };
  const auto home = std::make_shared<Home>();
  store.end_loadMasterData = true;
  EXPECT_EQ(Post(home), "done");
  EXPECT_EQ(Post(TransferSetApi("sesame")), "done");
  // From here the client presents itself as another device. Its login fails with 10007 until
  // TransferExecApi has moved the account, using the transfer id from Home and the word set just
  // before.
  Util::SetDid("tablet");
  EXPECT_EQ(Post(LogInApi()), "failed 10007") << "nobody has moved yet";
  EXPECT_EQ(Post(TransferExecApi(home->user["data"].String("transfer_id"), "sesame", "tablet")), "done");
  EXPECT_EQ(Post(LogInApi()), "done");
  EXPECT_EQ(Post(AccountDeleteAPI()), "done");
  EXPECT_EQ(Post(AccountDeleteAPI()), "failed 90006") << "there is none any more";
}

TEST_F(StandInTest, BadAnswersReachThePlayerAsDialogs) {
  for (const char* error : {"game/login: ", "error set server time", "Fatal Error"}) AllowError(error);
  SignUp();
  // The second column is for callbacks, the third for the awaited form. They differ only for HTTP
  // 302 and 500, where the callbacks' dialog is 9376 and the awaited one 1003. A late reply and
  // one without a time still succeed.
  const std::tuple<Server::BadAnswer, const char*, const char*> cases[] = {
      {{.status = 12345}, "failed 12345", "failed 12345"},
      {{.httpStatus = 302}, "failed 9376", "failed 1003"},
      {{.httpStatus = 500}, "failed 9376", "failed 1003"},
      {{.body = "<html>"}, "failed 1003", "failed 1003"},
      {{.body = R"({"sta)", .isCut = true}, "1008", "1008"},
      {{.isLost = true}, "1008", "1008"},
      {{.delay = 0.2}, "done", "done"},
      {{.withoutTime = true}, "done", "done"},
  };
  for (const auto& [bad, posted, awaited] : cases) {
    server.Game().AnswerBadly(bad);
    EXPECT_EQ(Post(LogInApi()), posted);
    // Arranged again so that the awaited request meets the same bad answer as the posted one.
    server.Game().AnswerBadly(bad);
    EXPECT_EQ(PostAsync(LogInApi()), awaited);
  }
  EXPECT_THAT(log, Contains(HasSubstr("error set server time")));
}

}  // namespace
