/*
 * Checks what the account's requests send and what their replies leave in the store, the settings
 * and the credentials. Nothing is sent here: GetDataToSend gives the body, and SetResponse is
 * handed a parsed reply directly. Within a test the order counts, because each reply meets what
 * the ones before it have left.
 */
#include "net/account_api.h"

#include "data/account/title_info.h"
#include "data/cards/user_character_card_album.h"
#include "data/gacha/select_gacha_info.h"
#include "data/player/player_main_info.h"
#include "data/player/tutorial_util.h"
#include "tests/net/api_test.h"
#include "util/storage/credentials.h"
#include "util/storage/settings.h"

using namespace Manager;
using testing::Contains;
using testing::EndsWith;
using testing::HasSubstr;
using testing::Not;
using testing::StartsWith;

namespace {

class AccountApiTest : public ApiTest {
 protected:
  // A text that is not JSON makes value() throw, so a slip in a test's reply cannot pass unseen.
  static Json Parse(const char* text) { return Json::Parse(text).value(); }
};

TEST_F(AccountApiTest, SigningUpNamesTheTermsThatWereAccepted) {
  // Builds the request anew each time, because the accepted term comes from the last title reply:
  // null before there was one, then 5.
  const auto body = [] { return SignUpApi(4, 1, 2, "光", "星", "ひかり", "device9").GetDataToSend(); };
  EXPECT_THAT(body(), StartsWith(R"({"birth_month":4,"birth_day":1,"gender_id":2,"first_name":"光","last_name":"星",)"
                                 R"("player_name":"ひかり","os":3,"os_version":")"));
  EXPECT_THAT(body(), EndsWith(R"("service_term_id":null})"));
  EXPECT_EQ(Util::Did(), "device9");
  TitleAPI().SetResponse(Parse(R"({"master_ver":3,"master_name":"m","service_term":{"id":5},"logo_coord":[120,-40]})"));
  EXPECT_THAT(body(), EndsWith(R"("service_term_id":5})"));
  EXPECT_EQ(store.title_info->logo_coord, Vec2(120, -40));
}

// The card that was chosen outlasts a second log-in with the same list, and a reply without a list
// ends the choice. A player is old if the last log-in was at noon of 25 March 2024 or before: one
// second later is not, and neither is a first log-in, which has no such time.
TEST_F(AccountApiTest, LoggingInKeepsTheChosenCard) {
  const auto logIn = [](const char* reply) { LogInApi().SetResponse(Parse(reply)); };
  const auto& draw = store.select_gacha_info;
  logIn(R"({"select_gacha_card_ids":[11,12],"character_card_album":[{"card_id":11,"created_time":null}]})");
  EXPECT_TRUE(draw->isSelectGacha);
  EXPECT_TRUE(store.user_card_album->HasKyara(CardId(11)));
  EXPECT_FALSE(store.main_info->isOldPlayer) << "the first log-in";
  draw->selectCardId = CardId(12);
  logIn(R"({"select_gacha_card_ids":[11,12],"last_login_time":"2024-03-25 12:00:01"})");
  EXPECT_EQ(draw->selectCardId, CardId(12));
  EXPECT_FALSE(store.main_info->isOldPlayer);
  logIn(R"({"last_login_time":"2024-03-25 12:00:00","user_type_code":2})");
  EXPECT_FALSE(draw->isSelectGacha);
  EXPECT_TRUE(store.main_info->isOldPlayer);
  EXPECT_EQ(store.main_info->user_type_code, 2);
}

// A reply without a uid throws before anything is replaced, so the former account stays. A good
// one changes the uid, keeps the device's id and drops the former player's settings. Step 29
// already ends the tutorial, but only 30 sets the flag that isOpen reads.
TEST_F(AccountApiTest, AnAccountThatMovedHereReplacesTheFormerOne) {
  Util::SetUid("u1");
  Util::SaveInt(Util::PPKeys::IKUSEI_SKIP, 1);
  TransferExecApi transfer("ABC", "secret", "device9");
  EXPECT_THAT(transfer.GetDataToSend(), StartsWith(R"({"transfer_id":"ABC","pw":"secret","os":3,)"));
  EXPECT_THROW(transfer.SetResponse(Parse("{}")), JsonError);
  EXPECT_EQ(Util::Uid(), "u1");

  const auto isOpen = [] { return Util::LoadInt(Util::PPKeys::MAHOUSHA_TEST_FLAG, 0); };
  transfer.SetResponse(Parse(R"({"uid":"u2","mahosha_tutorial_status":29})"));
  EXPECT_EQ(Util::Uid() + Util::Did(), "u2device9");
  EXPECT_FALSE(Util::HasKey(Util::PPKeys::IKUSEI_SKIP));
  EXPECT_TRUE(TutorialUtil::TutorialEnd());
  EXPECT_FALSE(isOpen());
  transfer.SetResponse(Parse(R"({"uid":"u2","mahosha_tutorial_status":30})"));
  EXPECT_TRUE(isOpen());
}

// Both values can be read back from the credentials, while no line of the log may hold the session
// token.
TEST_F(AccountApiTest, KeysToTheFilesStayOutOfTheLog) {
  S3SecretAPI().SetResponse(Parse(R"({"st":"s3cret","aki":"id","sak":"k3y"})"));
  EXPECT_EQ(Util::LoadCredential("AWSSessionToken") + Util::LoadCredential("AWSSecretKey"), "s3cretk3y");
  EXPECT_THAT(log, Not(Contains(HasSubstr("s3cret"))));
}

// Only status 0 moves the tutorial on to step 70; 200008 leaves it where it was.
TEST_F(AccountApiTest, TheForgingTutorialGoesOnWhenTheServerSaysSo) {
  TutorialUpdateAPI update(70);
  update.SetResponse(Parse(R"({"status":200008})"));
  EXPECT_EQ(TutorialUtil::ServerForgingTutorialStatus, 0);
  update.SetResponse(Parse(R"({"status":0})"));
  // The status is static, so it is set back to 0 for the tests that follow.
  EXPECT_EQ(std::exchange(*TutorialUtil::ServerForgingTutorialStatus, 0), 70);
}

}  // namespace
