// The players' file outlives the builds that use it.
#include "server/base/players.h"

#include "tests/server/server_test.h"

namespace {

using namespace Server;

struct PlayersFileTest : testing::Test {
  PlayersFileTest() {  // from a build before the layout had steps
    // The member file already has its value here, although it is declared below. The process id in
    // its name keeps parallel runs apart, and overwriting replaces a copy that a broken run has
    // left.
    std::filesystem::copy_file("tests/server/first_layout.sqlite", file,
                               std::filesystem::copy_options::overwrite_existing);
  }
  ~PlayersFileTest() override { (void)Files::Delete(file); }
  const std::string file = fmt::format("{}layout{}.sqlite", testing::TempDir(), getpid());
};

TEST_F(PlayersFileTest, KeepsAllThatStoodInItsFirstLayout) {
  // The second round opens what the first has left behind, so the old data must survive both the
  // first opening and a later one.
  for (const char* opened : {"first", "again"}) {
    Players players(file);
    players.Transact([&] {
      const std::vector<std::string> newcomer{"newcomer"};
      EXPECT_EQ(players.Uids(), newcomer) << opened;
      EXPECT_EQ(players.UidsWith(Players::Sign::FriendId, "233183149"), newcomer);
      EXPECT_EQ(players.Find("newcomer")->Saved()["profile"].String("player_name"), "ハルちゃん");
      EXPECT_TRUE(players.FindByTransfer("QRP7VTLHTD", "secret"));
      EXPECT_TRUE(players.FindByTransfer("haru@example.com", "other", Players::TransferBy::MakerId));
      EXPECT_EQ(players.FindReply({"newcomer", "phone", "game/gacha 17"})->Int("paid"), 5);
      EXPECT_EQ(players.Kept("events_since"), "2027-01-01 04:00:00");
    });
  }
  // SQLite keeps user_version in bytes 60 to 63, highest byte first, so a value of 1 shows at 63.
  constexpr size_t userVersion = 63;  // its last byte
  EXPECT_EQ(Files::Read(file).value().at(userVersion), 1) << "earlier builds call the file lost";
}

TEST_F(PlayersFileTest, OfANewerBuildStaysAsItIs) {
  {
    Players players(file);
    players.Transact([&] { players.Keep("layout", "99"); });
  }
  // The block above has closed the file, so these are its final bytes.
  const Bytes before = Files::Read(file).value();
  try {
    Players players(file);
    FAIL() << "it was opened";
  } catch (const std::runtime_error& error) {
    EXPECT_THAT(error.what(), testing::HasSubstr("newer version"));
  }
  // EXPECT_EQ would print both databases on a failure.
  EXPECT_TRUE(Files::Read(file).value() == before);
}

}  // namespace
