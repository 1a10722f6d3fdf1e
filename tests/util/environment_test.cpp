/*
 * Checks how the game settles on a server and what follows from it: flags, addresses, file names
 * and build settings. The chosen server is state shared by the whole process, as are the
 * environment variables, so the fixture sets the choice back to None before each test.
 * InitializeUtilFlag without an argument goes by BUNDLEIDENTIFIER, and with one it takes the given
 * server, unless the bundle is the product's. BuildSetting looks up a name that may have been
 * given by an argument or by the environment, and falls back on a built-in value.
 */
#include "util/servers/environment.h"

#include <cstdlib>

#include "tests/util/player_test.h"
#include "util/servers/build_settings.h"

namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using Util::ServerEnvironment;

class EnvironmentTest : public PlayerTest {
 protected:
  EnvironmentTest() { Util::InitializeUtilFlag(ServerEnvironment::None); }
  // Removes only this variable; a test that sets others has to remove them itself.
  ~EnvironmentTest() override { Set("BUNDLEIDENTIFIER", nullptr); }
  // A null value removes the variable. Otherwise the 1 makes setenv overwrite what is there.
  static void Set(const char* name, const char* value) { value ? setenv(name, value, 1) : unsetenv(name); }
};

TEST_F(EnvironmentTest, TheBuildChoosesTheServer) {
  AllowError("意図せぬ初期化処理が実行されています。");
  // A bundle with more behind the server's name, such as "game.client.test1.nightly", still counts
  // as Test1, and so does one that is not known at all.
  for (const auto& [bundle, server] : {std::pair("game.client", ServerEnvironment::Product),
                                       {"game.client.test1.nightly", ServerEnvironment::Test1},
                                       {"game.client.test2", ServerEnvironment::Test2},
                                       {"game.client.test3", ServerEnvironment::Test3},
                                       {"game.client.dev", ServerEnvironment::Develop},
                                       {"another", ServerEnvironment::Test1}}) {
    Set("BUNDLEIDENTIFIER", bundle);
    // Back to None first: a server once chosen stays, so without this each row would find the
    // server of the first.
    Util::InitializeUtilFlag(ServerEnvironment::None);
    Util::InitializeUtilFlag();
    EXPECT_EQ(Util::GetCurrentServerEnvironment(), server) << bundle;
    Util::InitializeUtilFlag();
    EXPECT_EQ(Util::GetCurrentServerEnvironment(), server) << "chosen once";
  }
  Set("BUNDLEIDENTIFIER", "game.client");
  // Even a server passed explicitly gives way to the product bundle, so QA is asked for and
  // Product results.
  Util::InitializeUtilFlag(ServerEnvironment::QA);
  EXPECT_EQ(Util::GetCurrentServerEnvironment(), ServerEnvironment::Product) << "whatever a developer chose before";
}

TEST_F(EnvironmentTest, EachServerHasItsFlags) {
  struct Row {
    ServerEnvironment server;
    // One place for each flag, in this order, with "-" for off. "dD-tp" for Test2 reads: debug,
    // development environment, not dev, test, test pages.
    const char* flags;  // debug, development environment, dev, test, test pages
    int os;
  };
  for (const auto& [server, flags, os] : {Row{ServerEnvironment::Product, "-----", 2},
                                          {ServerEnvironment::Review, "dD---", 3},
                                          {ServerEnvironment::Develop, "dDv--", 3},
                                          {ServerEnvironment::QA, "dD-t-", 3},
                                          {ServerEnvironment::Test2, "dD-tp", 3}}) {
    Util::InitializeUtilFlag(server);
    const auto mark = [](bool is, char letter) { return is ? letter : '-'; };
    const std::string found{mark(Util::IsDebug(), 'd'), mark(Util::IsDevelopmentEnvironment(), 'D'),
                            mark(Util::IsDev(), 'v'), mark(Util::IsTest(), 't'), mark(Util::IsTestWebViewCdn(), 'p')};
    // The found marks are a std::string, so the comparison goes by content and not by address.
    EXPECT_EQ(found, flags) << NameOf(server);
    EXPECT_EQ(Util::GetOSNumber(), os) << NameOf(server);
  }
}

TEST_F(EnvironmentTest, TheReviewServerTakesOver) {
  Set("API_URL_REVIEW", "http://review/");
  Util::InitializeUtilFlag(ServerEnvironment::Test2);
  EXPECT_EQ(Util::API_URL(), "http://127.0.0.1:8700/api/");
  EXPECT_EQ(Util::FILES_URL(), "http://127.0.0.1:8700/content/Files/Android/");
  EXPECT_EQ(Util::GetMasterDataFileName(), "Z8MasterData_test2");
  // Only this call brings the review address into force; setting the variable beforehand left
  // API_URL on Test2. Afterwards the flags resemble those of the product, with 2 as the system's
  // number, whereas a server chosen as Review has 3.
  Util::SetReviewURL();
  EXPECT_EQ(Util::API_URL(), "http://review/");
  EXPECT_FALSE(Util::IsDevelopmentEnvironment());
  EXPECT_EQ(Util::GetOSNumber(), 2);
  Set("API_URL_REVIEW", nullptr);
}

TEST_F(EnvironmentTest, SettingsComeFromArgumentsFirst) {
  AllowError("no build setting is called SHARE");
  // Writable arrays, since ReadBuildSettings takes its arguments as main does, as char**. "--tall"
  // is no setting and has to be passed over without an entry in the log.
  char argument[] = "SHARE_URL=http://share/", option[] = "--tall";
  char* arguments[] = {option, argument};
  Util::ReadBuildSettings(2, arguments);
  EXPECT_EQ(Util::BuildSetting("SHARE_URL"), "http://share/");
  // Removing the variable is enough to bring back the built-in value, so the argument had been
  // kept in the environment.
  Set("SHARE_URL", nullptr);
  EXPECT_EQ(Util::BuildSetting("SHARE_URL"), "http://127.0.0.1:8700/content/HTML/store/");
  // Replaces only the front of the built-in address; the path behind it stays.
  Set("SERVERS", "http://test");
  EXPECT_EQ(Util::BuildSetting("SHARE_URL"), "http://test/content/HTML/store/");
  Set("SERVERS", nullptr);
  EXPECT_EQ(Util::BuildSetting("DEBUG_PASSWORD"), "") << "no secret is built in";
  EXPECT_THAT(log, IsEmpty());
  // Names must match in full: "SHARE" is merely the beginning of SHARE_URL and is reported as
  // unknown.
  Util::BuildSetting("SHARE");
  EXPECT_THAT(log, ElementsAre("no build setting is called SHARE"));
}

}  // namespace
