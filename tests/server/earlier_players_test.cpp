// players.sqlite was written by a build of December 2026, for players who together had met every feature.
#include <set>

#include "server/base/players.h"
#include "server/boot/missed_results.h"
#include "server/boot/profile.h"
#include "tests/server/server_test.h"

namespace {

using namespace Server;

struct EarlierPlayersTest : ServerTest {
  EarlierPlayersTest() : ServerTest(CopyOfFile()) {}
  static std::string CopyOfFile() {  // opening it brings it up to date
    const std::string copy = PlayersFile();
    std::filesystem::copy_file("tests/server/players.sqlite", copy, std::filesystem::copy_options::overwrite_existing);
    return copy;
  }
};

void AddLines(const std::string& path, const Json& value, std::set<std::string>& lines) {
  const std::string text = value.Write();
  if (value.IsObject()) {
    for (const auto& [name, member] : value.Members()) AddLines(path + "/" + name, member, lines);
  } else if (text.starts_with("[{")) {
    for (int index = 0; const Json& item : value.Items()) AddLines(fmt::format("{}/{}", path, index++), item, lines);
  } else {
    lines.insert(path + " " + text);
  }
}

std::vector<std::string> Lost(const std::string& name, const Json& before, const Json& now) {
  std::set<std::string> linesBefore, linesNow;
  AddLines(name, before, linesBefore);
  AddLines(name, now, linesNow);
  std::vector<std::string> lost;
  std::ranges::set_difference(linesBefore, linesNow, std::back_inserter(lost));
  return lost;
}

// Whoever renames a member of a saved state, or moves it, learns here that players would lose it.
TEST_F(EarlierPlayersTest, KeepAllThatTheyHad) {
  server->Arrange("", [](Call& call) {
    for (const std::string& uid : call.players.Uids()) {
      const Json states = call.players.Find(uid)->Saved();
      for (const auto& [name, saved] : states.Members()) {
        const SavedState* const state = FindSavedState(name);
        ASSERT_TRUE(state) << name;
        if (name == "notices" || name == "results") continue;  // these have another form now: see below
        EXPECT_EQ(Lost(name, saved, state->write(state->read(saved).get())), std::vector<std::string>()) << uid;
      }
    }
  });
}

TEST_F(EarlierPlayersTest, PlayOnAndAreFound) {
  uid = "newcomer";
  Ask("game/login");
  const Json profile = User()["data"];
  server->Arrange("", [&](Call& call) {  // the file's indices name members, too
    const std::vector<std::string> found{uid};
    EXPECT_EQ(call.players.UidsWith(Players::Sign::FriendId, profile.String("friend_id")), found);
    EXPECT_EQ(call.players.UidsWith(Players::Sign::PartOfName, profile.String("player_name")), found);
  });
}

TEST_F(EarlierPlayersTest, AreToldWhatTheyHadNotSeen) {
  uid = "states-1";
  Arrange([](Call& call) {
    call.player.did = "phone";
    call.State<Tutorials>().forced = Tutorials::finished;
  });
  Ask("game/login");
  EXPECT_EQ(User()["params"].Int("previous_rank"), 1);
  Arrange([](Call& call) { EXPECT_TRUE(IsResultMissed(call, "game/trainingPartEnd")); });
}

// As the builds of 28 and 30 December have saved it. The latter struck out by null what had been seen.
TEST_F(EarlierPlayersTest, AreToldWhatWasKeptInOtherForms) {
  constexpr std::pair<const char*, const char*> forms[] = {
      {R"({"waiting":{"user/caulis_epilogue_ids":[3]},"told":{"!title":[4,5]},"toldTo":"k"})",
       R"({"last":{"game/trainingPartEnd":{"reply":{"status":0,"spot":[5],"story":{"main":[6]}},"isMissed":true}}})"},
      {R"({"waiting":{"user/caulis_epilogue_ids":[3],"spot":null},"told":{"k/!title":[4,5],"k/story/main":null}})",
       R"({"last":{"game/trainingPartEnd":{"reply":{"status":0,"spot":[5],"!title":null,"story":{"main":[6],"card":null}},
           "key":"k2","isMissed":true}}})"}};
  for (const auto& [notices, results] : forms) {
    Arrange([&](Call& call) {
      call.player.Edit("notices", Json::Parse(notices).value());
      call.player.Edit("results", Json::Parse(results).value());
    });
    Ask("game/login");
    const Json home = Home();
    EXPECT_EQ(home["!title"].Write(), "[4,5]");
    EXPECT_EQ(home["user"]["caulis_epilogue_ids"].Write(), "[3]");
    EXPECT_FALSE(home.Has("spot")) << "it comes with the result";
    Ask("game/trainingStop");
    const Json later = Home();
    EXPECT_EQ(later["spot"].Write(), "[5]");
    EXPECT_EQ(later["story"].Write(), R"({"main":[6]})");
    EXPECT_FALSE(later.Has("!title"));
  }
}

}  // namespace
